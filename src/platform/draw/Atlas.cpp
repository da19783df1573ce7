/*
 * Hands out places in one shared texture, and gives large pictures textures of their own. Pack
 * prepares the pixels and AddPacked looks for a spot; failing that, MakeRoomFor drops regions or
 * moves everything into a new texture, and a separate texture is the last resort. Use stamps a
 * region with the current frame, and those stamps decide what may go. Holders share the
 * AtlasRegion itself, so repacking changes their coordinates in place.
 */
#include "platform/draw/Atlas.h"

#include <SDL.h>

#include <algorithm>
#include <functional>

#include "platform/Log.h"
#include "platform/draw/DriverTime.h"

namespace {

constexpr int kBorder = 1;    // repeated pixels keep neighbours out of smoothed edges
constexpr int kWidth = 2048;  // every graphics driver takes that
constexpr int kFirstHeight = 512;
constexpr int kGreatestHeight = 16'384;
constexpr int kUsualHeight = 3072;  // from here on only what is needed makes it grow
constexpr double kReserve = 1.5;    // for gaps, and for what nobody has asked for yet
constexpr std::size_t kMostLarge = 16;
constexpr long kIdleFrames = 120;  // what the scene has drawn since then is needed
/// In the corner two dots with their borders: one of nothing, seen of what finds no room, and a white one.
constexpr SDL_Rect kDots{0, 0, 6, 3};
constexpr SDL_Rect kWhiteDot{4, 1, 1, 1};

std::uint32_t Premultiplied(std::uint32_t pixel) {
    const std::uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    // Adding 127 rounds to the nearest: a channel of 200 at alpha 128 gives 25727 / 255 = 100. The
    // shift comes last, as << binds more loosely than /.
    const auto channel = [&](int shift) { return (((pixel >> shift) & 255) * alpha + 127) / 255 << shift; };
    return alpha << 24 | channel(16) | channel(8) | channel(0);
}

SDL_Rect WithBorder(const AtlasRegion& region) {
    return {region.x - kBorder, region.y - kBorder, region.width + 2 * kBorder, region.height + 2 * kBorder};
}

/// What the graphics driver takes, if that is less.
int AtMost(SDL_Renderer& renderer, int SDL_RendererInfo::* limit, int own) {
    // Zeros at the start mean that a failed query, or a driver that names no limit, leaves our own
    // number.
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

/// The driver keeps the memory of a texture that was drawn into, until another one takes its place in the same frame
/// buffer. So it is taken out first.
void Destroy(SDL_Renderer& renderer, SDL_Texture* texture) {
    constexpr unsigned kFrameBuffer = 0x8D40, kColour = 0x8CE0, kTexture = 0x0DE1;  // as OpenGL calls them
    using Attach = void (*)(unsigned, unsigned, unsigned, unsigned, int);
    const auto attach = reinterpret_cast<Attach>(SDL_GL_GetProcAddress("glFramebufferTexture2D"));
    if (attach && SDL_GL_GetCurrentContext()) {
        SDL_Texture* const target = SDL_GetRenderTarget(&renderer);
        SDL_SetRenderTarget(&renderer, texture);
        attach(kFrameBuffer, kColour, kTexture, 0, 0);
        SDL_SetRenderTarget(&renderer, target);
    }
    SDL_DestroyTexture(texture);
}

}  // namespace

// Members are initialised in the header's order: texture needs width and height before it, and
// those need renderer.
Atlas::Atlas(SDL_Renderer& newRenderer, bool newPremultiplied)
    : renderer(newRenderer),
      premultiplied(newPremultiplied),
      width(AtMost(renderer, &SDL_RendererInfo::max_texture_width, kWidth)),
      height(kFirstHeight),
      greatestHeight(AtMost(renderer, &SDL_RendererInfo::max_texture_height, kGreatestHeight)),
      texture(NewTexture(renderer, width, height)) {
    white = {.x = kWhiteDot.x, .y = kWhiteDot.y, .width = kWhiteDot.w, .height = kWhiteDot.h};
    Begin();
}

Atlas::~Atlas() {
    for (const AtlasPlace& region : regions) region->isGone = true;
    // No stamp is later than the current frame, so frame + 1 makes Drop free each large texture.
    for (const AtlasPlace& region : largeOnes) Drop(*region, frame + 1);
    SDL_DestroyTexture(texture);
}

void Atlas::Begin() {
    free = {};
    free.Add({0, 0, width, height});
    // The upload below goes to kDots whatever Take returns, so the dots have to be the first thing
    // taken from the empty space.
    free.Take(kDots.w, kDots.h);
    Pixels dots(kDots.w, kDots.h);
    for (int y = 0; y < kDots.h; ++y)
        for (int x = kDots.w / 2; x < kDots.w; ++x) dots.At(x, y) = 0xFFFFFFFF;
    SDL_UpdateTexture(texture, &kDots, dots.data.data(), dots.width * 4);
}

Pixels Atlas::Pack(const Pixels& pixels) const {
    Pixels packed(pixels.width + 2 * kBorder, pixels.height + 2 * kBorder);
    for (int y = 0; y < packed.height; ++y) {
        // Clamping repeats the outermost pixels: rows 0 and 1 of the packed picture both read row
        // 0. A picture of 10 x 4 becomes 12 x 6.
        const int row = std::clamp(y - kBorder, 0, pixels.height - 1);
        for (int x = 0; x < packed.width; ++x) {
            const std::uint32_t pixel = pixels.At(std::clamp(x - kBorder, 0, pixels.width - 1), row);
            packed.At(x, y) = premultiplied ? Premultiplied(pixel) : pixel;
        }
    }
    return packed;
}

AtlasPlace Atlas::AddPacked(const Pixels& packed, bool isLarge) {
    const InDriver inDriver;
    auto region = std::make_shared<AtlasRegion>();
    region->width = packed.width - 2 * kBorder;
    region->height = packed.height - 2 * kBorder;
    region->lastUse = frame;
    const bool isAmongOthers = !isLarge && (FindSpot(*region) || MakeRoomFor(*region));
    // A small picture that finds no spot also tries for a texture of its own. If that fails, the
    // emptied region lies in the corner with the transparent dot and enters neither list.
    if (!isAmongOthers && !MakeOwnTexture(*region)) {
        Log::Warning("There is no room for a picture of {} x {} pixels", region->width, region->height);
        *region = {};
        return region;
    }
    const SDL_Rect place = WithBorder(*region);
    if (SDL_UpdateTexture(TextureOf(*region), &place, packed.data.data(), packed.width * 4) != 0)
        Log::Warning("The graphics driver takes no picture of {} x {} pixels: {}", packed.width, packed.height,
                     SDL_GetError());
    (region->own ? largeOnes : regions).push_back(region);
    return region;
}

bool Atlas::Use(const AtlasPlace& place) const {
    if (!place || place->isGone) return false;
    place->lastUse = frame;
    return true;
}

// Texture coordinates are shares of this size, so they are out of date once PackAnew has changed
// the height.
Vec2 Atlas::SizeOfTexture(const AtlasRegion& region) const {
    const SDL_Rect size = WithBorder(region);
    return region.own ? Vec2{static_cast<float>(size.w), static_cast<float>(size.h)}
                      : Vec2{static_cast<float>(width), static_cast<float>(height)};
}

bool Atlas::MakeOwnTexture(AtlasRegion& region) {
    std::erase_if(largeOnes, [this](const AtlasPlace& old) { return old.use_count() == 1 && Drop(*old, frame); });
    // A threshold rather than a limit: when even the oldest is still needed, one more is made all
    // the same.
    if (largeOnes.size() >= kMostLarge) {
        const auto oldest = std::ranges::min_element(largeOnes, {}, &AtlasRegion::lastUse);
        if (Drop(**oldest, NeededSince())) largeOnes.erase(oldest);
    }
    region.x = region.y = kBorder;
    const SDL_Rect size = WithBorder(region);
    region.own = NewTexture(renderer, size.w, size.h);
    return region.own;
}

long Atlas::NeededSince() const {
    // The later bound counts: at frame 1000 a scene begun at 500 gives 880, one begun at 950 gives
    // 950, so the former scene's pictures can go at once.
    return std::max(frame - kIdleFrames, sceneBegin);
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
    if (FindSpot(region) || (height < kUsualHeight && PackAnew(kUsualHeight) && FindSpot(region))) return true;

    // PackAnew leaves the list sorted by height, so the order by age is made here each time. The
    // first region that Drop refuses ends the loop, since those after it are at least as recent.
    std::ranges::sort(regions, {}, &AtlasRegion::lastUse);
    auto next = regions.begin();
    bool found = false;
    while (!found && next != regions.end() && Drop(**next, NeededSince())) {
        found = FindSpot(region);
        ++next;
    }
    // Needed even when no spot was found: Drop has already given back their space, and dropping
    // them again would add it twice.
    regions.erase(regions.begin(), next);
    if (found) return true;
    // Much may be free, but in pieces that are too small.
    if (free.Size() > width * height / 2 && PackAnew(height) && FindSpot(region)) return true;
    if (height >= greatestHeight) return false;
    // Less, if the driver hasn't got that much.
    return (PackAnew(HeightForComing()) || PackAnew(std::min(height * 2, greatestHeight))) && FindSpot(region);
}

int Atlas::HeightForComing() const {
    const double used = width * height - free.Size();
    // Coming pictures count as large as the average one. With a full texture of 2048 x 3072, 1000
    // regions and 1000 expected, wanted is 1.5 * 6144 = 9216. With 200 expected it is only 5529,
    // and the lower bound of twice the height, 6144, holds.
    const double coming = used * expected / static_cast<double>(std::max<std::size_t>(1, regions.size()));
    const double wanted = kReserve * (used + coming) / width;
    return static_cast<int>(std::clamp<double>(wanted, std::min(height * 2, greatestHeight), greatestHeight));
}

// Frees the space or the texture but leaves the lists alone: the caller has to erase the region.
bool Atlas::Drop(AtlasRegion& region, long notUsedSince) {
    if (region.lastUse >= notUsedSince) return false;
    const SDL_Rect size = WithBorder(region);
    if (region.own)
        SDL_DestroyTexture(region.own);
    else
        free.Add({size.x, size.y, size.w, size.h});
    region.isGone = true;
    return true;
}

bool Atlas::PackAnew(int newHeight) {
    // Made before anything else changes, so that a refusal leaves the atlas and its regions as
    // they were.
    SDL_Texture* const newTexture = newHeight <= greatestHeight ? NewTexture(renderer, width, newHeight) : nullptr;
    if (!newTexture) return false;
    if (beforePacking) beforePacking();
    SDL_Texture* const old = std::exchange(texture, newTexture);
    SDL_Texture* const target = SDL_GetRenderTarget(&renderer);
    height = newHeight;
    Begin();

    SDL_SetRenderTarget(&renderer, texture);
    // Without blending the copy takes over colour and alpha unchanged.
    SDL_SetTextureBlendMode(old, SDL_BLENDMODE_NONE);
    std::ranges::sort(regions, std::greater(), &AtlasRegion::height);
    std::erase_if(regions, [&](const AtlasPlace& region) {
        // Read before FindSpot, which overwrites x and y.
        const SDL_Rect from = WithBorder(*region);
        region->isGone = !FindSpot(*region);
        const SDL_Rect to = WithBorder(*region);
        if (!region->isGone) SDL_RenderCopy(&renderer, old, &from, &to);
        return region->isGone;
    });
    SDL_SetRenderTarget(&renderer, target);
    Destroy(renderer, old);
    return true;
}
