// Draws what packs bring, for the game: an SVG comes in, its pixels go out. A few bytes can ask for hours of work and
// for all memory, so it is a process of its own, which ends when it has had its share.
//
//   tunefray-drawing WIDTH HEIGHT <drawing.svg >pixels
//
// If it can't be drawn, it says why in place of the pixels, and returns 1.

#include <librsvg/rsvg.h>
#include <malloc.h>
#include <sys/resource.h>

#include <cstdio>
#include <cstdlib>
#include <string>

// What the drawing fills, in its own units.
static RsvgRectangle PageOf(RsvgHandle* drawing) {
  RsvgRectangle page{};
  if (!rsvg_handle_get_intrinsic_size_in_pixels(drawing, &page.width, &page.height))
    rsvg_handle_get_intrinsic_dimensions(drawing, nullptr, nullptr, nullptr, nullptr, nullptr, &page);
  return {0, 0, page.width, page.height};
}

int main(int count, char** words) {
  if (count != 3) return 2;
  const int width = atoi(words[1]), height = atoi(words[2]);
  const auto limit = [](auto what, rlim_t most) {
    const rlimit limits{most, most};
    setrlimit(what, &limits);
  };
  limit(RLIMIT_CPU, 5);  // seconds
  limit(RLIMIT_AS, 1 << 30);
  limit(RLIMIT_CORE, 0);
  // The library blurs with a thread for each processor. Where there are many, they alone would take all the memory.
  setenv("RAYON_NUM_THREADS", "1", 1);
  // Each shadow and each layer takes a whole picture of memory. Fetched from the system every time, that alone would
  // use up the time for an ordinary drawing on a large screen.
  mallopt(M_MMAP_MAX, 0);
  mallopt(M_TRIM_THRESHOLD, -1);

  std::string svg;
  char block[1 << 16];
  while (const size_t got = fread(block, 1, sizeof block, stdin)) svg.append(block, got);
  const auto* bytes = reinterpret_cast<const guint8*>(svg.data());
  // Without an address of its own, it can't show other files.
  GError* error = nullptr;
  RsvgHandle* drawing = rsvg_handle_new_from_data(bytes, svg.size(), &error);
  cairo_surface_t* picture = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
  cairo_t* pen = cairo_create(picture);
  if (drawing) {
    // Stretched by hand, since the library keeps its shape and would leave a rim of half pixels.
    const RsvgRectangle page = PageOf(drawing);
    cairo_scale(pen, width / page.width, height / page.height);
    rsvg_handle_render_document(drawing, pen, &page, &error);
  }
  if (error) {
    fputs(g_strchomp(error->message), stdout);
    return 1;
  }
  cairo_surface_flush(picture);
  const size_t size = size_t(width) * height;
  return fwrite(cairo_image_surface_get_data(picture), 4, size, stdout) == size ? 0 : 1;
}
