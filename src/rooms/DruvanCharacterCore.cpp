/*
 * Drives the ruler's figure: its costume, its dead look, its gestures, and what follows when
 * heroes bring it down. OnFrame runs three timers, for the look on the main scene, for emotes and
 * for signs of fear. BeAttacked leads to FallInIdleMode at home and to the BattleRoster elsewhere,
 * and each way has a flag that lets the fall count once. druvan_is_alive is the state, isShownDead
 * only the look: a sleeping ruler looks dead but is still alive.
 */
#include "rooms/DruvanCharacterCore.h"

#include <algorithm>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "core/SoundBase.h"
#include "core/art/FigureTable.h"
#include "core/state/Life.h"
#include "core/state/Values.h"
#include "flow/PlayMode.h"
#include "flow/PlayState.h"
#include "platform/animation/Animator.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"
#include "protocol/ItemNumbers.h"
#include "protocol/Lives.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"

SCENE_COMPONENT(DruvanCharacterCore, Animator, Asleep)

namespace {

/// After a fall at home; it returns with the next second.
constexpr int kDeadSeconds = 0;
constexpr float kCrisisAnimatorInterval = 0.5f;
constexpr float kEmoteAnimatorInterval = 10;
constexpr float kMainSceneCheckInterval = 2;
constexpr float kNear = 5;

/// True each time the timer has run past the interval.
bool IsDue(float& timer, float interval) {
    timer += Time::Delta();
    if (timer <= interval) return false;
    // Starts again from zero instead of keeping the rest: with an interval of 0.5, a timer at 0.49
    // and a frame of 0.03 is due, and the 0.02 is lost. A very long frame therefore counts once.
    timer = 0;
    return true;
}

}  // namespace

void DruvanCharacterCore::OnStart() {
    WearCostume();
    CheckMainSceneDruvanBehaviour(true);
}

void DruvanCharacterCore::SetDruvanIsAlive(bool alive) {
    // Without a change nothing happens, so repeated calls neither change the costume nor touch the
    // animator.
    if (alive == druvan_is_alive) return;
    druvan_is_alive = alive;
    alive ? SetDruvanSkin() : ShowDead(true);
}

void DruvanCharacterCore::SetDruvanSkin() {
    WearCostume();
    ShowDead(false);
}

void DruvanCharacterCore::WearCostume() {
    const bool isOpponent = PlayMode::Now().mode == GameStageMode::AttackOtherDruvanMode;
    // A stored number outside the range takes the nearest costume. Against another player's ruler
    // it is the opponent's costume, drawn from the "rival" figures.
    const int costume =
        std::clamp(isOpponent ? DataStorageHandler::GetPvPKingCostumeId() : DataStorageHandler::GetKingCostumeId(),
                   ItemNumbers::kFirstCostume, ItemNumbers::kLastCostume);
    const Figure* drawn = FigureTable::Find(fmt::format("{}/{}", isOpponent ? "rival" : "ruler", costume));
    // When no figure is found, the ruler keeps what it wears.
    if (!Animator || !drawn) return;
    Animator->figure = drawn->address;
    // Not the figure itself: its animator moves that one.
    SceneObject& feet = *Animator->Object().Parent();
    feet.SetPosition({0, drawn->foot / Sprite::kPixelsPerUnit});
    feet.Find("Shadow")->Get<Sprite>()->picture = "shadow/" + drawn->address;
    Animator->Get<Sprite>()->picture = drawn->standing;
}

void DruvanCharacterCore::ShowDead(bool dead) {
    isShownDead = dead;
    if (Animator) Animator->SetBool("dead", dead);
}

void DruvanCharacterCore::CheckMainSceneDruvanBehaviour(bool initialize) {
    if (Scenes::ActiveName() != "MainScene") return;
    // Measured against the price of a battle, not against zero: with some lives left but too few
    // to fight, the ruler sleeps as well.
    const bool isAsleep = DataStorageHandler::GetLifeTimerLifes() < Lives::kForABattle;
    if (Asleep) Asleep->SetShown(isAsleep);
    // This runs every two seconds, so a ruler that is awake is dressed only at the start or when
    // it was shown dead before.
    if (isAsleep)
        ShowDead(true);
    else if (initialize || isShownDead)
        SetDruvanSkin();
}

