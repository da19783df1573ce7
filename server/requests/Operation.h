#pragma once

#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <vector>

#include "server/requests/Form.h"
#include "server/requests/Reply.h"
#include "server/tables/Language.h"

namespace Server {

struct World;
class Player;

/// A field that an operation expects, and what it may hold.
struct Field {
    enum class Kind { Number, Text };

    std::string_view name;
    Kind kind;
    /// Of the number, or of the text's length in bytes.
    std::int64_t lowest, highest;
    /// What the digest covers when it isn't the number itself.
    std::string (*digested)(int number) = nullptr;
    /// Some scenes of the game don't send it.
    bool isOptional = false;
};

constexpr Field NumberField(std::string_view name, std::int64_t lowest, std::int64_t highest) {
    return {name, Field::Kind::Number, lowest, highest};
}
constexpr Field TextField(std::string_view name, std::int64_t mostBytes) {
    return {name, Field::Kind::Text, 0, mostBytes};
}

/// One request that has passed all checks of its form.
struct Call {
    World& world;
    const Form& form;
    Language language;
    /// Without an account (number 0) in the operations that need none.
    Player& player;
    /// The address that the request came from.
    std::string_view sender;
    /// The same when a game asks again that has heard no answer.
    std::string_view id;
    /// What the operation's `prepare` has made.
    std::string prepared;
};

enum class Access {
    Account,       // only with the right check
    Anybody,       // the form names an account, which may not exist yet
    Registration,  // the form names none
};

/// One operation of the server: a row in its family's table.
struct Operation {
    std::string_view name;
    /// Its own fields in the order in which the digest covers them.
    std::vector<Field> fields;
    Reply (*run)(Call& call);
    Access access = Access::Account;
    /// Slow work that changes nothing. It is done before the operation's turn, while others have theirs.
    std::string (*prepare)(World& world, const Form& form, std::string_view sender) = nullptr;
};

}  // namespace Server
