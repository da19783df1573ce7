#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Tables in texts: a line per row, commas between the cells, quotation marks around a cell that holds commas.
namespace Csv {

using Row = std::vector<std::string>;

Row ReadRow(std::string_view line);
/// All rows with something in them; the first is usually the heading.
std::vector<Row> ReadRows(std::string_view text);

}  // namespace Csv
