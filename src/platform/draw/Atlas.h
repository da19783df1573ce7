#pragma once

#include <span>
#include <vector>

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

struct SDL_Renderer;
struct SDL_Texture;

/// Where a picture lies in the textures. Stays valid until its page is cleared for others.
struct AtlasRegion {
    int page = -1;
    int generation = 0;
    int x = 0, y = 0, width = 0, height = 0;
};

/// Packs many pictures into few large textures, so that they can be drawn together. When there are many pages, the one
/// that was not needed for the longest time is cleared; whoever finds its region gone loads again.
class Atlas {
public:
    Atlas(SDL_Renderer& newRenderer, int newPageSize, bool newPremultiplied);
    ~Atlas();
    Atlas(const Atlas&) = delete;
    Atlas& operator=(const Atlas&) = delete;

    /// Pixels as the textures take them: with a border, colours multiplied by alpha if need be. Works on any thread.
    Pixels Pack(const Pixels& pixels) const;
    AtlasRegion AddPacked(const Pixels& packed);
    AtlasRegion Add(const Pixels& pixels) { return AddPacked(Pack(pixels)); }

    /// Brings these side by side into fresh pages if they are spread over several. What comes later goes there, too.
    void Gather(std::span<AtlasRegion* const> regions);

    /// Notes that the region is needed in this frame; false when it is gone.
    bool Use(const AtlasRegion& region);
    /// A white spot for plain shapes, on this page if it has one.
    AtlasRegion White(int page) const;
    void NextFrame() { ++frame; }
    long Frame() const { return frame; }

    SDL_Texture* Texture(int page) const { return pages[static_cast<std::size_t>(page)].texture; }
    Vec2 PageSize(int page) const;
    bool IsPremultiplied() const { return premultiplied; }

private:
    struct Shelf {
        int y, height, used;
    };
    struct Page {
        SDL_Texture* texture = nullptr;
        int width = 0, height = 0;
        int generation = 0;
        long lastUse = 0;
        bool shared = true;  // else it holds one large picture
        bool open = true;    // takes more pictures
        std::vector<Shelf> shelves;
    };
    struct Spot {
        int page, x, y;
    };

    Spot FindSpot(int width, int height);
    static bool Place(Page& page, int width, int height, Spot& spot);
    int FreePage();
    void Open(Page& page, int width, int height, bool shared);

    SDL_Renderer& renderer;
    int pageSize;
    bool premultiplied;
    long frame = 0;
    std::vector<Page> pages;
};
