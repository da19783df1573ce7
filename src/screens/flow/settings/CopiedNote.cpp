/*
 * Fades a note in, lets it stand and fades it out again, all in real time. Callers stop an earlier
 * run first, or its end would hide the note of the newer one.
 */
#include "screens/flow/settings/CopiedNote.h"

#include "platform/animation/Tween.h"
#include "platform/draw/Text.h"

namespace {

constexpr float kFadeSeconds = 0.5f, kShownSeconds = 2;

}  // namespace

Routine CopiedNote::Show(Text& note) {
    note.Object().SetShown(true);
    note.colour.a = 0;
    Tween::Alpha(note, 1, kFadeSeconds).OnRealTime();
    // Counted from the start of the fade-in, so the note stands at full strength for about 1.5
    // seconds.
    co_await RealSeconds(kShownSeconds);
    Tween fade = Tween::Alpha(note, 0, kFadeSeconds);
    fade.OnRealTime();
    co_await fade.End();
    note.Object().SetShown(false);
}
