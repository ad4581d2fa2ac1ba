#include "tools/tailor/table/picture.h"

#include <librsvg/rsvg.h>
#include <malloc.h>

#include <filesystem>
#include <fstream>
#include <stdexcept>

// A drawing takes and frees a canvas for each of its soft edges: it is seven times as fast when that memory stays here.
[[maybe_unused]] static const bool keepsMemory =
    mallopt(M_MMAP_THRESHOLD, 1 << 30) && mallopt(M_TRIM_THRESHOLD, 1 << 30);

Picture DrawSvg(const std::string& svg, int width, int height) {
  GError* error = nullptr;
  RsvgHandle* handle =
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error);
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
  Picture picture(width, height);
  const uint8_t* from = cairo_image_surface_get_data(surface);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const uint8_t* bgra = from + y * cairo_image_surface_get_stride(surface) + x * 4;
      uint8_t* to = picture.At(x, y);
      for (int i = 0; i < 3; ++i) to[i] = bgra[2 - i];
      to[3] = bgra[3];
    }
  }
  cairo_destroy(context);
  cairo_surface_destroy(surface);
  g_object_unref(handle);
  DivideAlpha(picture);
  return picture;
}

Picture ReadPng(const std::string& path) {
  Picture picture;
  if (!DecodePng(ReadText(path), picture)) throw std::runtime_error("damaged: " + path);
  return picture;
}

void WritePng(const std::string& path, const Picture& picture) {
  std::filesystem::create_directories(std::filesystem::path(path).parent_path());
  std::string unfinished = path + ".new", bytes = EncodePng(picture);
  std::ofstream out(unfinished, std::ios::binary);
  out.write(bytes.data(), std::streamsize(bytes.size()));
  out.close();
  if (!out || bytes.empty()) throw std::runtime_error("can't write " + path);
  std::filesystem::rename(unfinished, path);
}

std::string ReadText(const std::string& path) {
  std::ifstream in(path, std::ios::binary);
  if (!in) throw std::runtime_error("can't read " + path);
  return {std::istreambuf_iterator<char>(in), {}};
}
