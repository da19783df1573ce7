/*
 * Runs the developers' panel: its buttons change stored progress, the speed of time, the fighters'
 * defence and the account, and its texts show the present values. The switches for paths, squares
 * and places are mere flags that DungeonSigns reads while it draws, whereas the two for defence
 * act on the fighters at once. Stage, idle level and unlocked features are written straight to the
 * stored state. Currencies, floors and the large gifts go through server requests, which run as
 * routines and change the stored amounts only after a successful reply.
 */
#include "devtools/DebugPanelHandler.h"

#include <array>
#include <cstdlib>

#include "combat/CharacterCore.h"
#include "core/DeveloperTools.h"
#include "core/state/Currencies.h"
#include "core/state/Items.h"
#include "core/state/Life.h"
#include "core/state/Values.h"
#include "home/RoomManager.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/assets/Templates.h"
#include "platform/input/Input.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Floors.h"
#include "protocol/ItemNumbers.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "skills/families/Movement.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(DebugPanelHandler, DebugPanelObject, SwitchTexts, ShowTimeScaleText, StageText, IdleLevelText,
                DifficultyText, Btn_OpenDebugPanel, Btn_CloseDebugPanel, Btn_Switch, Btn_SetTimeScale, Btn_AddStageNo,
                Btn_SubtractStageNo, Btn_AddIdleLevel, Btn_AddCoin, Btn_AddDiamond, Btn_BuyTrap, Btn_BuyFloor,
                Btn_TestScene, Btn_OpenAllButtomBar, Btn_RapidTest)

using namespace DataStorageHandler;

namespace {

// Btn_SetTimeScale steps through these in order. The panel's starting value of 1 has to be among
// them, as the present value is looked up here.
constexpr std::array<float, 4> kTimeScales = {0.15f, 0.5f, 1, 1.5f};
// The rate behind the switches named MonsterDef999 and HeroDef999; switching off sets the rate to
// 1.
constexpr float kHardDefence = 100;
constexpr int kIdleLevels = 4;
constexpr int kRiches = 1'000'000;
constexpr int kLives = 999;

// A run of item numbers with both ends included, each item given in the same quantity: {14, 17,
// 999} stands for four items with 999 each.
struct Gift {
    int first;
    int last;
    int quantity;
};
constexpr Gift kGifts[] = {{13, 13, 99999}, {14, 17, 999},   {24, 25, 100},    {34, 34, 100},
                           {300, 314, 50},  {501, 532, 500}, {5001, 5062, 500}};

// Reaches only the fighters who are in the rooms at the time of the call, on all floors. Without a
// dungeon it does nothing.
void SetDefence(CharacterGroup group, bool isHard) {
    const IRoomManager* dungeon = RoomManagerResolver::CurrentRoomManager();
    if (!dungeon) return;
    for (const auto& room : dungeon->Rooms())
        for (CharacterCore* fighter : room->Characters(group))
            fighter->baseAbility.Defense.SetRate(isHard ? kHardDefence : 1);
}

}  // namespace

void DebugPanelHandler::CreateIfAsked() {
    if (DeveloperTools::AreAsked()) Templates::Create("debug-panel", Scenes::PersistentRoot());
}

void DebugPanelHandler::OnStart() {
    ShowValues();
}

void DebugPanelHandler::OnFrame() {
    if (Input::WentDown(Key::H)) PushHeroes();
}

/// Holds the heroes of the first floor and drives them back, to see how skills of that kind feel.
void DebugPanelHandler::PushHeroes() {
    // The pause lasts longer than the push, 1.3 seconds against 0.5, so the heroes are still held
    // when the push ends.
    constexpr float kPauseSeconds = 1.3f, kForce = 15, kSeconds = 0.5f;
    const IRoomManager* dungeon = RoomManagerResolver::CurrentRoomManager();
    // The test for rooms protects front(), which must not be called on an empty list.
    if (!dungeon || dungeon->Rooms().empty()) return;
    for (CharacterCore* hero : dungeon->Rooms().front()->Characters(CharacterGroup::ENEMY)) {
        hero->CharacterStatusHandler.AddTime(StatusTime::Pause, kPauseSeconds);
        // Each hero gets a routine of its own and the loop doesn't wait for it, so they are all
        // driven back together.
        Run(PushCharacter(hero, {0, -1}, kForce, kSeconds));
    }
}

