/*
 * Keeps the places of the five buttons at rest and spreads the row around the chosen one. A choice
 * is passed to FloatingBagManager as a stand base of its current floor, and then the cards are
 * coloured by index. SingletonTool's own OnCreate runs before the places are read.
 */
#include "screens/rooms/bag/SummoningManager.h"

#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "screens/rooms/bag/SummoningRow.h"

SCENE_COMPONENT(SummoningManager, SummoningButtons, ButtonOffsetX)

namespace {

constexpr float kButtonDistance = 138.8f;

}  // namespace

void SummoningManager::OnCreate() {
    SingletonTool::OnCreate();
    const float first = SummoningButtons.front()->Object().Position().x;
    // The first four places are counted from the first button: from x = 0 they are 0, 138.8, 277.6
    // and 416.4. The fifth is read from the last button itself.
    for (std::size_t i = 0; i < 4; i++) defaultPositions[i] = first + kButtonDistance * static_cast<float>(i);
    defaultPositions[4] = SummoningButtons.back()->Object().Position().x;
}

void SummoningManager::ClickSummoning(int index) {
    // Starts from the places at rest, not the current ones, so repeated taps don't add up.
    const auto places = SpreadSummoningRow(defaultPositions, index, ButtonOffsetX);
    for (std::size_t i = 0; i < SummoningButtons.size(); i++) {
        SceneObject& button = SummoningButtons[i]->Object();
        button.SetPosition({places[i], button.Position().y});
    }
    FloatingBagManager* bag = FloatingBagManager::Instance();
    if (const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager(); bag && manager)
        bag->ChooseStandBase(manager->GetCharacterStandBase(bag->ChoosingFloorIndex, index));
    for (const auto& button : SummoningButtons) button->SetMonsterAvatarImageColor(button->SummoningIndex == index);
}

void SummoningManager::ResetSummoningBool() {
    for (const auto& button : SummoningButtons) {
        button->ClickAgain = false;
        // This leaves the cards as they are; SetSummoningImageColor brings them in line.
        button->SetIsSelect(false);
    }
}

void SummoningManager::SetSummoningImageColor() {
    for (const auto& button : SummoningButtons) button->SetMonsterAvatarImageColor(button->IsSelect());
}
