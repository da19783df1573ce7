/*
 * Lists the effects of the stored treasures from all floors in one window. Open gathers the texts,
 * fits the panel's height to them and starts the opening motion; closing destroys the window.
 */
#include "screens/ruler/treasures/InfoDetail.h"

#include <algorithm>

#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "ruler/KingStatus.h"
#include "ruler/OwnedTreasure.h"
#include "ruler/TreasureStaticInfo.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(InfoDetail, InfoDetailPopUp, Content, Btn_ClosePopup)

namespace {

constexpr float kAroundWords = 260;  // of the panel's height

}  // namespace

void InfoDetail::Open() {
    auto* popup = Templates::Create("treasure-effects", *PopUpManager::Instance()->TargetCanvas).Get<InfoDetail>();
    Pedestals treasures = KingStatus::StoredTreasures();
    // Orders the effects by treasure number rather than by pedestal. This sorts a local copy, so
    // the stored places stay as they are.
    std::ranges::sort(treasures);
    std::string& text = popup->Content->text;
    text.clear();
    for (const int treasure : treasures) {
        if (treasure == 0) continue;
        if (!text.empty()) text += "\n\n";
        text += SkillText::Plain(
            TreasureStaticInfo::GetInstance().GetTreasureDescription(treasure, OwnedTreasure::Of(treasure).level));
    }
    if (text.empty()) text = Terms::Find("Ruler/NoEffects");
    const Vec2 size = popup->InfoDetailPopUp->Size();
    const float needed = popup->Content->PreferredSize(popup->Content->Object().Size().x).y + kAroundWords;
    // The text must be complete before it is measured. The panel can shrink but not grow: at a
    // height of 900, a text of 400 gives 660, while one of 800 would need 1060 and leaves it at
    // 900.
    popup->InfoDetailPopUp->SetSize({size.x, std::min(size.y, needed)});
    PopupMotion::Open(*popup->InfoDetailPopUp);
}

void InfoDetail::Btn_ClosePopup() {
    PopupMotion::Close(*InfoDetailPopUp, [this] { Object().Destroy(); });
}
