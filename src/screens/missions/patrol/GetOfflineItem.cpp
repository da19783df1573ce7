/*
 * Reads what a patrol has gathered from the server's text and draws it as a row of cards.
 */
#include "screens/missions/patrol/GetOfflineItem.h"

#include <algorithm>

#include "platform/assets/Templates.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/ui/Grid.h"
#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"

std::optional<GetOfflineItem> GetOfflineItem::Read(std::string_view text) {
    constexpr std::size_t kValues = 6;
    const auto values = Split(text, ",");
    // Values after the sixth are ignored. The order is that of the fields: "500,0,20,3,0,1" gives
    // 500 for Coin, 20 for Exp, 3 for LevelItemSum and 1 for EnemySum, which makes four cards.
    if (values.size() < kValues) return std::nullopt;
    return GetOfflineItem{Numbers::Int(values[0]), Numbers::Int(values[1]), Numbers::Int(values[2]),
                          Numbers::Int(values[3]), Numbers::Int(values[4]), Numbers::Int(values[5])};
}

void GetOfflineItem::ShowItemQuantity(SceneObject& content, float scale) const {
    content.DestroyChildren();
    // Creates and scales a card, then lets `fill` draw on it. A quantity of 0 leaves no gap, as no
    // card is made.
    const auto card = [&](int quantity, auto fill) {
        if (quantity == 0) return;
        SceneObject& object = Templates::Create("get-item", content);
        object.SetScale(scale);
        fill(*object.Get<GetItem>());
    };
    const auto item = [&](int number, int quantity) {
        card(quantity, [=](GetItem& icon) { icon.SetItem(number, quantity); });
    };
    // What exactly comes home is only known when it is there.
    const auto surprise = [&](const char* picture, int quantity) {
        card(quantity, [=](GetItem& icon) { icon.SetPicture(picture, quantity); });
    };
    item(ItemNumbers::kCoins, Coin);
    item(ItemNumbers::kDiamonds, Dimaond);
    surprise("icon/ruler", Exp);
    item(Protocol::kExperienceStone, LevelItemSum);
    surprise("icon/break-through", BreakThoughItemSum);
    surprise("icon/heroes", EnemySum);
    // As many columns as cards keep them in one row. With no cards the grid still gets 1 column.
    if (Grid* cells = content.Get<Grid>()) cells->columns = std::max(content.ChildCount(), 1);
}
