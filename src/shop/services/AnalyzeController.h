#pragma once

#include "platform/object/Component.h"

/// Tells the install-attribution service that the game is open.
class AnalyzeController : public Component {
public:
    /// Also right after its start.
    void OnPause(bool paused) override;
};
