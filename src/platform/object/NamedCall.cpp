/*
 * Finds the component that a call named in a file is meant for, and makes the call. Reading checks
 * class and method at once, but the receiver is looked up at first use and then kept.
 */
#include "platform/object/NamedCall.h"

#include "platform/Log.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Scenes.h"

namespace {

// Depth first, an object's own components before its children. Hidden components count too; the
// class must match exactly.
Component* FindBelow(const SceneObject& object, const ClassInfo* wanted) {
    for (const auto& component : object.Components())
        if (!component->IsGone() && ClassInfo::Find(*component) == wanted) return component.get();
    for (SceneObject* child : object.Children())
        if (Component* found = FindBelow(*child, wanted)) return found;
    return nullptr;
}

Component* FindNearest(const SceneObject* from, const ClassInfo* wanted) {
    for (const SceneObject* object = from; object; object = object->Parent())
        if (Component* found = FindBelow(*object, wanted)) return found;
    // Reached when no parent's tree has one, or at once when the starting object is gone.
    Component* found = FindBelow(Scenes::Root(), wanted);
    return found ? found : FindBelow(Scenes::PersistentRoot(), wanted);
}

}  // namespace

bool NamedCall::HasReceiver() const {
    // A receiver that has been destroyed reads as empty, so the next use searches again.
    if (!receiver) receiver = FindNearest(from.Get(), ClassInfo::Find(className));
    return bool(receiver);
}

void NamedCall::operator()() const {
    if (HasReceiver())
        CallByName(*receiver, method, argument);
    else
        Log::Warning("Nothing here takes {}.{}", className, method);
}

void FieldText<NamedCall>::Read(std::string_view text, NamedCall& field, FieldContext& context) {
    const std::size_t dot = text.find('.');
    const std::size_t bracket = text.find('(');
    if (dot == std::string_view::npos) throw FileError("\"" + std::string(text) + "\" should be Class.Method");
    field.from = &context.Object();
    field.className = text.substr(0, dot);
    // In "ItemBagManager.Btn_Selected(All)" the dot is at 14 and the bracket at 27: the method
    // takes 27 - 14 - 1 = 12 characters, the argument 32 - 27 - 2 = 3.
    field.method = text.substr(dot + 1, bracket == std::string_view::npos ? bracket : bracket - dot - 1);
    if (bracket != std::string_view::npos) field.argument = text.substr(bracket + 1, text.size() - bracket - 2);
    const ClassInfo* info = ClassInfo::Find(field.className);
    if (!info) throw FileError("unknown class " + field.className);
    const ClassMember* member = info->FindMember(field.method);
    if (!member || !member->call) throw FileError(field.className + " has no method " + field.method);
}

void CallAll(std::vector<NamedCall> calls) {
    for (const NamedCall& call : calls) call();
}
