#pragma once

#include <string>
#include <vector>

#include "platform/input/Input.h"
#include "platform/object/Event.h"
#include "platform/object/NamedCall.h"
#include "platform/ui/PointerHandlers.h"

class Text;

/// One line of text that the player can write, of signs that can be shown. Setting the text from code raises no event.
class InputField : public Component, public ClickHandler {
public:
    bool interactable = true;
    bool password = false;
    /// What is typed first takes the place of the old number.
    bool numbersOnly = false;
    /// Characters that it doesn't take.
    std::string forbidden;
    /// In UTF-16 units; 0 sets no limit.
    int maxLength = 0;
    Ref<Text> label;
    /// Shown while the field is empty.
    Ref<SceneObject> placeholder;
    std::vector<NamedCall> endEdit;

    /// The player left the field or pressed Enter, also when nothing was changed.
    Event<const std::string&> edited;

    const std::string& Value() const { return value; }
    void SetValue(std::string newValue);
    /// UTF-16 units.
    int Length() const;

    void Select();
    void EndEdit();
    bool IsSelected() const { return Selected() == this; }
    /// The field that is being written in, or none.
    static InputField* Selected();

    void OnCreate() override;
    void OnFrame() override;
    void OnHide() override;
    void OnClick(const PointerEvent&) override { Select(); }

private:
    void Take(Key key);
    void Write(const KeyStroke& stroke);
    void DropComposed();
    void Insert(std::string_view typed);
    void ShowValue();
    void ShowCaret();
    /// Of a part of the value, as the field shows it.
    std::string Visible(std::size_t from, std::size_t to) const;
    float Width(std::size_t from, std::size_t to) const;
    bool HasRoomFor(std::size_t from, std::size_t to) const;

    std::string value;
    bool isUntouched = false;  // since it was selected
    std::size_t caret = 0;     // byte of the value
    std::size_t first = 0;     // first byte that is visible in a long text
    // Bytes of the value that an input method may still change. Whoever leaves the field has written them.
    std::size_t composedFrom = 0, composed = 0;
    Ref<SceneObject> caretLine;
    double caretMoved = 0;  // real time
};
