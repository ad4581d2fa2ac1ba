// The shaders of meshes and rooms. Two ways lead to the same paint: the full one works out the light at each
// pixel, the quick one at the corners of triangles.
#pragma once
#include <string>
#include <string_view>

std::string MeshVertexShader();
std::string MeshPixelShader(std::string_view finish = {});  // see MaterialShader
std::string QuickVertexShader(bool isPrinted);
std::string QuickPixelShader(bool isPrinted);
std::string ShadowVertexShader();
extern const char* const shadowPixelShader;

extern const char* const roomVertexShader;
extern const char* const roomPixelShader;

extern const char* const groundVertexShader;
extern const char* const groundPixelShader;
