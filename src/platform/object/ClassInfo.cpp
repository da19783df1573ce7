/*
 * Registers component classes, so that components can be made, and their methods called, by name.
 * Enrol enters a ClassInfo under its name and its type. AddTo makes a component and links it to
 * its object and its ClassInfo; CallByName follows that link back to find the method.
 */
#include "platform/object/ClassInfo.h"

#include <algorithm>
#include <map>
#include <typeindex>

#include "platform/object/SceneObject.h"

namespace {

std::map<std::string_view, std::unique_ptr<ClassInfo>>& ByName() {
    // Made at the first call, so classes can enrol while other static objects are still being set
    // up, in whatever order. This map owns the entries. Its keys are views, so the text of each
    // name has to live as long as its entry.
    static std::map<std::string_view, std::unique_ptr<ClassInfo>> classes;
    return classes;
}

std::map<std::type_index, const ClassInfo*>& ByType() {
    static std::map<std::type_index, const ClassInfo*> classes;
    return classes;
}

}  // namespace

ClassInfo::ClassInfo(std::string_view className, const std::type_info& newType, std::unique_ptr<Component> (*newMake)(),
                     bool newHasFrame, bool newCreatedLast, std::vector<ClassMember> newMembers)
    : name(className),
      type(&newType),
      make(newMake),
      hasFrame(newHasFrame),
      createdLast(newCreatedLast),
      members(std::move(newMembers)) {}

void ClassInfo::Enrol(std::unique_ptr<ClassInfo> info) {
    // Has to come first: the next line moves info away.
    ByType()[*info->type] = info.get();
    ByName()[info->name] = std::move(info);
}

const ClassMember* ClassInfo::FindMember(std::string_view memberName) const {
    const auto found = std::ranges::find(members, memberName, &ClassMember::name);
    return found == members.end() ? nullptr : &*found;
}

Component& ClassInfo::AddTo(SceneObject& object) const {
    auto component = make();
    // The links are set before the object takes ownership. The returned reference stays good when
    // the list grows, since only the pointers in it move.
    component->object = &object;
    component->info = this;
    component->hasFrame = hasFrame;
    object.components.push_back(std::move(component));
    return *object.components.back();
}

const ClassInfo* ClassInfo::Find(std::string_view className) {
    const auto found = ByName().find(className);
    return found == ByName().end() ? nullptr : found->second.get();
}

const ClassInfo* ClassInfo::Find(const std::type_info& type) {
    const auto found = ByType().find(type);
    return found == ByType().end() ? nullptr : found->second;
}

const ClassInfo* ClassInfo::Find(const Component& component) {
    return component.info;
}

std::vector<const ClassInfo*> ClassInfo::All() {
    // In the order of their names, as the map keeps them.
    std::vector<const ClassInfo*> all;
    for (const auto& [name, info] : ByName()) all.push_back(info.get());
    return all;
}

bool CallByName(Component& component, std::string_view method, std::string_view argument) {
    const ClassInfo* info = ClassInfo::Find(component);
    const ClassMember* member = info ? info->FindMember(method) : nullptr;
    // An unknown method and a member that can't be called both give false; nothing has run then.
    if (!member || !member->call) return false;
    member->call(component, argument);
    return true;
}

namespace scene_component {

SceneObject& NoContext::Object() const {
    throw FileError("a call by name takes no object");
}
SceneObject& NoContext::FindObject(std::string_view) const {
    // Object throws, so this never returns.
    return Object();
}
void NoContext::Later(std::function<void()>) {
    // Throws as well, so that the function isn't dropped unnoticed.
    Object();
}

}  // namespace scene_component
