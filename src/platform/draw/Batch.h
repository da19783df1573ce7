#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "platform/Geometry.h"
#include "platform/draw/Atlas.h"

struct SDL_Renderer;
struct SDL_Texture;

/// Whether the driver can blend colours that are already multiplied by alpha: additive parts then need no batch of
/// their own.
bool BlendsPremultiplied(SDL_Renderer& renderer);

/// Gathers triangles and sends them to the graphics driver together.
class Batch {
public:
    struct Corner {
        Vec2 window;
        std::uint32_t colour;  // 0xAABBGGRR
        Vec2 texture;          // as shares of it
    };

    Batch(SDL_Renderer& newRenderer, Atlas& newAtlas);

    Atlas& Pictures() { return atlas; }

    /// What is added next shows something from this region's texture.
    void From(const AtlasRegion& region);
    /// Room for the corners of one convex shape, to be filled at once.
    Corner* Add(bool additive, int count);
    /// The same with edges that fade over a pixel, for shapes that don't stand upright.
    void AddSoft(bool additive, std::span<const Corner> shape);
    /// How the corners' colours have to be written.
    std::uint32_t Pack(const Colour& colour, bool additive) const;
    void Flush();

    int submissions = 0;
    int cornerCount = 0;

private:
    SDL_Renderer& renderer;
    Atlas& atlas;
    SDL_Texture* texture = nullptr;
    bool adding = false;
    std::vector<Corner> corners;
    std::vector<int> order;
};
