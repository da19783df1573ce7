/*
 * Picks at most one lesson when the battle scene starts and runs it as a routine. OnStart tests
 * the conditions in order, the first battle before all others and the new floors last, and the
 * first that holds wins. The lessons speak through Guide and between their steps wait for the
 * rooms, the bag or the game state to show that the player has acted.
 */
#include "tutorials/BossBattleSceneTutorial.h"

#include "core/state/Items.h"
#include "core/state/Rooms.h"
#include "core/state/Values.h"
#include "flow/GuidedBeginning.h"
#include "flow/PlayState.h"
#include "modes/main/StageModeRoomManager.h"
#include "platform/input/Input.h"
#include "platform/object/Scenes.h"
#include "protocol/ItemNumbers.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/Room.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"
#include "screens/rooms/traps/TrapBagHandler.h"
#include "screens/rooms/traps/TrapSlot.h"
#include "tutorials/Guide.h"
#include "tutorials/RequestedLessons.h"

SCENE_COMPONENT(BossBattleSceneTutorial)

using namespace DataStorageHandler;
using namespace RequestedLessons;

namespace {

constexpr int kFourthStage = 4;
constexpr float kUntilLesson = 0.7f;
constexpr std::string_view kNobody = "-1,-1";

/// The marker is missing when the program ended before the victory was shown.
bool HasWonFourthStage() {
    // At stage 4 the marker decides; from 5 on the number alone is enough.
    return GetItemValue(ItemNumbers::kCommandStep) > 0 || GetBossBattleStageNo() > kFourthStage;
}

bool IsFirstFloorEmpty() {
    // Only the start of the record counts, so a record with no text at all doesn't pass for an
    // empty floor.
    return GetMainBattleModeRoomMonsterInfo(0).starts_with(kNobody);
}

bool HasPlacedTrap() {
    return std::ranges::any_of(StageModeRoomManager::Instance()->Rooms(),
                               [](const auto& room) { return !room->Traps.empty(); });
}

}  // namespace

void BossBattleSceneTutorial::OnStart() {
    // Take stands last in its conditions, so a request isn't taken while the lesson's own flags
    // rule it out.
    if (!GuidedBeginning::KnowsBattles())
        Run(FirstBattle());
    else if (GetHasFromDiamondSceneToMainScene() && !GetHasPutMoreMonsterTutorial())
        Run(PutMoreMonster());
    else if (HasWonFourthStage() && !GetHasMoveMonsterTurtorialOver())
        Run(MoveMonster());
    else if (GetHasUnlockTrap() && !GetHasTrapTurtorialOver() && IsGoingToTrapTutorial.Take())
        Run(PutTrap());
    else if (!GetHasFloor1TurtorialOver() && IsGoingToFloor1Tutorial.Take())
        Run(NewFloor("Tutorial/Floor1", SetHasFloor1TurtorialOver));
    else if (!GetHasFloor2TurtorialOver() && IsGoingToFloor2Tutorial.Take())
        Run(NewFloor("Tutorial/Floor2", SetHasFloor2TurtorialOver));
}

Routine BossBattleSceneTutorial::FirstBattle() {
    PlayState& game = *PlayState::Instance();
    game.SetState(GameState::MainBattleMode_Edit);
    co_await Seconds(kUntilLesson);
    // Whoever already has monsters on the first floor goes straight to the words about types.
    if (IsFirstFloorEmpty()) co_await PlaceMonsters();
    co_await Guide::Say("Tutorial/Tutorial_MainBattle_TypeInfo", "type-lesson");
    co_await Guide::Press("Start", "Tutorial/PressStart");
    // Waits for the state and not just for the tap, because Btn_StartStage below is meant for a
    // game that has reached the tutorial state.
    co_await Until([&game] { return game.State() == GameState::MainBattleMode_Tutorial; });
    co_await Guide::Say("Tutorial/AutoBattle");
    game.Btn_StartStage();
}

