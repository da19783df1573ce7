/*
 * Pushes SDL events as an input method would and checks that text composed in a field that was
 * left isn't typed into the next one. Each case leaves a composition unfinished, opens a new field
 * and counts the key strokes that arrive there.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include "platform/input/Input.h"

namespace {

void Compose(const char* text) {
    SDL_Event event{.type = SDL_TEXTEDITING_EXT};
    // The receiver of this event owns the text and frees it with SDL's own function, so it must
    // come from SDL's heap.
    event.editExt.text = SDL_strdup(text);
    SDL_PushEvent(&event);
    Input::Frame();
}

void Send(std::string_view text) {
    SDL_Event event{.type = SDL_TEXTINPUT};
    // Copies at most one byte less than the room; the event is zeroed, so the text stays
    // terminated.
    text.copy(event.text.text, sizeof event.text.text - 1);
    SDL_PushEvent(&event);
}

}  // namespace

TEST(WindowEvents, WhatTheLastFieldHasKeptDoesNotComeToTheNext) {
    SDL_InitSubSystem(SDL_INIT_EVENTS);
    struct Case {
        const char* composed;
        bool hasKey;
        std::vector<std::string> sent;
        std::size_t taken;
    };
    for (const Case& test : {Case{"王", false, {"王", "王"}, 1},
                             {"一二三四五六七八九十王后", false, {"一二三四五六七八九十", "王后", "王"}, 1},
                             {"s", true, {"s"}, 1}}) {
        Input::BeginTyping({}, {});
        Compose(test.composed);
        Input::EndTyping();
        Input::BeginTyping({}, {});
        SDL_Event key{.type = SDL_KEYDOWN};
        // A key press before the text shows that it was typed anew, so it counts although it
        // equals the old composition.
        if (test.hasKey) SDL_PushEvent(&key);
        for (const std::string& text : test.sent) Send(text);
        Input::Frame();
        EXPECT_EQ(Input::KeyStrokes().size(), test.taken) << test.composed;
        Input::EndTyping();
    }
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
}
