/*
 * Has an SVG drawn by a separate program and turns its answer into a Bitmap. The text goes out
 * over a socket, and the same socket brings back either the pixels or, when the program exits with
 * an error, its message. DrawGuestSvg blocks until the program has ended.
 */
#include "engine/graphics/GuestDrawing.h"

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>

#include "engine/platform/Companion.h"

namespace {

// Beside the game; tests lie a folder below.
std::string Program() {
  std::error_code error;
  const std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
  const std::filesystem::path beside = folder / "tunefray-drawing";
  return std::filesystem::exists(beside, error) ? beside : folder.parent_path() / beside.filename();
}

void SendAll(int socket, std::string_view bytes) {
  while (!bytes.empty()) {
    // If the program has already quit, the flag makes this an error instead of a signal that would
    // end the game. The exit status then tells of the failure.
    const ssize_t sent = send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (sent <= 0) break;
    bytes.remove_prefix(sent);
  }
  // Ends the input for the program, while its answer can still be read.
  shutdown(socket, SHUT_WR);
}

std::vector<uint8_t> ReadAll(int socket, size_t usual) {
  std::vector<uint8_t> bytes;
  bytes.reserve(usual);
  uint8_t block[1 << 16];
  for (ssize_t got; (got = read(socket, block, sizeof block)) > 0;)
    bytes.insert(bytes.end(), block, block + got);
  return bytes;
}

// The library gives the top row first, with blue before red, and colours that are darker where they are clearer.
Bitmap FromCairo(int width, int height, const std::vector<uint8_t>& pixels) {
  Bitmap image{width, height, std::vector<uint8_t>(pixels.size())};
  const size_t row = size_t(width) * 4;
  for (int y = 0; y < height; ++y)
    for (size_t x = 0; x < row; x += 4) {
      const uint8_t* from = &pixels[y * row + x];
      uint8_t* to = &image.rgba[(height - 1 - y) * row + x];
      // Undoes the premultiplying, rounded: 64 at alpha 128 becomes (64 * 255 + 64) / 128 = 128.
      // At alpha 0 the colour stays 0, which avoids dividing by it.
      const int alpha = to[3] = from[3];
      // Where colours are mixed by their hue, they may come out lighter than white.
      for (int i = 0; i < 3 && alpha > 0; ++i)
        to[i] = uint8_t(std::min(255, (from[2 - i] * 255 + alpha / 2) / alpha));
    }
  return image;
}

}  // namespace

std::optional<Bitmap> DrawGuestSvg(const std::string& svg, int width, int height, std::string& error) {
  const auto drawing = Companion::Start({Program(), std::to_string(width), std::to_string(height)}, error);
  if (!drawing) return {};
  SendAll(drawing->socket, svg);
  const std::vector<uint8_t> answer = ReadAll(drawing->socket, size_t(width) * height * 4);
  close(drawing->socket);
  int end = -1;
  // Only after reading to the end, since a program whose output fills the socket could never exit.
  waitpid(drawing->process, &end, 0);
  if (end == 0) return FromCairo(width, height, answer);
  error = WIFEXITED(end) ? std::string(answer.begin(), answer.end()) : "the drawing asks for too much";
  return {};
}
