#pragma once

#include "platform/assets/Templates.h"

/// Opens the home dungeon: its music, and the ruler as it is dressed now. When it is left, or the game paused, how its
/// monsters fare is stored.
class GameSceneManager : public Component {
public:
    TemplateName DruvanPrefab;

    void OnStart() override;
    void OnHide() override;
    void OnPause(bool paused) override;

private:
    Routine ResetDruvanPrefab();
};