void DruvanCharacterCore::OnFrame() {
    // Stands before the return below, so the look is kept up to date even when gestures aren't
    // allowed. The first check is due after about 0.3 s, as the timer starts at 1.7.
    if (IsDue(MainSceneChecking_Timer, kMainSceneCheckInterval)) CheckMainSceneDruvanBehaviour(false);
    const BattleRoster* battle = BattleRoster::Current();
    // On this return the two timers below stand still and later go on from where they were.
    if (!PlayState::Allows(Play::Crisis) || (battle && battle->IsDecided())) return;
    if (IsDue(Emote_Timer, kEmoteAnimatorInterval)) PlayEmoteAnimation();
    if (IsDue(Crisis_Timer, kCrisisAnimatorInterval)) PlayCrisisAnimation();
}

void DruvanCharacterCore::PlayEmoteAnimation() {
    // Emote and crisis ask the same question with opposite answers, so the ruler never does both
    // at once.
    if (Animator && !IsEnemyNearDruvan()) Animator->SetTrigger("emote");
}

void DruvanCharacterCore::PlayCrisisAnimation() {
    if (Animator && IsEnemyNearDruvan()) Animator->SetTrigger("crisis");
}

void DruvanCharacterCore::PlayStageFailureCrisisAnimation() {
    if (Animator) Animator->SetTrigger("stage_failure_crisis");
}

bool DruvanCharacterCore::IsEnemyNearDruvan() const {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    if (!manager || manager->Rooms().empty()) return false;
    // Only the first floor, the ruler's own, is searched. The test for an empty list has to come
    // before front().
    const auto heroes = manager->Rooms().front()->Characters(CharacterGroup::ENEMY);
    return std::ranges::any_of(heroes, [place = Object().WorldPosition()](const CharacterCore* hero) {
        return hero->IsLive() &&
               Distance(hero->Position(), place) < kNear;  // not in the home dungeon behind this scene
    });
}

void DruvanCharacterCore::BeAttacked() {
    const PlayState* game = PlayState::Instance();
    if (!game) return;
    // Has to come before the test for a battle, because the home dungeon keeps no BattleRoster.
    if (PlayMode::Now().mode == GameStageMode::IdleMode) return FallInIdleMode();
    BattleRoster* battle = BattleRoster::Current();
    if (!PlayState::Allows(Play::Fall) || battleAttackResultProcessed || !battle) return;
    // Set before the roster is told, so further calls end at the test above. Nothing in this class
    // clears it: one component reports one fall in battle.
    battleAttackResultProcessed = true;
    // Stored first, so that the place is known to whatever OnRulerFallen sets off.
    battle->LastFall = Animator ? Animator->Object().WorldPosition() : Object().WorldPosition();
    battle->OnRulerFallen();
}

void DruvanCharacterCore::FallInIdleMode() {
    if (IdleModeAttackResultProcessed) return;
    SoundBase::PlaySound(SoundBase::DemonLordDeath);
    // SetDruvanIsAlive doesn't clear this flag; whoever revives the ruler has to, or the next fall
    // at home is ignored.
    IdleModeAttackResultProcessed = true;
    DataStorageHandler::SetIdleModeDruvanDeadTime(kDeadSeconds);
    if (IRoomManager* home = RoomManagerResolver::HomeManager(GameStageMode::IdleMode)) home->OnRulerFallen();
    DataStorageHandler::SetIdleModeFightTime(0);  // when the player has been told how long it held out
    // BeAttacked, the only caller, has made sure that there is a PlayState.
    PlayState::Instance()->EndIdleBattle();
    SetDruvanIsAlive(false);
    if (Animator) Animator->SetTrigger("fall");
}
