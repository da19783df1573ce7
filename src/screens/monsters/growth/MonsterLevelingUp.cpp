/*
 * Runs the screen on which a monster gains levels: a slider sets the target, prices and gains
 * follow it, and the button sends the difference to the server. The answer changes the followed
 * monster, and ShowGrown then picks a plain refresh, a level-up or a break through. `choice`
 * limits the slider and `target` is the level shown; SetLevelingUpInfo sets both from the monster,
 * so it has to run after a change of level. At a limit the slider gives way to BreakThoughPopUp.
 */
#include "screens/monsters/growth/MonsterLevelingUp.h"

#include "core/SoundBase.h"
#include "core/art/ScreenFigure.h"
#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "core/state/Items.h"
#include "core/state/Values.h"
#include "flow/GuidedBeginning.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Slider.h"
#include "protocol/Growth.h"
#include "protocol/GrowthRules.h"
#include "protocol/ItemNumbers.h"
#include "screens/monsters/MonsterSteps.h"
#include "screens/monsters/MonsterWindow.h"
#include "screens/monsters/bag/BreakThoughPopup.h"
#include "screens/monsters/bag/ItemInfoPopup.h"
#include "screens/monsters/growth/GrowthRequests.h"
#include "screens/monsters/growth/MonsterBreakThough.h"
#include "screens/monsters/growth/NoItemPopup.h"
#include "screens/monsters/growth/PriceText.h"
#include "screens/monsters/growth/StatLine.h"

SCENE_COMPONENT(MonsterLevelingUp, Popup, Rim, Flare, LevelingUpPopUp, BreakThoughPopUp, Top_MonsterInfo, Name, Hp,
                Attack, Defense, Evasion, LevelText, LevelingUpBar, Level_1_Text, Level_10_Text, CoinQuantity,
                ExpStoneQuantity, Btn_LevelingUpMonster, Btn_CloseLevelingUpPopUp, Btn_ItemInfoPopup)

namespace {

constexpr Vec2 kFigureRoom{640, 400};
constexpr float kFigureZoom = 320;
constexpr float kLightZoom = 300;
constexpr float kSwollen = 1.18f, kSwellSeconds = 0.45f;  // it grows with its strength, for a moment
constexpr float kRimSeconds = 0.8f;
constexpr float kFarewellSeconds = 1.6f;

// What the player owns takes the shape of a price, so the two can be compared with IsWithin.
GrowthRules::LevelPrice Owned() {
    return {DataStorageHandler::GetCurrencyCoin(), DataStorageHandler::GetItemValue(GrowthRules::kExpStone)};
}

/// A new player is led to his first level, and no further.
bool IsGuided() {
    return !GuidedBeginning::IsOver() && !DataStorageHandler::GetHasMonsterLevelingUpTutorialOver();
}

}  // namespace

void MonsterLevelingUp::Open(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData) {
    auto* screen = Templates::Create("monster-growth", *PopUpManager::Instance()->ShardCanvas).Get<MonsterLevelingUp>();
    screen->MonsterItem = std::move(monster);
    screen->BaseData = std::move(baseData);
    screen->Name->text = screen->BaseData->Name;
    ScreenFigure::CreateFitting(*screen->Top_MonsterInfo, screen->BaseData->PrefabAddress, kFigureRoom, kFigureZoom);
    screen->SetLevelingUpInfo(&StatLine::Show);
    // The callback gets the monster as it was, and its old level tells what kind of growth this
    // is.
    Follow(screen->MonsterItem, *screen, [screen](const ::MonsterItem& before) { screen->ShowGrown(before.Level); });
    PopupMotion::Open(*screen->Popup);
    MonsterSteps::Taken().Raise(MonsterStep::LevelingUpOpened);
}

void MonsterLevelingUp::OnCreate() {
    SingletonTool::OnCreate();
    LevelingUpBar->pressed.Subscribe(*this, [this] { choice.is_first_time_click = true; });
    LevelingUpBar->changed.Subscribe(*this, [this](float value) { ChooseLevel(static_cast<int>(value)); });
}

