/*
 * Reads a treasure from text and turns its item number into its own, so 507 becomes ID 7.
 */
#include "core/records/Treasure.h"

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"

Treasure::Treasure(std::string_view text) {
    const auto fields = Split(text, ",");
    if (fields.size() < 3) return;
    ID = Numbers::Int(fields[0]) - ItemNumbers::kTreasures;
    Quantity = Numbers::Int(fields[1]);
    Level = Numbers::Int(fields[2]);
}
