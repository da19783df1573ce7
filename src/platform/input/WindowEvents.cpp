/*
 * Turns SDL's events into InputEvents with positions in layout units. ReadWindowEvents empties
 * SDL's queue and sends each event through Translate, which leaves mouse, fingers, keys and text
 * to helpers and tells the engine at once of quitting, hiding and showing. The list of fingers
 * lasts from press to release, to give each finger a steady touch number. BeginTyping and
 * EndTyping switch text input on and off, and what was being composed at the end is remembered so
 * that it doesn't turn up in the next field.
 */
#include <SDL.h>

#include <algorithm>
#include <optional>
#include <utility>

#include "platform/draw/View.h"
#include "platform/engine/Engine.h"
#include "platform/input/InputEvent.h"

namespace {

std::vector<SDL_FingerID> fingers;  // by touch number; 0 is free

std::string composed;  // by an input method, which hasn't sent it yet
std::string left;      // composed in the last field, which has kept it. Some methods then send it to the next one.

// Takes the finger's own place, else the first free one, else a new one at the end. Fingers 6 and
// 7 become touches 0 and 1; when 6 is lifted, a new finger 9 becomes touch 0 while 7 stays touch
// 1.
int TouchOf(SDL_FingerID finger) {
    auto place = std::ranges::find(fingers, finger);
    if (place == fingers.end()) place = std::ranges::find(fingers, SDL_FingerID{0});
    if (place == fingers.end()) place = fingers.insert(place, finger);
    *place = finger;
    return static_cast<int>(place - fingers.begin());
}

std::optional<Key> KeyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return Key::Enter;
        case SDLK_ESCAPE:
            return Key::Escape;
        case SDLK_BACKSPACE:
            return Key::Backspace;
        case SDLK_DELETE:
            return Key::Delete;
        case SDLK_LEFT:
            return Key::Left;
        case SDLK_RIGHT:
            return Key::Right;
        case SDLK_HOME:
            return Key::Home;
        case SDLK_END:
            return Key::End;
        case SDLK_h:
            return Key::H;
        default:
            return std::nullopt;
    }
}

// For text that SDL has allocated and the receiver must free with SDL_free. Null becomes an empty
// string.
std::string TakeOver(char* text) {
    std::string copy = text ? text : "";
    SDL_free(text);
    return copy;
}

std::optional<InputEvent> MouseEvent(InputEvent::Kind kind, std::uint32_t device, int button, int x, int y) {
    // SDL also reports fingers as a mouse, under this device number. They come as finger events
    // already and would count twice.
    if (device == SDL_TOUCH_MOUSEID || button != SDL_BUTTON_LEFT) return std::nullopt;
    return InputEvent{.kind = kind, .position = View::FromWindow({static_cast<float>(x), static_cast<float>(y)})};
}

InputEvent FingerEvent(InputEvent::Kind kind, const SDL_TouchFingerEvent& finger) {
    int width = 0;
    int height = 0;
    // SDL gives a finger's place as a fraction of the window, from 0 to 1, so its size is needed
    // to get pixels.
    SDL_GetWindowSize(SDL_GetWindowFromID(finger.windowID), &width, &height);
    // The finger's id is raised by one, because 0 marks a free place in the list.
    const InputEvent event{
        .kind = kind,
        .touch = TouchOf(finger.fingerId + 1),
        .position = View::FromWindow({finger.x * static_cast<float>(width), finger.y * static_cast<float>(height)})};
    // Freed only after TouchOf has found the number, so that the release still carries the one of
    // its press.
    if (kind == InputEvent::Kind::Release) fingers[static_cast<std::size_t>(event.touch)] = 0;
    return event;
}

std::optional<InputEvent> KeyEvent(const SDL_Keysym& pressed) {
    // Pasting comes before KeyOf and arrives as Text without a caret, just like typed text.
    if (pressed.sym == SDLK_v && (pressed.mod & (KMOD_CTRL | KMOD_GUI)))
        return InputEvent{.kind = InputEvent::Kind::Text, .text = TakeOver(SDL_GetClipboardText())};
    const auto key = KeyOf(pressed.sym);
    if (!key) return std::nullopt;
    return InputEvent{.kind = InputEvent::Kind::Key, .key = *key};
}

InputEvent CompositionEvent(std::string text, int caret) {
    // Once something new is being composed, the rest of the last field is no longer waited for.
    if (!text.empty()) left.clear();
    composed = text;
    return {.kind = InputEvent::Kind::Text, .text = std::move(text), .caret = caret};
}

