/*
 * Turns layer names into levels, which are positions in a list read once from a table. The
 * constructor and the field reader search the same list, but an unknown name gets a warning and a
 * fallback from the one and an error from the other.
 */
#include "platform/draw/SortingLayer.h"

#include <fstream>

#include "platform/Folders.h"
#include "platform/Log.h"

namespace {

constexpr const char* kDefault = "Default";

const std::vector<std::string>& Names() {
    static const std::vector<std::string> names = [] {
        std::vector<std::string> found;
        std::ifstream file(Folders::Assets() / "tables/sorting-layers.txt");
        for (std::string line; std::getline(file, line);)
            if (!line.empty()) found.push_back(line);
        // Guarantees that the fallback finds a level, even when the file can't be read.
        if (std::ranges::find(found, kDefault) == found.end()) found.push_back(kDefault);
        return found;
    }();
    return names;
}

short Find(std::string_view name) {
    const auto found = std::ranges::find(Names(), name);
    return found == Names().end() ? short{-1} : static_cast<short>(found - Names().begin());
}

}  // namespace

SortingLayer::SortingLayer(std::string_view name) : level(Find(name)) {
    if (level >= 0) return;
    Log::Warning("There is no sorting layer \"{}\"", name);
    level = Find(kDefault);
}

void FieldText<SortingLayer>::Read(std::string_view text, SortingLayer& field, FieldContext&) {
    // Checked before constructing, since the constructor would accept the name.
    if (Find(text) < 0) throw FileError("there is no sorting layer \"" + std::string(text) + '"');
    field = SortingLayer(text);
}
