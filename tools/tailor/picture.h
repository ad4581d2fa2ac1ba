#pragma once
#include "engine/draw/picture.h"

Picture DrawSvg(const std::string& svg, int width, int height);
Picture ReadPng(const std::string& path);
void WritePng(const std::string& path, const Picture& picture);
