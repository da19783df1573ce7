#pragma once

#include "core/SingletonTool.h"
#include "core/state/UnlockAnimations.h"

/// Introduces what the player has won the right to use: one thing at each visit of the main scene.
class MainBattleTutorialHandler : public SingletonTool<MainBattleTutorialHandler> {
public:
    /// The first that waits and can be introduced now, or -1.
    static int NextOf(const DataStorageHandler::UnlockAnimations& pending);

    void OnStart() override;

private:
    void CheckItem();
};
