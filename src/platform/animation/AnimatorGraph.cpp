/*
 * Turns the XML text of an animation into a graph of states, ways and starting values. Load()
 * looks a name up among the graphs already read and on a miss gives the file's text to Read(),
 * which runs a GraphReader over it. The reader fills one graph from the root's children in their
 * order, and checks the names used by the ways only when all of them have been read. The small
 * helpers throw FileError without a place; the reader adds file name and line. Any error ends the
 * reading, so no half-filled graph gets out.
 */
#include "platform/animation/AnimatorGraph.h"

#include <fmt/format.h>

#include <algorithm>
#include <fstream>
#include <optional>
#include <pugixml.hpp>

#include "platform/Folders.h"
#include "platform/object/EnumNames.h"
#include "platform/text/Numbers.h"

namespace {

// Knows nothing of the place in the file: GraphReader::Read() catches the error and throws it
// again with file and line.
float ReadNumber(std::string_view text) {
    if (const auto value = Numbers::TryFloat(text)) return *value;
    throw FileError(fmt::format("\"{}\" is no number", text));
}

template <class E>
E ReadName(std::string_view text) {
    if (const auto value = EnumNames<E>::Find(text)) return *value;
    throw FileError(fmt::format("unknown value \"{}\"", text));
}

// Makes a misspelt attribute an error; otherwise it would be passed over and the default used in
// its place.
void AllowOnly(std::initializer_list<std::string_view> names, const pugi::xml_node& node) {
    for (const auto attribute : node.attributes())
        if (std::ranges::find(names, std::string_view(attribute.name())) == names.end())
            throw FileError(fmt::format("unknown attribute \"{}\"", attribute.name()));
}

/// "0:0 0.3:1": times and values.
std::vector<ClipCurve::Key> ReadKeys(std::string_view text) {
    std::vector<ClipCurve::Key> keys;
    for (const std::string_view word : Words(text)) {
        const auto colon = word.find(':');
        if (colon == std::string_view::npos) throw FileError(fmt::format("\"{}\" is no time:value", word));
        keys.push_back({ReadNumber(word.substr(0, colon)), ReadNumber(word.substr(colon + 1))});
        // ClipCurve::At() divides by the distance between neighbouring times and takes the first
        // key that lies later, so equal or falling times can't be allowed: "0:0 0.3:1" passes,
        // "0:0 0:1" throws.
        if (keys.size() > 1 && keys.back().at <= keys[keys.size() - 2].at) throw FileError("the times must rise");
    }
    return keys;
}

/// A curve's value by its attribute: "scaleX" is Value::ScaleX.
std::optional<ClipCurve::Value> ValueNamed(std::string name) {
    // Shifts a small letter to its capital, so "alpha" becomes "Alpha". An attribute that is
    // already written "ScaleX" turns into "3caleX" and is refused as unknown.
    name[0] = static_cast<char>(name[0] - 'a' + 'A');
    return EnumNames<ClipCurve::Value>::Find(name);
}

// One element can hold several curves, one for each attribute besides "of" and "ease": x="0:0 1:2"
// alpha="0:1 1:0" gives two. What they share is read before the loop, so the order of the
// attributes doesn't matter.
void ReadCurves(const pugi::xml_node& node, Clip& clip) {
    ClipCurve common;
    common.of = node.attribute("of").value();
    if (const auto ease = node.attribute("ease")) common.ease = ReadName<Ease>(ease.value());
    for (const auto attribute : node.attributes()) {
        const std::string name = attribute.name();
        if (name == "of" || name == "ease") continue;
        const auto value = ValueNamed(name);
        if (!value) throw FileError(fmt::format("unknown attribute \"{}\"", name));
        ClipCurve& curve = clip.curves.emplace_back(common);
        curve.value = *value;
        curve.keys = ReadKeys(attribute.value());
    }
}

class GraphReader {
public:
    // Keeps only a reference to the text, which must outlive the reader; the file name is for
    // messages alone.
    GraphReader(const std::string& xmlText, std::string newFileName)
        : text(xmlText), fileName(std::move(newFileName)) {}

    std::shared_ptr<const AnimatorGraph> Read() {
        pugi::xml_document document;
        if (const auto result = document.load_string(text.c_str()); !result) Fail(result.offset, result.description());
        // The root element's own name isn't looked at. Stray text between the elements arrives as
        // a node with an empty name and ends as an unknown element, whereas XML comments are
        // dropped by the parser.
        for (const pugi::xml_node node : document.document_element()) {
            try {
                ReadNode(node);
            } catch (const FileError& error) {
                // The place is that of the root's child, so an error in a curve or event is
                // reported at the line where its state begins.
                Fail(node.offset_debug(), error.what());
            }
        }
        if (graph->states.empty()) Fail(0, "there is no state");
        // Has to wait until here because a way may name states, values and triggers that are
        // declared below it. CheckNames() calls Fail() itself with the offset kept for that way,
        // so it needs no catch.
        for (const auto& [transition, offset] : offsets) CheckNames(graph->transitions[transition], offset);
        return graph;
    }

private:
    [[noreturn]] void Fail(std::ptrdiff_t offset, const std::string& what) const {
        const auto line = 1 + std::count(text.begin(), text.begin() + std::max<std::ptrdiff_t>(offset, 0), '\n');
        throw FileError(fmt::format("{}:{}: {}", fileName, line, what));
    }

