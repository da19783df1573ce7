#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/records/GameStageMode.h"
#include "net/ServerRequest.h"
#include "platform/Geometry.h"
#include "platform/object/Event.h"

class CharacterCore;
struct SpawnEnemyInfo;
enum class GameState : std::int32_t;

/// Who still fights in a play scene, and which heroes have fallen. The manager of each mode is one.
class BattleRoster : public Component {
public:
    std::vector<Ref<CharacterCore>> Monsters;
    std::vector<Ref<CharacterCore>> Enemies;
    std::vector<int> DefeatedEnemiesIDList;  ///< hero kinds, one entry for each that fell
    std::vector<int> UsedTrapList;           ///< a trap's number each time it was used up
    Vec2 LastFall;                           ///< where a fighter fell last
    bool IsFinalEnemySpawned = false;        ///< nobody else comes
    bool IsWin = false;
    bool IsLose = false;

    /// The heroes are on their way.
    Event<> StageLoadedEvent;

    bool IsDecided() const { return IsWin || IsLose; }

    virtual ::GameStageMode Mode() const = 0;
    /// "5,2;7,1": each trap in the order of its first use, with how often it was used up.
    std::string GetUsedTrapListInfo() const;

    void Add(CharacterCore& fighter);
    /// Leaves the fight alive.
    void Forget(const CharacterCore& fighter);
    /// Also tells the mode.
    void RecordDeath(CharacterCore& fighter);
    void RecordTrap(int trap);

    /// The program may end at any moment of a battle, from the first on, and the next start tells how it stood.
    void Foresee() const;
    /// Whoever leaves a battle that is under way has lost it, with all that fell.
    void BreakOff();

    /// That of the open scene, or none: the idle dungeon keeps no roster.
    static BattleRoster* Current() { return current.Get(); }

    // What a mode does itself when its scene changes.
    virtual void GoToEdit() {}
    virtual void LoadStage() {}
    /// The start button was pressed in one of the mode's own states.
    virtual void OnStartPressed(GameState) {}
    /// A hero has brought the ruler down.
    virtual void OnRulerFallen() {}

    // What the result screen tells about the battle; an empty text keeps what stands there.
    virtual std::string TimeText() const { return {}; }
    virtual std::string DifficultyText() const { return {}; }

    void OnCreate() override { current = this; }
    void OnPause(bool paused) override;

protected:
    /// Heroes are on their way, the last ones within so many seconds …
    void AwaitHeroes(float seconds);
    /// … or so long after the last of a stage was due.
    void AwaitHeroes(const std::vector<SpawnEnemyInfo>& heroes, float margin);
    /// All have come, and none is left.
    bool AreHeroesBeaten() const { return IsFinalEnemySpawned && Enemies.empty(); }

    /// Tells the server that the battle is lost as it stands now. None where it hears of no battle.
    virtual std::optional<ServerRequest> Defeat() const { return {}; }
    virtual void OnMonsterFallen(CharacterCore&) {}
    virtual void OnHeroJoined(CharacterCore&) {}

private:
    static inline Ref<BattleRoster> current;
};
