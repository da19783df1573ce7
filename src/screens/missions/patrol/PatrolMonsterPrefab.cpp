/*
 * Plays an endless patrol fight as one coroutine. ShowFirstMonsterPrefab clears the stage and
 * starts Fight, which brings in a monster and a hero, lets them strike on timers and dissolves the
 * loser, the monster first and then the hero. Fight sets isMovingBG through Walk, and OnFrame
 * scrolls the landscape while it is set. The timings are fixed constants that must fit one
 * another, since nothing reports that a blow or a dissolve has ended.
 */
#include "screens/missions/patrol/PatrolMonsterPrefab.h"

#include <fmt/format.h>

#include <array>

#include "core/art/ScreenFigure.h"
#include "core/records/MonsterItem.h"
#include "core/state/Monsters.h"
#include "core/state/Values.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Tween.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Time.h"

SCENE_COMPONENT(PatrolMonsterPrefab, MonsterParfab, EnemyParfab, BG1, BG2)

namespace {

constexpr std::array kHeroes = {1, 2, 4, 7, 18, 3, 8, 22};
/// For a player who has none.
constexpr int kFirstMonster = 1;
constexpr float kZoom = 200;
/// So that both sides are about as large, and nobody hides his opponent.
constexpr Vec2 kRoom{340, 290};
constexpr float kOutside = 620, kFightingPlace = 215;
/// What the hero guards: it stands behind him, and goes into the monster's pocket when he has lost.
constexpr Vec2 kFind{-150, 4};
constexpr float kFindSize = 190, kFindHeight = 150;
// Measured in the hero's mirrored figure, so positive x points left: from the hero at 215, 430 to
// the left is -215, where the monster stands.
constexpr Vec2 kPocket{2 * kFightingPlace, 90};
constexpr float kPocketSize = 0.2f;
constexpr float kEnterSeconds = 2;
// A fighter covers 620 - 215 = 405 units in 2 seconds, about 202 a second, so figures and
// landscape move at nearly the same pace.
constexpr float kScrollPerSecond = 210;
// Must outlast the blows: 3 of 1.2 seconds and 4 of 0.9 both take 3.6.
constexpr float kFightSeconds = 3.9f;
constexpr float kDissolveSeconds = 1;
// The way to the next hero is longer than that of the next monster to the front.
constexpr float kNextHeroSeconds = 6, kNextMonsterSeconds = 2;

// The list can have shrunk since the position was stored, so a position past its end, or a
// negative one, falls back to 0: with 3 monsters, 5 gives the first.
int NextMonster() {
    const auto monsters = DataStorageHandler::GetAllMonsterItems();
    if (monsters.empty()) return kFirstMonster;
    const int stored = DataStorageHandler::GetPatrolMonsterIndex();
    const auto index = stored < static_cast<int>(monsters.size()) ? static_cast<std::size_t>(std::max(stored, 0)) : 0;
    return monsters[index]->MonsterNo;
}

// Wraps at the end: with 3 monsters, 2 is followed by 0. An empty list also gives 0.
void AdvanceMonster() {
    const int count = static_cast<int>(DataStorageHandler::GetAllMonsterItems().size());
    const int next = DataStorageHandler::GetPatrolMonsterIndex() + 1;
    DataStorageHandler::SetPatrolMonsterIndex(next < count ? next : 0);
}

void SetWalking(const Ref<SceneObject>& fighter, bool walks) {
    if (fighter) fighter->GetBelow<Animator>()->SetBool("is_moving", walks);
}

}  // namespace

void PatrolMonsterPrefab::OnFrame() {
    if (!isMovingBG) return;
    for (SceneObject* half : {BG1.Get(), BG2.Get()}) {
        const float width = half->Size().x;
        half->SetPosition(half->Position() - Vec2{kScrollPerSecond * Time::Delta(), 0});
        // Jumps by two widths instead of to a fixed place, which keeps the overshoot and leaves no
        // gap: at a width of 1000, -1003 becomes 997.
        if (half->Position().x <= -width) half->SetPosition(half->Position() + Vec2{2 * width, 0});
    }
}

void PatrolMonsterPrefab::ShowFirstMonsterPrefab() {
    ClearParfab();
    Run(Fight());
}

// The routines stop before the figures go, because Fight would otherwise carry on with destroyed
// ones. It may have been stopped in mid-walk, so the scrolling is switched off here too.
void PatrolMonsterPrefab::ClearParfab() {
    StopRoutines();
    MonsterParfab->DestroyChildren();
    EnemyParfab->DestroyChildren();
    isMovingBG = false;
}

