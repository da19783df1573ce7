#pragma once

#include "play/Player.h"

/// From the title through the story to the choice of the first team.
inline void GoToTeams(Player& player) {
    player.WaitForShown("Start");
    player.Tap("Start");
    player.WaitForScene("ComicScene");
    player.Seconds(1);
    player.TapAt({0, 0});
    player.Seconds(1);
    player.TapAt({0, 0});
    player.WaitForScene("TutorialScene_ChooseTeam");
    player.WaitForShown("OkButton");
    player.Tap("OkButton");
    player.Seconds(1);
}
