#pragma once

#include <string>

#include "platform/object/Event.h"
#include "platform/object/NamedCall.h"
#include "platform/ui/PointerHandlers.h"

class Text;

/// One line of text that the player can write. Setting the text from code raises no event.
class InputField : public Component, public ClickHandler {
public:
    bool interactable = true;
    bool password = false;
    /// In UTF-16 units; 0 sets no limit.
    int maxLength = 0;
    bool numbersOnly = false;
    Ref<Text> label;
    /// Shown while the field is empty.
    Ref<SceneObject> placeholder;
    std::vector<NamedCall> endEdit;

    Event<> selected;
    Event<const std::string&> changed;
    /// The player left the field or pressed Enter, also when nothing was changed.
    Event<const std::string&> edited;

    const std::string& GetText() const { return text; }
    void SetText(std::string newText);
    /// UTF-16 units.
    int Length() const;

    bool IsSelected() const;
    void Select();
    void EndEdit();
    /// The field that is being written in, or none.
    static InputField* Selected();

    void OnCreate() override;
    void OnFrame() override;
    void OnHide() override;
    void OnClick(const PointerEvent& pointer) override;

private:
    void TakeKeys();
    void Insert(std::string_view typed);
    void Show();

    std::string text;
    std::size_t caret = 0;  // byte in the text
    double selectedAt = 0;
    std::string shownText;
};
