#include "core/art/FigureTable.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <utility>

#include "core/art/ArtFiles.h"
#include "platform/Folders.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/text/Table.h"

namespace fs = std::filesystem;

namespace {

constexpr float kIdleSeconds = 1.2f;
constexpr float kMoveSeconds = 0.5f;
constexpr float kDieSeconds = 0.6f;
constexpr float kLongestPictureSeconds = 0.1f;

/// The numbers that "1~3,2" stands for; "~" counts up or down.
std::vector<int> Counted(std::string_view text) {
    std::vector<int> numbers;
    for (const std::string_view part : Split(text, ",")) {
        const auto ends = Split(part, "~");
        const int last = Numbers::Int(ends.back());
        const int step = last < Numbers::Int(ends.front()) ? -1 : 1;
        for (int number = Numbers::Int(ends.front()); number != last; number += step) numbers.push_back(number);
        numbers.push_back(last);
    }
    return numbers;
}

/// "AnimatorEvent_Attack@0.5", "AnimatorEvent_PlaySound=Attack_Hit@0.4"
std::vector<ClipCall> ReadCalls(const Table::Row& row, std::string_view column) {
    std::vector<ClipCall> calls;
    for (const std::string& word : row.Words(column)) {
        const std::size_t at = word.find('@');
        if (at == std::string::npos) row.Refuse(column, fmt::format("\"{}\" names no time", word));
        const std::string_view call = std::string_view(word).substr(0, at);
        const std::size_t equals = call.find('=');
        const auto argument = equals == std::string_view::npos ? "" : call.substr(equals + 1);
        calls.push_back(
            {DecimalNumber(word.substr(at + 1)), std::string(call.substr(0, equals)), std::string(argument)});
    }
    if (!std::ranges::is_sorted(calls, {}, &ClipCall::seconds)) row.Refuse(column, "the times go back");
    return calls;
}

/// `drawn` names the pictures: the row itself, or one of redrawn.tsv.
class RowReader {
public:
    RowReader(const Table::Row& row, const Table::Row& drawn)
        : drawn(drawn), look(row.Text("Look")), standing(drawn.Text("Picture")) {}

    std::string Address(const std::string& picture) const { return fmt::format("figure/{}/{}", look, picture); }

    /// Frames are named from the folder of the standing picture.
    std::vector<std::string> Pictures(std::string_view column) const {
        std::vector<std::string> pictures;
        for (const std::string& name : FigureTable::ExpandFrames(drawn.Text(column)))
            pictures.push_back(Address((fs::path(standing).parent_path() / name).lexically_normal().string()));
        return pictures;
    }

    FigureClip Loop(std::string_view column, float seconds) const {
        FigureClip clip{Pictures(column), seconds, {}};
        if (clip.pictures.size() > 1)
            clip.seconds = std::max(seconds, static_cast<float>(clip.pictures.size()) * kLongestPictureSeconds);
        return clip;
    }

private:
    const Table::Row& drawn;
    std::string look;
    std::string standing;
};

Figure ReadFigure(const Table::Row& row, const std::string& address, const Table::Row& drawn) {
    const RowReader reader(row, drawn);
    Figure figure;
    figure.address = address;
    figure.standing = reader.Address(drawn.Text("Picture"));
    figure.idle = reader.Loop("Idle", kIdleSeconds);
    figure.move = drawn.Text("Move") == "=" ? figure.idle : reader.Loop("Move", kMoveSeconds);
    figure.attack = {reader.Pictures("Attack"), row.Decimal("AttackSeconds", 0.1f, 5), ReadCalls(row, "AttackCalls")};
    const float skillSeconds = row.Decimal("SkillSeconds", 0.1f, 5);
    figure.skill = {figure.attack.pictures, skillSeconds, ReadCalls(row, "SkillCalls")};
    figure.secondSkill = {figure.attack.pictures, skillSeconds, ReadCalls(row, "SecondSkillCalls")};
    figure.die = {reader.Pictures("Die"), kDieSeconds, {}};
    figure.portrait = row.Text("Portrait");
    figure.attackType = row.Text("AttackType");
    figure.flies = row.YesNo("Flies");
    figure.size = {row.Decimal("Width", 1, 1000), row.Decimal("Height", 1, 1000)};
    figure.foot = row.Decimal("Foot", 0, 1000);
    return figure;
}

struct Figures {
    std::vector<Figure> all;
    std::map<std::string, const Figure*, std::less<>> byAddress;

    Figures() {
        const fs::path folder = Folders::Assets() / "figures";
        std::map<std::string, Table::Row> redrawn;
        for (const Table::Row& row : Table(folder / "redrawn.tsv")) redrawn.emplace(row.Text("Figure"), row);
        for (const auto& [family, file] :
             {std::pair("monster", "monsters.tsv"), std::pair("hero", "heroes.tsv"), std::pair("ruler", "ruler.tsv")})
            for (const Table::Row& row : Table(folder / file)) {
                const std::string address = fmt::format("{}/{}", family, row.Whole("No", 1, 999));
                all.push_back(ReadFigure(row, address, row));
                if (const auto found = redrawn.find(address); found != redrawn.end())
                    if (Figure newer = ReadFigure(row, address, found->second); FigureTable::IsInstalled(newer))
                        all.back() = std::move(newer);
            }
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

std::string_view FigureTable::FileOf(std::string_view picture) {
    return picture.substr(picture.find('/', picture.find('/') + 1) + 1);
}

bool FigureTable::IsInstalled(const Figure& figure) {
    std::vector<std::string> pictures = {figure.standing};
    for (const FigureClip* clip : {&figure.idle, &figure.move, &figure.attack, &figure.die})
        pictures.insert(pictures.end(), clip->pictures.begin(), clip->pictures.end());
    return std::ranges::none_of(pictures,
                                [](std::string_view picture) { return ArtFiles::Find(FileOf(picture)).empty(); });
}

std::vector<std::string> FigureTable::ExpandFrames(std::string_view pattern) {
    std::vector<std::string> names;
    for (const std::string_view word : SplitFilled(pattern, " ")) {
        const std::size_t open = word.find('[');
        if (open == std::string_view::npos) {
            names.emplace_back(word);
            continue;
        }
        const std::size_t close = word.find(']', open);
        for (const int number : Counted(word.substr(open + 1, close - open - 1)))
            names.push_back(fmt::format("{}{}{}", word.substr(0, open), number, word.substr(close + 1)));
    }
    return names;
}
