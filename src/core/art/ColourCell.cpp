/*
 * Reads a colour from three numbers in one table cell, refusing another count of words.
 */
#include "core/art/ColourCell.h"

Colour ReadColour(const Table::Row& row, std::string_view column) {
    const auto parts = row.Words(column);
    if (parts.size() != 3) row.Refuse(column, "needs red, green and blue");
    return {DecimalNumber(parts[0]), DecimalNumber(parts[1]), DecimalNumber(parts[2]), 1};
}
