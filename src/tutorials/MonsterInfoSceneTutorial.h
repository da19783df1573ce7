#pragma once

#include <set>

#include "core/SingletonTool.h"
#include "screens/monsters/MonsterSteps.h"

/// The lessons of the monsters' scene: the first level, later leave-taking and skills, and once a day a word about too
/// many idlers.
class MonsterInfoSceneTutorial : public SingletonTool<MonsterInfoSceneTutorial> {
public:
    void OnStart() override;

    // Again, from the list of lessons.
    void Btn_ShowDeleteIntro();
    void Btn_ShowSkillLevelupIntro();

private:
    Routine LevelUp();
    Routine Discard();
    /// The first who leaves brings the shards for it.
    Routine LearnSkill();
    Routine ExtraMonsterDelete();

    std::set<MonsterStep> taken;
};
