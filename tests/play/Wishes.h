/*
 * Describes errands as plain data: where a player goes, what is to be open there, and what is
 * tapped one after the other. The table contains no checks and no waiting; that is up to the code
 * that walks through it. Some rows use up or change what later ones need, such as monsters, rooms
 * and teams, so moving a row can change what another one finds. As an inline constant the table
 * exists once, however many sources include it.
 */
#pragma once

#include <string_view>
#include <vector>

/// What a player sets out to do: buttons to tap, and numbers to type.
struct Wish {
    // The views don't own their text. The rows below use literals, which live as long as the
    // program; a text put together at run time would have to be kept elsewhere.
    std::string_view scene;
    /// What the scene opens at once.
    std::string_view errand;
    // The order is the order of the taps, and a name may come twice when it is needed twice, as
    // "Merge" does. An entry made of digits is typed, not tapped, and follows the field it is
    // meant for: "Number", "65" opens the field and enters 65.
    std::vector<std::string_view> buttons;
};

/// Battles stand last.
inline const Wish kWishes[] = {
    {"MonsterInfoScene", "", {"MonsterCard", "Grow", "Bar", "Raise", "Break", "Bar", "Raise"}},
    {"MonsterInfoScene", "", {"MonsterCard", "First", "Raise", "Confirm"}},
    {"MonsterInfoScene", "", {"MonsterCard", "Third", "Hammer", "HammerSlot", "Use"}},
    {"MonsterInfoScene", "", {"MonsterCard", "Merge", "Auto", "MergeNow", "Welcome"}},
    {"MonsterInfoScene", "", {"MonsterCard", "Deploy", "Place3", "TeamPage", "Disband"}},
    {"MonsterInfoScene", "", {"QuickDiscard", "MonsterCard", "DiscardChosen"}},
    {"MainScene", "", {"ItemBag", "MonsterShard", "ItemSlot", "Merge", "Merge", "Welcome"}},
    {"MainScene", "", {"Mail", "LetterRow", "Receive", "ReceiveAll"}},
    {"MainScene", "", {"Missions", "DailyTab", "Claim", "StarRewards", "ClaimAll"}},
    {"MainScene", "", {"MainMission"}},
    {"MainScene", "", {"Patrol", "Collect", "QuickPatrol", "ForLife"}},
    {"BlackMarketScene", "", {"Shards", "TwoStars", "Number", "65", "Trade", "Deal"}},
    {"BlackMarketScene", "", {"FiveStars", "Number", "250", "Trade", "Deal"}},
    {"BlackMarketScene", "", {"Hammers", "GoodHammers", "Number", "100", "Trade", "Deal"}},
    {"BlackMarketScene", "", {"Heroes", "Number", "6", "Number", "6", "Number", "6", "Trade", "Deal"}},
    {"BrainWashScene", "", {"Captive", "Begin"}},
    {"ShopScene", "", {"ShopCard", "Buy", "Yes"}},
    {"ShopScene", "Coins", {"ShopCard", "Buy", "Yes"}},
    {"GachaScene_New", "", {"TenGachaBtn", "YesBtn", "Hurry", "Skip", "Ok"}},
    {"DruvanInfoScene", "", {"TreasureCell", "Merge", "ToNextLevel", "Raise", "Done", "Back", "Place"}},
    {"DruvanInfoScene", "Costumes", {"CostumeCell", "PutOn"}},
    {"DruvanInfoScene", "Talents", {"Roll"}},
    {"GameScene", "", {"Rooms", "NextPage", "Type4", "Yes", "SaveRooms"}},
    {"GameScene", "", {"Rooms", "Floor2", "Type1", "SaveRooms", "Bag", "Monster3", "BagDone"}},
    {"GameScene", "", {"Bag", "Monster1", "Monster2", "BagDone", "Start", "TreasureBox"}},
    {"GameScene", "", {"Start", "TreasureBox"}},
    {"BattleScene", "Trial", {"Dot"}},
    {"BattleScene", "Trial", {"Challenge", "SureToGo", "Bag", "Monster1", "BagDone", "Start", "Ok"}},
    {"BattleScene", "Robbery", {"CoinChests", "Next", "Bag", "Monster1", "Monster2", "BagDone", "Start", "Ok"}},
    {"BattleScene", "Robbery", {"Treasures", "Next", "Start", "Ok"}},
    {"BattleScene", "HeadHunting", {"Hunt1", "Next", "FillTeam", "BestTeam", "Start", "Ok"}},
    {"MainScene", "", {"Challenge", "NormalStage1", "Fight", "Start", "Ok"}},
    {"GameScene_MainBattle", "", {"Bag", "Monster1", "Monster2", "Monster3", "BagDone", "Start", "Ok"}},
    {"GameScene_MainBattle", "", {"Start", "Ok"}},
    {"BattleScene",
     "PvP",
     {"OpenHistory", "TakeCaptives", "PayBack", "GoRaiding", "FillTeam", "BestTeam", "Start", "Ok"}},
    {"BattleScene",
     "PvP",
     {"Opponent", "GoRaiding", "FillTeam", "BestTeam", "TeamBack", "Next", "Start", "GiveUp", "Ok"}},
    {"BattleScene", "PvP", {"Opponent", "GoRaiding", "Next", "Start", "AgainForDiamonds", "Ok"}},
};
