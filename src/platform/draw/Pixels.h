#pragma once

#include <cstdint>
#include <filesystem>
#include <string_view>
#include <vector>

/// A picture in memory: rows from the top, a pixel as 0xAABBGGRR, colours not multiplied by alpha.
struct Pixels {
    int width = 0;
    int height = 0;
    std::vector<std::uint32_t> data;

    Pixels() = default;
    Pixels(int w, int h) : width(w), height(h), data(static_cast<std::size_t>(w) * static_cast<std::size_t>(h)) {}

    bool IsEmpty() const { return data.empty(); }
    std::uint32_t& At(int x, int y) {
        return data[static_cast<std::size_t>(y) * static_cast<std::size_t>(width) + static_cast<std::size_t>(x)];
    }
    std::uint32_t At(int x, int y) const {
        return data[static_cast<std::size_t>(y) * static_cast<std::size_t>(width) + static_cast<std::size_t>(x)];
    }
};

/// PNG, JPEG or SVG; empty when the file is missing or damaged.
Pixels LoadPixels(const std::filesystem::path& file);
/// The same from a file's bytes.
Pixels DecodePixels(std::string_view bytes);
/// An SVG text drawn at a size.
Pixels DrawSvg(std::string_view svg, int width, int height);
bool SavePng(const Pixels& pixels, const std::filesystem::path& file);
