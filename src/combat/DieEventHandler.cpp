/*
 * Takes a dead fighter through one fixed sequence. The room, its grid and the targets of others
 * there let go of it first and the death is recorded; only then does the figure play its death and
 * DeadEvent go out, so listeners meet a battle that no longer holds it. The object is destroyed
 * last, after a delay.
 */
#include "combat/DieEventHandler.h"

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "combat/look/GreatBlows.h"
#include "core/SoundBase.h"
#include "platform/object/SceneObject.h"
#include "platform/overlap/OverlapShape.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"

namespace {

constexpr float kDissolveSeconds = 0.96f;
constexpr float kBossFalls = 1.3f;

}  // namespace

// The flag is set before anything else, so a second call, even from a DeadEvent listener, returns
// at once.
void DieEventHandler::OnDieEvent() {
    if (hasDied) return;
    hasDied = true;
    self.IsProcessingCharacterDeath = true;
    LeaveBattle();
    SoundBase::PlaySound(SoundBase::MonsterOrHeroDeath);
    if (self.IsBoss) EndBossEffect();
    Complete();
    self.Object().Destroy(kDissolveSeconds);
}

void DieEventHandler::EndBossEffect() {
    if (SceneObject* aura = self.Object().FindBelow("BossGeneralParticle")) aura->Destroy();
    Effects::Show("BossGeneralParticleEnd", self.Figure.SeenCentre(), kDissolveSeconds);
    GreatBlows::ShowEarthquake(self.Figure.SeenFeet(), kBossFalls);
}

void DieEventHandler::LeaveBattle() {
    self.AI.ResetAttackingDruvanTime();
    self.CharacterStatusHandler.RemoveEffectObjects();
    if (self.Room) {
        self.Room->Remove(self);
        self.Room->GridSystem.RemoveCharacter(self.Object().Id());
        for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
            for (CharacterCore* other : self.Room->Characters(group))
                if (other->TargetCharacterCore == &self) other->TargetCharacterCore = nullptr;
    }
    if (BattleRoster* roster = BattleRoster::Current()) roster->RecordDeath(self);
    if (IRoomManager* home = RoomManagerResolver::HomeManager(self.GameStageMode)) home->RecordDeath(self);
}

// The stand is cleared only while it still points to this fighter, so another who has taken it
// keeps it.
void DieEventHandler::Complete() {
    if (self.CharacterStandBase && self.CharacterStandBase->CharacterCore == &self)
        self.CharacterStandBase->CharacterCore = nullptr;
    self.Figure.PlayDeath(kDissolveSeconds);
    // The object stays for the dissolve, so its shapes go now; otherwise shots and areas could
    // still overlap the body.
    for (OverlapShape* shape : self.Object().GetAll<OverlapShape>()) self.Object().Remove(*shape);
    DeadEvent.Raise({self.WasAttackedLastTime_EnemyID});
}
