#pragma once

#include <string_view>

#include "platform/draw/SortingLayer.h"
#include "platform/object/Component.h"

class Sprite;
struct EffectKind;

/// Plays a row of assets/effect/effects.tsv on its object: a shot in flight, a spark, a halo. Shots fly to where the
/// object's right points.
class Effect : public Component {
public:
    SortingLayer sortingLayer = "Effect";
    int order = 0;
    Colour tint;

    void Play(std::string_view name);
    /// So that neighbours don't flicker in step.
    void Skip(float time) { seconds += time; }
    /// The last picture was shown; never true for effects that go on until their object is destroyed.
    bool HasEnded() const;
    static bool Exists(std::string_view name);
    /// Begins to load its pictures, so that they are there when it is played.
    static void Prepare(std::string_view name);

    void OnFrame() override;

private:
    void Show();

    const EffectKind* kind = nullptr;
    Ref<SceneObject> body;
    Ref<Sprite> sprite;
    double seconds = 0;  // a torch burns for days
};
