/*
 * Fills a hero's portrait from its base data: the ground follows the fighting style, the picture
 * the sprite address.
 */
#include "cards/EnemyAvatar.h"

#include "core/art/TypeLook.h"
#include "core/records/BaseData.h"
#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(EnemyAvatar, BG, EnemyImage)

void EnemyAvatar::SetAvatar(const BaseData& baseData, std::function<void()> callback) {
    EnemyNo = baseData.No;
    CharacterType = baseData.CharacterType;
    BG->picture = TypeLook::Ground(CharacterType);
    // Without an address the picture that is already there stays.
    if (!baseData.SpriteAddress.empty()) EnemyImage->picture = baseData.SpriteAddress;
    if (callback) After(0, std::move(callback));
}
