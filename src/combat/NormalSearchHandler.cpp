/*
 * Finds whom a fighter should attack and from which square, and lists the fighters around it.
 * SearchTarget keeps the present pair while the grid accepts it; otherwise it tries the room's
 * opponents for the square closest to the fighter. Some lists come from the room's characters,
 * others from a box laid over the overlap shapes, whatever room those belong to. The results are
 * only returned: setting the fighter's target and square is left to the caller.
 */
#include "combat/NormalSearchHandler.h"

#include <algorithm>
#include <limits>

#include "combat/CharacterCore.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"
#include "platform/overlap/OverlapShape.h"
#include "platform/overlap/Overlaps.h"
#include "rooms/Room.h"

namespace {

constexpr float kCombatSearchRange = 11;
constexpr float kReachMargin = 0.2f;
/// Heroes pass by monsters that stand further below them.
constexpr float kHeroLooksBack = 1;

/// Nearest first; who came first on the floor wins ties.
void SortByDistance(std::vector<CharacterCore*>& characters, Vec2 from) {
    // The place in the incoming list is part of the key because std::ranges::sort doesn't keep the
    // order of equals by itself.
    struct Entry {
        float distance;
        std::size_t place;
        CharacterCore* character;
    };
    std::vector<Entry> entries;
    entries.reserve(characters.size());
    for (CharacterCore* each : characters)
        entries.push_back({SquaredDistance(each->Position(), from), entries.size(), each});
    std::ranges::sort(entries, {}, [](const Entry& entry) { return std::pair(entry.distance, entry.place); });
    // Written over the same elements; the count hasn't changed.
    std::ranges::transform(entries, characters.begin(), &Entry::character);
}

}  // namespace

SquareSharing NormalSearchHandler::Sharing() {
    // Without a running game each fighter has its square alone.
    const PlayState* game = PlayState::Instance();
    return game && game->State() == GameState::HeadHunting_Battle ? SquareSharing::UpToFive : SquareSharing::Alone;
}

bool NormalSearchHandler::IsQuiet() const {
    // The check for a room belongs here: SearchTarget uses the room without asking again.
    return !PlayState::Allows(Play::Search) || self.fingerChoosing || self.PreparingBattle || !self.Room;
}

NormalSearchHandler::Choice NormalSearchHandler::SearchTarget() const {
    if (IsQuiet()) return {};
    GridSystem& grid = self.Room->GridSystem;
    const GridFighter fighter = self.AsGridFighter();
    const SquareSharing sharing = Sharing();
    CharacterCore* present = self.TargetCharacterCore.Get();
    // Keeping a valid pair spares the search and stops the fighter from wavering between equal
    // targets. A target that has changed rooms is dropped.
    if (present && self.GridSquare && present->Room == self.Room &&
        IsGridSquareStillValid(grid, *self.GridSquare, fighter, present->AsGridFighter(), sharing))
        return {present, self.GridSquare};

    const std::vector<CharacterCore*> candidates = GetTargetCharacterCoresInRoom();
    const auto search = [&](bool amongOpponents) {
        Choice best;
        float bestDistance = std::numeric_limits<float>::infinity();
        for (CharacterCore* candidate : candidates) {
            // The best distance so far goes along as a limit for the next candidate.
            GridSquare* square = GetAttackableSquare(grid, self.GridSquare, fighter, candidate->AsGridFighter(),
                                                     sharing, bestDistance, amongOpponents);
            // No square counts as the best distance so far and is thus passed over below. Equal
            // distances are passed over too, so the opponent nearer to the fighter wins, being
            // earlier in the list.
            const float distance = square ? Distance(square->Position, fighter.Position) : bestDistance;
            if (distance >= bestDistance) continue;
            best = {candidate, square};
            bestDistance = distance;
        }
        return best;
    };
    // Squares among opponents are a last resort, tried only when the first pass finds none for any
    // candidate.
    const Choice free = search(false);
    return free.square ? free : search(true);
}

