#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/Geometry.h"
#include "platform/draw/FreeSpace.h"
#include "platform/draw/Pixels.h"

struct SDL_Renderer;
struct SDL_Texture;

/// Where a picture lies in a texture. Whoever keeps it may find it gone, and loads again.
struct AtlasRegion {
    int x = 0, y = 0, width = 0, height = 0;
    long lastUse = 0;
    bool isGone = false;
    SDL_Texture* own = nullptr;  // of a large picture; the others share one
};
using AtlasPlace = std::shared_ptr<AtlasRegion>;

/// Packs pictures and letters into one texture, so that they can be drawn together. It grows with the need; when it is
/// large, what was not drawn for the longest time makes room. Large pictures have textures of their own: there are few
/// of them, and they would leave gaps that nothing else fills.
class Atlas {
public:
    Atlas(SDL_Renderer& newRenderer, bool newPremultiplied);
    ~Atlas();
    Atlas(const Atlas&) = delete;
    Atlas& operator=(const Atlas&) = delete;

    /// Pixels as the texture takes them: with a border, colours multiplied by alpha if need be. Works on any thread.
    Pixels Pack(const Pixels& pixels) const;
    AtlasPlace AddPacked(const Pixels& packed, bool isLarge = false);
    AtlasPlace Add(const Pixels& pixels) { return AddPacked(Pack(pixels)); }

    /// So many pictures are on their way. When the texture grows, which takes long, it grows for them, too.
    void Expect(int pictures) { expected = pictures; }

    /// Notes that it is needed in this frame; false when it is gone.
    bool Use(const AtlasPlace& place) const;
    void NextFrame() { ++frame; }
    /// From now on what only the last scene used makes room first.
    void BeginScene() { sceneBegin = ++frame; }
    long Frame() const { return frame; }

    /// Called before the texture is another one: what is drawn from it has to go out first.
    std::function<void()> beforePacking;

    SDL_Texture* TextureOf(const AtlasRegion& region) const { return region.own ? region.own : texture; }
    Vec2 SizeOfTexture(const AtlasRegion& region) const;
    /// A white spot for plain shapes.
    const AtlasRegion& White() const { return white; }
    bool IsPremultiplied() const { return premultiplied; }

private:
    /// False when the driver refuses it.
    bool MakeOwnTexture(AtlasRegion& region);
    long NeededSince() const;
    bool FindSpot(AtlasRegion& region);
    bool MakeRoomFor(AtlasRegion& region);
    int HeightForComing() const;
    /// False if it was used since.
    bool Drop(AtlasRegion& region, long notUsedSince);
    /// Moves everything into a new texture, without gaps. False when the driver refuses it.
    bool PackAnew(int newHeight);
    /// Begins with a texture that holds nothing but the dots.
    void Begin();

    SDL_Renderer& renderer;
    bool premultiplied;
    long frame = 0;
    long sceneBegin = 0;
    int expected = 0;
    int width, height, greatestHeight;
    SDL_Texture* texture;
    FreeSpace free;
    AtlasRegion white;
    std::vector<AtlasPlace> regions;
    std::vector<AtlasPlace> largeOnes;
};
