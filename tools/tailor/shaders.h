#pragma once

extern const char* const bendShader;   // vertices: skinning
extern const char* const paintShader;  // fragments: cloth, skin, hair
extern const char* const groundVertexShader;
extern const char* const groundShader;
