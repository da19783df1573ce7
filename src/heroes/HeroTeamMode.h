#pragma once

#include <cstdint>
#include <span>
#include <string>

#include "heroes/TeamTemplates.h"

/// What the player looks at while it puts a team together.
enum class TeamView : std::int32_t { Rows, Bag, Templates };

/// A battle in which heroes fight for the player. The referee of such a mode is one.
class HeroTeamMode {
public:
    virtual ~HeroTeamMode() = default;

    /// The team as it was last sent out: fifteen hero numbers with "," between them, or an empty text.
    virtual std::string StoredTeam() const = 0;
    virtual void StoreTeam(std::span<const int> team) = 0;
    virtual TeamTemplates::Choice RecommendedTeam(const TeamTemplates::Heroes& heroes) const = 0;
    virtual void OnTeamView(TeamView) {}
};
