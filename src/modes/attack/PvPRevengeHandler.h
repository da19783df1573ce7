#pragma once

#include <string>
#include <vector>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/ui/Button.h"

class ServerReply;

/// Who has raided the player's dungeon. The hub lists them, pays out the heroes they left behind and leads to revenge;
/// the main scene reminds the player once a day.
class PvPRevengeHandler : public SingletonTool<PvPRevengeHandler> {
public:
    // Only the main scene has this one,
    Ref<SceneObject> PvPRevengePopup;
    // and only the hub these.
    TemplateName HistoryRow;
    Ref<SceneObject> InfoListConent;
    Ref<Button> RewardItemBtn;
    Ref<SceneObject> PvPInfoPopup;

    /// One row for each raid, as the server sent it.
    std::vector<std::string> PvPHistoryInfos;

    void OnStart() override;

    void Btn_GetRewardItem();
    void Btn_GoToRevenge();
    void Btn_CloseMainSceneRevangePopup();
    void Btn_OpenInfoPopup();
    void Btn_CloseInfoPopup();

private:
    void Remind();
    void GetPvPHistoryResult(const ServerReply& reply);
};
