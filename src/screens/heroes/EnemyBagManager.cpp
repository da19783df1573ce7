/*
 * Edits a team held in rows and keeps a flat copy of it in EnemyNos. OnStart first lists the
 * heroes that the player holds, then fills the rows from the stored team as far as these allow.
 * Afterwards the rows are the source: the bag changes one of them through ChangeRow, a template
 * replaces several, and AddChooseEnemy gathers them into EnemyNos and stores the result. Show
 * switches between rows, bag and templates and decides how long editedRow is valid.
 */
#include "screens/heroes/EnemyBagManager.h"

#include <algorithm>

#include "cards/StyleTab.h"
#include "combat/BattleRoster.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/SoundBase.h"
#include "core/records/HeroKinds.h"
#include "core/state/Battles.h"
#include "core/state/Heroes.h"
#include "flow/Errand.h"
#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/ui/Toggle.h"
#include "screens/heroes/EnemyBag_EnemySlot.h"
#include "screens/heroes/EnemyTeam.h"
#include "screens/heroes/TemplateSlot.h"

SCENE_COMPONENT(EnemyBagManager, Rows, EditTeamBG, EditTeamUI, TemplateUI, EnemyBag, EnemySlot, EnemyBagContent,
                EnemyBagContent_ScrollRect, BuyEnemyPopup, RowButtons, BagButtons, Btn_OpenEnemyBag, Btn_CloseEnemyBag,
                Btn_SearchEnemyCharacterType, Btn_OpenTemplate, Btn_CloseTemplate, Btn_GoToBuyEnemy,
                Btn_CloseBuyEnemyPopup)

namespace {

constexpr std::size_t kTeamSize = 15;
constexpr float kRowsHeight = 905;
constexpr float kBagHeight = 1240;

// Null when the current battle has no hero team. Callers check for it, and the editor then works
// without storing.
HeroTeamMode* Mode() {
    return dynamic_cast<HeroTeamMode*>(BattleRoster::Current());
}

}  // namespace

void EnemyBagManager::OnStart() {
    // Must come first: the stored team is checked against the heroes listed here.
    LoadItemsFromPlayerPref();
    GetHeadHuntingEnemyTeam();
}

void EnemyBagManager::LoadItemsFromPlayerPref() {
    AllEnemyBaseData.clear();
    EnemyBaseDataList.clear();
    for (const int hero : HeroKinds::All()) {
        const int quantity = DataStorageHandler::GetNewEnemyQuantity(hero);
        if (quantity <= 0) continue;
        const auto kind = BaseDataLoadingHandler::Instance()->GetEnemyBaseData(hero);
        EnemyBaseDataList.push_back(kind);
        // A hero held three times gets three entries here but one in EnemyBaseDataList, so that
        // one list can be used up hero by hero and the other shows each kind once.
        AllEnemyBaseData.insert(AllEnemyBaseData.end(), static_cast<std::size_t>(quantity), kind);
    }
}

/// Heroes that the player no longer holds leave their places empty.
void EnemyBagManager::GetHeadHuntingEnemyTeam() {
    const HeroTeamMode* mode = Mode();
    const std::string stored = mode ? mode->StoredTeam() : "";
    if (stored.empty()) return;
    std::map<int, int> free;
    for (const auto& kind : AllEnemyBaseData) ++free[kind->No];
    std::vector<int> team;
    for (const auto number : Split(std::string_view(stored), ",")) {
        const int hero = Numbers::IntOr(number);
        // Each place uses up one held hero. With two of kind 7, a stored 7,7,7 becomes 7,7,0. A
        // kind that isn't held starts at zero in the map and is dropped as well.
        team.push_back(hero != 0 && free[hero]-- > 0 ? hero : 0);
    }
    // The loop below cuts the list into rows without looking for its end, so a list of any other
    // length is replaced by an empty team.
    if (team.size() != kTeamSize) {
        Log::Warning("EnemyNoList 沒有15個");
        team.assign(kTeamSize, 0);
    }
    auto next = team.begin();
    for (const auto& row : Rows) {
        row->SetEnemyTeam({next, next + TeamTemplates::kRowLength});
        next += TeamTemplates::kRowLength;
    }
    // Stores the team again, now without the heroes that were dropped and with the gaps closed by
    // the rows.
    AddChooseEnemy();
}

bool EnemyBagManager::HasHeroes() const {
    return std::ranges::any_of(EnemyNos, [](int hero) { return hero != 0; });
}

int EnemyBagManager::Placed(int enemyNo) const {
    int placed = 0;
    for (const auto& row : Rows) placed += row->Count(enemyNo);
    return placed;
}

// Needs an open bag, as editedRow is used unchecked. Only the row changes here; EnemyNos and the
// stored team follow when Btn_CloseEnemyBag calls AddChooseEnemy.
void EnemyBagManager::ChangeRow(int enemyNo, int change) {
    editedRow->Change(enemyNo, change);
    // Every slot is refreshed, not just the one of this kind, because a place taken or freed in
    // the row changes how many of the other kinds fit.
    for (const auto& slot : EnemySlots) slot->SetBtnInteractable();
}

