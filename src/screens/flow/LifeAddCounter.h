#pragma once

#include <string>

#include "platform/draw/Text.h"

/// Shows the lives and the time to the next one.
class LifeAddCounter : public Component {
public:
    Ref<Text> life_text;
    Ref<Text> txt_timer;

    void OnShow() override;

    /// "19:60" right after a life has come; "Max" when there are enough.
    static std::string TimerText(int life, int minute, int second);

private:
    Routine Count();
    /// False while the server is asked.
    bool ShowNow();
};
