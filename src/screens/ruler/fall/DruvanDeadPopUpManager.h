#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"
#include "platform/text/Dates.h"

/// How a fallen ruler can return at once.
enum class RebornWayType : std::int32_t { COIN, PHOENIX, RecoveryMonsterItem, ADS };

/// Tells how the ruler fell in the home dungeon. While it stays dead, the player can bring it back.
class DruvanDeadPopUpManager : public SingletonTool<DruvanDeadPopUpManager> {
public:
    Ref<SceneObject> DruvanDeadPopUp;
    Ref<Text> DruvanLevel;
    Ref<Text> BossLevel;
    Ref<Text> FightTime;
    /// Explains the time above it.
    Ref<SceneObject> FightTimeDetailInfoPopUp;
    /// Only while it is dead: the time that is left, and the way to the second panel.
    Ref<SceneObject> Waiting;
    Ref<Text> RebornTime;
    Ref<SceneObject> RebornPopUp;
    /// One for each way; the child "Chosen" marks the one that was tapped.
    std::vector<Ref<SceneObject>> RebornItems;

    void OnStart() override;
    void OnFrame() override;
    void OnPause(bool paused) override;

    void Btn_OpenDruvanDeadPopUp();
    void Btn_CloseDruvanDeadPopUp();
    void Btn_OpenFightTimeDetailInfoPopUp();
    void Btn_CloseFightTimeDetailInfoPopUp();
    void Btn_OpenRebornPopUp();
    void Btn_CloseRebornPopUp();
    /// A second tap on the same way chooses none.
    void Btn_SelectRebornWay(RebornWayType way);
    void Btn_RebornAndCloseAllPopUp();

private:
    /// Nobody reads before he has seen the ruler fall.
    void AwaitFall();
    void ShowChoice();
    void PayCoins();
    void UsePotion();
    void WatchVideo();
    void Reborn();

    std::optional<RebornWayType> chosen;
};

namespace DeadTime {

/// What is left of it after the program was away.
int After(int seconds, DateTime left, DateTime back);
/// "12 s", "3 min 5 s", "1:0:12"
std::string Text(int seconds);

}  // namespace DeadTime