// This order is shared by the texts in SwitchTexts and the indices that the buttons pass: index 2
// is MonsterDef999 and the third text shows it. A new switch needs its place in all of them. The
// pointers lead to the panel's own fields, so writing through them changes the switch itself.
std::array<bool*, 6> DebugPanelHandler::Switches() {
    return {&MonsterPath, &HeroPath, &MonsterDef999, &HeroDef999, &ShowGridSquare, &ShowCharacterPositionInfo};
}

void DebugPanelHandler::ShowValues() {
    const auto switches = Switches();
    // at() throws if fewer texts than switches are attached, instead of reading past the end.
    for (std::size_t i = 0; i < switches.size(); ++i) SwitchTexts.at(i)->text = *switches[i] ? "ON" : "OFF";
    ShowTimeScaleText->text = fmt::format("{}", TimeScale);
    StageText->text = std::to_string(GetBossBattleStageNo());
    IdleLevelText->text = std::to_string(GetIdleLevel());
    DifficultyText->text = std::to_string(GetDifficultyAdjustmentLevel());
}

void DebugPanelHandler::Btn_OpenDebugPanel() {
    DebugPanelObject->SetShown(true);
    // The stored values may have changed while the panel was hidden, so they are read again.
    ShowValues();
}

void DebugPanelHandler::Btn_CloseDebugPanel() {
    DebugPanelObject->SetShown(false);
}

void DebugPanelHandler::Btn_Switch(int index) {
    // A negative index becomes a huge one in the cast, so at() throws for it just as for 6 and
    // above.
    bool* const chosen = Switches().at(static_cast<std::size_t>(index));
    *chosen = !*chosen;
    // Comparing addresses tells which switch was chosen without repeating its index. Monsters are
    // the DRUVAN group and heroes the ENEMY group. The other four switches need no action, as
    // their flags are read at each drawing.
    if (chosen == &MonsterDef999) SetDefence(CharacterGroup::DRUVAN, MonsterDef999);
    if (chosen == &HeroDef999) SetDefence(CharacterGroup::ENEMY, HeroDef999);
    ShowValues();
}

void DebugPanelHandler::Btn_SetTimeScale() {
    // Floats are compared exactly, which works because TimeScale is 1 at first and later a copy of
    // an entry. A value set from elsewhere must be an entry too: otherwise the search gives end(),
    // and the next line would step beyond it.
    const auto now = std::ranges::find(kTimeScales, TimeScale);
    // After the last entry it starts over: 1, 1.5, 0.15, 0.5 and 1 again.
    TimeScale = now + 1 == kTimeScales.end() ? kTimeScales.front() : *(now + 1);
    Time::SetScale(TimeScale);
    ShowValues();
}

void DebugPanelHandler::AddStageNo(int change) {
    SetBossBattleStageNo(GetBossBattleStageNo() + change);
    ShowValues();
}

void DebugPanelHandler::Btn_AddIdleLevel() {
    // Goes round from 1 to 4: 3 becomes 4, and 4 or anything above becomes 1.
    SetIdleLevel(GetIdleLevel() >= kIdleLevels ? 1 : GetIdleLevel() + 1);
    ShowValues();
}

