#include "core/art/Baked.h"

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <system_error>

#include "platform/Folders.h"
#include "platform/Log.h"

namespace fs = std::filesystem;

namespace {

/// To be raised whenever a computed picture comes out differently, also by another row of its table.
constexpr int kEdition = 12;

fs::path FolderOfEdition() {
    return Folders::Cache() / fmt::format("pictures-{}", kEdition);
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

void TidyBaked(std::uintmax_t mostBytes) {
    for (const auto& entry : fs::directory_iterator(Folders::Cache()))
        if (entry.path().filename().string().starts_with("pictures-") && entry.path() != FolderOfEdition())
            fs::remove_all(entry.path());
    std::uintmax_t bytes = 0;
    for (const auto& entry : fs::recursive_directory_iterator(FolderOfEdition()))
        if (entry.is_regular_file()) bytes += entry.file_size();
    if (bytes > mostBytes) fs::remove_all(FolderOfEdition());
}

Pixels BakedDrawing(std::string_view address, int width, int height, float density,
                    const std::function<std::string()>& svg) {
    const auto pixels = [&](int length) {
        return std::max(1, static_cast<int>(static_cast<float>(length) * density + 0.5f));
    };
    return Baked(fmt::format("{}-{}", address, pixels(width)),
                 [&] { return DrawSvg(svg(), pixels(width), pixels(height)); });
}
