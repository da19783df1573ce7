#pragma once

#include "core/SingletonTool.h"

/// Tells what the black market gives for shards.
class BlackMarketSceneTutorial : public SingletonTool<BlackMarketSceneTutorial> {
public:
    void OnStart() override;

    void Btn_ShowBlackMarketIntro();

private:
    Routine Guide_BlackMarket();
};
