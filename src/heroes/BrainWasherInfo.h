#pragma once

#include <memory>
#include <string>
#include <vector>

struct BaseData;

/// A five-star monster that can turn heroes, and how it goes about it.
struct BrainWasherInfo {
    std::shared_ptr<const BaseData> kind;
    std::string Effect;
    float Time = 0;  ///< hours

    /// All of them, in the order of assets/tables/brain-washers.tsv.
    static std::vector<BrainWasherInfo> All();
};
