/*
 * Runs the show after a draw as a chain of routines. The opening leads to
 * InstantiateMonsterPrefab, where a shape stands in the light; ShowFigure puts the monster in its
 * place, and InstantiateMonsterRireki opens its card. A tap on the card moves gacha on and
 * NextMonster begins again, until the last one hands over to GachaResult. A single monster ends at
 * its card with the OK button. The running step is held in reveal so that a tap can cut it short.
 */
#include "screens/shop/gacha/GachaResultAnimation.h"

#include <algorithm>
#include <array>

#include "cards/MonsterAvatar.h"
#include "core/SoundBase.h"
#include "core/art/ScreenFigure.h"
#include "core/art/TypeLook.h"
#include "core/records/BaseData.h"
#include "core/state/Values.h"
#include "platform/animation/Tween.h"
#include "platform/assets/Templates.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/Text.h"
#include "platform/text/Numbers.h"
#include "protocol/Growth.h"
#include "screens/shop/gacha/GachaMonsterRireki.h"
#include "screens/shop/gacha/GachaResult.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(GachaResultAnimation, GachaBeginAnimation, ShowMonster, Effect_ShowMonster, Sparks,
                BeginAnimationCanvas, MonsterShowAnimation, Lights, Flare, SpawnMonster, Name, Audience, Rireki,
                InstantiateRirekiCanvas, TouchForMonster, SkipButton, OkButton, Leaning, Btn_QuickShowMosnterOut,
                Btn_NextMonster, Btn_Skip, Btn_OK)

namespace {

constexpr float kOpeningSeconds = 5.2f, kAfterglowSeconds = 0.8f;
constexpr float kCallSeconds = 2.7f;    // until the circle shines, and friends come to look
constexpr float kLightsSeconds = 1.8f;  // while the lights of several monsters fly out
constexpr float kDarkSeconds = 0.2f;
constexpr float kLightSeconds = 0.55f;
constexpr float kLongLightSeconds = 1.3f;  // for a single monster
// Who comes alone has stood in the opening's light; the others come nearer one by one.
constexpr float kOpeningShape = 1.15f, kFarShape = 0.6f;
constexpr float kHeldBreath = 0.9f;  // the size of a shape when it bursts
constexpr float kFigureSeconds = 1.4f;
constexpr float kQuickFigureSeconds = 1;
constexpr float kOkAfterCardSeconds = 1.6f;
constexpr float kNextSeconds = 0.6f;
constexpr float kFirstAttackSeconds = 0.7f;
constexpr float kAttackEverySeconds = 1.2f;

/// One star brings three friends, five stars a crowd.
constexpr std::array kSpectators = {"skeleton", "ghost", "goblin", "orc", "troll", "ghost", "goblin"};
constexpr std::array kSpectatorsByStars = {3, 4, 5, 6, 7};
constexpr float kSpectatorWidth = 300, kCrowdWidth = 780;
constexpr float kDustZoom = 200, kConfettiZoom = 620;
constexpr float kAudienceSitsSeconds = 0.25f, kBehindBench = -420;
constexpr float kAsideSeconds = 0.35f, kBesideOk = 380;
constexpr float kSmallestFlare = 0.35f, kFlareOfAStar = 0.15f;

}  // namespace

void GachaResultAnimation::OnCreate() {
    SingletonTool::OnCreate();
    // Loaded here so that the draw is ready when OnStart runs; a component that is not the
    // instance keeps an empty one.
    if (IsInstance()) drawn = DrawnMonsters::Load();
}

void GachaResultAnimation::OnStart() {
    if (drawn.monsterItems.empty()) return OkButton->SetShown(true);
    const BaseData& best = drawn.Best();
    SceneObject& opening = GachaBeginAnimation.Create(*BeginAnimationCanvas, Splendour::Of(best.Rarity).Values());
    opening.Destroy(kOpeningSeconds + kAfterglowSeconds);
    ScreenFigure::Foreshadow(*opening.FindBelow("Shape"), best.PrefabAddress, Splendour::Of(best.Rarity).edge);
    ScreenFigure::Prepare(drawn.baseDatas.front()->PrefabAddress);
    After(kCallSeconds, [this, stars = best.Rarity] { ShowAudience(stars); });
    Run(ShowMonsterAnimation());
}

Routine GachaResultAnimation::ShowMonsterAnimation() {
    co_await Seconds(kOpeningSeconds);
    MonsterShowAnimation->SetShown(true);
    if (!IsAlone()) {
        if (SkipButton) SkipButton->SetShown(true);
        ShowMonster.Create(*Lights, Splendour::Of(drawn.Best().Rarity).Values());
        co_await Seconds(kLightsSeconds);
        Lights->DestroyChildren();
        SeatAudience(true);  // each monster has its own
    }
    reveal = Run(InstantiateMonsterPrefab());
}

// Held between 1 and the highest rarity because ShowAudience uses the stars less one as an index.
int GachaResultAnimation::NowRarity() const {
    return std::clamp(drawn.baseDatas.at(gacha)->Rarity, 1, Protocol::kHighestRarity);
}

