#pragma once

#include <optional>

#include "platform/object/Component.h"

/// Turns the view to the floor where something happens when nothing does on the one that the player sees. Whoever turns
/// it by hand can look around for a while.
class FightView : public Component {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    std::optional<int> FloorToShow() const;

    float restSeconds = 0;  ///< until the view may turn
};
