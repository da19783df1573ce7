/*
 * Turns the chosen speed, 1 to 3, into the time scale and the number of arrows lit. A state that
 * allows Play::Slow sets the speed back to 1, a tap moves it on, and Resume applies it again after
 * a pause.
 */
#include "screens/flow/BattleSpeed.h"

#include "core/state/Values.h"
#include "flow/PlayState.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(BattleSpeed, BattleTimeFlowSpeed, Arrows, Btn_DoubleSpeed)

namespace {

constexpr float kTimeScales[] = {0.9f, 1.35f, 1.8f};

}  // namespace

int BattleSpeed::NextSpeed(int speed, bool hasPass) {
    if (speed < 1) return 2;
    // With the pass it goes 1, 2, 3, 1; without it 1, 2, 1. A 3 left without a pass also falls
    // back to 1.
    return speed < (hasPass ? 3 : 2) ? speed + 1 : 1;
}

void BattleSpeed::OnStart() {
    PlayState* game = PlayState::Instance();
    if (!game) return;
    const auto begin = [this](GameState state) {
        if (!PlayState::Allows(state, Play::Slow)) return;
        BattleTimeFlowSpeed = 1;
        SetTimeScaleSpeed();
    };
    game->GameStateChanged.Subscribe(*this, begin);
    begin(game->State());  // the first battle has begun before the button is there
}

void BattleSpeed::Resume() {
    // Normal time remains if no button is shown; otherwise the button's own scale replaces it at
    // once.
    Time::SetScale(1);
    for (BattleSpeed* button : Scenes::FindShown<BattleSpeed>()) button->SetTimeScaleSpeed();
}

void BattleSpeed::Btn_DoubleSpeed() {
    BattleTimeFlowSpeed = NextSpeed(BattleTimeFlowSpeed, DataStorageHandler::GetPremiumPass());
    SetTimeScaleSpeed();
}

void BattleSpeed::SetTimeScaleSpeed() {
    Time::SetScale(kTimeScales[BattleTimeFlowSpeed - 1]);
    for (int i = 0; i < static_cast<int>(Arrows.size()); i++)
        Arrows[static_cast<std::size_t>(i)]->SetShown(i < BattleTimeFlowSpeed);
}
