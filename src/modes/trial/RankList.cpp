/*
 * Fills one row of a ranking from comma-separated text and adds the rewards for its rank.
 * SetRankList must come first, because SetRewardItem picks its rewards by the rank kept there.
 */
#include "modes/trial/RankList.h"

#include "core/state/Values.h"
#include "flow/RulerIcon.h"
#include "flow/UserName.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/text/Thousands.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"

SCENE_COMPONENT(RankList, UserRankText, UserNameText, UserDamageText, DruvanIcon, OwnBackground, RewardItemContent,
                RewardItem)

namespace {

constexpr Colour kMedals[] = {{1, 0.83f, 0.35f, 1}, {0.82f, 0.86f, 0.92f, 1}, {0.85f, 0.56f, 0.33f, 1}};

}  // namespace

void RankList::SetRankList(std::string_view row) {
    const auto fields = Split(row, ",");
    UserRank = Numbers::Int(fields.at(0));
    UserRankText->text = std::to_string(UserRank);
    // Ranks 1 to 3 take colours 0 to 2 of the table; other ranks leave the text's colour as it is.
    if (UserRank >= 1 && UserRank <= static_cast<int>(std::size(kMedals))) UserRankText->colour = kMedals[UserRank - 1];
    UserName::Show(*UserNameText, std::string(fields.at(2)));
    // Index 1 is within range here, since at(2) above would have thrown on a shorter row.
    const bool isPlayer = fields[1] == DataStorageHandler::GetUserID();
    const int costume = Numbers::IntOr(fields.at(3), ItemNumbers::kFirstCostume);
    DruvanIcon->picture = isPlayer ? RulerIcon(costume) : RivalIcon(costume);
    UserDamageText->text = WithThousands(Numbers::Int(fields.at(4)));
    OwnBackground->SetShown(isPlayer);
}

void RankList::SetRewardItem(std::span<const std::string_view> rewards) {
    RewardItemContent->DestroyChildren();
    for (std::size_t index = 0; index < rewards.size(); ++index) {
        const auto fields = Split(rewards[index], ",");
        // Rewards of other ranks are passed over, as are rows whose rank is no number.
        if (Numbers::TryInt(fields.front()) != UserRank) continue;
        for (std::size_t i = 1; i < fields.size(); ++i) {
            const auto item = Split(fields[i], "-");
            // A malformed item ends the whole filling; items created before it stay.
            if (item.size() != 2) return Log::Warning("第 {} 個 item 格式錯誤", index);
            const int number = Numbers::IntOr(item[0]);
            // Number 0 creates nothing: "2,101-5,0-0" gives rank 2 just five of item 101.
            if (number != 0)
                RewardItem.Create(*RewardItemContent).GetBelow<GetItem>()->SetPresent(number, Numbers::IntOr(item[1]));
        }
    }
}
