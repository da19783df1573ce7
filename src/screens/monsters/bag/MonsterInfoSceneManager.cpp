/*
 * Places monsters on the floor that is shown and takes them off again. ActivateTeamDeploymentMode
 * remembers a monster and brings up the place buttons; a pick writes that monster into the floor's
 * layout string, and disbanding writes kNobody over its entry. Both go through StoreLayout, which
 * sets the layout, sends it and then rebuilds the scene.
 */
#include "screens/monsters/bag/MonsterInfoSceneManager.h"

#include "cards/SearchHandler.h"
#include "core/SoundBase.h"
#include "core/records/MonsterItem.h"
#include "core/state/Rooms.h"
#include "platform/text/Split.h"
#include "rooms/RoomLayout.h"
#include "rooms/SendLayout.h"
#include "screens/monsters/bag/BossBattleTeam.h"
#include "screens/monsters/bag/BossBattleTeamHandler.h"
#include "screens/monsters/bag/MonsterBag.h"

SCENE_COMPONENT(MonsterInfoSceneManager, CancelSummoningBtn, QuickDeleteBtn, AvoidToTouch, TeamDeploymentButtons,
                Btn_TeamDeployment, Btn_CancelTeamDeploymentMode)

using namespace DataStorageHandler;

void MonsterInfoSceneManager::OnStart() {
    SoundBase::PlayMusic(SoundBase::BGM_Game);
    // Indexes count from 0, so a team with three places shows the buttons at 0, 1 and 2 and hides
    // the rest.
    BossBattleTeamHandler::Instance()->PageShown.Subscribe(*this, [this](const BossBattleTeam& team) {
        for (SceneObject* place : TeamDeploymentButtons->Children())
            place->SetShown(place->SiblingIndex() < team.Places());
    });
    // Ends the placing if the very monster that is to get a place leaves the player. MonsterItem
    // is empty until the first placing, hence the test.
    ItemManager::MonsterLeft().Subscribe(*this, [this](const ItemManager::Monster& left) {
        if (MonsterItem && left->IsSameAs(*MonsterItem)) SetDeploying(false);
    });
    ShowMonsters();
}

void MonsterInfoSceneManager::ShowMonsters() {
    if (auto* monsters = ItemManager::Instance()) monsters->LoadItemsFromLocalStore();
    // The team comes after the loaded monsters and before the bag, because SetSlots asks the team
    // handler who is placed and leaves those out.
    if (auto* team = BossBattleTeamHandler::Instance()) team->SetMainBattleTeam();
    if (auto* bag = MonsterBag::Instance()) bag->SetSlots();
    if (auto* filter = SearchHandler::Instance()) filter->ShowSelectTab();
}

void MonsterInfoSceneManager::ActivateTeamDeploymentMode(ItemManager::Monster monster) {
    MonsterItem = std::move(monster);
    SetDeploying(true);
}

void MonsterInfoSceneManager::SetDeploying(bool on) {
    CancelSummoningBtn->SetShown(on);
    QuickDeleteBtn->SetShown(!on);
    AvoidToTouch->SetShown(on);
    TeamDeploymentButtons->SetShown(on);
}

void MonsterInfoSceneManager::Btn_TeamDeployment(int index) {
    const int floor = BossBattleTeamHandler::Instance()->PageNum;
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // Hidden at once, so no second place can be picked while the layout is on its way. The cover
    // stays until SetDeploying(false).
    TeamDeploymentButtons->SetShown(false);
    // Buttons count from 1 and layout entries from 0: button 3 fills entry 2.
    StoreLayout(
        RoomLayout::WithEntry(GetMainBattleModeRoomMonsterInfo(floor), index - 1, RoomLayout::Entry(*MonsterItem)));
}

// Looks through the shown floor's entries for the monster and empties the first match. If it isn't
// there, nothing is stored or sent.
void MonsterInfoSceneManager::DisbandMonster(const ::MonsterItem& monster) {
    const std::string layout = GetMainBattleModeRoomMonsterInfo(BossBattleTeamHandler::Instance()->PageNum);
    const auto entries = Split(std::string_view(layout), ";");
    for (std::size_t place = 0; place < entries.size(); ++place) {
        const auto occupant = RoomLayout::ReadOccupant(entries[place]);
        if (!occupant || !occupant->Is(monster)) continue;
        return StoreLayout(RoomLayout::WithEntry(layout, static_cast<int>(place), RoomLayout::kNobody));
    }
}

void MonsterInfoSceneManager::StoreLayout(const std::string& layout) {
    // Must come before SendLayout, which is given the mode but not the layout.
    SetMainBattleModeRoomMonsterInfo(BossBattleTeamHandler::Instance()->PageNum, layout);
    SendLayout(*this, GameStageMode::StageMode, [this] {
        ShowMonsters();
        SetDeploying(false);
    });
}

void MonsterInfoSceneManager::Btn_CancelTeamDeploymentMode() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    MonsterBag::Instance()->HideSummoningMasks();
    SetDeploying(false);
}
