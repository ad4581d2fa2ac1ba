#include "image.h"

#include <librsvg/rsvg.h>
#include <png.h>

#include <cstring>
#include <filesystem>
#include <stdexcept>

Image NewImage(int width, int height) {
  return {width, height, std::vector<uint8_t>(size_t(width) * size_t(height) * 4)};
}

Image DrawSvg(const std::string& svg, int width, int height) {
  Image image = NewImage(width, height);
  GError* error = nullptr;
  RsvgHandle* handle = rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
  if (!handle) {
    std::string reason = error->message;
    g_error_free(error);
    throw std::runtime_error("drawing: " + reason);
  }
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
  cairo_t* context = cairo_create(surface);
  RsvgRectangle frame{0, 0, double(width), double(height)};
  rsvg_handle_render_document(handle, context, &frame, nullptr);
  cairo_surface_flush(surface);
  const uint8_t* from = cairo_image_surface_get_data(surface);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const uint8_t* bgra = from + y * cairo_image_surface_get_stride(surface) + x * 4;
      uint8_t* to = image.At(x, y);
      int alpha = bgra[3];
      for (int i = 0; i < 3; ++i) to[i] = alpha > 0 ? uint8_t(std::min(255, bgra[2 - i] * 255 / alpha)) : 0;
      to[3] = uint8_t(alpha);
    }
  }
  cairo_destroy(context);
  cairo_surface_destroy(surface);
  g_object_unref(handle);
  return image;
}

Image ReadPng(const std::string& path) {
  png_image png = {};
  png.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_file(&png, path.c_str())) throw std::runtime_error("can't read " + path);
  png.format = PNG_FORMAT_RGBA;
  Image image = NewImage(int(png.width), int(png.height));
  if (!png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr)) throw std::runtime_error("damaged: " + path);
  return image;
}

void WritePng(const std::string& path, const Image& image) {
  png_image png = {};
  png.version = PNG_IMAGE_VERSION;
  png.width = png_uint_32(image.width);
  png.height = png_uint_32(image.height);
  png.format = PNG_FORMAT_RGBA;
  std::string unfinished = path + ".new";
  if (!png_image_write_to_file(&png, unfinished.c_str(), 0, image.pixels.data(), 0, nullptr)) {
    throw std::runtime_error("can't write " + path);
  }
  std::filesystem::rename(unfinished, path);
}
