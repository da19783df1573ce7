#include "stages/BattleEnd.h"

#include "platform/Random.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Text.h"
#include "platform/object/Scenes.h"
#include "platform/sound/Sound.h"
#include "stages/MainBattleHandler.h"

SCENE_COMPONENT(BattleEnd, Panel, Title, Words)

namespace {

constexpr int kWinRemarks = 10;
constexpr int kLoseAdvices = 3;
constexpr float kSecondsToRead = 3.5f;
constexpr float kFallSeconds = 1;  // the last one still dissolves
constexpr Colour kDefeat{1, 0.45f, 0.4f, 1};

}  // namespace

void BattleEnd::OnStart() {
    if (MainBattleHandler* battle = MainBattleHandler::Instance())
        battle->BattleDecided.Subscribe(*this, [this](float clearTime) {
            Tween::Call(*this, kFallSeconds, [this, clearTime] { Show(clearTime); });
        });
}

void BattleEnd::Show(float clearTime) {
    const bool hasWon = clearTime > 0;
    const int remark = Random::Looks().Int(1, (hasWon ? kWinRemarks : kLoseAdvices) + 1);
    Title->term = hasWon ? "MainBattle/Victory" : "MainBattle/Defeat";
    if (!hasWon) Title->colour = kDefeat;
    Words->term = fmt::format("MainBattle/MainBattle_StageResult_{}Dialogue_{}", hasWon ? "Win" : "Lose", remark);
    Sound::PlayMusic(hasWon ? "ResultScreenVictory" : "ResultScreenDefeat");
    Panel->SetShown(true);
    Panel->SetScale(0.0f);
    Tween::Scale(*Panel, 1, 0.3f).Ease(Ease::OutBack);
    Tween::Call(*this, kSecondsToRead, [] { Scenes::Load("MainScene"); });
}
