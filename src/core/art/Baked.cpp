/*
 * Keeps computed pictures as PNG files in a cache folder named after the edition. Baked looks for
 * a file by its address and the sum of its drawing, and computes the picture on a miss. TidyBaked
 * goes by the file times that Baked renews at each hit.
 */
#include "core/art/Baked.h"

#include <fmt/format.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <map>
#include <system_error>

#include "platform/Folders.h"
#include "platform/Log.h"

namespace fs = std::filesystem;

namespace {

/// To be raised when the same drawing comes out differently.
constexpr int kEdition = 18;

fs::path FolderOfEdition() {
    return Folders::Cache() / fmt::format("pictures-{}", kEdition);
}

/// The same for every program run: the sum that FNV-1a gives.
std::uint64_t Sum(std::string_view text) {
    // The cast keeps bytes above 127 from turning negative where char is signed, which would give
    // another sum. The product wraps at 64 bits, as FNV-1a wants.
    std::uint64_t sum = 14695981039346656037u;
    for (const char letter : text) sum = (sum ^ static_cast<unsigned char>(letter)) * 1099511628211u;
    return sum;
}

}  // namespace

Pixels Baked(std::string_view address, std::string_view drawing, const std::function<Pixels()>& compute) {
    const fs::path file = FolderOfEdition() / fmt::format("{}-{:016x}.png", address, Sum(drawing));
    std::error_code error;
    // A file that yields no picture counts as missing and is computed again.
    if (Folders::Exists(file))
        if (Pixels kept = LoadPixels(file); !kept.IsEmpty()) {
            fs::last_write_time(file, fs::file_time_type::clock::now(), error);  // it was needed
            return kept;
        }

    Pixels computed = compute();
    if (computed.IsEmpty()) return computed;
    // Under a name of its own first: another thread or program may want the same picture at the same time.
    static std::atomic<unsigned> count = 0;
    // The number tells threads apart, the address of the counter helps to tell programs apart.
    // Renaming then shows others only a finished file.
    const fs::path unfinished = fmt::format("{}.{}-{}", file.string(), std::uintptr_t(&count), ++count);
    if (SavePng(computed, unfinished)) fs::rename(unfinished, file, error);
    if (error) Log::Debug("{} can't be kept: {}", file.string(), error.message());
    return computed;
}

void TidyBaked(std::uintmax_t mostBytes) {
    for (const auto& entry : fs::directory_iterator(Folders::Cache()))
        if (entry.path().filename().string().starts_with("pictures-") && entry.path() != FolderOfEdition())
            fs::remove_all(entry.path());
    std::multimap<fs::file_time_type, fs::path, std::greater<>> files;  // the last used first
    for (const auto& entry : fs::recursive_directory_iterator(FolderOfEdition()))
        if (entry.is_regular_file()) files.emplace(entry.last_write_time(), entry.path());
    std::uintmax_t bytes = 0;
    // Removed files count too, so everything older than the first one over the limit goes. With a
    // limit of 500, sizes 300, 150 and 100 add up to 300, 450 and 550: the third is removed.
    for (const auto& [lastUse, file] : files)
        if ((bytes += fs::file_size(file)) > mostBytes) fs::remove(file);
}

Pixels BakedDrawing(std::string_view address, int width, int height, float density, std::string_view svg) {
    const auto pixels = [&](int length) {
        // Rounds to the nearest pixel, at least one: 116 at density 1.5 gives 174.
        return std::max(1, static_cast<int>(static_cast<float>(length) * density + 0.5f));
    };
    return Baked(fmt::format("{}-{}", address, pixels(width)), svg,
                 [&] { return DrawSvg(svg, pixels(width), pixels(height)); });
}
