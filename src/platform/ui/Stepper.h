#pragma once

#include "platform/object/Event.h"

class Button;
class InputField;

/// A whole number between two limits, with a button for less and one for more. A button that is held goes on by
/// itself, and the number can be typed.
class Stepper : public Component {
public:
    Ref<SceneObject> less;
    Ref<SceneObject> more;
    Ref<InputField> field;

    /// By how much the player has changed the number.
    Event<int> changed;

    int Value() const { return value; }
    /// Tells nobody.
    void Set(int newValue, int newLowest, int newHighest);

    void OnCreate() override;

private:
    void Change(int newValue);
    void Show();
    Routine Repeat(Ref<Button> button, int step);

    int value = 0;
    int lowest = 0;
    int highest = 0;
};
