/*
 * Answers what a state allows and to which mode it belongs, from a table that is read at the first
 * question and then kept. Questions that name no state use that of the PlayState instance, or None
 * when there is no instance.
 */
#include "flow/PlayState.h"

#include <bitset>

#include "platform/Folders.h"
#include "platform/object/EnumNames.h"
#include "platform/text/Table.h"

namespace {

// Both sizes count from the last enumerator, so None and Begin have to stay at the end of their
// enums.
constexpr std::size_t kStates = static_cast<std::size_t>(GameState::None) + 1;
constexpr std::size_t kColumns = static_cast<std::size_t>(Play::Begin) + 1;

struct Row {
    std::bitset<kColumns> allowed;
    std::optional<GameStageMode> mode;
};
using States = std::array<Row, kStates>;

States ReadStates() {
    States states;
    std::bitset<kStates> read;
    for (const Table::Row& row : Table(Folders::Assets() / "tables/states.tsv")) {
        const auto state = EnumNames<GameState>::Find(row.Text("State"));
        if (!state) row.Refuse("State", "is no state");
        const auto index = static_cast<std::size_t>(*state);
        for (std::size_t i = 0; i < kColumns; ++i)
            states[index].allowed[i] = row.YesNo(EnumNames<Play>::Of(static_cast<Play>(i)));
        const std::string& mode = row.Text("Mode");
        // A second row for the same state overwrites the first.
        states[index].mode = EnumNames<GameStageMode>::Find(mode);
        // Only the word none may leave a state without a mode; a misspelt mode is refused and
        // can't pass for it.
        if (mode != "none" && !states[index].mode) row.Refuse("Mode", "is no mode");
        read.set(index);
    }
    // A state without a row would silently allow nothing, so the gap is an error.
    if (!read.all()) throw TableError("states.tsv has no row for some states");
    return states;
}

const Row& RowOf(GameState state) {
    // If reading throws, the table counts as not yet made and the next call reads it again.
    static const States states = ReadStates();
    return states[static_cast<std::size_t>(state)];
}

GameState Present() {
    const PlayState* play = PlayState::Instance();
    return play ? play->State() : GameState::None;
}

}  // namespace

bool PlayState::Allows(GameState state, Play what) {
    return RowOf(state).allowed[static_cast<std::size_t>(what)];
}

bool PlayState::Allows(Play what) {
    return Allows(Present(), what);
}

std::optional<GameStageMode> PlayState::Mode() {
    return RowOf(Present()).mode;
}
