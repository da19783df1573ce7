#include "platform/draw/Atlas.h"

#include <SDL.h>

#include <algorithm>

#include "platform/Log.h"
#include "platform/draw/DriverTime.h"

namespace {

constexpr int kBorder = 1;          // repeated pixels keep neighbours out of smoothed edges
constexpr int kWhite = 4;           // the white spot in the corner
constexpr int kWidth = 4096;        // every graphics driver takes that
constexpr int kFirstHeight = 1024;  // doubles with the need
constexpr int kGreatestHeight = 16'384;
constexpr int kLargeHeight = 4096;  // from here on only what is needed makes it grow
constexpr long kIdleFrames = 120;   // what was drawn since then is needed

std::uint32_t Premultiplied(std::uint32_t pixel) {
    const std::uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    const auto channel = [&](int shift) { return (((pixel >> shift) & 255) * alpha + 127) / 255 << shift; };
    return alpha << 24 | channel(16) | channel(8) | channel(0);
}

SDL_Rect WithBorder(const AtlasRegion& region) {
    return {region.x - kBorder, region.y - kBorder, region.width + 2 * kBorder, region.height + 2 * kBorder};
}

/// What the graphics driver takes, if that is less.
int AtMost(SDL_Renderer& renderer, int SDL_RendererInfo::* limit, int own) {
    SDL_RendererInfo info{};
    SDL_GetRendererInfo(&renderer, &info);
    return info.*limit > 0 ? std::min(info.*limit, own) : own;
}

SDL_Texture* NewTexture(SDL_Renderer& renderer, int width, int height) {
    SDL_Texture* made = SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_TARGET, width, height);
    if (!made)
        Log::Error("The graphics driver has no room for a texture of {} x {}: {}", width, height, SDL_GetError());
    SDL_SetTextureScaleMode(made, SDL_ScaleModeLinear);
    return made;
}

}  // namespace

Atlas::Atlas(SDL_Renderer& newRenderer, bool newPremultiplied)
    : renderer(newRenderer),
      premultiplied(newPremultiplied),
      width(AtMost(renderer, &SDL_RendererInfo::max_texture_width, kWidth)),
      height(kFirstHeight),
      greatestHeight(AtMost(renderer, &SDL_RendererInfo::max_texture_height, kGreatestHeight)),
      texture(NewTexture(renderer, width, height)) {
    free.Add({0, 0, width, height});
    free.Take(kWhite, kWhite);
    const std::vector<std::uint32_t> white(kWhite * kWhite, 0xFFFFFFFF);
    const SDL_Rect corner{0, 0, kWhite, kWhite};
    SDL_UpdateTexture(texture, &corner, white.data(), kWhite * 4);
}

Atlas::~Atlas() {
    for (const AtlasPlace& region : regions) region->isGone = true;
    SDL_DestroyTexture(texture);
}

Pixels Atlas::Pack(const Pixels& pixels) const {
    Pixels packed(pixels.width + 2 * kBorder, pixels.height + 2 * kBorder);
    for (int y = 0; y < packed.height; ++y) {
        const int row = std::clamp(y - kBorder, 0, pixels.height - 1);
        for (int x = 0; x < packed.width; ++x) {
            const std::uint32_t pixel = pixels.At(std::clamp(x - kBorder, 0, pixels.width - 1), row);
            packed.At(x, y) = premultiplied ? Premultiplied(pixel) : pixel;
        }
    }
    return packed;
}

AtlasPlace Atlas::AddPacked(const Pixels& packed) {
    const InDriver inDriver;
    auto region = std::make_shared<AtlasRegion>();
    region->width = packed.width - 2 * kBorder;
    region->height = packed.height - 2 * kBorder;
    region->lastUse = frame;
    if (!FindSpot(*region) && !MakeRoomFor(*region)) {
        Log::Warning("There is no room for a picture of {} x {} pixels", region->width, region->height);
        *region = {};
        return region;
    }
    const SDL_Rect place = WithBorder(*region);
    if (SDL_UpdateTexture(texture, &place, packed.data.data(), packed.width * 4) != 0)
        Log::Warning("The graphics driver takes no picture of {} x {} pixels: {}", packed.width, packed.height,
                     SDL_GetError());
    regions.push_back(region);
    return region;
}

bool Atlas::Use(const AtlasPlace& place) const {
    if (!place || place->isGone) return false;
    place->lastUse = frame;
    return true;
}

Vec2 Atlas::White() const {
    return {kWhite * 0.5f / Size().x, kWhite * 0.5f / Size().y};
}

bool Atlas::FindSpot(AtlasRegion& region) {
    const SDL_Rect size = WithBorder(region);
    const std::optional<FreeSpace::Area> spot = free.Take(size.w, size.h);
    if (!spot) return false;
    region.x = spot->x + kBorder;
    region.y = spot->y + kBorder;
    return true;
}

bool Atlas::MakeRoomFor(AtlasRegion& region) {
    // First what nobody keeps any more. What was drawn in this frame may not have gone out yet.
    std::erase_if(regions, [this](const AtlasPlace& old) { return old.use_count() == 1 && Drop(*old, frame); });
    if (FindSpot(region) || (height < kLargeHeight && Grow() && FindSpot(region))) return true;

    std::ranges::sort(regions, {}, &AtlasRegion::lastUse);
    auto next = regions.begin();
    bool found = false;
    while (!found && next != regions.end() && Drop(**next, frame - kIdleFrames)) {
        found = FindSpot(region);
        ++next;
    }
    regions.erase(regions.begin(), next);
    return found || (Grow() && FindSpot(region));
}

bool Atlas::Drop(AtlasRegion& region, long notUsedSince) {
    if (region.lastUse >= notUsedSince) return false;
    const SDL_Rect size = WithBorder(region);
    free.Add({size.x, size.y, size.w, size.h});
    region.isGone = true;
    return true;
}

bool Atlas::Grow() {
    if (height >= greatestHeight) return false;
    SDL_Texture* const larger = NewTexture(renderer, width, height * 2);
    if (!larger) return false;
    if (beforeGrowing) beforeGrowing();
    SDL_Texture* const target = SDL_GetRenderTarget(&renderer);
    const SDL_Rect place{0, 0, width, height};
    SDL_SetRenderTarget(&renderer, larger);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_NONE);
    SDL_RenderCopy(&renderer, texture, nullptr, &place);
    SDL_SetRenderTarget(&renderer, target);
    SDL_DestroyTexture(std::exchange(texture, larger));
    free.Add({0, height, width, height});
    height *= 2;
    return true;
}
