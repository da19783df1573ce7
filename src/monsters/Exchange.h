#pragma once

#include <memory>
#include <vector>

struct BaseData;

enum class ExchangeKind { MonsterPiece, CallFiveStarMonster, Enemy, Hammer };

/// What can be had in an exchange and what pays for it. Shards and hammers are item numbers; heroes are their kinds.
struct Exchange {
    ExchangeKind kind{};
    int rarity = 0;
    /// How many of the payment buy one.
    int price = 0;
    /// One of them is chosen; none for heroes, whom chance chooses.
    std::vector<int> targets;
    std::vector<int> payments;

    using Kinds = std::vector<std::shared_ptr<BaseData>>;

    /// Shards of one monster for many shards of the rarity below.
    static Exchange OfPieces(int rarity, const Kinds& monsters);
    /// 2 or 3.
    static Exchange OfHammers(int rarity);
    /// A five-star monster for many of its own shards.
    static Exchange OfFiveStarMonsters(const Kinds& monsters);
    static Exchange OfHeroes();
};