/// Who has just arrived is fresh and wins, so both sides take turns.
Routine PatrolMonsterPrefab::Fight() {
    monster = &NewMonster();
    // Not awaited, so that monster and hero come in together during the first round. In later
    // rounds the monster is already in place and walks on the spot.
    Run(Enter(monster, -kOutside, -kFightingPlace));
    while (true) {
        hero = &NewHero();
        Walk(true);
        co_await Enter(hero, kOutside, kFightingPlace);
        Walk(false);
        Run(Strike(monster, 3, 1.2f));
        Run(Strike(hero, 4, 0.9f));
        co_await Seconds(kFightSeconds);
        Dissolve(*monster);
        co_await Seconds(kDissolveSeconds + kNextMonsterSeconds);

        // Must come before NewMonster, which reads the stored position. That position therefore
        // belongs to the monster on stage, and a restarted fight begins with it again.
        AdvanceMonster();
        monster = &NewMonster();
        co_await Enter(monster, -kOutside, -kFightingPlace);
        Run(Strike(hero, 4, 0.9f));
        Run(Strike(monster, 3, 1.2f));
        co_await Seconds(kFightSeconds);
        Dissolve(*hero);
        // The chest is a child of the hero's figure, so its flight has to end within
        // kDissolveSeconds, when that figure is destroyed.
        Tween::Jump(*find, kPocket, kFindHeight, 1, kDissolveSeconds);
        Tween::Scale(*find, kPocketSize, kDissolveSeconds);
        co_await Seconds(kDissolveSeconds);
        Walk(true);
        co_await Seconds(kNextHeroSeconds);
    }
}

Routine PatrolMonsterPrefab::Strike(Ref<SceneObject> fighter, int blows, float pause) {
    for (int i = 0; i < blows; ++i) {
        co_await Seconds(0.3f);
        // The figure may have been destroyed during the wait. One blow takes `pause` seconds
        // including the 0.3 before it, so `pause` must not be less than 0.3.
        if (!fighter) co_return;
        fighter->GetBelow<Animator>()->SetTrigger("attack");
        co_await Seconds(pause - 0.3f);
    }
}

Routine PatrolMonsterPrefab::Enter(Ref<SceneObject> fighter, float from, float to) {
    fighter->SetPosition({from, 0});
    SetWalking(fighter, true);
    co_await Tween::PositionX(*fighter, to, kEnterSeconds).End();
    SetWalking(fighter, false);
}

/// The landscape passes while the monster walks on.
void PatrolMonsterPrefab::Walk(bool walks) {
    isMovingBG = walks;
    SetWalking(monster, walks);
}

SceneObject& PatrolMonsterPrefab::NewMonster() {
    SceneObject& figure =
        ScreenFigure::CreateFitting(*MonsterParfab, fmt::format("monster/{}", NextMonster()), kRoom, kZoom);
    figure.SetScale(Vec2{-1, 1});
    return figure;
}

SceneObject& PatrolMonsterPrefab::NewHero() {
    // The count is not reset by ClearParfab, so a reopened stage goes on with the next hero; after
    // the eighth comes the first again.
    const auto index = static_cast<std::size_t>(currentEnemyPrefabIndex++) % kHeroes.size();
    SceneObject& figure =
        ScreenFigure::CreateFitting(*EnemyParfab, fmt::format("hero/{}", kHeroes.at(index)), kRoom, kZoom);
    figure.SetScale(Vec2{-1, 1});
    find = &Templates::Create("picture", figure, {{"image", "thing/chest"}});
    find->SetSize({kFindSize, kFindSize});
    find->SetPosition(kFind);
    return figure;
}

// The figure is destroyed only when the tween is due to end, since the tween writes through a bare
// pointer to its sprite. The shadow is hidden separately because only that one sprite dissolves.
void PatrolMonsterPrefab::Dissolve(SceneObject& fighter) {
    fighter.GetBelow<Animator>()->SetEnabled(false);
    fighter.FindBelow("Shadow")->SetShown(false);
    Sprite* sprite = fighter.GetBelow<Sprite>();
    Tween::Number(*sprite, 0, 1, kDissolveSeconds, [sprite](float share) { sprite->dissolve = share; });
    fighter.Destroy(kDissolveSeconds);
}
