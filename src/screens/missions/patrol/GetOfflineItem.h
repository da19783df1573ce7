#pragma once

#include <optional>
#include <string_view>

class SceneObject;

/// What a patrol has gathered.
struct GetOfflineItem {
    int Coin = 0;
    int Dimaond = 0;
    int Exp = 0;
    int LevelItemSum = 0;
    int BreakThoughItemSum = 0;
    int EnemySum = 0;

    /// Six numbers with "," between them; none in a shorter list.
    static std::optional<GetOfflineItem> Read(std::string_view text);
    /// A card for each thing there is, in place of what was there before.
    void ShowItemQuantity(SceneObject& content, float scale) const;
};
