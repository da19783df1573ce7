#include "core/art/Baked.h"

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <system_error>

#include "core/art/Glyphs.h"
#include "platform/Folders.h"
#include "platform/Log.h"

namespace fs = std::filesystem;

namespace {

/// To be raised whenever a computed picture comes out differently, also by another row of its table.
constexpr int kEdition = 8;

/// The first picture of an edition takes the place of all earlier ones.
fs::path FolderOfEdition() {
    const fs::path folder = Folders::Cache() / fmt::format("pictures-{}", kEdition);
    if (Folders::Exists(folder)) return folder;
    std::error_code ignored;
    for (int earlier = 1; earlier < kEdition; ++earlier)
        fs::remove_all(Folders::Cache() / fmt::format("pictures-{}", earlier), ignored);
    return folder;
}

}  // namespace

Pixels Baked(std::string_view address, const std::function<Pixels()>& compute) {
    const fs::path file = FolderOfEdition() / fmt::format("{}.png", address);
    if (Folders::Exists(file))
        if (Pixels kept = LoadPixels(file); !kept.IsEmpty()) return kept;

    Pixels computed = compute();
    if (computed.IsEmpty()) return computed;
    // Under a name of its own first: another thread or program may want the same picture at the same time.
    static std::atomic<unsigned> count = 0;
    const fs::path unfinished = fmt::format("{}.{}-{}", file.string(), std::uintptr_t(&count), ++count);
    std::error_code error;
    if (SavePng(computed, unfinished)) fs::rename(unfinished, file, error);
    if (error) Log::Debug("{} can't be kept: {}", file.string(), error.message());
    return computed;
}

Pixels BakedDrawing(std::string_view address, int width, int height, float density,
                    const std::function<std::string()>& svg) {
    const auto pixels = [&](int length) {
        return std::max(1, static_cast<int>(static_cast<float>(length) * density + 0.5f));
    };
    // Drawings with plain stand-ins are kept apart, so that they vanish as soon as the icon package is there.
    const char* place = Glyphs::IsInstalled() ? "" : "plain/";
    return Baked(fmt::format("{}{}-{}", place, address, pixels(width)),
                 [&] { return DrawSvg(svg(), pixels(width), pixels(height)); });
}