void DebugPanelHandler::Btn_OpenAllButtomBar() {
    // Only functions without arguments fit this list, which holds for the writers of steps.
    // Besides the features it marks several tours and introductions as over.
    for (void (*open)() : {SetHasUnlockDruvanScene,
                           SetHasUnlockDruvanCloth,
                           SetHasUnlockTalent,
                           SetHasUnlockMonsterScene,
                           SetHasUnlockBattleScene,
                           SetHasUnlockHeadHunting,
                           SetHasUnlockRobbery,
                           SetHasUnlockMarket,
                           SetHasUnlockPvP,
                           SetHasUnlockOnlineMode,
                           SetHasUnlockChallengeMode,
                           SetHasUnlockPatrolMode,
                           SetHasCoinGachaLevelIntro,
                           SetHasCoinGachaIntro,
                           SetHasTrapTurtorialOver,
                           SetHasMonsterSkillLevelupTurtorialOver,
                           SetHasDeleteMonsterTurtorialOver,
                           SetHasRobberyIntroOver,
                           SetHasHeadHuntingIntroOver,
                           SetHasCanPlayHeadHunting,
                           SetHasHeadHuntingChooseEnemyOver,
                           SetHasTreasureTutorialOver})
        open();
}

void DebugPanelHandler::Btn_AddCoin(int coins) {
    Run(GiveCurrencies(coins, 0));
}

void DebugPanelHandler::Btn_AddDiamond(int diamonds) {
    Run(GiveCurrencies(0, diamonds));
}

void DebugPanelHandler::Btn_BuyTrap(int trap) {
    GetItemHandler::AddItem(trap, 1);
}

void DebugPanelHandler::Btn_BuyFloor() {
    if (GetMaxFloor() < Floors::kMost) Run(DigFloor());
}

void DebugPanelHandler::Btn_TestScene() {
    Scenes::Load("TutorialScene_ChooseTeam");
}

void DebugPanelHandler::Btn_RapidTest() {
    Run(FillAccount());
}

Routine DebugPanelHandler::GiveCurrencies(int coins, int diamonds) {
    // The request carries changes, but the reply carries totals. The stored amounts are therefore
    // replaced and not added to, which keeps them equal to the server's.
    const ServerReply reply =
        co_await ServerRequest(URLCommon::URL_SetCurrency, {{"change_coin", std::to_string(coins)},
                                                            {"change_diamond", std::to_string(diamonds)},
                                                            {"use_type", std::to_string(CurrencyManager::kUseType)}})
            .Sent();
    if (!reply.IsSuccess()) co_return;
    // The second and third parts are the new totals; the first isn't used. at() throws when the
    // reply has fewer parts.
    const auto totals = Split(reply.Only(), ";");
    SetCurrencies(Numbers::Int(totals.at(1)), Numbers::Int(totals.at(2)));
}

// As with the currencies, a change is sent and the quantity in the reply's second part is stored.
// A failed request leaves the item as it was and ends normally, so a routine that waits for this
// one goes on.
Routine DebugPanelHandler::GiveItem(int item, int quantity) {
    const ServerReply reply =
        co_await ServerRequest(URLCommon::URL_SetItem,
                               {{"item_id", std::to_string(item)}, {"changed_quantity", std::to_string(quantity)}})
            .Sent();
    if (reply.IsSuccess()) GetItemHandler::SetItem(item, Numbers::Int(Split(reply.Only(), ";").at(1)));
}

Routine DebugPanelHandler::DigFloor() {
    // The floors' items have consecutive numbers from the second floor on: with one floor this
    // asks for kSecondFloor, with two for kSecondFloor + 1.
    co_await GiveItem(ItemNumbers::kSecondFloor + GetMaxFloor() - 1, 1);
    // Has to wait for the reply, since the rooms are set up anew from the state that it changes.
    // Outside the home scene there may be no RoomManager.
    if (RoomManager* home = RoomManager::Instance()) home->SetGameSceneRoomsInfo();
}

Routine DebugPanelHandler::FillAccount() {
    co_await GiveCurrencies(kRiches, kRiches);
    co_await GiveItem(ItemNumbers::kLives, kLives);
    // Where there is none, the next scene's does it.
    if (auto* life = LifeCalculateHandler::Instance()) life->PHP_UpdateLifeInfo(kLives, 0);
    // The table covers 117 items, each with its own request that is sent only after the one before
    // was answered, so this takes a while. One that fails doesn't stop the rest.
    for (const Gift& gift : kGifts)
        for (int item = gift.first; item <= gift.last; ++item) co_await GiveItem(item, gift.quantity);
}
