// The shaders of MeshBatch: warm, painterly light from the upper left, one soft shadow.
#pragma once

extern const char* const meshVertexShader;
extern const char* const meshShader;
extern const char* const shadowShader;
extern const char* const groundVertexShader;  // a soft spot under what stands on the floor
extern const char* const groundShader;
