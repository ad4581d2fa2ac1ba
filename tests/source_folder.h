// Where the game's own files lie. Only one source file knows that path, so that the compiler's cache serves every clone.
#pragma once
#include <string>

std::string SourceFile(const std::string& path);  // "/build/content"
