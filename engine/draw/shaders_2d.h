// The shaders of Batch2D.
#pragma once
#include <string>

std::string FlatVertexShader();
std::string FlatFragmentShader(bool usesAtlas, bool hasMasks);

extern const char* const blurShader;  // along one direction
extern const char* const copyShader;
