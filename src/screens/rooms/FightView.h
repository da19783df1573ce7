#pragma once

#include <optional>

#include "platform/object/Component.h"

/// Turns the view to the floor where a battle goes on when nobody fights on the one that the player sees. Whoever turns
/// it by hand can look around for a while.
class FightView : public Component {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    std::optional<int> FloorToShow() const;

    float restSeconds = 0;  ///< until the view may turn
};
