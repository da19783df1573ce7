#pragma once

#include "core/PlayerState.h"
#include "platform/TestStage.h"

/// The platform without a window, and a player who has nothing yet.
class GameTest : public TestStage {
protected:
    PlayerState player;
};
