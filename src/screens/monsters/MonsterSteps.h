#pragma once

#include "platform/object/Event.h"

/// What the player does with the monsters, for who guides him through it.
enum class MonsterStep {
    DetailsOpened,
    DetailsClosed,
    LevelingUpOpened,
    LevelChosen,
    LevelUpConfirmed,
    SkillOpened,
    SkillLevelUpConfirmed,
    DiscardOpened,
    Discarded,
};

namespace MonsterSteps {

inline Event<MonsterStep>& Taken() {
    static Event<MonsterStep> taken;
    return taken;
}

}  // namespace MonsterSteps
