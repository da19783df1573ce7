/*
 * Builds one slot for each held hero and sorts the slots into two lists, by whether a saved mark
 * ties the hero to a washer. The carousel's Turned event refreshes the panel and the two buttons;
 * starting writes the chosen washer's number into the selected slots and stores their records.
 * Slots washed during the visit stay in enemySlots until the second tab is opened, so code that
 * walks enemySlots has to check BrainWashNo.
 */
#include "screens/heroes/brainwash/BrainWashHandler.h"

#include <algorithm>

#include "core/art/ScreenFigure.h"
#include "core/popups/Message.h"
#include "core/records/BaseData.h"
#include "core/state/Heroes.h"
#include "core/state/Values.h"
#include "flow/HubReturn.h"
#include "platform/object/Scenes.h"
#include "platform/text/Numbers.h"
#include "platform/ui/Button.h"
#include "screens/heroes/brainwash/EnemySlot.h"
#include "screens/heroes/brainwash/FiveStarMonsterScrollBar.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(BrainWashHandler, Washers, KnownWasher, MonsterName, Effect, Times, Model, NoMonster_QuestionImage,
                AllSelectButton, StartButton, Slot, NoBrainWashContent, BrainWashedContent, Btn_NoBrainWash,
                Btn_BrainWashed, Btn_AllSelect, Btn_StartBrainWash, Btn_BackToBattleScene)

namespace {

// The last kind that HeldHeroes asks for, itself included. A hero with a higher number would get
// no slot, and SetSlots would remove its mark as left over.
constexpr int kLastKind = 40;
constexpr float kZoom = 160;
constexpr Vec2 kModelRoom{370, 480};
constexpr float kRestSeconds = 0.5f;  // of the button that begins

std::vector<EnemyItem> HeldHeroes() {
    std::vector<EnemyItem> heroes;
    for (int kind = 1; kind <= kLastKind; ++kind)
        for (int copy = GetNewEnemyQuantity(kind); copy > 0; --copy) heroes.emplace_back(kind, GetDruvanLevel());
    return heroes;
}

/// The monster that has one of that kind under its care, or 0. The mark is used up.
int TakeMark(std::vector<std::shared_ptr<EnemyItem>>& marks, int kind) {
    // Erasing the mark pairs duplicates off one by one: with three copies and two marks of a kind,
    // the first two copies get their washers and the third gets 0.
    const auto mark = std::ranges::find(marks, kind, [](const auto& each) { return each->EnemyNo; });
    if (mark == marks.end()) return 0;
    const int washer = (*mark)->BrainWashNo;
    marks.erase(mark);
    return washer;
}

}  // namespace

void BrainWashHandler::OnStart() {
    Washers->Turned.Subscribe(*this, [this] { SetMonsterInfo(); });
    // SetSlots looks the washers up in the carousel's list, which has to be filled by then: with
    // an empty one each hero would land in the first tab. SetMonsterInfo is called directly
    // because a Turned raised before the subscription isn't heard here.
    SetSlots();
    SetMonsterInfo();
    Btn_NoBrainWash();
}

void BrainWashHandler::ShowTab(const Ref<ScrollView>& tab) {
    for (const auto& each : {NoBrainWashContent, BrainWashedContent}) each->Object().SetShown(each == tab);
    for (const auto& button : {AllSelectButton, StartButton}) button->SetShown(tab == NoBrainWashContent);
}

/// Those who were turned just now have gone there too.
void BrainWashHandler::Btn_BrainWashed() {
    std::erase_if(enemySlots, [this](const auto& slot) {
        const bool isWashed = slot->EnemyItem.BrainWashNo != 0;
        if (isWashed) slot->Object().SetParent(*BrainWashedContent->content);
        return isWashed;
    });
    ShowTab(BrainWashedContent);
}

void BrainWashHandler::SetSlots() {
    const auto& washers = Washers->BrainWasherInfos;
    auto marks = GetAllEnemyItems();
    for (const EnemyItem& hero : HeldHeroes()) {
        const int washerNo = TakeMark(marks, hero.EnemyNo);
        const auto washer = std::ranges::find_if(washers, [&](const auto& each) { return each.kind->No == washerNo; });
        const bool isWashed = washer != washers.end();
        auto* slot = Slot.Create(*(isWashed ? BrainWashedContent : NoBrainWashContent)->content).Get<EnemySlot>();
        slot->ShowItem(hero);
        // Heroes that are washed already stay out of enemySlots, so selecting all and starting
        // don't touch them.
        if (isWashed)
            slot->SetBrainWasher(*washer);
        else
            enemySlots.emplace_back(slot);
    }
    for (const auto& left : marks) RemoveEnemyItem(*left);  // their heroes are gone
}

void BrainWashHandler::SetMonsterInfo() {
    const BrainWasherInfo* washer = Washers->Chosen();
    KnownWasher->SetShown(washer != nullptr);
    NoMonster_QuestionImage->SetShown(!washer);
    for (const auto& button : {AllSelectButton, StartButton}) button->Get<Button>()->interactable = washer != nullptr;
    // The old figure goes before the early return, so an unknown monster leaves the room empty.
    Model->DestroyChildren();
    if (!washer) return;
    MonsterName->text = washer->kind->Name;
    Effect->text = washer->Effect;
    Times->sprites = {"icon/time"};
    Times->text = "<sprite=0> " + Terms::Fill("BrainWash/Hours", "xx", Numbers::Text(washer->Time));
    ScreenFigure::CreateFitting(*Model, washer->kind->PrefabAddress, kModelRoom, kZoom);
}

void BrainWashHandler::Btn_AllSelect() {
    // A slot washed during this visit may still be in the list; choosing it would let the next
    // start give it another washer.
    for (const auto& slot : enemySlots)
        if (slot->EnemyItem.BrainWashNo == 0) slot->Choosing(true);
}

void BrainWashHandler::Btn_StartBrainWash() {
    const BrainWasherInfo* washer = Washers->Chosen();
    if (!washer) return;
    if (std::ranges::none_of(enemySlots, [](const auto& slot) { return slot->Choosing(); }))
        return Message::Show(Terms::Find("BrainWash/NobodyChosen"));
    const Store::Transaction together(Store::Player());
    int bagIndex = 0;
    for (const auto& slot : enemySlots) {
        if (!slot->Choosing()) continue;
        slot->SetBrainWasher(*washer);
        // The previous index is passed back in, beginning with 0. Both it and the washer's number
        // must be in the record before SetEnemyItem stores it.
        slot->EnemyItem.BagIndex = bagIndex = EnemyItem::GetNewBagIndex(bagIndex);
        SetEnemyItem(slot->EnemyItem);
    }
    // Those who are being brainwashed come first.
    int place = 0;
    // Rising places keep their order: of four slots with the second and fourth washed, these two
    // move to places 0 and 1.
    for (const auto& slot : enemySlots)
        if (slot->EnemyItem.BrainWashNo != 0) slot->Object().SetSiblingIndex(place++);
    // The second tap of a double one shouldn't be told to choose heroes.
    StartButton->Get<Button>()->interactable = false;
    // Asks for the chosen washer again when the time is up, since the carousel may have turned to
    // an unknown monster meanwhile.
    AfterReal(kRestSeconds, [this] { StartButton->Get<Button>()->interactable = Washers->Chosen() != nullptr; });
}

void BrainWashHandler::Btn_BackToBattleScene() {
    HubReturn::isHuntingUIBackBtnPressed = true;
    Scenes::Load("BattleScene");
}