void MonsterLevelingUp::ShowGrown(int before) {
    // A change that brings no higher level, such as another personality, needs no celebration.
    if (MonsterItem->Level <= before) return SetLevelingUpInfo(&StatLine::Show);
    // A monster at its limit can rise only by breaking through. With a limit of 10, going from 10
    // to 11 is a break through, and going from 7 to 10 is not.
    if (before >= GrowthRules::LevelMax(before)) return CelebrateBreakThrough();
    SoundBase::PlaySound(SoundBase::MonsterLevelingUp);
    Celebrate("Lighting_AbilityBuff_01");
}

// `show` is the StatLine method that brings in the new values: Show for a plain refresh, GrowTo
// when the monster has just grown.
void MonsterLevelingUp::SetLevelingUpInfo(void (StatLine::*show)(float)) {
    const int level = MonsterItem->Level;
    const int cap = GrowthRules::LevelMax(level);
    choice = {level, cap, GrowthRules::HighestPayableLevel(BaseData->Rarity, level, Owned())};

    const MonsterStats stats = MonsterStats::Of(*BaseData, *MonsterItem);
    (*Hp.*show)(stats.HealthPoint);
    (*Attack.*show)(stats.Attack);
    (*Defense.*show)(stats.Defense);
    (*Evasion.*show)(stats.Evasion);

    // The target is set before the slider is touched, so that a change to this same level ends
    // early in ChooseLevel. That is also why ShowTarget is called directly below.
    target = level;
    // The slider spans one band. With a cap of 20 and a band of 10 it would run from 20 - 10 + 1 =
    // 11 to 20.
    LevelingUpBar->SetRange(static_cast<float>(cap - GrowthRules::kBand + 1), static_cast<float>(cap));
    LevelingUpBar->SetValue(static_cast<float>(level));
    Level_1_Text->text = std::to_string(cap - GrowthRules::kBand + 1);
    Level_10_Text->text = std::to_string(cap);
    ShowTarget(level);

    const bool isAtLimit = level >= cap;
    LevelingUpPopUp->SetShown(!isAtLimit);
    BreakThoughPopUp->Object().SetShown(isAtLimit);
    if (!isAtLimit) return;
    BreakThoughPopUp->SetBreakThoughInfo(MonsterItem, BaseData);
    // The slider is hidden at a limit, so the gains shown are those of the single step beyond it.
    // At the highest level they stay at the 0 that ShowTarget left.
    if (level < Protocol::kHighestLevel) ShowGains(level + 1);
}

void MonsterLevelingUp::ChooseLevel(int wish) {
    const int level = MonsterItem->Level;
    // A guided player at level 3 can choose 3 or 4; for others `choice` decides.
    const int allowed = IsGuided() ? std::clamp(wish, level, level + 1) : choice.Allow(wish, target);
    // The target isn't set here: the corrected value has to come back through `changed` and pass
    // this check.
    if (allowed != wish) return LevelingUpBar->SetValue(static_cast<float>(allowed));
    // While the slider moves within one level there is no new sound and no new price.
    if (allowed == target) return;
    target = allowed;
    SoundBase::PlaySound(SoundBase::MonsterLevelingUpBarMove);
    ShowTarget(target);
    if (target > level) MonsterSteps::Taken().Raise(MonsterStep::LevelChosen);
}

void MonsterLevelingUp::ShowTarget(int level) {
    LevelText->text = std::to_string(level);
    const auto owned = Owned();
    const auto price = GrowthRules::PriceOfLevels(BaseData->Rarity, MonsterItem->Level, level);
    PriceText::Show(*CoinQuantity, price.coins, owned.coins);
    PriceText::Show(*ExpStoneQuantity, price.expStones, owned.expStones);
    ShowGains(level);
}