std::vector<CharacterCore*> NormalSearchHandler::GetTargetCharacterCoresInRoom() const {
    const Vec2 here = self.Position();
    // A list of its own, so erasing from it leaves the room's characters alone.
    std::vector<CharacterCore*> opponents =
        self.Room->Characters(DamageCalculator::GetOpposingGroup(self.CharacterGroup));
    // In that battle heroes on floor 0 know of all living opponents, whatever their distance,
    // height or openness.
    const bool seesAll = !self.IsMonster() && Sharing() == SquareSharing::UpToFive && self.Room->Index == 0;
    const float range = self.IsRoomInCombat ? kCombatSearchRange : self.baseAbility.SearchRange;
    std::erase_if(opponents, [&](const CharacterCore* each) {
        if (seesAll) return !each->IsAlive();
        // For a hero at height 3 a monster at 2 is already behind, one at 2.5 is not.
        const bool isBehind = !self.IsMonster() && each->Position().y + kHeroLooksBack <= here.y;
        return isBehind || !each->IsOpen() || SquaredDistance(each->Position(), here) > range * range;
    });
    SortByDistance(opponents, here);
    return opponents;
}

CharacterCore* NormalSearchHandler::SearchTargetInReach() const {
    if (!self.IsMonster() || IsQuiet()) return nullptr;
    const auto inReach = GetRoomCharacterCoreList(CharacterGroup::ENEMY, self.baseAbility.AttackRange, false);
    // The first in the room's order, which needn't be the nearest, as this list isn't sorted.
    return inReach.empty() ? nullptr : inReach.front();
}

std::vector<CharacterCore*> NormalSearchHandler::GetRoomCharacterCoreList(CharacterGroup group, float distance,
                                                                          bool removeSelf) const {
    if (!self.Room) return {};
    std::vector<CharacterCore*> characters = self.Room->Characters(group);
    std::erase_if(characters, [&](const CharacterCore* each) {
        // Someone exactly at the distance still counts as within it.
        return !each->IsOpen() || Distance(each->Position(), self.Position()) > distance ||
               (removeSelf && each == &self);
    });
    return characters;
}

std::vector<CharacterCore*> NormalSearchHandler::InSearchBox() const {
    const float half = self.baseAbility.SearchRange;
    // A range of 3 gives a box of 6 by 6 around the fighter, whose corners are about 4.2 away, so
    // those found may stand beyond the range itself. Nothing here takes out the fighter itself.
    const Vec2 corner = self.Position() - Vec2{half, half};
    std::vector<CharacterCore*> characters;
    for (const OverlapShape* shape : Overlaps::InBox({corner, {2 * half, 2 * half}})) {
        auto* character = shape->Object().Get<CharacterCore>();
        if (character && character->IsOpen()) characters.push_back(character);
    }
    return characters;
}

std::vector<CharacterCore*> NormalSearchHandler::GetSearchRangeCharacterCoreList() const {
    std::vector<CharacterCore*> characters = InSearchBox();
    SortByDistance(characters, self.Position());
    return characters;
}

std::vector<CharacterCore*> NormalSearchHandler::GetAttackRangeCharacterCoreList() const {
    std::vector<CharacterCore*> characters = InSearchBox();
    const float range = self.baseAbility.AttackRange + kReachMargin;
    // Measured between the bodies, not their middles, so large fighters are reached sooner. Since
    // the candidates come from the search box, an attack range beyond the search range finds
    // nobody further out.
    std::erase_if(characters, [&](const CharacterCore* each) { return self.Body.GapTo(each->Body) >= range; });
    return characters;
}

CharacterCore* NormalSearchHandler::GetFarthestEnemyInRoom() const {
    if (!self.Room) return nullptr;
    CharacterCore* farthest = nullptr;
    for (CharacterCore* each : self.Room->Characters(DamageCalculator::GetOpposingGroup(self.CharacterGroup))) {
        if (!each->IsOpen()) continue;
        // Only a greater distance replaces the one found, so the first of equals stays. Null if
        // nobody is open.
        if (!farthest ||
            SquaredDistance(each->Position(), self.Position()) > SquaredDistance(farthest->Position(), self.Position()))
            farthest = each;
    }
    return farthest;
}
