/*
 * Builds trees of objects from XML scenes and templates. A Builder walks the elements in file
 * order: an object becomes a child, a class name adds a component, and other names build a
 * template in place. Each use of a file has its own values and names and a link to the use around
 * it, through which references are looked up outwards. Steps that need the whole tree are put off
 * until Finish. Faults inside elements get file and line, and are then logged or, in strict mode,
 * thrown.
 */
#include "platform/assets/SceneFile.h"

#include <algorithm>
#include <cctype>
#include <deque>
#include <fstream>
#include <iterator>
#include <pugixml.hpp>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/assets/Placement.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/ObjectLife.h"

namespace fs = std::filesystem;

namespace {

bool isStrict = false;

/// One file, read once for the whole run.
struct Document {
    std::string address;  // "templates/gold-button.xml"
    // Kept beside the parsed form, because pugixml's offsets are turned into line numbers by
    // counting here.
    std::string text;
    pugi::xml_document xml;

    int LineOf(std::ptrdiff_t offset) const {
        return 1 + static_cast<int>(std::count(
                       text.begin(), text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(text)), '\n'));
    }
};

fs::path PathOf(std::string_view folder, std::string_view name) {
    return Folders::Assets() / folder / (std::string(name) + ".xml");
}

const Document& Open(std::string_view folder, std::string_view name) {
    // Nodes are mere handles into their document, so these stay for the whole run; a file changed
    // after its first use isn't read again.
    static std::map<std::string, std::unique_ptr<Document>> opened;
    const std::string address = fmt::format("{}/{}.xml", folder, name);
    // This makes an empty slot for a new file. Failures erase it and only a parsed document fills
    // it, so a file that failed is tried anew by the next call.
    auto& document = opened[address];
    if (document) return *document;
    std::ifstream file(PathOf(folder, name), std::ios::binary);
    if (!file) {
        opened.erase(address);
        throw FileError(address + ": there is no such file");
    }
    auto fresh = std::make_unique<Document>();
    fresh->address = address;
    fresh->text.assign(std::istreambuf_iterator<char>(file), {});
    const auto result = fresh->xml.load_buffer(fresh->text.data(), fresh->text.size());
    if (!result) {
        const std::string fault = fmt::format("{}:{}: {}", address, fresh->LineOf(result.offset), result.description());
        opened.erase(address);
        throw FileError(fault);
    }
    document = std::move(fresh);
    return *document;
}

std::vector<std::string> NamesIn(std::string_view folder) {
    std::vector<std::string> names;
    for (const auto& entry : fs::directory_iterator(Folders::Assets() / folder))
        if (entry.path().extension() == ".xml") names.push_back(entry.path().stem());
    // A directory is listed in no particular order.
    std::ranges::sort(names);
    return names;
}

/// One use of a file: its values, its top object, and the file that uses it.
struct Use {
    const Document& document;
    // A template's defaults, overwritten by what its user gives. A scene has none, so a {name} in
    // it is a fault.
    std::map<std::string, std::string, std::less<>> values;
    Use* outer = nullptr;
    // The root of a scene, or the one object of a template; null until that object exists.
    SceneObject* top = nullptr;
    SceneObject* slot = nullptr;  // where the children of an instance go
    // In file order, so the first of two equal names is found. The top object of an instance
    // stands both here and in the list of its own file.
    std::vector<SceneObject*> placed;

    /// What stands in the file itself comes before what its templates hold.
    SceneObject* Find(std::string_view name) const {
        const auto found = std::ranges::find(placed, name, &SceneObject::name);
        return found != placed.end() ? *found : top->FindBelow(name);
    }

    /// The text with each {name} replaced.
    std::string Fill(std::string_view text) const {
        std::string filled;
        // With count = 3, "Buy {count}x" adds "Buy ", then "3", and goes on with "x". What was
        // filled in isn't searched again, so braces inside a value stay.
        while (true) {
            const std::size_t open = text.find('{');
            const std::size_t close = text.find('}', open);
            filled += text.substr(0, open);
            if (open == std::string_view::npos || close == std::string_view::npos) return filled;
            const auto value = values.find(text.substr(open + 1, close - open - 1));
            if (value == values.end())
                throw FileError("nothing fills " + std::string(text.substr(open, close - open + 1)));
            filled += value->second;
            text.remove_prefix(close + 1);
        }
    }
};

// Serves one build: Finish has to follow the building, while the uses and contexts still exist.
class Builder {
public:
    void BuildScene(const Document& document, SceneObject& root) {
        Use& use = uses.emplace_back(document);
        use.top = &root;
        const pugi::xml_node scene = document.xml.child("scene");
        // Without strict mode the missing element is only logged, and the loop below then finds no
        // children.
        At(use, scene, [&] {
            if (!scene) throw FileError("a scene file begins with <scene>");
        });
        for (const pugi::xml_node element : scene.children()) Build(use, element, root);
    }

