#pragma once

#include <memory>

#include "core/records/EnemyItem.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

class EnemyAvatar;
struct BrainWasherInfo;

/// One hero on the brainwashing screen.
class EnemySlot : public Component {
public:
    ::EnemyItem EnemyItem;
    Ref<::EnemyAvatar> EnemyAvatar;
    Ref<SceneObject> ChoosingMask;
    Ref<SceneObject> PrisonImage;
    Ref<Image> BrainWasherIcon;
    Ref<Text> BrainWashTime;

    void ShowItem(const ::EnemyItem& hero);
    bool Choosing() const { return choosing; }
    void Choosing(bool chosen);
    /// From now on the hero belongs to the monster and can't be chosen any more.
    void SetBrainWasher(const BrainWasherInfo& washer);

    void Btn_Select() { Choosing(!choosing); }

private:
    bool choosing = false;
};
