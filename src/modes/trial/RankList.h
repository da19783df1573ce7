#pragma once

#include <span>
#include <string_view>

#include "platform/assets/Templates.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

/// One ruler in a ranking of the trial.
class RankList : public Component {
public:
    Ref<Text> UserRankText;
    Ref<Text> UserNameText;
    Ref<Text> UserDamageText;
    Ref<Image> DruvanIcon;
    /// Marks the player's own row.
    Ref<SceneObject> OwnBackground;
    /// Only the day's ranking brings rewards.
    Ref<SceneObject> RewardItemContent;
    TemplateName RewardItem;

    /// "rank,user id,name,costume,damage". Throws when rank or damage is no number.
    void SetRankList(std::string_view row);
    /// "rank,item-quantity,item-quantity,item-quantity" of every rank; shows those of this one.
    void SetRewardItem(std::span<const std::string_view> rewards);

private:
    int UserRank = 0;
};
