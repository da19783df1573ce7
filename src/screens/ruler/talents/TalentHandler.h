#pragma once

#include <vector>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"

class Button;
class ServerReply;
class SmallTalentItem;

/// The ruler's talents. A talent star raises one of them; which one is up to the server, and the light wanders over
/// all of them before it stays there.
class TalentHandler : public SingletonTool<TalentHandler> {
public:
    /// In the order of their numbers.
    std::vector<Ref<SmallTalentItem>> smallTalentItems;
    /// One is lit for every ten levels.
    Ref<SceneObject> BigTalents;
    TemplateName BigTalent;
    Ref<Text> text_total_level;
    Ref<Button> TalentBtn;
    Ref<Text> TalentItemQuantity_Text;
    /// Where talent stars come from.
    Ref<SceneObject> GetItemPopup;

    /// For developers.
    Ref<SceneObject> DebugReset;

    void OnStart() override;

    void ShowLevels();

    void Btn_RandomLevelUp();
    void Btn_GetItem();
    void Btn_CloseGetItemPopup();
    void Btn_ResetTalent();

private:
    /// A tap tells what it brings.
    void AddBigTalent(int level);
    void GetTalentInfo();
    void SetTalentInfoResult(const ServerReply& reply);
    void Light(int talent);
    /// The light wanders and stays. The roll ends also when the player looks at another page meanwhile.
    void RandomSmallTalent(int risen);

    /// From the tap until the light rests.
    bool isRolling = false;
};
