#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/records/BaseData.h"
#include "flow/GameState.h"
#include "platform/Geometry.h"
#include "platform/object/Ref.h"

class CharacterCore;
class Room;
struct MonsterItem;
struct Stage;

/// A fight without window and sound: a seed, floors and fighters in, a log of what happened out. The same seed gives
/// the same log. The engine must have been started without a window.
class FightBench {
public:
    explicit FightBench(std::uint32_t seed, int roomType = 5, int floors = 1);
    /// In another mode than the main battle, with floors of different types, the ruler's first.
    FightBench(std::uint32_t seed, const std::vector<int>& roomTypes, GameState state);

    /// On the deepest floor unless told otherwise.
    CharacterCore& AddMonster(const BaseData& kind, Vec2 place, int level = 1, int floor = -1, int skillLevel = 1);
    /// One with a record of its own.
    CharacterCore& AddMonster(const BaseData& kind, std::shared_ptr<MonsterItem> record, Vec2 place, int floor);
    /// Rows of five, the first on the deepest floor.
    void AddTeam(const std::vector<const BaseData*>& kinds, int level, int skillLevel = 1);
    /// Walks in from below.
    CharacterCore& AddHero(const BaseData& kind, int level = 1);
    /// At once somewhere on the deepest floor.
    CharacterCore& PutHero(const BaseData& kind, Vec2 place, int level = 1);

    void Run(float seconds);
    /// Until one side has nobody left, at most so long. Gives the seconds that it took.
    float RunToTheEnd(float seconds);
    /// The same against a stage's heroes, who come when it is time for each.
    float RunStage(const Stage& stage, float seconds);

    int CountAlive(bool monsters) const;
    Room& Floor(int index) const;
    const std::vector<std::string>& Log() const { return log; }

private:
    struct Entry {
        std::string name;
        Ref<CharacterCore> fighter;
        bool isMonster;
    };

    CharacterCore& Watch(CharacterCore& fighter);
    void Note(const std::string& what);
    std::string NameOf(const std::string& charactorId) const;

    std::vector<Ref<Room>> rooms;
    std::vector<Entry> fighters;
    std::vector<std::string> ids;
    std::vector<std::string> log;
    double startTime = 0;
};
