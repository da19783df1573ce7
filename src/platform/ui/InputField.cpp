/*
 * Edits one line of UTF-8 text, with the caret and other places in it counted in bytes. While the
 * field is selected, OnFrame hands each key stroke to Write or Take; these change the value and
 * the caret, and ShowValue then picks the part that fits the label. Letters still being composed
 * are already in the value, as the composed bytes from composedFrom on, and are taken out before
 * the next text or editing key. Select and EndEdit enclose an edit.
 */
#include "platform/ui/InputField.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/draw/Fonts.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/input/Input.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/text/Utf8.h"
#include "platform/ui/TouchTarget.h"

SCENE_COMPONENT(InputField, interactable, password, numbersOnly, forbidden, maxLength, label, placeholder, endEdit)

namespace {

constexpr float kCaretWidth = 4;
constexpr double kBlinkSeconds = 1.0;

Ref<InputField> selectedField;

}  // namespace

InputField* InputField::Selected() {
    return selectedField.Get();
}

int InputField::Length() const {
    return Utf8::Utf16Length(value);
}

void InputField::OnCreate() {
    TouchTarget::Ensure(Object());
    if (!label) label = Object().GetBelow<Text>();
    if (!label) return;
    label->rich = false;
    // ShowValue scrolls the text sideways, which needs it on a single line.
    label->wrap = false;
    caretLine = &label->Object().AddChild("Caret");
    caretLine->SetSize({kCaretWidth, label->fontSize * 1.1f});
    caretLine->Add<Image>().colour = label->colour;
    caretLine->SetShown(false);
    ShowValue();
}

void InputField::SetValue(std::string newValue) {
    value = std::move(newValue);
    caret = value.size();
    // The old composed range means nothing in the new value, and DropComposed would erase the
    // wrong bytes.
    composed = 0;
    ShowValue();
}

void InputField::Select() {
    if (!interactable || IsSelected()) return;
    // The other field ends its edit first, so its handlers run before this one is selected.
    if (InputField* other = Selected()) other->EndEdit();
    selectedField = this;
    isUntouched = true;
    caret = value.size();
    ShowValue();
    const Rect box = Object().Box();
    Input::BeginTyping(Object().World() * box.corner, Object().World() * box.End());
}

void InputField::EndEdit() {
    if (!IsSelected()) return;
    // Comes before the handlers: if one of them hides the field, the EndEdit that follows returns
    // at once.
    selectedField = nullptr;
    composed = 0;
    Input::EndTyping();
    ShowValue();
    CallAll(endEdit);
    edited.Raise(value);
}

void InputField::OnHide() {
    EndEdit();
}

void InputField::OnFrame() {
    if (!IsSelected()) return;
    for (const KeyStroke& stroke : Input::KeyStrokes()) {
        stroke.key == Key::None ? Write(stroke) : Take(stroke.key);
        // Enter and Escape end the edit, and the strokes left in this frame are then not for this
        // field.
        if (!IsSelected()) return;
    }
    // Counted from the last move, so the caret is seen for half a second after each change before
    // it blinks.
    if (caretLine) caretLine->SetShown(IsSelected() && std::fmod(Time::RealNow() - caretMoved, kBlinkSeconds) < 0.5);
}

void InputField::Write(const KeyStroke& stroke) {
    if (stroke.caret && password) return;  // no dots tell that the letters become Chinese
    // Each stroke of a composition brings its whole text anew, so the former one has to go first.
    DropComposed();
    composedFrom = caret;
    Insert(stroke.text);
    // Without a caret the text is final, and composed stays 0.
    if (!stroke.caret) return;
    composed = caret - composedFrom;
    caret = composedFrom;
    // The stroke counts its caret in characters, the value in bytes. The bound matters because
    // Insert may have left some characters out.
    for (int i = 0; i < *stroke.caret && caret < composedFrom + composed; ++i) caret = Utf8::Next(value, caret);
    ShowValue();
}

void InputField::DropComposed() {
    if (composed == 0) return;
    value.erase(composedFrom, std::exchange(composed, 0));
    caret = composedFrom;
    ShowValue();
}

