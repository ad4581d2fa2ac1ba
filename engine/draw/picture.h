// A picture in memory, and as a PNG file.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct Picture {
  int width = 0, height = 0;
  std::vector<std::uint8_t> pixels;  // red, green, blue, alpha; the top row first

  Picture() = default;
  Picture(int width, int height) : width(width), height(height), pixels(std::size_t(width) * height * 4) {}
  std::uint8_t* At(int x, int y) { return &pixels[(std::size_t(y) * width + x) * 4]; }
  const std::uint8_t* At(int x, int y) const { return &pixels[(std::size_t(y) * width + x) * 4]; }
};

// Textures and render targets hold colours already multiplied by their alpha, PNG files plain ones.
void MultiplyAlpha(Picture& picture);
void DivideAlpha(Picture& picture);

Picture Half(const Picture& picture);  // of multiplied colours: each of its pixels is the mean of four
Picture OutOfFocus(Picture picture, int halvings);  // small and soft: drawn large, it shows no pixels

// A PNG file as it lies on the disk: for those who decode it beside the frame.
struct PictureFile {
  std::string png;
};

std::string EncodePng(const Picture& picture);
bool DecodePng(std::string_view file, Picture& out);  // false when it is damaged or larger than 8192 a side
