#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "combat/BaseAbility.h"
#include "combat/CharacterAI.h"
#include "combat/CharacterBody.h"
#include "combat/CharacterMovementHandler.h"
#include "combat/CharacterStatusHandler.h"
#include "combat/DieEventHandler.h"
#include "combat/NormalAttackHandler.h"
#include "combat/NormalSearchHandler.h"
#include "combat/look/HealthCalculatingHandler.h"
#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/MonsterItem.h"
#include "grid/GridSystem.h"
#include "platform/object/Component.h"
#include "platform/object/Event.h"
#include "skills/Skill.h"

class CharacterFigure;
class CharacterStandBase;
class Room;
class SkillTriggerEventHandler;

/// One fighter: a monster or a hero. Its parts each do one thing; this class holds them together and lets them act in
/// every frame: walk in, die, suffer, search, walk and attack.
class CharacterCore : public Component {
    const std::unique_ptr<CharacterFigure> figure;  // before `Figure`, which refers to it

public:
    CharacterCore();
    ~CharacterCore() override;

    // Who it is.
    ::CharacterGroup CharacterGroup{};
    ::GameStageMode GameStageMode{};
    std::shared_ptr<::MonsterItem> MonsterItem;  ///< only a monster has one
    std::shared_ptr<::EnemyItem> EnemyItem;      ///< only a hero has one
    std::vector<std::shared_ptr<Skill>> skills;
    bool IsBoss = false;
    bool IsContinueEnemy = false;  ///< came back when the player went on after a defeat
    Ref<CharacterCore> SummonerCharacterCore;
    int TrialIndex = -1;                                    ///< its place among the heroes of a trial
    Ref<CharacterCore> TrialBoss_CharacterAfterDeathState;  ///< the one that follows it

    // What it is made of.
    ::BaseAbility baseAbility{*this};
    ::CharacterStatusHandler CharacterStatusHandler{*this};
    CharacterBody Body{*this};
    CharacterFigure& Figure = *figure;  ///< all that is seen of it
    ::HealthCalculatingHandler HealthCalculatingHandler{*this};
    ::NormalSearchHandler NormalSearchHandler{*this};
    ::CharacterMovementHandler CharacterMovementHandler{*this};
    ::NormalAttackHandler AttackHandler{*this};
    ::DieEventHandler DieEventHandler{*this};
    CharacterAI AI{*this};

    // Where it is and where it goes. Squares belong to the room, which outlives its fighters.
    Ref<::Room> Room;
    Ref<::CharacterStandBase> CharacterStandBase;
    ::GridSquare* GridSquare = nullptr;        ///< claimed, to attack from
    ::GridSquare* PatrolGridSquare = nullptr;  ///< a monster's home
    ::GridSquare* CurrentTargetSquare = nullptr;
    Ref<CharacterCore> TargetCharacterCore;
    Vec2 CharacterCenterPosition;

    // Walking in.
    bool PreparingBattle = false;
    int PreparingBattleIndex = 0;
    float PrepareBattleMoveSpeed = 2.5f;  ///< world units a second
    Vec2 SpawnTarget1;
    Vec2 SpawnTarget2;
    int AttackOtherDruvanRoundTripCount = 0;

    // What it is up to.
    bool IsRoomInCombat = false;  ///< blood was shed here: it looks further around
    bool TriggeringMovingSkill = false;
    bool CastSkillOnNextAttack = false;
    /// The skill that the next casting clip casts.
    Ref<SkillTriggerEventHandler> NextTimeAnimatorActionSkillTriggerEventHandler;
    bool IsProcessingCharacterDeath = false;
    bool HasBeenRevivedByDocterWhite = false;
    bool fingerChoosing = false;
    bool FingerCommandMoving = false;
    float AttackableTimer = 0;  ///< seconds of readiness toward the next attack
    std::string WasAttackedLastTime_EnemyID;

    Event<const KilledEventArgs&> KilledEvent;

    bool IsMonster() const { return CharacterGroup == ::CharacterGroup::DRUVAN; }
    /// Fights for the player: his monsters at home, his heroes in hunts and raids. What he owns strengthens no other.
    bool IsPlayers() const;
    bool IsAlive() const { return baseAbility.Healthpoint() > 0; }
    bool IsHurt() const { return baseAbility.Healthpoint() < baseAbility.MaxHealthpoint; }
    /// Held while the player arranges his monsters. In a fight the finger only draws a command, and it can be struck.
    bool IsInHand() const;
    /// Alive, in the fight and not in the player's hand: can be attacked.
    bool IsOpen() const { return IsAlive() && !PreparingBattle && !IsInHand(); }
    Vec2 Position() const;
    void SetPosition(Vec2 position);
    std::string CharactorID() const;
    GridFighter AsGridFighter() const;
    /// Its first skill of a kind, or none.
    Skill* FindSkill(SkillContentType kind) const;
    /// What fires and casts the first skill of a kind, or none.
    SkillTriggerEventHandler* FindSkillHandler(SkillContentType kind) const;
    /// Nothing waits for a casting clip any more.
    void ForgetPendingSkill();

    void OnFrame() override;
    void OnDestroy() override;

    void SetTriggeringAttackAnimation(bool triggering);
    bool IsTriggeringAttackAnimation() const { return triggeringAttackAnimation; }
    void SetFingerChoosing(bool choosing);
    /// Forgets squares, way and target.
    void ForgetTarget();
    void SetRoom(::Room& room);

    /// What skills, traps and rooms do to this fighter. `source` may be none.
    void SetDirectDamage(const DirectDamageParameter& parameter, float baseAttack, CharacterCore* source,
                         bool isEvadeRestricted);
    /// The ambitious take no help.
    bool AcceptsHealing() const { return !FindSkill(SkillContentType::PersonalityAmbitious); }
    /// Shows the whole amount, also when less was missing.
    void Heal(float amount, std::string_view effect = kHealEffect);
    void ShowHealing(std::string_view number, std::string_view effect = kHealEffect);
    /// The reward for those who dream through an attack.
    void DodgeSuccess();
    /// Shields first, then health. Whoever leaves a fighter at 0 has killed it.
    void LoseHealth(float damage, CharacterCore* source);
    void OnKilledEvent() { KilledEvent.Raise({}); }

    /// A hero starts its way in anew, far below.
    void TeleportToBottom();
    /// Slides to the nearest point at the bottom of the room on one side.
    void ForceCharacterToBottomOfRoom(bool isLeft);
    /// None in a room where heroes can't come in.
    std::optional<Vec2> GetBottomOfRoomTargetPosition(bool isLeft) const;
    void SetCharacterCenterPositionToCharacterStandBase();

private:
    static constexpr std::string_view kHealEffect = "Buff_healling";

    void Act();
    void StandOnBase();
    bool EnemyCharacterPrepareBattle();
    void SetCharacterDead();
    /// Some skills act when their owner falls, and some keep it alive.
    bool IsSavedBySkill();
    bool IsSkill_WhiteDoctorsPotion_OnTeammate() const;
    void SetIndomitableWillByWhiteDoctorsPotion();
    bool GetSkillDodgeResult();
    void RollStatuses(const DirectDamageParameter& parameter);
    Routine MoveToPosition(Vec2 target, float duration);

    bool triggeringAttackAnimation = false;
    float triggeringAttackAnimationTimer = 0;
};
