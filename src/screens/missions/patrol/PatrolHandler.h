#pragma once

#include <functional>

#include "core/SingletonTool.h"
#include "missions/records/PatrolTime.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "rewards/Grant.h"
#include "screens/missions/patrol/GetOfflineItem.h"

class PatrolMonsterPrefab;
class QuickPatrolPopup;
class ServerReply;

/// While the player is away his monsters patrol the country. The panel shows what they have gathered and hands it over.
class PatrolHandler : public SingletonTool<PatrolHandler> {
public:
    Ref<SceneObject> PatrolPrefabPopup;
    // The main scene's button shows how much has been gathered.
    Ref<SceneObject> RedPoint;
    Ref<Image> PatrolIcon;
    std::vector<Picture> PatrolIcons;
    Ref<SceneObject> GetItemBtn;
    Ref<SceneObject> QuickPatrolBtn;
    Ref<Text> CoinPerHour;
    Ref<Text> ExpPerHour;
    Ref<Text> PatrolTimeText;
    Ref<Text> RemainingTime;
    Ref<SceneObject> GetItemContent;
    Ref<SceneObject> NothingYet;
    Ref<::QuickPatrolPopup> QuickPatrolPopup;
    Ref<PatrolMonsterPrefab> Stage;

    void OnStart() override;
    void OnFrame() override;
    void OnPause(bool paused) override;

    void Btn_OpenPatrolUI();
    void Btn_ClosePatrolUI();
    void Btn_OpenGetAllItemPopup();
    void Btn_OpenQuickPatrolPopup();

    enum class Payment { Life = 1, Video = 2 };
    void HTTP_GetOfflineIncrementalItemStatic(Payment payment);

private:
    Routine ShowWhenOpen();
    void HTTP_GetOfflineIncrementalList(std::function<void()> done);
    void ShowPanel();
    void ShowTime();
    void ShowSpoils();
    void ShowPatrolIcon();
    PatrolTime TimeOut() const;
    void SetQuickPatrolBtn();
    void ShowReceived(const Grant& grant);

    ::GetOfflineItem gathered;
    /// When the patrol left, on the engine's clock; it goes on while the panel is open.
    double startedAt = 0;
};
