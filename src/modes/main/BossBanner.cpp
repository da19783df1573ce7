/*
 * Shows a boss's picture and name, then slides the words across a shaded band. OnShow takes the
 * boss from the stage being loaded and runs Announce, which hides the object at its end. Introduce
 * fills the banner from a given wave entry and shows the object.
 */
#include "modes/main/BossBanner.h"

#include <algorithm>

#include "core/BaseDataLoadingHandler.h"
#include "modes/main/MainBattleHandler.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

SCENE_COMPONENT(BossBanner, Shade, Band, Words, Portrait, Name)

namespace {

constexpr float kOpenSeconds = 0.2f;
constexpr float kStaySeconds = 1.5f;
constexpr float kCloseSeconds = 0.25f;
constexpr float kShade = 0.55f;

}  // namespace

void BossBanner::OnShow() {
    ShowBoss();
    Run(Announce());
}

void BossBanner::ShowBoss() {
    const MainBattleHandler* battle = MainBattleHandler::Instance();
    const BaseDataLoadingHandler* kinds = BaseDataLoadingHandler::Instance();
    if (!battle || !battle->LoadingStage || !kinds) return;
    const auto& waves = battle->LoadingStage->SpawnEnemyInfos;
    const auto named = std::ranges::find_if(waves, [](const auto& wave) { return wave.IsBoss == 1 && wave.baseData; });
    // A wave marked as boss that carries its own baseData goes first; if there is none, the
    // stage's BossID is looked up.
    const auto boss = named == waves.end() ? kinds->GetEnemyBaseData(battle->LoadingStage->BossID) : named->baseData;
    Show(*boss);
}

void BossBanner::Introduce(const SpawnEnemyInfo& boss) {
    const BaseDataLoadingHandler* kinds = BaseDataLoadingHandler::Instance();
    if (const auto kind = boss.baseData || !kinds ? boss.baseData : kinds->GetEnemyBaseData(boss.EnemyNo)) Show(*kind);
    Object().SetShown(true);
}

void BossBanner::Show(const BaseData& boss) {
    Portrait->picture = boss.SpriteAddress;
    Name->text = boss.Name;
}

Routine BossBanner::Announce() {
    if (Camera* camera = Camera::Main()) camera->Shake(0.12f, 0.5f);
    // One band width is the distance the words travel: in from the right, out to the left.
    const float wayAcross = Band->Size().x;
    Band->SetScale(Vec2{1, 0});
    Words->SetPosition({wayAcross, 0});
    Shade->colour.a = 0;
    Tween::Alpha(*Shade, kShade, kOpenSeconds);
    Tween::Scale(*Band, 1, kOpenSeconds).Ease(Ease::OutBack);
    // The words take 0.4 s, so waiting for them also covers the 0.2 s tweens of shade and band.
    co_await Tween::PositionX(*Words, 0, kOpenSeconds * 2).Ease(Ease::OutCubic).End();
    co_await Seconds(kStaySeconds);
    Tween::Alpha(*Shade, 0, kCloseSeconds * 1.5f);
    Tween::PositionX(*Words, -wayAcross, kCloseSeconds).Ease(Ease::InCubic);
    // Delay 0.125 s plus 0.25 s ends at 0.375 s, together with the shade, so nothing is cut off by
    // the hiding.
    co_await Tween::Scale(*Band, Vec2{1, 0}, kCloseSeconds).Delay(kCloseSeconds / 2).Ease(Ease::InQuad).End();
    Object().SetShown(false);
}