    // The values must be filled already, since names in braces mean something else inside the
    // template.
    Use& BuildTemplate(std::string_view name, SceneObject& parent, const Templates::Values& values, Use* outer) {
        const Document& document = Open("templates", name);
        const pugi::xml_node head = document.xml.child("template");
        Use& use = uses.emplace_back(document);
        use.outer = outer;
        // The attributes of <template> are at once its list of parameters and their defaults: with
        // label="OK" it takes a label and nothing else.
        for (const pugi::xml_attribute attribute : head.attributes()) use.values[attribute.name()] = attribute.value();
        for (const auto& [key, value] : values) {
            if (!use.values.contains(key)) throw FileError(fmt::format("{} takes no {}", name, key));
            use.values[key] = value;
        }
        const pugi::xml_node body = head.first_child();
        if (!body || body.next_sibling()) throw FileError(document.address + ": a template holds one object");
        Build(use, body, parent);
        // Also reached when the body failed and was only logged; callers use the top without a
        // test.
        if (!use.top) throw FileError(document.address + ": a template's top is an object");
        return use;
    }

    /// References and calls are bound when everything exists.
    void Finish() {
        // By index, because a step may add further steps and so move the list. At takes its step
        // by value, which keeps the running one whole.
        for (std::size_t i = 0; i < laterSteps.size(); ++i)
            At(*laterSteps[i].use, laterSteps[i].element, laterSteps[i].step);
    }

private:
    struct Context final : FieldContext {
        Context(Builder& newBuilder, Use& newUse, pugi::xml_node newElement, SceneObject& newObject)
            : builder(newBuilder), use(newUse), element(newElement), object(newObject) {}

        SceneObject& Object() const override { return object; }

        SceneObject& FindObject(std::string_view text) const override {
            const std::string_view path = text.starts_with('#') ? text.substr(1) : text;
            const std::size_t slash = path.find('/');
            const std::string_view name = path.substr(0, slash);
            // For "panel/button", the nearest use that knows a panel with a button below it wins.
            // A panel without one doesn't end the search; it goes on in the file outside.
            for (const Use* from = &use; from; from = from->outer) {
                SceneObject* found = from->Find(name);
                if (found && slash != std::string_view::npos) found = found->Find(path.substr(slash + 1));
                if (found) return *found;
            }
            throw FileError("there is no object \"" + std::string(text) + '"');
        }

        void Later(std::function<void()> step) override {
            // Use and element go along, so that a fault in Finish still names its line.
            builder.laterSteps.push_back({&use, element, std::move(step)});
        }

        Builder& builder;
        Use& use;
        pugi::xml_node element;
        SceneObject& object;
    };

    struct LaterStep {
        Use* use;
        pugi::xml_node element;
        std::function<void()> step;
    };

    /// Adds file and line to what goes wrong in the step.
    template <class Step>
    void At(const Use& use, pugi::xml_node element, Step step) {
        try {
            step();
        } catch (const std::exception& fault) {  // also from a table that the element needs
            const std::string_view said = fault.what();
            // A message that names an XML file already has its place, as when a strict fault
            // passes through the outer elements; those don't add theirs.
            const bool isPlaced = said.find(".xml") != std::string_view::npos;
            const std::string text = isPlaced ? std::string(said)
                                              : fmt::format("{}:{}: {}", use.document.address,
                                                            use.document.LineOf(element.offset_debug()), said);
            // Otherwise the fault ends here, and the elements after this one are still built.
            if (isStrict) throw FileError(text);
            Log::Error("{}", text);
        }
    }

    void Build(Use& use, pugi::xml_node element, SceneObject& parent) {
        const std::string_view name = element.name();
        At(use, element, [&] {
            if (name == "object")
                BuildObject(use, element, parent);
            else if (!name.empty() && std::isupper(static_cast<unsigned char>(name[0])))
                BuildComponent(use, element, parent);
            else
                BuildInstance(use, element, parent);
        });
    }

    void BuildObject(Use& use, pugi::xml_node element, SceneObject& parent) {
        SceneObject& object = parent.AddChild("object");
        // Before the attributes and children, whose references may already search from the top.
        if (!use.top) use.top = &object;
        Placement placement;
        for (const pugi::xml_attribute attribute : element.attributes()) {
            if (Placement::IsAttribute(attribute.name()))
                placement.Set(attribute.name(), use.Fill(attribute.value()));
            else if (std::string_view(attribute.name()) == "slot")
                use.slot = &object;
            else
                throw FileError(fmt::format("an object has no {}", attribute.name()));
        }
        // Before the children: a child that fills its parent reads the parent's size while it is
        // being built.
        Place(placement, use, element, object);
        for (const pugi::xml_node child : element.children()) Build(use, child, object);
    }

