#pragma once

#include <memory>

#include "combat/BattleEvents.h"
#include "combat/RatedStat.h"
#include "core/records/GameStageMode.h"
#include "platform/object/Event.h"
#include "protocol/CharacterType.h"

struct BaseData;
struct EnemyItem;
struct MonsterItem;
class CharacterCore;

/// The stats of one fighter.
class BaseAbility {
public:
    explicit BaseAbility(CharacterCore& owner) : self(owner) {}

    std::shared_ptr<const BaseData> baseData;
    ::CharacterType CharacterType{};
    float MaxHealthpoint = 0;
    RatedStat Attack{{.maxRate = 4}};
    RatedStat Defense{{.maxRate = 100}};
    RatedStat Dodge{{.maxRate = 4}};
    float CriticalRate = 0;
    float CriticalDamage = 0;
    RatedStat MoveSpeed;
    RatedStat RunSpeed;
    RatedStat AttackRange;
    RatedStat SearchRange{{.min = 3.5f, .max = 8}};
    RatedStat AttackInterval;
    RatedStat AttackAnimationSpeed{{.max = 3}};

    /// Raised at every set, also when the health stays as it is.
    Event<const HealthPointChangedEventArgs&> HealthPointChanged;

    float Healthpoint() const { return healthpoint; }
    /// From 0 to 1.
    float HealthShare() const { return MaxHealthpoint > 0 ? healthpoint / MaxHealthpoint : 1; }
    /// Kept between 0 and the maximum. A loss makes the fighter flash and shake.
    void SetHealthpoint(float health);

    /// Computes every stat from the kind and the owned record.
    void BaseAbilityInitialization(std::shared_ptr<const BaseData> kind, GameStageMode mode, const MonsterItem* monster,
                                   const EnemyItem* hero, bool calcTalent);

private:
    CharacterCore& self;
    float healthpoint = 0;
};
