#pragma once
#include <string>

#include "engine/draw/picture.h"

std::string ReadText(const std::string& path);  // throws when it can't

Picture DrawSvg(const std::string& svg, int width, int height);
Picture ReadPng(const std::string& path);
void WritePng(const std::string& path, const Picture& picture);
