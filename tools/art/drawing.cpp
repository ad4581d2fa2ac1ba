/*
 * Draws SVG text and PNG files with librsvg and cairo into RGBA pixels. DrawAll runs the same loop
 * on several threads: each takes the next index, looks for the pixels in the cache folder, and on
 * a miss draws them and keeps them there. A result goes to the index of its picture, so only the
 * used names and the problems need the mutex. Once the threads have ended, cache files that no
 * picture used are removed.
 */
#include "drawing.h"

#include <cairo.h>
#include <librsvg/rsvg.h>
#include <malloc.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>
#include <thread>

#include "files.h"

namespace fs = std::filesystem;

namespace {
using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Context = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

// Copies row by row, because the stride of a cairo surface may be larger than its width times
// four.
Pixels Take(cairo_surface_t* surface) {
  // Cairo may still hold back drawing; the bytes are complete only after a flush.
  cairo_surface_flush(surface);
  Pixels pixels{cairo_image_surface_get_width(surface), cairo_image_surface_get_height(surface), {}};
  pixels.rgba.resize(size_t(pixels.width) * pixels.height);
  const unsigned char* data = cairo_image_surface_get_data(surface);
  const int stride = cairo_image_surface_get_stride(surface);
  for (int y = 0; y < pixels.height; y++) {
    const auto* row = reinterpret_cast<const uint32_t*>(data + size_t(y) * stride);
    for (int x = 0; x < pixels.width; x++) {
      const uint32_t argb = row[x];
      // Swaps red and blue and leaves alpha and green where they are: 0xFF102030 becomes
      // 0xFF302010. In memory on a little-endian machine that is red, green, blue, alpha.
      pixels.rgba[size_t(y) * pixels.width + x] =
          (argb & 0xFF00FF00) | ((argb & 0xFF) << 16) | ((argb >> 16) & 0xFF);
    }
  }
  return pixels;
}

// A drawing takes and frees a canvas for each of its soft edges: that memory stays here, or zeroing it takes most time.
[[maybe_unused]] const bool keepsMemory =
    mallopt(M_MMAP_THRESHOLD, 1 << 30) && mallopt(M_TRIM_THRESHOLD, 1 << 30);

Pixels DrawSvg(const Picture& picture) {
  GError* error = nullptr;
  const auto* text = reinterpret_cast<const guint8*>(picture.svg.data());
  const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
      rsvg_handle_new_from_data(text, picture.svg.size(), &error), g_object_unref);
  // The message is copied before the GError that owns it is freed.
  const auto check = [&](bool good) {
    if (good) return;
    const std::string message = error ? error->message : "can't be drawn";
    g_clear_error(&error);
    throw std::runtime_error(message);
  };
  check(handle != nullptr);

  double width = 0, height = 0;
  if (!rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &width, &height)) {
    throw std::runtime_error("the picture needs a width and a height in pixels");
  }
  width *= picture.scale;
  height *= picture.scale;
  // The canvas has whole pixels while the viewport keeps the exact size: 33 units at scale 1.5
  // give a canvas of 50 and a viewport of 49.5, so rounding doesn't change the scale of the
  // drawing.
  const int across = std::lround(width), down = std::lround(height);
  const Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, across, down), cairo_surface_destroy);
  const Context context(cairo_create(surface.get()), cairo_destroy);
  const RsvgRectangle viewport{0, 0, width, height};
  check(rsvg_handle_render_document(handle.get(), context.get(), &viewport, &error));
  return Take(surface.get());
}

