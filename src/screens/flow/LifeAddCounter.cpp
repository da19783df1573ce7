/*
 * Shows the lives and the countdown to the next one, both read from LifeCalculateHandler. OnShow
 * puts up placeholders and starts Count, which calls ShowNow again and again. Until the values are
 * known it tries in each frame; after that it waits a fifth of a second of real time between
 * looks.
 */
#include "screens/flow/LifeAddCounter.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/object/ClassInfo.h"
#include "protocol/Lives.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(LifeAddCounter, life_text, txt_timer)

namespace {
constexpr float kStepSeconds = 0.2f;
}

void LifeAddCounter::OnShow() {
    if (life_text) life_text->text = "-";
    if (txt_timer) txt_timer->text = "--:--";
    Run(Count());
}

Routine LifeAddCounter::Count() {
    // The server's answer shows at once, so that the number doesn't flicker with each scene.
    for (;;) {
        co_await NextFrame();
        if (ShowNow()) co_await RealSeconds(kStepSeconds);
    }
}

bool LifeAddCounter::ShowNow() {
    auto* handler = LifeCalculateHandler::Instance();
    if (!handler) return false;
    const bool known = !handler->life_counting;
    // The clamped values are written back into the handler, so its other users see them too. The
    // limits keep both parts of the timer from going below zero.
    handler->local_life = std::max(handler->local_life, 0);
    handler->local_minute = std::clamp(handler->local_minute, 0, Lives::kMinutesForOne - 1);
    handler->local_second = std::clamp(handler->local_second, 0, 60);
    if (life_text) life_text->text = known ? std::to_string(handler->local_life) : "-";
    if (txt_timer) {
        txt_timer->text =
            known ? TimerText(handler->local_life, handler->local_minute, handler->local_second) : "--:--";
    }
    return known;
}

std::string LifeAddCounter::TimerText(int life, int minute, int second) {
    if (life >= Lives::kFull) return "Max";
    // The handler counts upwards and the text downwards. With 20 minutes for a life, minute 5 and
    // second 30 give "14:30".
    return fmt::format("{:02}:{:02}", Lives::kMinutesForOne - 1 - minute, 60 - second);
}
