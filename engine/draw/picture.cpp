#include "engine/draw/picture.h"

#include <png.h>

#include <algorithm>

void MultiplyAlpha(Picture& picture) {
  for (std::size_t i = 0; i < picture.pixels.size(); i += 4)
    for (int channel = 0; channel < 3; ++channel)
      picture.pixels[i + channel] = (picture.pixels[i + channel] * picture.pixels[i + 3] + 127) / 255;
}

void DivideAlpha(Picture& picture) {
  for (std::size_t i = 0; i < picture.pixels.size(); i += 4) {
    const int alpha = picture.pixels[i + 3];
    if (alpha == 0 || alpha == 255) continue;
    for (int channel = 0; channel < 3; ++channel)
      picture.pixels[i + channel] = std::min(255, (picture.pixels[i + channel] * 255 + alpha / 2) / alpha);
  }
}

std::string EncodePng(const Picture& picture) {
  png_image image = {};
  image.version = PNG_IMAGE_VERSION;
  image.width = picture.width;
  image.height = picture.height;
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  std::string file(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
  png_alloc_size_t size = file.size();
  if (!png_image_write_to_memory(&image, file.data(), &size, 0, picture.pixels.data(), 0, nullptr)) size = 0;
  file.resize(size);
  return file;
}

bool DecodePng(std::string_view file, Picture& out) {
  constexpr unsigned largest = 8192;
  png_image image = {};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) return false;
  if (image.width > largest || image.height > largest) {
    png_image_free(&image);
    return false;
  }
  image.format = PNG_FORMAT_RGBA;
  Picture picture(image.width, image.height);
  if (!png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr)) return false;
  out = std::move(picture);
  return true;
}
