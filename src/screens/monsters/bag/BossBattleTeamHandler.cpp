/*
 * Keeps a scrolling row of pages, one per floor, along with the dots, arrows, floor name and
 * strength of the page in view. PageNum is the shared state: swipes and buttons both set it and
 * then call ShowPage, which brings everything else in line and tells the listeners. A rebuild
 * replaces pages and dots but leaves PageNum alone.
 */
#include "screens/monsters/bag/BossBattleTeamHandler.h"

#include <algorithm>

#include "cards/UpgradeMonsterSlot.h"
#include "core/ItemManager.h"
#include "core/SoundBase.h"
#include "core/state/Items.h"
#include "core/state/Rooms.h"
#include "rooms/FloorLabel.h"
#include "screens/monsters/bag/BossBattleTeam.h"

SCENE_COMPONENT(BossBattleTeamHandler, ScrollView, Page, PageDot, PageDotContent, RightBtn, LeftBtn, FloorName,
                DruvanFloorImage, TotalAttackText, Btn_NextPage, Btn_BackPage)

void BossBattleTeamHandler::OnCreate() {
    SingletonTool::OnCreate();
    // The cards, which know the strength, hear of the change later than this.
    ItemManager::MonsterUpdated().Subscribe(
        *this, [this](const ItemManager::Monster&) { After(0, [this] { ShowGrowth(); }); });
    ScrollView->moved.Subscribe(*this, [this](Vec2) {
        const int page = ScrollView->Page();
        // Moves within a page end here, so the texts and the listeners follow only a change of
        // page.
        if (page == PageNum) return;
        PageNum = page;
        ShowPage();
    });
}

void BossBattleTeamHandler::SetMainBattleTeam() {
    ScrollView->content->DestroyChildren();
    PageDotContent->DestroyChildren();
    BossBattleTeams.clear();
    const int floors = DataStorageHandler::GetMaxFloor();
    for (int floor = 0; floor < floors; ++floor) {
        SceneObject& page = Page.Create(*ScrollView->content);
        auto* team = page.Get<BossBattleTeam>();
        // Makes the cards of the page, so it has to come before the loop that subscribes to them.
        // They are new after each rebuild and need new subscriptions.
        team->SetSlotsInfo(DataStorageHandler::GetMainBattleModeRoomMonsterInfo(floor), floor);
        for (const auto& card : team->UpgradeMonsterSlots)
            card->Tapped.Subscribe(*this, [this](UpgradeMonsterSlot& tapped) { CardTapped.Raise(tapped); });
        BossBattleTeams.push_back(team);
        PageDot.Create(*PageDotContent);
    }
    PageDotContent->SetShown(floors > 1);
    ShowGrowth();
    ShowPage();
}

bool BossBattleTeamHandler::IsPlaced(const MonsterItem& monster) const {
    // Compares places in the bag, so two monsters of the same kind are told apart. It searches the
    // monsters of the layout and not the cards, and skips the empty places.
    return std::ranges::any_of(BossBattleTeams, [&](const Ref<BossBattleTeam>& team) {
        return std::ranges::any_of(team->MonsterItems, [&](const ItemManager::Monster& placed) {
            return placed && placed->BagIndex == monster.BagIndex;
        });
    });
}

void BossBattleTeamHandler::GoToPage(int page) {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // Keeps the page in range at both ends: with 5 floors, going on from page 4 asks for 5 and
    // stays at 4.
    PageNum = std::clamp(page, 0, static_cast<int>(BossBattleTeams.size()) - 1);
    ScrollView->GlideToPage(PageNum);
    ShowPage();
}

void BossBattleTeamHandler::ShowPage() {
    const int floors = static_cast<int>(BossBattleTeams.size());
    for (SceneObject* dot : PageDotContent->Children()) dot->Find("On")->SetShown(dot->SiblingIndex() == PageNum);
    LeftBtn->SetShown(PageNum > 0);
    // Pages count from 0, so with 5 floors the right arrow goes away on page 4. With a single
    // floor neither arrow shows.
    RightBtn->SetShown(PageNum < floors - 1);
    FloorName->text = Terms::Find("MainBattleText") + (PageNum == 0 ? "" : "\u3000" + FloorLabel(PageNum, floors));
    DruvanFloorImage->SetShown(PageNum == 0);
    ShowPower();
    // PageNum outlives a rebuild, so it can lie beyond the end when there are fewer pages or none.
    // Then nobody is told, and ShowPower leaves its text as it is.
    if (PageNum < floors) PageShown.Raise(*BossBattleTeams[static_cast<std::size_t>(PageNum)]);
}

void BossBattleTeamHandler::ShowGrowth() {
    for (const auto& team : BossBattleTeams) {
        for (const auto& card : team->UpgradeMonsterSlots) card->CheckSkillLevelArrow();
    }
    ShowPower();
}

void BossBattleTeamHandler::ShowPower() {
    if (PageNum >= static_cast<int>(BossBattleTeams.size())) return;
    TotalAttackText->text = Terms::Find("MonsterInfoScene/MonsterInfoScene_MainBattleTeam_TotalAttack") + "  " +
                            std::to_string(BossBattleTeams[static_cast<std::size_t>(PageNum)]->GetTotalCombatPower());
}