Routine BossBattleSceneTutorial::PlaceMonsters() {
    const auto& bases = StageModeRoomManager::Instance()->Rooms().front()->CharacterStandBases;
    FloatingBagManager& bag = *FloatingBagManager::Instance();
    co_await Guide::Press(&bases.front()->Object(), "Tutorial/Tutorial_MainBattle_ClickStandBase");
    // The tap on the base may have opened the bag already.
    if (!bag.BagPanel->IsShown()) bag.Btn_Open();
    co_await Seconds(kUntilLesson);
    // A pause builds the bag's cards anew.
    for (Ref<SceneObject> card; !card && IsFirstFloorEmpty();) {
        // Its filters may leave nobody, and it can be closed.
        co_await Until([&bag] { return bag.BagContent->ChildCount() > 0 || !bag.BagPanel->IsShown(); });
        if (!bag.BagPanel->IsShown()) break;
        card = &bag.BagContent->Child(0);
        // Press also returns when the card vanishes. Then card is null and the loop takes the new
        // first card; a card that is still there ends the loop.
        co_await Guide::Press(card, "Tutorial/Tutorial_MainBattle_ChooseMonster");
    }
    co_await Guide::Say("Tutorial/PlaceAll");
    // A closed bag ends this wait too, so nobody is held who leaves some monsters unplaced.
    co_await Until([&bag] { return bag.NoSummoningMonsterList.empty() || !bag.BagPanel->IsShown(); });
    if (bag.BagPanel->IsShown()) co_await Guide::Press("BagDone");
    // The caller points at Start next, so the bag has to be gone first.
    co_await Until([&bag] { return !bag.BagPanel->IsShown(); });
}

Routine BossBattleSceneTutorial::PutMoreMonster() {
    // Set before the words, so this lesson is tried once; MoveMonster sets its flag afterwards and
    // returns if it was interrupted.
    SetHasPutMoreMonsterTutorial();
    co_await Seconds(kUntilLesson);
    co_await Guide::Say("Tutorial/PutMoreMonsters", "ui/stand-base-empty");
}

Routine BossBattleSceneTutorial::MoveMonster() {
    co_await Seconds(kUntilLesson);
    co_await Guide::Say("Tutorial/Tutorial_MainBattle_MoveMonster", "move-lesson");
    SetHasMoveMonsterTurtorialOver();
}

Routine BossBattleSceneTutorial::PutTrap() {
    co_await Seconds(kUntilLesson);
    co_await Guide::Say("Tutorial/Tutorial_MainBattle_PlayInfo_TrapIntro", "icon/trap");
    // The words alone complete the lesson: whoever leaves during the practice below isn't asked
    // again.
    SetHasTrapTurtorialOver();
    co_await Guide::Press("Traps", "Tutorial/Tutorial_MainBattle_PlayInfo_OpenTrapBag");
    const auto isOpen = [] { return TrapBagHandler::Instance()->IsOpen(); };
    co_await Until(isOpen);
    co_await Guide::Say("Tutorial/Tutorial_MainBattle_PlayInfo_TrapInfo");
    // Each round looks for the slots anew, since the bag may have been closed and opened in
    // between. With a trap already placed there is no round at all.
    while (!HasPlacedTrap()) {
        co_await Until(isOpen);
        const auto slots = Scenes::FindShown<TrapSlot>();
        const auto owned = std::ranges::find_if(slots, [](const TrapSlot* slot) { return slot->Left() > 0; });
        // With no trap left to drag the practice ends, or it would wait for ever.
        if (owned == slots.end()) co_return;
        // The hand ends by itself when its slot goes out of sight or a drag from it is released;
        // if no trap was placed, the next round shows it again.
        RoutineHandle hand = Run(Guide::ShowDrag(&(*owned)->Object()));
        // One that a finger still holds may go back into the bag.
        co_await Until([&hand] { return (HasPlacedTrap() && !Input::IsDown()) || !hand.IsRunning(); });
        hand.Stop();
    }
}

Routine BossBattleSceneTutorial::NewFloor(const char* term, void (*setOver)()) {
    co_await Seconds(kUntilLesson);
    co_await Guide::Say(term, "icon/dungeon");
    if (CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance())
        finger->ShowRoom(static_cast<int>(StageModeRoomManager::Instance()->Rooms().size()) - 1);
    // Reached without a finger event too, so the lesson counts as over either way.
    setOver();
}
