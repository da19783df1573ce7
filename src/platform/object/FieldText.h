#pragma once

#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "platform/Geometry.h"
#include "platform/object/EnumNames.h"
#include "platform/object/Ref.h"

class Component;
class SceneObject;

/// What is wrong with a text in a scene, template, figure or table file. The reader of the file adds file and line.
class FileError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Where a component's field stands while its file is being built.
class FieldContext {
public:
    virtual ~FieldContext() = default;
    virtual SceneObject& Object() const = 0;
    /// "#Name" in the same file, then in the files around it; "#Name/Child" goes on by path. Valid in a later step
    /// only.
    virtual SceneObject& FindObject(std::string_view text) const = 0;
    /// Runs the step when everything in the file exists.
    virtual void Later(std::function<void()> step) = 0;
};

/// Splits at spaces.
std::vector<std::string_view> Words(std::string_view text);

/// How a field's type is read from an attribute. A type of your own gets its reader beside the type:
/// `template <> struct FieldText<Ease> { static void Read(std::string_view, Ease&, FieldContext&); };`
template <class T>
struct FieldText;

template <>
struct FieldText<int> {
    static void Read(std::string_view text, int& field, FieldContext&);
};
template <>
struct FieldText<float> {
    static void Read(std::string_view text, float& field, FieldContext&);
};
template <>
struct FieldText<bool> {
    static void Read(std::string_view text, bool& field, FieldContext&);
};
template <>
struct FieldText<std::string> {
    static void Read(std::string_view text, std::string& field, FieldContext&) { field = text; }
};
/// "x y"
template <>
struct FieldText<Vec2> {
    static void Read(std::string_view text, Vec2& field, FieldContext&);
};
/// "#RRGGBB" or "#RRGGBBAA"
template <>
struct FieldText<Colour> {
    static void Read(std::string_view text, Colour& field, FieldContext&);
};

template <class E>
    requires std::is_enum_v<E>
struct FieldText<E> {
    static void Read(std::string_view text, E& field, FieldContext&) {
        const auto value = EnumNames<E>::Find(text);
        if (!value) throw FileError("unknown value \"" + std::string(text) + '"');
        field = *value;
    }
};

/// Entries separated by spaces.
template <class T>
struct FieldText<std::vector<T>> {
    static void Read(std::string_view text, std::vector<T>& field, FieldContext& context) {
        const auto words = Words(text);
        field.resize(words.size());
        for (std::size_t i = 0; i < words.size(); ++i) FieldText<T>::Read(words[i], field[i], context);
    }
};

template <>
struct FieldText<Ref<SceneObject>> {
    static void Read(std::string_view text, Ref<SceneObject>& field, FieldContext& context);
};

/// The first component of the class on an object; defined with Component.
template <class T>
T* ComponentOf(const SceneObject& object);

/// The first component of the class on the object that the text names.
template <class T>
struct FieldText<Ref<T>> {
    static void Read(std::string_view text, Ref<T>& field, FieldContext& context) {
        context.Later([name = std::string(text), &field, &context] {
            field = ComponentOf<T>(context.FindObject(name));
            if (!field) throw FileError("\"" + name + "\" has no such component");
        });
    }
};
