/*
 * Declares the difficulty tab and the states that the menu uses as indices.
 */
#pragma once

#include <cstdint>

#include "platform/draw/Text.h"

// The order has to match the pages and the table of battle types.
enum class ChallengeStageState : std::int32_t { Normal, Hard, Extreme };

/// The button of one difficulty.
class ChallengeStageTab : public Component {
public:
    ::ChallengeStageState ChallengeStageState{};
    Ref<Text> TabText;

    bool IsSelectTab() const { return isSelectTab; }
    void SetIsSelectTab(bool selected);

    void Btn_Selected();

private:
    bool isSelectTab = false;
};