void EnemyBagManager::RemoveEnemy(int enemyNo) {
    // A tap on a hero while the bag is closed does nothing, not even a sound.
    if (!editedRow) return;
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    ChangeRow(enemyNo, -1);
}

void EnemyBagManager::AddChooseEnemy() {
    EnemyNos.clear();
    for (const auto& row : Rows) std::ranges::copy(row->EnemyNos(), std::back_inserter(EnemyNos));
    if (HeroTeamMode* mode = Mode()) mode->StoreTeam(EnemyNos);
}

void EnemyBagManager::SetEnemySlot() {
    DestroyBagContent();
    for (const auto& kind : EnemyBaseDataList) {
        auto* slot = EnemySlot.Create(*EnemyBagContent).Get<EnemyBag_EnemySlot>();
        slot->SetEnemySlot(*kind);
        // Slots keep the order of EnemyBaseDataList; Btn_SearchEnemyCharacterType pairs the two by
        // index.
        EnemySlots.emplace_back(slot);
    }
    EnemyBagContent_ScrollRect->SetPosition({0.5f, 1});
}

void EnemyBagManager::DestroyBagContent() {
    EnemyBagContent->DestroyChildren();
    // ChangeRow goes through this list, so it must not keep slots whose objects are destroyed.
    EnemySlots.clear();
}

void EnemyBagManager::ApplyTemplate(::TemplateState chosen) {
    TemplateState = chosen;
    Show(TeamView::Rows);
    const HeroTeamMode* mode = Mode();
    // Only a mode can recommend a team; without one even that choice is filled by styles.
    const auto choice = mode && chosen == ::TemplateState::RecommandTemplate
                            ? mode->RecommendedTeam(AllEnemyBaseData)
                            : TeamTemplates::OfStyles(chosen, AllEnemyBaseData);
    for (std::size_t i = 0; i < Rows.size(); ++i)
        if (choice.rows[i]) Rows[i]->SetEnemyTeam(*choice.rows[i]);
    if (choice.areHeroesMissing) BuyEnemyPopup->SetShown(true);
    AddChooseEnemy();
}

// For the bag, editedRow must be set before the call; the other views clear it.
void EnemyBagManager::Show(TeamView view) {
    EditTeamUI->SetShown(view != TeamView::Templates);
    TemplateUI->SetShown(view == TeamView::Templates);
    const bool isBagOpen = view == TeamView::Bag;
    EnemyBag->SetShown(isBagOpen);
    BagButtons->SetShown(isBagOpen);
    RowButtons->SetShown(!isBagOpen);
    EditTeamBG->SetSize({EditTeamBG->Size().x, isBagOpen ? kBagHeight : kRowsHeight});
    // Has to precede the loop: with no edited row all rows are shown again, otherwise only the
    // edited one.
    if (!isBagOpen) editedRow = nullptr;
    for (const auto& row : Rows) {
        row->Object().SetShown(!editedRow || row == editedRow);
        row->OpenBagBtn->SetShown(!isBagOpen);
    }
    if (HeroTeamMode* mode = Mode()) mode->OnTeamView(view);
}

void EnemyBagManager::ShowRows() {
    DestroyBagContent();
    Show(TeamView::Rows);
}

void EnemyBagManager::Btn_OpenEnemyBag(int team_no) {
    // Set before Show, which hides the other rows by it, and before SetEnemySlot, whose slots read
    // the row's free places. A number without a row throws here.
    editedRow = Rows.at(static_cast<std::size_t>(team_no));
    Show(TeamView::Bag);
    SetEnemySlot();
    EnemyBag->GetBelow<Toggle>()->SetOn(true);
}

void EnemyBagManager::Btn_CloseEnemyBag() {
    ShowRows();
    // The rows keep their heroes when the bag closes, so they can still be gathered now.
    AddChooseEnemy();
}

void EnemyBagManager::Btn_SearchEnemyCharacterType(int characterType) {
    for (std::size_t i = 0; i < EnemySlots.size(); ++i)
        EnemySlots[i]->Object().SetShown(IsOnStyleTab(characterType, EnemyBaseDataList[i]->CharacterType));
    EnemyBagContent_ScrollRect->SetPosition({0.5f, 1});
}

void EnemyBagManager::Btn_OpenTemplate() {
    Show(TeamView::Templates);
    for (TemplateSlot* slot : TemplateUI->GetAllBelow<TemplateSlot>())
        slot->SetIsSelectTab(slot->TemplateState == TemplateState);
}

// Leaves without applying anything, so there is no team to store.
void EnemyBagManager::Btn_CloseTemplate() {
    Show(TeamView::Rows);
}

void EnemyBagManager::Btn_GoToBuyEnemy() {
    Errand::Go("ShopScene", "Heroes");
}

void EnemyBagManager::Btn_CloseBuyEnemyPopup() {
    BuyEnemyPopup->SetShown(false);
}
