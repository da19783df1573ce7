#include "platform/draw/Atlas.h"

#include <SDL.h>

#include <set>

#include "platform/Log.h"
#include "platform/draw/DriverTime.h"

namespace {

constexpr int kBorder = 1;                    // repeated pixels keep neighbours out of smoothed edges
constexpr int kWhite = 4;                     // the white spot in each shared page's corner
constexpr long kIdleFrames = 120;             // a page must rest that long before it is cleared
constexpr std::size_t kPagesBeforeReuse = 6;  // with fewer a new one is added
constexpr float kFilled = 0.8f;               // of a page, when pictures of many sizes lie on it

std::uint32_t Premultiplied(std::uint32_t pixel) {
    const std::uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    const auto channel = [&](int shift) { return (((pixel >> shift) & 255) * alpha + 127) / 255 << shift; };
    return alpha << 24 | channel(16) | channel(8) | channel(0);
}

}  // namespace

Atlas::Atlas(SDL_Renderer& newRenderer, int newPageSize, bool newPremultiplied)
    : renderer(newRenderer), pageSize(newPageSize), premultiplied(newPremultiplied) {
    Open(pages.emplace_back(), pageSize, pageSize, true);
}

Atlas::~Atlas() {
    for (Page& page : pages) SDL_DestroyTexture(page.texture);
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

AtlasRegion Atlas::AddPacked(const Pixels& packed) {
    const InDriver inDriver;
    const Spot spot = FindSpot(packed.width, packed.height);
    Page& page = pages[static_cast<std::size_t>(spot.page)];
    page.lastUse = frame;
    const SDL_Rect place{spot.x, spot.y, packed.width, packed.height};
    if (!page.texture || SDL_UpdateTexture(page.texture, &place, packed.data.data(), packed.width * 4) != 0)
        Log::Warning("The graphics driver takes no picture of {} x {} pixels: {}", packed.width, packed.height,
                     SDL_GetError());
    return {spot.page,
            page.generation,
            spot.x + kBorder,
            spot.y + kBorder,
            packed.width - 2 * kBorder,
            packed.height - 2 * kBorder};
}

bool Atlas::Use(const AtlasRegion& region) {
    if (region.page < 0 || region.page >= static_cast<int>(pages.size())) return false;
    Page& page = pages[static_cast<std::size_t>(region.page)];
    if (page.generation != region.generation) return false;
    page.lastUse = frame;
    return true;
}

void Atlas::Gather(std::span<AtlasRegion* const> regions) {
    std::set<int> from;
    std::vector<AtlasRegion*> moving;
    float area = 0;
    for (AtlasRegion* region : regions)
        if (Use(*region) && pages[static_cast<std::size_t>(region->page)].shared) {
            from.insert(region->page);
            moving.push_back(region);
            area += static_cast<float>((region->width + 2 * kBorder) * (region->height + 2 * kBorder));
        }
    // Each change of the texture is a submission, so it pays when they fit into fewer.
    const float needed = std::ceil(area / (static_cast<float>(pageSize * pageSize) * kFilled));
    if (static_cast<float>(from.size()) <= needed) return;
    // From high to low they lie closest, and the many small ones, which are drawn in turn, come together.
    std::ranges::sort(moving, std::greater(), &AtlasRegion::height);

    const InDriver inDriver;
    for (Page& page : pages) page.open = false;
    for (AtlasRegion* region : moving) {
        const SDL_Rect old{region->x - kBorder, region->y - kBorder, region->width + 2 * kBorder,
                           region->height + 2 * kBorder};
        SDL_Texture* source = Texture(region->page);
        const Spot spot = FindSpot(old.w, old.h);
        Page& page = pages[static_cast<std::size_t>(spot.page)];
        page.lastUse = frame;
        const SDL_Rect place{spot.x, spot.y, old.w, old.h};
        SDL_SetTextureBlendMode(source, SDL_BLENDMODE_NONE);
        SDL_SetRenderTarget(&renderer, page.texture);
        SDL_RenderCopy(&renderer, source, &old, &place);
        *region = {spot.page, page.generation, spot.x + kBorder, spot.y + kBorder, region->width, region->height};
    }
    SDL_SetRenderTarget(&renderer, nullptr);
}

AtlasRegion Atlas::White(int page) const {
    const int home = pages[static_cast<std::size_t>(page)].shared ? page : 0;
    return {home, pages[static_cast<std::size_t>(home)].generation, 1, 1, kWhite - 2, kWhite - 2};
}

Vec2 Atlas::PageSize(int page) const {
    const Page& found = pages[static_cast<std::size_t>(page)];
    return {static_cast<float>(found.width), static_cast<float>(found.height)};
}

Atlas::Spot Atlas::FindSpot(int width, int height) {
    Spot spot{0, 0, 0};
    const bool shared = width <= pageSize / 2 && height <= pageSize / 2;
    if (shared)
        for (; spot.page < static_cast<int>(pages.size()); ++spot.page)
            if (Place(pages[static_cast<std::size_t>(spot.page)], width, height, spot)) return spot;

    spot.page = FreePage();
    Page& page = pages[static_cast<std::size_t>(spot.page)];
    Open(page, shared ? pageSize : width, shared ? pageSize : height, shared);
    if (shared) Place(page, width, height, spot);
    return spot;
}

bool Atlas::Place(Page& page, int width, int height, Spot& spot) {
    if (!page.shared || !page.open) return false;
    Shelf* best = nullptr;
    for (Shelf& shelf : page.shelves)
        if (shelf.height >= height && shelf.used + width <= page.width && (!best || shelf.height < best->height))
            best = &shelf;
    // Much lower pictures get a shelf of their own while there is room for one.
    if (!best || best->height > height + height / 4 + 2) {
        const int top = page.shelves.back().y + page.shelves.back().height;
        if (top + height <= page.height) best = &page.shelves.emplace_back(Shelf{top, height, 0});
        if (!best) return false;
    }
    spot.x = best->used;
    spot.y = best->y;
    best->used += width;
    return true;
}

int Atlas::FreePage() {
    std::size_t oldest = 0;  // the first page always stays
    for (std::size_t i = 1; i < pages.size(); ++i)
        if (pages[i].lastUse + kIdleFrames < frame && (oldest == 0 || pages[i].lastUse < pages[oldest].lastUse))
            oldest = i;
    if (oldest != 0 && pages.size() >= kPagesBeforeReuse) return static_cast<int>(oldest);
    pages.emplace_back();
    return static_cast<int>(pages.size()) - 1;
}

void Atlas::Open(Page& page, int width, int height, bool shared) {
    static int newest = 0;  // over all atlases: a picture remembers its place when the window is closed and opened anew
    page.generation = ++newest;
    page.shared = shared;
    page.open = true;
    page.shelves.clear();
    if (!page.texture || page.width != width || page.height != height) {
        if (page.texture) SDL_DestroyTexture(page.texture);
        page.texture = SDL_CreateTexture(&renderer, SDL_PIXELFORMAT_ABGR8888, SDL_TEXTUREACCESS_TARGET, width, height);
        page.width = width;
        page.height = height;
    }
    if (!page.texture) {
        Log::Error("The graphics driver has no room for a texture of {} x {}: {}", width, height, SDL_GetError());
        return;
    }
    SDL_SetTextureScaleMode(page.texture, SDL_ScaleModeLinear);
    if (!shared) return;
    const std::vector<std::uint32_t> white(kWhite * kWhite, 0xFFFFFFFF);
    const SDL_Rect corner{0, 0, kWhite, kWhite};
    SDL_UpdateTexture(page.texture, &corner, white.data(), kWhite * 4);
    page.shelves.push_back({0, kWhite, page.width});
}
