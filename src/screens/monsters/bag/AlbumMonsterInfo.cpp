/*
 * Shows one monster kind in a popup of its own: figure, sheet, type, stars, skills and how many
 * the player has had. Opening makes a new object from a template, fills it and only then starts
 * the motion, and closing destroys it, so nothing carries over from one kind to the next.
 */
#include "screens/monsters/bag/AlbumMonsterInfo.h"

#include "cards/MonsterSheet.h"
#include "cards/SkillSlot.h"
#include "core/art/ScreenFigure.h"
#include "core/art/TypeLook.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/BaseData.h"
#include "core/records/DefaultSkills.h"
#include "protocol/GrowthRules.h"
#include "screens/monsters/bag/AlbumSlot.h"

SCENE_COMPONENT(AlbumMonsterInfo, Rireki, Figure, Sheet, Type, Stars, TotalGetQuantityImage, TotalGetQuantityText,
                RandomSkillSprite, Btn_CloseMonsterInfo)

namespace {

constexpr Vec2 kFigureRoom{760, 480};
constexpr float kFigureZoom = 410;

}  // namespace

void AlbumMonsterInfo::Open(const std::shared_ptr<::BaseData>& baseData, int quantity) {
    auto* info = Templates::Create("album-monster", *PopUpManager::Instance()->TargetCanvas).Get<AlbumMonsterInfo>();
    info->ShowInfo(*baseData, quantity);
    PopupMotion::Open(*info->Rireki);
}

void AlbumMonsterInfo::ShowInfo(const ::BaseData& baseData, int quantity) {
    ScreenFigure::CreateFitting(*Figure, baseData.PrefabAddress, kFigureRoom, kFigureZoom);
    Sheet->ShowKind(baseData, "Lv 1");
    Type->picture = TypeLook::Icon(baseData.CharacterType);
    // Appends one star per step, so a rarity of 3 adds "★★★". This relies on being run once per
    // popup; a second run would add to the stars already there.
    for (int star = 0; star < baseData.Rarity; ++star) Stars->text += "★";
    TotalGetQuantityImage->colour = AlbumMedal::ColourOf(quantity);
    TotalGetQuantityText->text =
        Terms::Fill("MainScene/MainScene_Album_MonsterInfo_GetMonsterQuantoty", "xx", std::to_string(quantity));
    // Has to follow the new text, as the preferred size depends on it.
    TotalGetQuantityText->Object().SetSize(TotalGetQuantityText->PreferredSize());
    const auto skills = DataStorageHandler::GetGeneralMonsterSkillNumbers(baseData.No);
    for (int index = 0; index < static_cast<int>(Sheet->SkillSlots.size()); ++index) {
        SkillSlot& line = *Sheet->SkillSlots[static_cast<std::size_t>(index)];
        // The third skill differs from monster to monster, so a kind has none to show. Its line
        // gets a general title and explanation instead, while the other lines take the kind's
        // skills by their index.
        if (index == GrowthRules::kPersonality)
            line.ShowText(RandomSkillSprite, Terms::Find("MainScene/MainScene_Album_MonsterInfo_SkillPopupTitle"),
                          Terms::Find("MainScene/MainScene_Album_MonsterInfo_SkillPopup_Content"));
        else
            line.SetAlbumSkillInfo(skills, index);
    }
}

void AlbumMonsterInfo::Btn_CloseMonsterInfo() {
    PopupMotion::Close(*Rireki, [this] { Object().Destroy(); });
}
