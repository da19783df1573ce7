#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/object/Component.h"

class Text;

/// The window of an outside service's stand-in, above everything else: a question, or something that takes its time.
class ServiceCard : public Component {
public:
    /// Shows the seconds that are left.
    Ref<Text> countdown;
    /// After this time it counts as answered with yes; 0 waits for the player.
    float seconds = 0;

    std::function<void(bool yes)> answered;

    void Btn_Yes() { Answer(true); }
    void Btn_No() { Answer(false); }

    void OnFrame() override;

    /// Creates a template that holds such a card.
    static ServiceCard& Show(std::string_view templateName, std::function<void(bool yes)> answered);
    /// Calls on a later frame, whatever scene is open then.
    static void CallLater(std::function<void()> call);

private:
    void Answer(bool yes);
};
