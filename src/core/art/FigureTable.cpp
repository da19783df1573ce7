/*
 * Turns the rows of the figure files into Figure records and hands them out by address or as a
 * whole list. The first call of Find or All reads all the files, and later calls use what that one
 * has read. The list owns the records and the index only points into it, so what is given out
 * stays good until the program ends.
 */
#include "core/art/FigureTable.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "core/art/FigureDrawing.h"
#include "platform/Folders.h"
#include "platform/text/Table.h"

namespace {

/// "AnimatorEvent_Attack@0.5", "AnimatorEvent_PlaySound=Attack_Hit@0.4"
std::vector<ClipCall> ReadCalls(const Table::Row& row, std::string_view column) {
    std::vector<ClipCall> calls;
    for (const std::string& word : row.Words(column)) {
        const std::size_t at = word.find('@');
        if (at == std::string::npos) row.Refuse(column, fmt::format("\"{}\" names no time", word));
        const std::string_view call = std::string_view(word).substr(0, at);
        const std::size_t equals = call.find('=');
        // Without '=' the method is the whole call, for substr(0, npos) takes everything, and the
        // argument stays empty.
        const auto argument = equals == std::string_view::npos ? "" : call.substr(equals + 1);
        calls.push_back(
            {DecimalNumber(word.substr(at + 1)), std::string(call.substr(0, equals)), std::string(argument)});
    }
    // Equal times pass; only a time smaller than the one before it is refused.
    if (!std::ranges::is_sorted(calls, {}, &ClipCall::seconds)) row.Refuse(column, "the times go back");
    return calls;
}

/// A drawing of that height fits its row.
constexpr float kDrawnHeight = 340;
constexpr float kAverage = 170;  // height of a figure

Figure ReadFigure(const Table::Row& row, std::string_view family) {
    const Vec2 size{row.Decimal("Width", 1, 1000), row.Decimal("Height", 1, 1000)};
    // Halfway between its own height and the average, as a share of the drawn height: 170 gives
    // 0.5, 340 gives 0.75 and 100 about 0.4, where its true share would be 0.29.
    const float scale = (size.y + kAverage) / 2 / kDrawnHeight;
    const float skillSeconds = row.Decimal("SkillSeconds", 0.1f, 5);
    const std::string drawing = fmt::format("{}/{}", family, row.Text("Drawing"));
    return {.address = fmt::format("{}/{}", family, row.Whole("No", 1, 999)),
            .drawing = drawing,
            .standing = fmt::format("figure/{}", drawing),
            .attack = {row.Decimal("AttackSeconds", 0.1f, 5), ReadCalls(row, "AttackCalls")},
            .skill = {skillSeconds, ReadCalls(row, "SkillCalls")},
            .secondSkill = {skillSeconds, ReadCalls(row, "SecondSkillCalls")},
            .attackType = row.Text("AttackType"),
            .flies = row.YesNo("Flies"),
            .size = size,
            .foot = FigureDrawing::kFoot * scale,
            .scale = scale};
}

struct Figures {
    std::vector<Figure> all;
    std::map<std::string, const Figure*, std::less<>> byAddress;

    Figures() {
        // ruler.tsv is read twice, so each of its rows is found both under "ruler/" and under
        // "rival/", with a drawing from the folder of that family.
        for (const auto& [family, file] :
             {std::pair("monster", "monsters.tsv"), std::pair("hero", "heroes.tsv"), std::pair("ruler", "ruler.tsv"),
              std::pair("rival", "ruler.tsv"), std::pair("other", "others.tsv")})
            for (const Table::Row& row : Table(Folders::Assets() / "figures" / file))
                all.push_back(ReadFigure(row, family));
        // Only after all rows are in, for a growing vector moves its elements and would leave
        // earlier pointers dangling. Of two rows with one address the first is found, though All
        // has both.
        for (const Figure& figure : all) byAddress.emplace(figure.address, &figure);
    }
};

const Figures& Loaded() {
    static const Figures figures;
    return figures;
}

}  // namespace

const Figure* FigureTable::Find(std::string_view address) {
    const auto found = Loaded().byAddress.find(address);
    return found == Loaded().byAddress.end() ? nullptr : found->second;
}

const std::vector<Figure>& FigureTable::All() {
    return Loaded().all;
}
