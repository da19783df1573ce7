#pragma once

#include <string>

#include "platform/draw/Image.h"
#include "platform/object/SceneObject.h"
#include "protocol/CharacterType.h"

struct BaseData;

/// The small portrait of a monster kind: its fighting style gives the colours, its rarity the frame with its stars.
class MonsterAvatar : public Component {
public:
    Ref<Image> BG;
    Ref<Image> Frame;
    Ref<Image> MonsterImage;
    Ref<Image> Rarity;
    Ref<SceneObject> FiveStarFrame;
    /// Some layouts have no room for it.
    Ref<Image> TypeIconImage;

    void SetAvatar(const BaseData& baseData);
    /// A picture of nothing but its face.
    static std::string CloseUp(const BaseData& baseData);

    // For who knows a style and a picture, but no kind.
    void SetTypeImage_forBrainWash(CharacterType characterType);
    void SetRarityImage_forBrainWash();

private:
    void SetRarityImage(int rarity);
};