void InputField::Take(Key key) {
    // Enter and Escape keep the composed letters: EndEdit only clears the count, which makes them
    // ordinary text.
    if (key != Key::Enter && key != Key::Escape) DropComposed();
    const std::string before = value;
    const std::size_t oldCaret = caret;
    switch (key) {
        case Key::Backspace:
            // Steps over a whole character, which may have several bytes. At the start nothing
            // moves and nothing is erased.
            caret = Utf8::Previous(value, caret);
            value.erase(caret, oldCaret - caret);
            break;
        case Key::Delete:
            value.erase(caret, Utf8::Next(value, caret) - caret);
            break;
        case Key::Left:
            caret = Utf8::Previous(value, caret);
            break;
        case Key::Right:
            caret = Utf8::Next(value, caret);
            break;
        case Key::Home:
            caret = 0;
            break;
        case Key::End:
            caret = value.size();
            break;
        case Key::Enter:
        case Key::Escape:
            return EndEdit();
        default:
            return;
    }
    // A key without effect, such as Backspace at the start, doesn't count as touching the value.
    if (caret == oldCaret && value == before) return;
    isUntouched = false;
    ShowValue();
}

void InputField::Insert(std::string_view typed) {
    bool inserted = false;
    for (std::size_t at = 0; at < typed.size(); at = Utf8::Next(typed, at)) {
        const std::string_view character = typed.substr(at, Utf8::Next(typed, at) - at);
        const bool isControl = static_cast<unsigned char>(character[0]) < ' ';
        const bool isDigit = character[0] >= '0' && character[0] <= '9';
        const bool isForbidden = forbidden.find(character) != std::string::npos;
        const bool isBroken = !Utf8::IsWhole(character);  // as other programs may have copied it
        // A password is drawn as dots, so its letters need no sign in the fonts.
        const bool isBox = !password && !Fonts::Has(Utf8::Decode(character).front());
        if (isControl || isForbidden || isBroken || isBox || (numbersOnly && !isDigit)) continue;
        // The first digit replaces the old number instead of joining it. This comes before the
        // length check, so a full field takes it too: with at most 3, "100" becomes "5".
        // composedFrom must follow, as its old place is gone.
        if (numbersOnly && isUntouched) {
            value.clear();
            caret = composedFrom = 0;
        }
        isUntouched = false;
        // Ends the whole insertion, so that no shorter character from further on slips in.
        if (maxLength > 0 && Length() + Utf8::Utf16Length(character) > maxLength) break;
        value.insert(caret, character);
        caret += character.size();
        inserted = true;
    }
    if (inserted) ShowValue();
}

std::string InputField::Visible(std::size_t from, std::size_t to) const {
    if (!password) return value.substr(from, to - from);
    std::string dots;
    // One dot for each character, not for each byte.
    for (; from < to; from = Utf8::Next(value, from)) dots += "•";
    return dots;
}

void InputField::ShowValue() {
    caretMoved = Time::RealNow();
    if (placeholder) placeholder->SetShown(value.empty());
    if (!label) return;
    const std::size_t seen = IsSelected() ? caret : 0;
    // A long text moves to the left until the caret is in the field, and goes on behind it as far as there is room.
    const std::size_t farthest = std::min(first, seen);
    // Goes left from the caret while there is room, but not past the former start, so the text
    // stands still as the caret moves within it.
    for (first = seen; first > farthest && HasRoomFor(Utf8::Previous(value, first), seen);)
        first = Utf8::Previous(value, first);
    std::size_t end = seen;
    while (end < value.size() && HasRoomFor(first, Utf8::Next(value, end))) end = Utf8::Next(value, end);
    label->text = Visible(first, end);
    ShowCaret();
}

bool InputField::HasRoomFor(std::size_t from, std::size_t to) const {
    return Width(from, to) <= label->Object().Size().x;
}

float InputField::Width(std::size_t from, std::size_t to) const {
    // The label measures only the text it holds, so the part is lent to it and its own text is put
    // back.
    const std::string shown = std::exchange(label->text, Visible(from, to));
    const float width = label->PreferredSize().x;
    label->text = shown;
    return width;
}

void InputField::ShowCaret() {
    if (!caretLine) return;
    caretLine->SetShown(IsSelected());
    const Rect box = label->Object().Box();
    const float room = box.size.x - label->PreferredSize().x;
    // Where the text begins follows from the room left over: 200 wide with a text of 120 leaves
    // 80, so centred text begins at 40.
    const float start = label->align == Align::Left ? 0 : label->align == Align::Right ? room : room / 2;
    caretLine->SetPosition({box.corner.x + start + Width(first, caret), box.Centre().y});
}
