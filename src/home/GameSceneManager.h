#pragma once

#include "platform/assets/Templates.h"

/// Opens the home dungeon: its music, and the ruler as it is dressed now.
class GameSceneManager : public Component {
public:
    TemplateName DruvanPrefab;

    void OnStart() override;

private:
    Routine ResetDruvanPrefab();
};