Routine GachaResultAnimation::InstantiateMonsterPrefab() {
    // Lets the next card be tapped: Btn_NextMonster ignores taps while this is true.
    hasCilck = false;
    if (TouchForMonster) TouchForMonster->SetShown(true);
    if (!IsAlone()) co_await Seconds(kDarkSeconds);
    ShowMonster.Create(*Lights, Splendour::Of(NowRarity()).Values());
    const float lightSeconds = IsAlone() ? kLongLightSeconds : kLightSeconds;
    SceneObject& shape =
        ScreenFigure::Foreshadow(*SpawnMonster, drawn.baseDatas[gacha]->PrefabAddress, Splendour::Of(NowRarity()).edge);
    shape.SetScale(IsAlone() ? kOpeningShape : kFarShape);
    // Both cases end at 0.9: a single shape shrinks from 1.15, one of several grows from 0.6.
    Tween::Scale(shape, kHeldBreath, lightSeconds).Ease(Ease::OutCubic);
    if (!IsAlone()) {
        auto& group = shape.Add<AlphaGroup>();
        group.alpha = 0;
        Tween::Alpha(group, 1, lightSeconds / 2);
    }
    co_await Seconds(lightSeconds);
    // From here the shortcut must be gone, or a tap would call ShowFigure a second time for the
    // same monster.
    if (TouchForMonster) TouchForMonster->SetShown(false);
    ShowFigure();
    co_await Seconds(kFigureSeconds);
    InstantiateMonsterRireki();
}

void GachaResultAnimation::Btn_QuickShowMosnterOut() {
    TouchForMonster->SetShown(false);
    // The slow routine has to stop first, or it would go on to show the figure and open a card as
    // well. From the second monster on, reveal holds NextMonster, which awaits
    // InstantiateMonsterPrefab, so the stop must reach that too.
    reveal.Stop();
    reveal = Run(QuickShowMonster());
}

Routine GachaResultAnimation::QuickShowMonster() {
    Lights->DestroyChildren();
    // Five stars flash like four.
    Effect_ShowMonster.Create(*Lights, Splendour::Of(std::min(NowRarity(), 4)).Values());
    ShowFigure();
    co_await Seconds(kQuickFigureSeconds);
    InstantiateMonsterRireki();
}

void GachaResultAnimation::ShowFigure() {
    SoundBase::PlaySound(SoundBase::GachaMonsterAppear);
    // Hidden while it takes its new size, then shown again for this monster: 0.5 for one star, 1.1
    // for five.
    Flare->SetShown(false);
    Flare->SetScale(kSmallestFlare + kFlareOfAStar * static_cast<float>(NowRarity()));
    Flare->SetShown(true);
    // Read before the shape is destroyed, so that StepOut learns the size it had: 0.9 at the end
    // of the light, another when a tap came early, 0 when there is none.
    const float shape = SpawnMonster->ChildCount() > 0 ? SpawnMonster->Child(0).Scale().x : 0;
    SpawnMonster->DestroyChildren();
    SceneObject& monster =
        ScreenFigure::StepOut(*SpawnMonster, drawn.baseDatas[gacha]->PrefabAddress, NowRarity(), shape);
    Sparks.Create(*SpawnMonster, Splendour::Of(NowRarity()).Values());
    Pictures::Prepare(MonsterAvatar::CloseUp(*drawn.baseDatas[gacha]));  // its card comes next
    ScreenFigure::PlayEffect(*SpawnMonster, "enemy_hit_on_ground", kDustZoom);
    if (NowRarity() == Protocol::kHighestRarity)
        ScreenFigure::PlayEffect(*MonsterShowAnimation, "cheer_skill_effect", kConfettiZoom);
    ShowAudience(NowRarity());
    Name->GetBelow<Text>()->text = drawn.baseDatas[gacha]->Name;
    Name->FindBelow("Type")->Get<Image>()->picture = TypeLook::Icon(drawn.baseDatas[gacha]->CharacterType);
    Name->SetShown(true);
    Run(AttackLoop(&monster));
}

// Expects 1 to 5 stars; the checked access to the table throws for others.
void GachaResultAnimation::ShowAudience(int stars) {
    const int count = kSpectatorsByStars.at(static_cast<std::size_t>(stars - 1));
    if (IsAlone() && Audience->ChildCount() > 0) return;  // they have come already
    Audience->DestroyChildren();
    // A tween left by SeatAudience would carry the new crowd down again, so it ends before the
    // position is reset.
    Tween::KillAll(*Audience);
    Audience->SetAnchoredPosition({});
    Leaning->SetShown(true);
    // Three stand 300 apart, at -300, 0 and 300, since 780 / 2 would be wider; seven stand 130
    // apart, from -390 to 390.
    const float step = std::min(kSpectatorWidth, kCrowdWidth / static_cast<float>(count - 1));
    for (int i = 0; i < count; ++i) {
        const float tempo = 1 + 0.13f * static_cast<float>(i % 3);
        SceneObject& spectator = Templates::Create("spectator", *Audience,
                                                   {{"who", kSpectators.at(static_cast<std::size_t>(i))},
                                                    {"tempo", Numbers::Text(tempo)},
                                                    {"light", std::string(Splendour::Of(stars).colour)}});
        spectator.SetPosition({step * (static_cast<float>(i) - static_cast<float>(count - 1) / 2), 0});
    }
}

