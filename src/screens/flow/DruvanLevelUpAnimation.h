#pragma once

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Text.h"

class Animator;
struct RulerLevelUp;

/// The feast when the ruler reaches a level: the new level, its rewards, then the diamonds fly to their counter.
class DruvanLevelUpAnimation : public SingletonTool<DruvanLevelUpAnimation> {
public:
    /// What moves; nothing else is seen.
    Ref<Animator> LevelUpAnimation;
    Ref<AlphaGroup> Night;
    /// In what he wears.
    Ref<Animator> Ruler;
    Ref<Text> DruvanLevelText;
    /// Opens downward over the rewards.
    Ref<SceneObject> GetItemMask;
    Ref<SceneObject> ItemContent;
    TemplateName ItemPrefab;

    void OnStart() override;
    bool IsOpen() const;

    void Btn_Tap();

private:
    void SetDruvanLevelUpAnimationInfo(const RulerLevelUp& levelUp);
    void SetGetItem(const std::string& rewards);
    Routine GetItemMaskHeight();
    void OpenMask();
    void Close();

    bool isOpening = false;
    int diamonds = 0;  ///< among the rewards
};
