#pragma once

#include "platform/object/Routine.h"

/// What every scene needs and the login does not bring. Each ends when the start may go on: older master data serve
/// when new ones can't be read; where there are none the player is told, and asks again.
namespace StartUpDownloads {

Routine PHP_GetMonsterBaseDatas();
Routine PHP_GetEnemyBaseDatas();
Routine PHP_GetSkillDatas();
/// The heroes and monsters that stages call by name.
Routine PHP_LoadDetailCharacterInfo();
Routine PHP_GetChallengeStageDifficulty();
Routine PHP_GetChallengeStageInfo();
Routine PHP_GetEventList();

}  // namespace StartUpDownloads
