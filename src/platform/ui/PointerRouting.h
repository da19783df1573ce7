#pragma once

#include <vector>

#include "platform/Geometry.h"

class SceneObject;
struct Touch;

/// Brings touches to the objects of the screens.
namespace PointerRouting {

/// The objects that catch touches at a point of the layout, topmost first. The first one gets the touch.
std::vector<SceneObject*> HitsAt(Vec2 position);
/// The object that gets a touch there, or none.
SceneObject* HitAt(Vec2 position);

/// The last click hit the object, something in it, or one of its name that stood beside it: lists are built anew.
bool WasClickedLast(const SceneObject& object);

/// The last press only stopped a list on its way.
bool HasStoppedList();

/// The running press of this touch will not end in a click.
void DropClick(int touch);

// Called by Input, event by event.
void Press(const Touch& touch);
void Move(const Touch& touch, Vec2 step);
void Release(const Touch& touch);
void Wheel(Vec2 position, float notches);
/// No finger is down any more.
void LetGo();
void ForgetLastTap();

}  // namespace PointerRouting