Pixels DrawPng(const Picture& picture) {
  // Cairo returns a surface in an error state rather than null, so the status tells whether the
  // file could be read.
  const Surface source(cairo_image_surface_create_from_png(picture.file.c_str()), cairo_surface_destroy);
  if (const auto status = cairo_surface_status(source.get()); status != CAIRO_STATUS_SUCCESS) {
    throw std::runtime_error(cairo_status_to_string(status));
  }
  // The width decides the scale and the height follows in proportion. A source of 128 by 64 at
  // picture scale 1 gets 96 / 128 = 0.75 and becomes 96 by 48.
  const double scale = IconGrid * picture.scale / cairo_image_surface_get_width(source.get());
  const int width = std::lround(cairo_image_surface_get_width(source.get()) * scale);
  const int height = std::lround(cairo_image_surface_get_height(source.get()) * scale);
  const Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height),
                        cairo_surface_destroy);
  const Context context(cairo_create(surface.get()), cairo_destroy);
  cairo_scale(context.get(), scale, scale);
  cairo_set_source_surface(context.get(), source.get(), 0, 0);
  // The filter belongs to the pattern that the line above creates, so it can't be set earlier.
  cairo_pattern_set_filter(cairo_get_source(context.get()), CAIRO_FILTER_BEST);
  cairo_paint(context.get());
  return Take(surface.get());
}

// The name comes from the content, the scale and the program, not from the file's name: a picture
// that is renamed is still found, and one that is edited is not.
std::string CacheName(const Picture& picture) {
  // One arm is a temporary, so the conditional makes a new string either way, and the reference
  // keeps it alive.
  const std::string& source = picture.svg.empty() ? ReadFile(picture.file) : picture.svg;
  return HashText(source + '\n' + std::to_string(picture.scale) + ' ' + ToolStamp());
}

// Reads the layout that Keep writes: width, height, then the pixels. A file that is missing or too
// short gives nothing, and the caller draws again.
std::optional<Pixels> Cached(const std::string& file) {
  std::ifstream stream(file, std::ios::binary);
  Pixels pixels;
  stream.read(reinterpret_cast<char*>(&pixels.width), 4);
  stream.read(reinterpret_cast<char*>(&pixels.height), 4);
  // Reading from a failed stream does nothing, so this one check covers the opening and both
  // numbers.
  if (!stream) return {};
  pixels.rgba.resize(size_t(pixels.width) * pixels.height);
  stream.read(reinterpret_cast<char*>(pixels.rgba.data()), std::streamsize(pixels.rgba.size() * 4));
  if (!stream) return {};
  return pixels;
}

void Keep(const std::string& file, const Pixels& pixels) {
  std::string bytes(reinterpret_cast<const char*>(&pixels.width), 4);
  bytes.append(reinterpret_cast<const char*>(&pixels.height), 4);
  bytes.append(reinterpret_cast<const char*>(pixels.rgba.data()), pixels.rgba.size() * 4);
  WriteFile(file, bytes);
}
}  // namespace

Pixels Draw(const Picture& picture) { return picture.svg.empty() ? DrawPng(picture) : DrawSvg(picture); }

std::vector<Pixels> DrawAll(const std::vector<Picture>& pictures, const std::string& cache,
                            Problems& problems) {
  fs::create_directories(cache);
  std::vector<Pixels> drawn(pictures.size());
  std::set<std::string> used;
  std::mutex mutex;
  std::atomic<size_t> next = 0;

  const auto work = [&] {
    // Each index is handed out once, so no two threads write the same element of `drawn`.
    for (size_t i = next++; i < pictures.size(); i = next++) {
      try {
        const std::string name = CacheName(pictures[i]), file = cache + "/" + name;
        if (auto pixels = Cached(file)) {
          drawn[i] = std::move(*pixels);
        } else {
          drawn[i] = Draw(pictures[i]);
          Keep(file, drawn[i]);
        }
        const std::lock_guard lock(mutex);
        // Reached only when the pixels are there; a picture that failed doesn't hold on to a cache
        // file.
        used.insert(name);
      } catch (const std::exception& error) {
        const std::lock_guard lock(mutex);
        problems.push_back(pictures[i].file + ": " + error.what());
      }
    }
  };
  {
    // The threads are joined where this block ends. The code after it relies on that, as it reads
    // `used` without the lock.
    std::vector<std::jthread> workers;
    // hardware_concurrency may return 0 when it doesn't know.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); i++)
      workers.emplace_back(work);
  }

  for (const auto& entry : fs::directory_iterator(cache)) {
    if (!used.contains(entry.path().filename())) fs::remove(entry.path());
  }
  return drawn;
}
