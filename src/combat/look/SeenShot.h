#pragma once

#include <vector>

#include "platform/Geometry.h"
#include "platform/object/Ref.h"

class CharacterCore;
class SceneObject;

/// How a shot that follows its target is seen. In a crowd fighters are drawn aside of their places, and so is what
/// flies between them: from a muzzle, over the heads of others, to its victim's side.
class SeenShot {
public:
    /// From its shooter's muzzle, or from a place when nobody has shot it.
    void Leave(CharacterCore* newShooter, Vec2 from, SceneObject* newTarget);
    /// At a place that may be a fighter's; at its middle if it bursts over more than one.
    void Aim(Vec2 place, bool isForMany);
    /// Chooses its way to where it aims.
    void FindWay();

    /// Those of giants are larger.
    float Size() const { return size; }
    Vec2 Place(float shareLeft) const;
    void Show(SceneObject& shot, float shareLeft) const;
    /// In its victim, the way it has come, and goes with him; in the floor if he has dodged it.
    void Stick(SceneObject& arrow) const;

private:
    /// Where it flies to from there.
    Vec2 Way(float shareLeft) const;
    /// Where all others stand: a shot over one of them looks like one that failed to hit.
    std::vector<Rect> Bystanders() const;
    bool PassesSomebody(Vec2 here) const;

    Ref<CharacterCore> shooter;
    Ref<SceneObject> target;
    float size = 1;
    Vec2 start, end;
    Vec2 aside;  ///< of its end, from where it aims
    Vec2 arch;   ///< of its way, at its widest
};
