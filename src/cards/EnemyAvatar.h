#pragma once

#include <functional>

#include "platform/draw/Image.h"
#include "protocol/CharacterType.h"

struct BaseData;

/// The small portrait of a hero kind, on a ground in the colour of its fighting style.
class EnemyAvatar : public Component {
public:
    Ref<Image> BG;
    Ref<Image> EnemyImage;

    /// The hero that is shown.
    int EnemyNo = 0;
    ::CharacterType CharacterType{};

    /// `callback` runs on a later frame.
    void SetAvatar(const BaseData& baseData, std::function<void()> callback = {});
};
