/*
 * Dresses a monster's portrait from its base data, or piece by piece for callers that have no
 * kind. Style sets the ground and the tint of the frame, rarity the picture of the stars and the
 * special frame. Values that don't fit leave what was shown before.
 */
#include "cards/MonsterAvatar.h"

#include "core/art/TypeLook.h"
#include "core/records/BaseData.h"
#include "platform/object/ClassInfo.h"
#include "protocol/Growth.h"

SCENE_COMPONENT(MonsterAvatar, BG, Frame, MonsterImage, Rarity, FiveStarFrame, TypeIconImage)

void MonsterAvatar::SetAvatar(const BaseData& baseData) {
    SetTypeImage_forBrainWash(baseData.CharacterType);
    // The icon is optional, so it is tested before use.
    if (TypeIconImage && baseData.CharacterType != CharacterType::ANGEL)
        TypeIconImage->picture = TypeLook::Icon(baseData.CharacterType);
    SetRarityImage(baseData.Rarity);
    if (!baseData.SpriteAddress.empty()) MonsterImage->picture = baseData.SpriteAddress;
}

std::string MonsterAvatar::CloseUp(const BaseData& baseData) {
    return "close-up/" + baseData.PrefabAddress;
}

void MonsterAvatar::SetTypeImage_forBrainWash(CharacterType characterType) {
    // No monster is an angel.
    if (characterType == CharacterType::ANGEL) return;
    BG->picture = TypeLook::Ground(characterType);
    Frame->colour = TypeLook::Tint(characterType);
}

void MonsterAvatar::SetRarityImage_forBrainWash() {
    SetRarityImage(Protocol::kHighestRarity);
}

void MonsterAvatar::SetRarityImage(int rarity) {
    // Only 1 to the highest rarity is drawn; a 0 changes neither picture nor frame.
    if (rarity < 1 || rarity > Protocol::kHighestRarity) return;
    Rarity->picture = fmt::format("rarity/{}", rarity);
    FiveStarFrame->SetShown(rarity == Protocol::kHighestRarity);
}
