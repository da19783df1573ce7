#pragma once

#include <string>

#include "platform/object/FieldText.h"
#include "platform/object/Ref.h"

/// "PopUpManager.Btn_ClosePopUp" or "ItemBagManager.Btn_Selected(All)" in a file: a method by name, called on the
/// nearest component of that class: on the object itself, below it, then in the same way from each parent up.
class NamedCall {
public:
    void operator()() const;
    /// Somebody in the scene takes it.
    bool HasReceiver() const;

    const std::string& Method() const { return method; }

private:
    friend struct FieldText<NamedCall>;

    Ref<SceneObject> from;
    std::string className;
    std::string method;
    std::string argument;
    mutable Ref<Component> receiver;
};

/// One after the other. A copy, so that a call may take them away from their owner.
void CallAll(std::vector<NamedCall> calls);

template <>
struct FieldText<NamedCall> {
    static void Read(std::string_view text, NamedCall& field, FieldContext& context);
};
