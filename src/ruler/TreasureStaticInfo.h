#pragma once

#include <map>
#include <string>
#include <utility>

/// What a treasure does at one level. The values that grow stand in braces.
struct TreasureInfo {
    int ID = 0;
    int Level = 0;
    std::string Name;
    std::string SkillDescription;
};

/// The texts of all treasures at all levels, in the player's language.
class TreasureStaticInfo {
public:
    static const TreasureStaticInfo& GetInstance();

    /// None above a treasure's highest level.
    const TreasureInfo* GetTreasureInfo(int treasure, int level) const;
    /// "Error" for a treasure that doesn't exist.
    std::string GetTreasureName(int treasure) const;
    std::string GetTreasureDescription(int treasure, int level) const;
    std::size_t Count() const { return rows.size(); }

private:
    explicit TreasureStaticInfo(bool isChinese);

    std::map<std::pair<int, int>, TreasureInfo> rows;
};
