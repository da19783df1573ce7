#pragma once

#include "core/SingletonTool.h"

/// Tells the install-attribution service whenever the game is opened. Lives as long as the program.
class AnalyzeController : public SingletonTool<AnalyzeController> {
public:
    void OnCreate() override;
    /// Also right after its start.
    void OnPause(bool paused) override;
};