    void ReadNode(const pugi::xml_node& node) {
        const std::string_view kind = node.name();
        const std::string name = node.attribute("name").value();
        if (kind == "state") {
            ReadState(node, name);
        } else if (kind == "go") {
            // Must come before ReadTransition(): the size is then the index of the way about to be
            // added. An index stays right when the vector grows, a pointer would not.
            offsets.emplace_back(graph->transitions.size(), node.offset_debug());
            ReadTransition(node);
        } else if (kind == "trigger") {
            AllowOnly({"name"}, node);
            graph->triggers.insert(name);
            // A trigger is a value too, starting at 0, so conditions look in one map for both; the
            // set beside it only tells which names are triggers.
            graph->values[name] = 0;
        } else if (kind == "value") {
            AllowOnly({"name", "is"}, node);
            // Declared twice, a name keeps the later number.
            graph->values[name] = node.attribute("is") ? ReadNumber(node.attribute("is").value()) : 0;
        } else {
            throw FileError(fmt::format("unknown element <{}>", kind));
        }
    }

    void ReadState(const pugi::xml_node& node, const std::string& name) {
        AllowOnly({"name", "countsAs", "clip", "speed", "seconds", "loops"}, node);
        // The reference stays good to the end of the method, since nothing below adds another
        // state.
        AnimatorState& state = graph->states.emplace_back();
        state.name = name;
        state.countsAs = node.attribute("countsAs").value();
        state.figureClip = node.attribute("clip").value();
        state.speed = node.attribute("speed").value();
        // Checked at once, unlike the names in the ways, so a value must stand above the states
        // whose speed it scales.
        if (!state.speed.empty() && !graph->values.contains(state.speed))
            throw FileError(fmt::format("there is no value \"{}\" yet", state.speed));
        Clip& clip = state.ownClip;
        if (const auto seconds = node.attribute("seconds")) clip.seconds = ReadNumber(seconds.value());
        clip.loops = node.attribute("loops").as_bool();
        for (const pugi::xml_node child : node) {
            const std::string_view kind = child.name();
            if (kind == "curve")
                ReadCurves(child, clip);
            else if (kind == "event")
                clip.events.push_back({ReadNumber(child.attribute("at").value()), child.attribute("call").value(),
                                       child.attribute("with").value()});
            else
                throw FileError(fmt::format("unknown element <{}>", kind));
        }
    }

    void ReadTransition(const pugi::xml_node& node) {
        AllowOnly({"from", "to", "when", "atEnd", "seconds"}, node);
        AnimatorTransition& transition = graph->transitions.emplace_back();
        // Without "from" the list stays empty, which means every state.
        for (const std::string_view state : Words(node.attribute("from").value())) transition.from.emplace_back(state);
        transition.to = node.attribute("to").value();
        transition.atEnd = node.attribute("atEnd").as_bool();
        if (const auto seconds = node.attribute("seconds")) transition.seconds = ReadNumber(seconds.value());
        for (const std::string_view word : Words(node.attribute("when").value())) {
            // A leading "!" asks for the value to be unset: "!ready" becomes the name "ready" with
            // wanted = false, "ready" stays whole with wanted = true.
            const bool wanted = word.front() != '!';
            transition.when.push_back({std::string(word.substr(wanted ? 0 : 1)), wanted});
        }
        // With neither of them the way would have nothing to wait for.
        if (transition.when.empty() && !transition.atEnd) throw FileError("a way needs \"when\" or \"atEnd\"");
    }

    void CheckNames(AnimatorTransition& transition, std::ptrdiff_t offset) const {
        // A copy, so that the target can be checked in the same loop without being added to the
        // way's own list.
        auto states = transition.from;
        states.push_back(transition.to);
        for (const std::string& state : states)
            if (!graph->Find(state)) Fail(offset, fmt::format("there is no state \"{}\"", state));
        for (const auto& condition : transition.when) {
            if (!graph->values.contains(condition.name))
                Fail(offset, fmt::format("there is no value or trigger \"{}\"", condition.name));
            // Found out here and not in ReadTransition(), where a trigger declared further down
            // would still be unknown. A trigger asked for with "!" counts as well.
            if (graph->triggers.contains(condition.name)) transition.onTrigger = true;
        }
    }

    const std::string& text;
    std::string fileName;
    // Can be changed only while it is being read; Read() hands it out as const.
    std::shared_ptr<AnimatorGraph> graph = std::make_shared<AnimatorGraph>();
    std::vector<std::pair<std::size_t, std::ptrdiff_t>> offsets;  // of each transition, for its errors
};

}  // namespace

// Goes by the state's own name and not by `countsAs`; of two states with one name the first is
// found. The pointer leads into `states` and is good only as long as the graph lives.
const AnimatorState* AnimatorGraph::Find(std::string_view state) const {
    const auto found = std::ranges::find(states, state, &AnimatorState::name);
    return found == states.end() ? nullptr : &*found;
}

bool AnimatorGraph::IsSpeed(std::string_view value) const {
    return std::ranges::find(states, value, &AnimatorState::speed) != states.end();
}

// Opens no file: the name only appears in error messages.
std::shared_ptr<const AnimatorGraph> AnimatorGraph::Read(const std::string& xml, const std::string& fileName) {
    return GraphReader(xml, fileName).Read();
}

std::shared_ptr<const AnimatorGraph> AnimatorGraph::Load(std::string_view name) {
    static std::map<std::string, std::shared_ptr<const AnimatorGraph>, std::less<>> known;
    if (const auto found = known.find(name); found != known.end()) return found->second;
    const auto file = Folders::Assets() / "animations" / fmt::format("{}.xml", name);
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw FileError(fmt::format("there is no animation \"{}\"", name));
    const std::string xml{std::istreambuf_iterator<char>(stream), {}};
    // The right side is evaluated first, so when Read() throws, nothing is entered and the next
    // call tries the file again.
    return known[std::string(name)] = Read(xml, file.string());
}