std::optional<InputEvent> TextEvent(std::string text) {
    // With "abcd" left, the pieces "ab" and "cd" are both swallowed, and the next text goes
    // through. Text that doesn't match the beginning is new input and ends the waiting.
    if (left.starts_with(text)) {  // a long one comes in pieces
        left.erase(0, text.size());
        return std::nullopt;
    }
    left.clear();
    return InputEvent{.kind = InputEvent::Kind::Text, .text = std::move(text)};
}

void TakeWindowEvent(const SDL_WindowEvent& event) {
    if (event.event == SDL_WINDOWEVENT_MINIMIZED || event.event == SDL_WINDOWEVENT_HIDDEN) Engine::SetPaused(true);
    if (event.event == SDL_WINDOWEVENT_RESTORED || event.event == SDL_WINDOWEVENT_SHOWN) Engine::SetPaused(false);
}

std::optional<InputEvent> Translate(const SDL_Event& event) {
    using Kind = InputEvent::Kind;
    switch (event.type) {
        case SDL_QUIT:
            Engine::Quit();
            return std::nullopt;
        case SDL_WINDOWEVENT:
            TakeWindowEvent(event.window);
            return std::nullopt;
        case SDL_MOUSEBUTTONDOWN:
            return MouseEvent(Kind::Press, event.button.which, event.button.button, event.button.x, event.button.y);
        case SDL_MOUSEBUTTONUP:
            return MouseEvent(Kind::Release, event.button.which, event.button.button, event.button.x, event.button.y);
        case SDL_MOUSEMOTION:
            // A motion names no single button; the left one lets it pass the check in MouseEvent.
            return MouseEvent(Kind::Move, event.motion.which, SDL_BUTTON_LEFT, event.motion.x, event.motion.y);
        case SDL_FINGERDOWN:
            return FingerEvent(Kind::Press, event.tfinger);
        case SDL_FINGERUP:
            return FingerEvent(Kind::Release, event.tfinger);
        case SDL_FINGERMOTION:
            return FingerEvent(Kind::Move, event.tfinger);
        case SDL_MOUSEWHEEL:
            return InputEvent{.kind = Kind::Wheel,
                              .position = View::FromWindow(
                                  {static_cast<float>(event.wheel.mouseX), static_cast<float>(event.wheel.mouseY)}),
                              .notches = event.wheel.preciseY};
        case SDL_KEYDOWN:
            if (SDL_IsTextInputActive()) left.clear();  // that comes before the first key
            return KeyEvent(event.key.keysym);
        case SDL_TEXTEDITING:
            return CompositionEvent(event.edit.text, event.edit.start);
        case SDL_TEXTEDITING_EXT:
            // The extended event owns allocated text, which TakeOver frees; the plain one above
            // carries its text within the event.
            return CompositionEvent(TakeOver(event.editExt.text), event.editExt.start);
        case SDL_TEXTINPUT:
            return TextEvent(event.text.text);
        default:
            return std::nullopt;
    }
}

}  // namespace

std::vector<InputEvent> ReadWindowEvents() {
    std::vector<InputEvent> events;
    SDL_Event event;
    // Events that have no meaning for the input, or were dealt with in Translate, add nothing to
    // the list.
    while (SDL_PollEvent(&event))
        if (auto translated = Translate(event)) events.push_back(std::move(*translated));
    return events;
}

void Input::BeginTyping(Vec2 lowerLeft, Vec2 upperRight) {
    const Vec2 low = View::ToWindow(lowerLeft);
    const Vec2 high = View::ToWindow(upperRight);
    // Window pixels run downward, so the upper edge gives the box its y. In a window of 540 ×
    // 1140, the corners (-100, 0) and (100, 60) become (220, 570) and (320, 540): a box at 220,
    // 540 that is 100 wide and 30 high.
    const SDL_Rect box{static_cast<int>(low.x), static_cast<int>(high.y), static_cast<int>(high.x - low.x),
                       static_cast<int>(low.y - high.y)};
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else a long text comes in pieces
    SDL_SetTextInputRect(&box);
    SDL_StartTextInput();
}

void Input::EndTyping() {
    // Leaves composed empty and hands its text to TextEvent, in case the input method sends it
    // after the field has closed.
    left = std::exchange(composed, {});
    SDL_StopTextInput();
}
