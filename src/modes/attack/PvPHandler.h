#pragma once

#include "modes/attack/AttackOtherDruvanHandler.h"

/// The referee of a scene that only plans a raid and reports how it went: no hero walks, and every raid costs a ticket.
/// No scene has one.
class PvPHandler : public AttackOtherDruvanHandler {
public:
    void OnStart() override;
    void OnFrame() override {}

    /// The lists are those of the scene that knows how the raid has ended.
    void PHP_GetPvPStageResult(const std::string& target_id, float clear_time, const std::string& monster_id_list,
                               const std::string& hero_list, const std::string& trap_list);

protected:
    void GoToPvPBattle(const std::vector<int>& team) override { PHP_UsePvPTicket(team); }
    void StartBattle(const std::vector<int>& team) override;
};
