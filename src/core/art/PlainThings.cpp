/*
 * Picks a simple drawing for a picture by its file name and draws it as a square. The drawings are
 * the groups of plain.svg, read on the first call and kept under each word of their class. Draw
 * looks for those words in the file name and takes the longest that occurs.
 */
#include "core/art/PlainThings.h"

#include <fmt/format.h>

#include <cmath>
#include <map>
#include <pugixml.hpp>
#include <sstream>
#include <string>

#include "platform/Folders.h"
#include "platform/text/Split.h"

namespace {

struct Thing {
    std::string drawing;
    float pixels = 216;
};

/// Each under the parts of names for which it stands.
const std::map<std::string, Thing>& All() {
    static const auto things = [] {
        std::map<std::string, Thing> read;
        pugi::xml_document document;
        document.load_file((Folders::Assets() / "rooms/plain.svg").c_str());
        const pugi::xml_node svg = document.child("svg");
        for (pugi::xml_node thing : svg.children("g")) {
            // Each drawing is shown alone in a box of its own, where the shift would push it out
            // of sight.
            thing.remove_attribute("transform");  // its place in the file
            std::ostringstream drawing;
            // Goes with every drawing, for its shapes may use gradients from there.
            svg.child("defs").print(drawing, "", pugi::format_raw);
            thing.print(drawing, "", pugi::format_raw);
            for (const std::string_view name : Split(thing.attribute("class").value(), " "))
                read[std::string(name)] = {drawing.str(), thing.attribute("data-size").as_float(216)};
        }
        return read;
    }();
    return things;
}

}  // namespace

Pixels PlainThings::Draw(std::string_view file, float density) {
    std::string_view longest;
    Thing found;
    // With "door" and "trapdoor" both in a name, the longer one wins. Of equally long ones the
    // later in the alphabet does, because of >=. If none occurs, the drawing stays empty and the
    // picture is a transparent square of 216 times the density.
    for (const auto& [name, thing] : All())
        if (name.size() >= longest.size() && file.find(name) != std::string_view::npos) {
            longest = name;
            found = thing;
        }
    const int side = static_cast<int>(std::lround(found.pixels * density));
    return DrawSvg(
        fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 216 216">{}</svg>)svg", found.drawing),
        side, side);
}
