/*
 * Collects shapes as corners and triangle indices, and submits them in one call for as long as
 * texture and blend mode stay the same. From chooses the texture and has to come before Add or
 * AddSoft. Both From and Add flush by themselves when their state changes, but the last shapes
 * wait for a Flush from outside. The atlas flushes, too, before it replaces its texture.
 */
#include "platform/draw/Batch.h"

#include <SDL.h>

#include "platform/draw/DriverTime.h"

namespace {

constexpr std::size_t kMostCorners = 60'000;

SDL_BlendMode PremultipliedBlend() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

std::uint32_t Byte(float share) {
    return static_cast<std::uint32_t>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f);
}

}  // namespace

bool BlendsPremultiplied(SDL_Renderer& renderer) {
    // Setting the mode is the test: SDL returns an error if the driver can't do it. On success the
    // mode stays set.
    return SDL_SetRenderDrawBlendMode(&renderer, PremultipliedBlend()) == 0;
}

Batch::Batch(SDL_Renderer& newRenderer, Atlas& newAtlas) : renderer(newRenderer), atlas(newAtlas) {
    atlas.beforePacking = [this] { Flush(); };
}

std::uint32_t Batch::Pack(const Colour& colour, bool additive) const {
    if (!atlas.IsPremultiplied())
        return Byte(colour.a) << 24 | Byte(colour.b) << 16 | Byte(colour.g) << 8 | Byte(colour.r);
    // With premultiplied colours an alpha of 0 adds light, so both kinds go into one batch.
    const float a = std::clamp(colour.a, 0.0f, 1.0f);
    // Pure red at alpha 0.5 becomes 0x80000080, or 0x00000080 when additive.
    return (additive ? 0 : Byte(a) << 24) | Byte(colour.b * a) << 16 | Byte(colour.g * a) << 8 | Byte(colour.r * a);
}

void Batch::From(const AtlasRegion& region) {
    SDL_Texture* const wanted = atlas.TextureOf(region);
    // Flush draws with the texture noted so far, so it has to run before the new one is noted.
    if (wanted != texture) Flush();
    texture = wanted;
}

Batch::Corner* Batch::Add(bool additive, int count) {
    const bool newAdding = additive && !atlas.IsPremultiplied();
    if (newAdding != adding || corners.size() > kMostCorners) {
        Flush();
        adding = newAdding;
    }
    const auto first = static_cast<int>(corners.size());
    corners.resize(corners.size() + static_cast<std::size_t>(count));
    // A fan around the first corner, which suits convex shapes: four corners give 0 1 2 and 0 2 3.
    for (int i = 2; i < count; ++i) {
        order.push_back(first);
        order.push_back(first + i - 1);
        order.push_back(first + i);
    }
    // Valid only until the next Add, which may move the vector.
    return &corners[static_cast<std::size_t>(first)];
}

void Batch::AddSoft(bool additive, std::span<const Corner> shape) {
    const std::size_t count = shape.size();
    const auto outward = [&](std::size_t edge) {
        const Vec2 along = shape[(edge + 1) % count].window - shape[edge].window;
        const float length = along.Length();
        return length > 0 ? Vec2{along.y, -along.x} / length : Vec2{};
    };
    float area = 0;
    for (std::size_t i = 1; i + 1 < count; ++i) {
        const Vec2 a = shape[i].window - shape[0].window;
        const Vec2 b = shape[i + 1].window - shape[0].window;
        area += a.x * b.y - a.y * b.x;
    }
    // Half a pixel from each corner inward and outward.
    std::vector<Corner> inner(shape.begin(), shape.end());
    std::vector<Corner> outer(shape.begin(), shape.end());
    for (std::size_t i = 0; i < count; ++i) {
        const Vec2 sum = outward((i + count - 1) % count) + outward(i);
        const float square = sum.x * sum.x + sum.y * sum.y;
        // Dividing the sum of two unit normals by its square moves both edges by half a pixel: at
        // a right angle, (1, -1) / 2 = (0.5, -0.5). At needle-sharp corners the sum nears zero and
        // the step would shoot far out, so there is none. The normals point outward when the area
        // is positive, hence the sign.
        const Vec2 step = square > 0.1f ? sum / square * (area < 0 ? -1.0f : 1.0f) : Vec2{};
        inner[i].window = inner[i].window - step;
        outer[i].window += step;
        // Premultiplied colours have to vanish along with alpha, or the rim would add light.
        outer[i].colour = atlas.IsPremultiplied() ? 0 : outer[i].colour & 0x00FFFFFF;
    }
    std::ranges::copy(inner, Add(additive, static_cast<int>(count)));
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t next = (i + 1) % count;
        const Corner edge[] = {inner[i], inner[next], outer[next], outer[i]};
        std::ranges::copy(edge, Add(additive, 4));
    }
}

void Batch::Flush() {
    if (corners.empty()) return;
    const InDriver inDriver;
    SDL_SetTextureBlendMode(texture, atlas.IsPremultiplied() ? PremultipliedBlend()
                                     : adding                ? SDL_BLENDMODE_ADD
                                                             : SDL_BLENDMODE_BLEND);
    constexpr int kStride = sizeof(Corner);
    const Corner& first = corners.front();
    // Position, colour and texture are read from the same array, one Corner apart; the final 4 is
    // the size of an index.
    SDL_RenderGeometryRaw(&renderer, texture, &first.window.x, kStride,
                          reinterpret_cast<const SDL_Color*>(&first.colour), kStride, &first.texture.x, kStride,
                          static_cast<int>(corners.size()), order.data(), static_cast<int>(order.size()), 4);
    ++submissions;
    cornerCount += static_cast<int>(corners.size());
    corners.clear();
    order.clear();
}
