/*
 * Brings image files, bytes and SVG texts into the one pixel layout of Pixels, and writes that
 * layout as PNG. The three ways of reading end in FromSurface, which takes over SDL's surface,
 * converts it if needed and copies it out. A failed read gives an empty Pixels rather than an
 * exception.
 */
#include "platform/draw/Pixels.h"

#include <SDL_image.h>
#include <png.h>

#include <cstdlib>
#include <cstring>
#include <memory>
#include <mutex>

#include "platform/Log.h"

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

/// For 8000 x 8000 points. A hundred bytes from a server can describe a picture that would fill the memory.
constexpr std::size_t kMostMemory = 256 * 1024 * 1024;

/// The library loads its decoders on first use, which is not safe on several threads at once.
void PrepareDecoders() {
    static std::once_flag done;
    std::call_once(done, [] {
        // A refused size looks to SDL like a lack of memory, so the picture comes out empty. 8000
        // x 8000 points of 4 bytes are 256,000,000 bytes, just below the limit of 268,435,456.
        const auto allocate = [](std::size_t size) { return size <= kMostMemory ? std::malloc(size) : nullptr; };
        SDL_SetMemoryFunctions(allocate, std::calloc, std::realloc, std::free);
        IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG | IMG_INIT_WEBP);
    });
}

// Takes ownership of the surface, which may be null. The converted one is made before reset frees
// the old one; if that fails, the result is empty.
Pixels FromSurface(SDL_Surface* loaded) {
    Surface plain(loaded, &SDL_FreeSurface);
    if (plain && plain->format->format != SDL_PIXELFORMAT_ABGR8888)
        plain.reset(SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_ABGR8888, 0));
    if (!plain) return {};
    Pixels pixels(plain->w, plain->h);
    // Row by row, because SDL may pad rows: the pitch can be more than 4 bytes times the width.
    for (int y = 0; y < plain->h; ++y)
        std::memcpy(&pixels.At(0, y),
                    static_cast<const std::byte*>(plain->pixels) + static_cast<std::ptrdiff_t>(y) * plain->pitch,
                    static_cast<std::size_t>(plain->w) * sizeof(std::uint32_t));
    return pixels;
}

}  // namespace

Pixels LoadPixels(const std::filesystem::path& file) {
    PrepareDecoders();
    return FromSurface(IMG_Load(file.c_str()));
}

Pixels DecodePixels(std::string_view bytes) {
    PrepareDecoders();
    // The 1 lets SDL_image close the stream. The bytes need to last just for this call.
    return FromSurface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
}

Pixels DrawSvg(std::string_view svg, int width, int height) {
    SDL_RWops* stream = SDL_RWFromConstMem(svg.data(), static_cast<int>(svg.size()));
    if (!stream) return {};
    Pixels pixels = FromSurface(IMG_LoadSizedSVG_RW(stream, width, height));
    // This loader leaves the stream open, unlike the one in DecodePixels.
    SDL_RWclose(stream);
    if (pixels.IsEmpty()) Log::Warning("A drawing can't be read: {}", svg.substr(0, 80));
    return pixels;
}

bool SavePng(const Pixels& pixels, const std::filesystem::path& file) {
    if (pixels.IsEmpty()) return false;
    std::error_code ignored;  // then the file can't be written either
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), ignored);
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(pixels.width);
    image.height = static_cast<png_uint_32>(pixels.height);
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;  // these files stay on this machine
    // A stride of 0 means rows without gaps, as Pixels keeps them.
    return png_image_write_to_file(&image, file.c_str(), 0, pixels.data.data(), 0, nullptr) != 0;
}
