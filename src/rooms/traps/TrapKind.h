#pragma once

/// What sets one trap apart from another, a row of assets/tables/traps.tsv.
struct TrapKind {
    float size = 1;  ///< of the picture
    int chance = 0;  ///< to work, in percent
    float range = 0;

    /// By item number, 4 to 12.
    static const TrapKind& Of(int no);
};