// The stats are worked out on a copy, so the real monster keeps its level while the player is
// still choosing.
void MonsterLevelingUp::ShowGains(int level) {
    ::MonsterItem grown = *MonsterItem;
    grown.Level = level;
    const MonsterStats before = MonsterStats::Of(*BaseData, *MonsterItem);
    const MonsterStats after = MonsterStats::Of(*BaseData, grown);
    const auto show = [](StatLine& line, float from, float to) {
        // Both values are cut to whole numbers before the subtraction: 10.6 to 12.4 gives 12 - 10
        // = 2, while cutting the difference of 1.8 would give 1.
        line.ShowGain(static_cast<int>(to) - static_cast<int>(from));
    };
    show(*Hp, before.HealthPoint, after.HealthPoint);
    show(*Attack, before.Attack, after.Attack);
    show(*Defense, before.Defense, after.Defense);
    show(*Evasion, before.Evasion, after.Evasion);
}

void MonsterLevelingUp::Btn_LevelingUpMonster() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    const int level = MonsterItem->Level;
    // The second tap of a double one: the new level still shines, and nobody has chosen another.
    if (target == level && Rim->colour.a > 0) return;
    // Where not even one step can be paid the slider doesn't move; the player learns what is missing.
    const int wanted = target == level && choice.payable == level ? level + 1 : target;
    // At level 5 with nothing payable, `wanted` is 6, so this is the price of one step and the
    // check below can name what is missing. If coins and stones are both short, the coins are
    // named.
    const auto price = GrowthRules::PriceOfLevels(BaseData->Rarity, level, wanted);
    if (const auto owned = Owned(); !price.IsWithin(owned))
        return NoItemPopup::Open(price.coins > owned.coins ? ItemNumbers::kCoins : GrowthRules::kExpStone);
    // This is reached when a step could be paid but none was chosen.
    if (wanted == level)
        return Message::Show(
            Terms::Find(IsGuided() ? "Popup/Popup_Tutorial_MonserLevelUp" : "Popup/Popup_SelectMonsterLevelUp"));
    // The request takes the number of steps: from level 5 to 8 it is 3.
    GrowthRequests::PHP_SetMonsterLevel(MonsterItem, wanted - level);
    MonsterSteps::Taken().Raise(MonsterStep::LevelUpConfirmed);
}

void MonsterLevelingUp::Celebrate(const std::string& effect) {
    ScreenFigure::PlayEffect(*Top_MonsterInfo, effect, kLightZoom);
    Top_MonsterInfo->SetScale(kSwollen);
    Tween::Scale(*Top_MonsterInfo, 1, kSwellSeconds).Ease(Ease::InOutSine).OnRealTime();
    // Hiding it first lets a flare that is still shown from the last growth appear anew.
    Flare->SetShown(false);
    Flare->SetShown(true);
    // The button reads this alpha too: while the rim fades, a tap without a new choice is ignored.
    Rim->colour.a = 1;
    Tween::Alpha(*Rim, 0, kRimSeconds).Ease(Ease::InQuad).OnRealTime();
    // This also makes the new level the target, which the button's check for a second tap relies
    // on.
    SetLevelingUpInfo(&StatLine::GrowTo);
}

void MonsterLevelingUp::CelebrateBreakThrough() {
    SoundBase::PlaySound(SoundBase::MonsterBreakThrough);
    Celebrate("summon_skill_particle");
    ScreenFigure::Strike(*Top_MonsterInfo);
    // The list of those that can break through is done with this monster.
    if (BreakThoughPopup::isInitialized()) Tween::Call(*this, kFarewellSeconds, [this] { Btn_CloseLevelingUpPopUp(); });
}

void MonsterLevelingUp::Btn_CloseLevelingUpPopUp() {
    // The list goes at once, while this screen is destroyed when its closing motion is done.
    if (auto* list = BreakThoughPopup::Instance()) list->Object().Destroy();
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}

// MonsterBreakThough calls this as well, for its shard and its item.
void MonsterLevelingUp::Btn_ItemInfoPopup(int item_id) {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    ItemInfoPopup::Open(item_id);
}
