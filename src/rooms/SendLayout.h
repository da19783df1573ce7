#pragma once

#include <functional>

#include "core/records/GameStageMode.h"

class Component;

/// Sends who stands where in a mode to the server. Nobody waits for its consent: `then` also runs when it refuses.
void SendLayout(Component& owner, GameStageMode mode, std::function<void()> then);
