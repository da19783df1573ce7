/*
 * Counts down a rest time and, when it has run out, has CustomizedFingerEvent show the floor that
 * FloorToShow picks. Each FloorShown event sets the rest time back to its full length, which is
 * what gives the player time to look around. Danger to the ruler cuts it short.
 */
#include "screens/rooms/FightView.h"

#include <algorithm>

#include "combat/BattleRoster.h"
#include "flow/PlayState.h"
#include "platform/input/Input.h"
#include "platform/object/Time.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"
#include "stages/RulerGuard.h"

SCENE_COMPONENT(FightView)

namespace {

constexpr float kLookAroundSeconds = 4;
constexpr float kAlarmSeconds = 0.3f;
constexpr float kQuietSeconds = 0.8f;  // between two waves nobody wants to be carried about

}  // namespace

void FightView::OnStart() {
    CustomizedFingerEvent::Instance()->FloorShown.Subscribe(*this, [this](int) { restSeconds = kLookAroundSeconds; });
}

void FightView::OnFrame() {
    const BattleRoster* battle = BattleRoster::Current();
    // Leaving here also halts the countdown, so a finger held down uses up none of the rest time.
    if (!PlayState::Allows(Play::Act) || (battle && battle->IsDecided()) || Input::IsDown()) return;
    const auto floor = FloorToShow();
    restSeconds -= Time::Delta();
    // With 3 seconds left, an attack on the ruler cuts the wait to 0.3.
    if (RulerGuard::Attack() > 0) restSeconds = std::min(restSeconds, kAlarmSeconds);
    // As long as there is nothing to show, the rest stays at 0.8 seconds or more, so a new fight
    // does not turn the view at once.
    if (!floor)
        restSeconds = std::max(restSeconds, kQuietSeconds);
    else if (restSeconds <= 0)
        CustomizedFingerEvent::Instance()->ShowRoom(*floor);
}

/// Where the ruler is attacked, else where both sides meet; from a floor without anybody where heroes walk. None while
/// that is in view.
std::optional<int> FightView::FloorToShow() const {
    const auto& floors = RoomManagerResolver::CurrentRoomManager()->Rooms();
    const auto isFight = [](const Ref<Room>& room) { return room->IsEnemyExist() && room->IsMonsterExist(); };
    const auto hasHeroes = [](const Ref<Room>& room) { return room->IsEnemyExist(); };
    const auto isEmpty = [](const Ref<Room>& room) { return !room->IsEnemyExist() && !room->IsMonsterExist(); };
    const auto shown = static_cast<std::size_t>(CustomizedFingerEvent::Instance()->LookingRoomIndex);
    if (RulerGuard::Attack() > 0) return shown == 0 ? std::nullopt : std::optional(0);
    if (isFight(floors.at(shown))) return {};
    auto found = std::ranges::find_if(floors, isFight);
    // A floor with monsters but no heroes is not empty, so it stays in view unless there is a
    // fight elsewhere.
    if (found == floors.end() && isEmpty(floors.at(shown))) found = std::ranges::find_if(floors, hasHeroes);
    if (found == floors.end()) return {};
    return static_cast<int>(found - floors.begin());
}
