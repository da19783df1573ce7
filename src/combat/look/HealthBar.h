#pragma once

#include "platform/draw/Drawable.h"
#include "platform/draw/Picture.h"
#include "protocol/CharacterType.h"

class Sprite;

/// Type, health and shield of a fighter at a glance. What a hit has taken flashes and trails behind for a moment. The
/// unhurt have a thin one: who is hurt stands out.
class HealthBar : public Drawable {
public:
    void Setup(CharacterGroup side, CharacterType type, float health, float maxHealth);
    void SetHealthPoint(float health);
    void SetShieldPoint(float shield) { shieldpoint = shield; }
    void SetInvincible(bool on) { invincible = on; }

    /// Drawn when this is.
    Ref<Sprite> figure;

    /// A warning while its fighter is nearly dead.
    Colour RimColour() const;

    /// What it covers in the world.
    Rect Place() const;
    /// The same when it has the place above its fighter for itself.
    Rect PlaceAtRest() const;
    /// How far from that place it shall glide.
    void Move(Vec2 way) { goal = way; }

    /// Once a frame: how far its fighter's head has moved.
    void Follow(Vec2 head);

    void OnFrame() override;
    void Draw(Painter& painter) const override;
    Rect Bounds() const override;

private:
    Rect Whole() const;
    Colour SideColour() const;
    float Share(float points) const;
    /// Of a whole one.
    float Height() const;

    CharacterGroup group{};
    Picture badge;
    float healthpoint = 1;
    float healthpoint_max = 1;
    float shieldpoint = 0;
    float recentDamage = 1;  // the share that trails behind
    float beforeBlow = 0;    // the share that there was
    float waitSeconds = 0;
    bool invincible = false;
    Vec2 moved, aim, goal;  // from its place at rest
    Vec2 followed;
};
