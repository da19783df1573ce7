/*
 * Splits text into lines and each line into cells, in one pass with a flag for being inside
 * quotation marks. Lines are split first, so a quoted cell can't span two.
 */
#include "platform/text/Csv.h"

#include "platform/text/Split.h"

namespace Csv {

Row ReadRow(std::string_view line) {
    Row cells(1);
    bool quoted = false;
    for (std::size_t i = 0; i < line.size(); ++i) {
        if (line[i] == '"') {
            // Inside quotes a doubled mark stands for one: "a,""b""" gives the single cell a,"b".
            const bool doubled = quoted && i + 1 < line.size() && line[i + 1] == '"';
            if (doubled) {
                cells.back() += line[++i];
            } else {
                quoted = !quoted;
            }
        } else if (line[i] == ',' && !quoted) {
            cells.emplace_back();
        } else {
            cells.back() += line[i];
        }
    }
    return cells;
}

std::vector<Row> ReadRows(std::string_view text) {
    std::vector<Row> rows;
    for (const auto line : SplitFilled(text, "\n")) {
        const auto content = line.ends_with('\r') ? line.substr(0, line.size() - 1) : line;
        if (!content.empty()) rows.push_back(ReadRow(content));
    }
    return rows;
}

}  // namespace Csv