    void BuildComponent(Use& use, pugi::xml_node element, SceneObject& object) {
        const ClassInfo* info = ClassInfo::Find(element.name());
        if (!info) throw FileError(fmt::format("unknown class {}", element.name()));
        Component& component = info->AddTo(object);
        // Kept until the builder ends, so a setter may still refer to it in a step for later.
        Context& context = contexts.emplace_back(*this, use, element, object);
        for (const pugi::xml_attribute attribute : element.attributes()) {
            const std::string_view pattern = attribute.value();
            const std::string text = use.Fill(pattern);
            if (text.empty() && !pattern.empty()) continue;  // a template's value that was left open
            // Each field has its own guard, so without strict mode a bad one is logged and the
            // others are still set.
            At(use, element, [&] {
                const ClassMember* member = info->FindMember(attribute.name());
                // A member that can't be set counts as unknown.
                if (!member || !member->set)
                    throw FileError(fmt::format("{} has no field {}", info->Name(), attribute.name()));
                member->set(component, text, context);
            });
        }
        if (element.first_child()) throw FileError("a component has no children");
    }

    void BuildInstance(Use& use, pugi::xml_node element, SceneObject& parent) {
        Placement placement;
        // An instance is called after its template unless a name attribute replaces this below.
        placement.Set("name", element.name());
        Templates::Values values;
        for (const pugi::xml_attribute attribute : element.attributes()) {
            // Attributes of placement stay with the instance, so a template can't receive a value
            // called "size" or "at".
            if (Placement::IsAttribute(attribute.name()))
                placement.Set(attribute.name(), use.Fill(attribute.value()));
            else
                values[attribute.name()] = use.Fill(attribute.value());
        }
        const Use& instance = BuildTemplate(element.name(), parent, values, &use);
        if (!use.top) {  // this file's own top is an instance of another: its slot serves for both
            use.top = instance.top;
            use.slot = instance.slot;
        }
        // Comes after the template's own placement: what the instance sets wins, and the rest
        // stays as the template has it. The name is always replaced.
        Place(placement, use, element, *instance.top);
        // Built with this file's use, not the template's, so their braces and references mean what
        // they mean here.
        for (const pugi::xml_node child : element.children())
            Build(use, child, instance.slot ? *instance.slot : *instance.top);
    }

    void Place(const Placement& placement, Use& use, pugi::xml_node element, SceneObject& object) {
        use.placed.push_back(&object);
        Context context(*this, use, element, object);
        placement.ApplyTo(object, context);
    }

    // Deques, because adding to their end leaves existing elements where they are; contexts, later
    // steps and outer links point into them.
    std::deque<Use> uses;
    std::deque<Context> contexts;
    std::vector<LaterStep> laterSteps;
};

}  // namespace

void SceneFile::SetStrict(bool strict) {
    isStrict = strict;
}

bool SceneFile::SceneExists(std::string_view name) {
    return fs::exists(PathOf("scenes", name));
}
std::vector<std::string> SceneFile::SceneNames() {
    return NamesIn("scenes");
}

void SceneFile::BuildScene(std::string_view name, SceneObject& root) {
    try {
        Builder builder;
        builder.BuildScene(Open("scenes", name), root);
        builder.Finish();
    } catch (const FileError& fault) {
        if (isStrict) throw;
        Log::Error("{}", fault.what());
    }
}

// Unlike BuildScene this throws even without strict mode if the file is missing or gives no top,
// since there would be no object to return.
SceneObject& SceneFile::BuildTemplate(std::string_view name, SceneObject& parent, const Templates::Values& values) {
    Builder builder;
    SceneObject& object = *builder.BuildTemplate(name, parent, values, nullptr).top;
    builder.Finish();
    return object;
}

SceneObject& Templates::Create(std::string_view name, SceneObject& parent, const Values& values) {
    SceneObject& object = SceneFile::BuildTemplate(name, parent, values);
    // Only after the build has finished, so that components wake with their references bound.
    ObjectLife::Wake(object);
    return object;
}

bool Templates::Exists(std::string_view name) {
    return fs::exists(PathOf("templates", name));
}
std::vector<std::string> Templates::Names() {
    return NamesIn("templates");
}

void FieldText<TemplateName>::Read(std::string_view text, TemplateName& field, FieldContext&) {
    // Checked while the file is read, so a wrong name is reported with its line and not at the
    // first use of the template.
    if (!Templates::Exists(text)) throw FileError("there is no template \"" + std::string(text) + '"');
    field = TemplateName(std::string(text));
}
