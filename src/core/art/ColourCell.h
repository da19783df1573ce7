#pragma once

#include <string_view>

#include "platform/Geometry.h"
#include "platform/text/Table.h"

/// A cell with red, green and blue, such as "0.5 1 1.2".
Colour ReadColour(const Table::Row& row, std::string_view column);
