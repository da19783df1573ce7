#pragma once

#include <string>
#include <string_view>

/// An event that the server announces for a time.
struct EventInfo {
    int EventID = 0;
    /// 1 and 2: head-hunting (panel, stage marker); 3: attacks on other players.
    int EventType = 0;
    std::string ReleaseDate;
    std::string StartDate;
    std::string EndDate;
    std::string RewardDate;
    std::string UIBannerString;
    std::string HeadHuntEventUIString;

    EventInfo() = default;
    /// From the eight fields with "," between them; an empty or shorter text is logged and gives an empty record.
    explicit EventInfo(std::string_view text);

    std::string Text() const;
};
