#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "core/records/MonsterItem.h"
#include "fight/GameKinds.h"
#include "flow/GameState.h"
#include "platform/Geometry.h"
#include "server/state/Player.h"

/// Fights for a player: real ones on the bench, much faster than real time, with all that he has beside his fighters.
class Arena {
public:
    /// A monster on its place.
    struct Guard {
        BaseData kind;
        MonsterItem record;
        int floor = 0;
        Vec2 place;
    };
    struct Outcome {
        bool isWon = false;
        int survivors = 0;  ///< on the player's side
        float seconds = 0;
        float damage = 0;               ///< done to heroes
        std::vector<int> fallenHeroes;  ///< their kinds
        std::vector<Guard> fallenMonsters;
        std::string usedTraps;  ///< "5,2;7,1"
    };
    struct HomeVisit {
        float seconds = 0;
        int waves = 0;                         ///< that were fought off
        std::vector<std::vector<int>> chests;  ///< the heroes of each wave that left one
        std::vector<Guard> fallenMonsters;
    };

    explicit Arena(std::uint32_t luck) : luck(luck) {}

    /// From now on the ruler's talents and treasures help his monsters.
    void Equip(const Server::Player& ruler);
    static void ForgetTalents();

    /// The strongest come first and stand deepest, where the first traps lie, too.
    Outcome Defend(const std::vector<Server::Monster>& team, const Stage& stage, GameState mode, int floors,
                   std::span<const int> traps = {});
    /// Wave after wave, until half of the monsters have fallen. The difficulty is kept for the next visit.
    HomeVisit DefendHome(const std::vector<Server::Monster>& team, const std::vector<Server::IdleWave>& table,
                         int level, int floors, int& difficulty);
    /// The player's heroes against a dungeon, row by row.
    Outcome Attack(const std::vector<int>& heroes, int level, const std::vector<Guard>& guards,
                   const std::vector<int>& rooms, GameState mode);

    /// One of a player's, or of a ruler's of the game, on a stand base that nobody has moved.
    Guard OnBase(const Server::Monster& monster, int floor, int base) const;
    /// One of a hunting ground; leaders are stronger than their kind.
    Guard Defender(const Server::GameData& data, const Server::Defender& defender) const;

private:
    std::vector<Guard> Line(const std::vector<Server::Monster>& team, int floors) const;

    GameKinds kinds;
    std::uint32_t luck;
};
