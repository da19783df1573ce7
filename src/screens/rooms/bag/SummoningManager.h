#pragma once

#include <array>
#include <vector>

#include "core/SingletonTool.h"
#include "screens/rooms/bag/Summoning.h"

/// The row of the stand bases' buttons. One of them is chosen; the row makes room for it.
class SummoningManager : public SingletonTool<SummoningManager> {
public:
    std::vector<Ref<Summoning>> SummoningButtons;
    float ButtonOffsetX = 150;

    void OnCreate() override;

    void ClickSummoning(int index);
    /// Nobody is chosen or armed.
    void ResetSummoningBool();
    /// The cards follow their buttons.
    void SetSummoningImageColor();

private:
    std::array<float, 5> defaultPositions{};
};
