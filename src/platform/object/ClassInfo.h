#pragma once

#include <memory>
#include <span>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "platform/object/Component.h"
#include "platform/object/FieldText.h"

/// One field that files may set, or one method that files, buttons and clip events may call by name.
struct ClassMember {
    std::string_view name;
    void (*set)(Component&, std::string_view text, FieldContext&) = nullptr;
    void (*call)(Component&, std::string_view argument) = nullptr;
};

/// What files may know of a component class. Enrolled with SCENE_COMPONENT.
class ClassInfo {
public:
    ClassInfo(std::string_view className, const std::type_info& type, std::unique_ptr<Component> (*make)(),
              bool hasFrame, bool createdLast, std::vector<ClassMember> members);

    std::string_view Name() const { return name; }
    /// Asked for by `static constexpr bool kCreatedLast = true;` in the class: created after all others of its scene.
    bool IsCreatedLast() const { return createdLast; }
    const ClassMember* FindMember(std::string_view memberName) const;
    /// Adds a component whose OnCreate is still to come.
    Component& AddTo(SceneObject& object) const;

    static const ClassInfo* Find(std::string_view className);
    static const ClassInfo* Find(const std::type_info& type);
    static const ClassInfo* Find(const Component& component);
    static std::vector<const ClassInfo*> All();

    template <class T>
    static const ClassInfo* Of() {
        static const ClassInfo* const info = Find(typeid(T));
        return info;
    }

    template <class T>
    static bool Enrol(std::string_view className, std::vector<ClassMember> members) {
        constexpr bool hasFrame = !std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>;
        Enrol(std::make_unique<ClassInfo>(
            className, typeid(T), +[]() -> std::unique_ptr<Component> { return std::make_unique<T>(); }, hasFrame,
            requires { T::kCreatedLast; }, std::move(members)));
        return true;
    }

private:
    static void Enrol(std::unique_ptr<ClassInfo> info);

    std::string_view name;
    const std::type_info* type;
    std::unique_ptr<Component> (*make)();
    bool hasFrame;
    bool createdLast;
    std::vector<ClassMember> members;
};

/// Calls a method by name, with the text as its argument if it takes one. False when the component has none of that
/// name.
bool CallByName(Component& component, std::string_view method, std::string_view argument = {});

namespace scene_component {

struct NoContext final : FieldContext {
    SceneObject& Object() const override;
    SceneObject& FindObject(std::string_view) const override;
    void Later(std::function<void()>) override;
};

template <class T, auto member>
void Set(Component& component, std::string_view text, FieldContext& context) {
    auto& field = static_cast<T&>(component).*member;
    FieldText<std::remove_reference_t<decltype(field)>>::Read(text, field, context);
}

template <class T, auto method, class C, class R>
void CallPlain(Component& component, std::string_view, R (C::*)()) {
    (static_cast<T&>(component).*method)();
}
template <class T, auto method, class C, class R, class Argument>
void CallPlain(Component& component, std::string_view text, R (C::*)(Argument)) {
    std::remove_cvref_t<Argument> argument{};
    NoContext context;
    FieldText<std::remove_cvref_t<Argument>>::Read(text, argument, context);
    (static_cast<T&>(component).*method)(argument);
}
template <class T, auto method>
void Call(Component& component, std::string_view argument) {
    CallPlain<T, method>(component, argument, method);
}

template <class T, auto member>
constexpr ClassMember Member(std::string_view name) {
    if constexpr (std::is_member_object_pointer_v<decltype(member)>)
        return {name, &Set<T, member>, nullptr};
    else
        return {name, nullptr, &Call<T, member>};
}

}  // namespace scene_component

/// In a class's own .cpp: which fields files may set and which methods may be called by name.
///     SCENE_COMPONENT(TitleSceneManager, loadingText, startButton, Btn_Start)
#define SCENE_COMPONENT(Class, ...)                      \
    [[maybe_unused]] static const bool enrolled##Class = \
        ClassInfo::Enrol<Class>(#Class, {__VA_OPT__(SCENE_EACH(Class, __VA_ARGS__))});

#define SCENE_MEMBER(Class, member) scene_component::Member<Class, &Class::member>(#member),
#define SCENE_PARENS ()
#define SCENE_EACH(Class, ...) __VA_OPT__(SCENE_EXPAND(SCENE_STEP(Class, __VA_ARGS__)))
#define SCENE_STEP(Class, member, ...) \
    SCENE_MEMBER(Class, member) __VA_OPT__(SCENE_AGAIN SCENE_PARENS(Class, __VA_ARGS__))
#define SCENE_AGAIN() SCENE_STEP
#define SCENE_EXPAND(...) SCENE_EXPAND1(SCENE_EXPAND1(SCENE_EXPAND1(SCENE_EXPAND1(__VA_ARGS__))))
#define SCENE_EXPAND1(...) SCENE_EXPAND2(SCENE_EXPAND2(SCENE_EXPAND2(SCENE_EXPAND2(__VA_ARGS__))))
#define SCENE_EXPAND2(...) SCENE_EXPAND3(SCENE_EXPAND3(SCENE_EXPAND3(SCENE_EXPAND3(__VA_ARGS__))))
#define SCENE_EXPAND3(...) __VA_ARGS__
