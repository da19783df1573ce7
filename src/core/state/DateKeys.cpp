/*
 * Spreads a moment over six whole numbers in the player's store and puts it together again. One
 * table pairs each key ending with its part of the date, so reading, writing and deleting cover
 * the same keys.
 */
#include "core/state/DateKeys.h"

#include <array>

#include "platform/store/Store.h"

namespace {

struct Part {
    std::string_view ending;
    int Dates::Parts::* value;
};

constexpr std::array<Part, 6> kParts{{{".Year", &Dates::Parts::year},
                                      {".Month", &Dates::Parts::month},
                                      {".Day", &Dates::Parts::day},
                                      {".Hour", &Dates::Parts::hour},
                                      {".Minute", &Dates::Parts::minute},
                                      {".Second", &Dates::Parts::second}}};

std::string Key(std::string_view beginning, std::string_view ending) {
    return std::string(beginning).append(ending);
}

}  // namespace

namespace DateKeys {

// Gives zeros for keys that aren't stored, which is no real date, so ask Has first.
Dates::Parts Read(std::string_view beginning) {
    Dates::Parts parts;
    for (const auto& part : kParts) parts.*part.value = Store::Player().GetInt(Key(beginning, part.ending));
    return parts;
}

void Write(std::string_view beginning, DateTime moment) {
    const Store::Transaction together(Store::Player());
    const auto parts = Dates::ToParts(moment);
    for (const auto& part : kParts) Store::Player().SetInt(Key(beginning, part.ending), parts.*part.value);
}

// The year stands for all six, because Write and Delete handle them together in one transaction.
bool Has(std::string_view beginning) {
    return Store::Player().Has(Key(beginning, ".Year"));
}

void Delete(std::string_view beginning) {
    const Store::Transaction together(Store::Player());
    for (const auto& part : kParts) Store::Player().Delete(Key(beginning, part.ending));
}

}  // namespace DateKeys
