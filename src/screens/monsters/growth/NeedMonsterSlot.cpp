/*
 * Shows one place of a merge recipe: the wanted monster's portrait, dark with "(0/1)" while empty
 * and bright with "(1/1)" once filled. Each choice redraws the portrait through Silhouette::Show,
 * and a tap on the slot asks the MonsterMerge above it to list the candidates.
 */
#include "screens/monsters/growth/NeedMonsterSlot.h"

#include "cards/MonsterAvatar.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "screens/monsters/growth/MonsterMerge.h"

SCENE_COMPONENT(NeedMonsterSlot, MonsterAvatar, NeedQuantity, SelectMask, Btn_Selected)

namespace {

constexpr Colour kDark{0.235f, 0.235f, 0.235f, 1};
constexpr Colour kMissing{1, 0.35f, 0.3f, 1}, kThere{0.96f, 0.93f, 0.84f, 1};

}  // namespace

void Silhouette::Show(MonsterAvatar& avatar, int monsterNo, bool isDark) {
    // Resets the colours left by an earlier call. Otherwise darkening twice could multiply up, as
    // 0.235 * 0.235 is about 0.055.
    for (Image* part : avatar.Object().GetAllBelow<Image>()) part->colour = {};
    avatar.SetAvatar(*BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monsterNo));
    if (!isDark) return;
    for (Image* part : avatar.Object().GetAllBelow<Image>()) part->colour = part->colour * kDark;
}

void NeedMonsterSlot::SetMonster(int monsterNo) {
    // Must be set before Choose, which draws the portrait by this number.
    MonsterNo = monsterNo;
    Choose(nullptr);
}

void NeedMonsterSlot::Choose(ItemManager::Monster monster) {
    Chosen = std::move(monster);
    Silhouette::Show(*MonsterAvatar, MonsterNo, !Chosen);
    NeedQuantity->text = Chosen ? "(1/1)" : "(0/1)";
    NeedQuantity->colour = Chosen ? kThere : kMissing;
}

void NeedMonsterSlot::Btn_Selected() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    Object().GetInParents<MonsterMerge>()->ToSelectMonster(*this);
}
