#pragma once
#include <cstdint>
#include <string>
#include <vector>

struct Image {
  int width = 0, height = 0;
  std::vector<uint8_t> pixels;  // RGBA, not premultiplied, top row first

  uint8_t* At(int x, int y) { return &pixels[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
};

Image NewImage(int width, int height);
Image DrawSvg(const std::string& svg, int width, int height);
Image ReadPng(const std::string& path);
void WritePng(const std::string& path, const Image& image);
