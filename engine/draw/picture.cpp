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

Picture Half(const Picture& picture) {
  Picture half(std::max(1, picture.width / 2), std::max(1, picture.height / 2));
  const int right = picture.width > 1 ? 4 : 0;  // to the next pixel, where there is one
  for (int y = 0; y < half.height; ++y) {
    const std::uint8_t* upper = picture.At(0, 2 * y);
    const std::uint8_t* lower = picture.At(0, std::min(2 * y + 1, picture.height - 1));
    std::uint8_t* mean = half.At(0, y);
    for (int x = 0; x < half.width; ++x, upper += 8, lower += 8)
      for (int channel = 0; channel < 4; ++channel)
        *mean++ = std::uint8_t(
            (upper[channel] + upper[channel + right] + lower[channel] + lower[channel + right] + 2) / 4);
  }
  return half;
}

// Each pixel becomes the mean of its row's neighbours, and then of its column's.
static void Soften(Picture& picture, int stepX, int stepY) {
  const Picture sharp = picture;
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) {
      const auto near = [&](int away) {
        return sharp.At(std::clamp(x + away * stepX, 0, picture.width - 1),
                        std::clamp(y + away * stepY, 0, picture.height - 1));
      };
      const std::uint8_t *before = near(-1), *here = near(0), *after = near(1);
      for (int channel = 0; channel < 4; ++channel)
        picture.At(x, y)[channel] =
            std::uint8_t((before[channel] + 2 * here[channel] + after[channel] + 2) / 4);
    }
}

Picture OutOfFocus(Picture picture, int halvings) {
  constexpr int passes = 3;
  while (halvings-- > 0) picture = Half(picture);
  for (int i = 0; i < passes; ++i) {
    Soften(picture, 1, 0);
    Soften(picture, 0, 1);
  }
  return picture;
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
