/*
 * Reads the trap table once, on the first call, and hands out references into a map that then
 * stays unchanged.
 */
#include "rooms/traps/TrapKind.h"

#include <map>

#include "platform/Folders.h"
#include "platform/text/Table.h"

const TrapKind& TrapKind::Of(int no) {
    static const std::map<int, TrapKind> kinds = [] {
        std::map<int, TrapKind> read;
        for (const Table::Row& row : Table(Folders::Assets() / "tables/traps.tsv"))
            read[row.Whole("No", 4, 12)] = {row.Decimal("Size", 0.1f, 5), row.Whole("Chance", 0, 100),
                                            row.Decimal("Range", 0, 20)};
        return read;
    }();
    // A number without a row in the table throws std::out_of_range.
    return kinds.at(no);
}