void GachaResultAnimation::SeatAudience(bool isSeated) {
    Tween::AnchoredY(*Audience, isSeated ? kBehindBench : 0, kAudienceSitsSeconds);
    // A single monster keeps Leaning even when the audience is seated, since its OK button is
    // offered while the card is open.
    Leaning->SetShown(!isSeated || IsAlone());
}

void GachaResultAnimation::OfferOk(SceneObject& button, float seconds) {
    // Room is made 0.35 seconds ahead, as long as the move takes: for a button after 1.6 seconds
    // it starts at 1.25. The time given should therefore not be shorter than 0.35.
    After(seconds - kAsideSeconds, [this] { MakeRoomForOk(); });
    After(seconds, [button = Ref<SceneObject>(&button)] { button->SetShown(true); });
}

// Of five, the first goes to -380, the last to 380, and the three between sink to -420. An empty
// Audience moves nobody.
void GachaResultAnimation::MakeRoomForOk() {
    const std::size_t count = Audience->ChildCount();
    for (std::size_t i = 0; i < count; ++i) {
        SceneObject& spectator = Audience->Child(i);
        // There is room for one on each side.
        if (i > 0 && i + 1 < count)
            Tween::PositionY(spectator, kBehindBench, kAsideSeconds);
        else
            Tween::PositionX(spectator, i == 0 ? -kBesideOk : kBesideOk, kAsideSeconds).Ease(Ease::OutCubic);
    }
}

Routine GachaResultAnimation::AttackLoop(Ref<SceneObject> monster) {
    co_await Seconds(kFirstAttackSeconds);
    // Behind its card nobody sees it, and its blows would only be noise.
    while (monster && InstantiateRirekiCanvas->ChildCount() == 0) {
        ScreenFigure::Strike(*monster);
        co_await Seconds(kAttackEverySeconds);
    }
}

void GachaResultAnimation::InstantiateMonsterRireki() {
    SeatAudience(true);
    Name->SetShown(false);
    auto* card = Rireki.Create(*InstantiateRirekiCanvas).GetBelow<GachaMonsterRireki>();
    card->ShowInfo(*drawn.baseDatas[gacha], *drawn.monsterItems[gacha]);
    if (gacha + 1 < drawn.baseDatas.size()) ScreenFigure::Prepare(drawn.baseDatas[gacha + 1]->PrefabAddress);
    if (IsAlone())
        OfferOk(*OkButton, kOkAfterCardSeconds);
    else
        card->OnTap(*this, [this] { Btn_NextMonster(); });
}

void GachaResultAnimation::Btn_NextMonster() {
    // A second tap on the same card would skip a monster, since gacha moves on with each tap that
    // passes.
    if (std::exchange(hasCilck, true)) return;
    ++gacha;
    reveal = Run(NextMonster());
}

Routine GachaResultAnimation::NextMonster() {
    InstantiateRirekiCanvas->GetBelow<GachaMonsterRireki>()->Close();
    SpawnMonster->DestroyChildren();
    Lights->DestroyChildren();
    Tween::AnchoredY(*Audience, kBehindBench, kNextSeconds);
    // Gives the closing card and the sinking audience 0.6 seconds before ClearMonsterContent
    // removes what is left of them.
    co_await Seconds(kNextSeconds);
    ClearMonsterContent();
    // Btn_NextMonster has already moved gacha on: after the last of ten it is 10, and all of them
    // are shown together.
    if (gacha < drawn.monsterItems.size())
        co_await InstantiateMonsterPrefab();
    else
        GachaResult::Instance()->ResultOut();
}

void GachaResultAnimation::Btn_Skip() {
    // Comes first: a routine still waiting could otherwise wake up and create a light, a figure or
    // a card after the clearing.
    StopRoutines();
    MonsterShowAnimation->SetShown(false);
    ClearMonsterContent();
    GachaResult::Instance()->ResultOut();
}

void GachaResultAnimation::ClearMonsterContent() {
    Lights->DestroyChildren();
    if (TouchForMonster) TouchForMonster->SetShown(false);
    SpawnMonster->DestroyChildren();
    Audience->DestroyChildren();
    InstantiateRirekiCanvas->DestroyChildren();
}

void GachaResultAnimation::Btn_OK() {
    // A draw of three counts as the tutorial's, as in GachaHandler::ShowMonsters. For other draws
    // the level tutorial is asked for once the first tutorial is over, unless its intro is already
    // marked as done.
    if (drawn.monsterItems.size() == 3)
        HasGetTutorialMonster = true;
    else if (GetHasTutorialOver() && !GetHasCoinGachaLevelIntro())
        IsGoingToGachaLevelTutorial = true;
}
