#pragma once

#include <string_view>

#include "platform/Guarded.h"
#include "platform/assets/Templates.h"
#include "platform/text/Split.h"

/// Shows a row for each entry of a list from the server, in place of those that were there. One that can't be read is
/// left out: a single broken name must not hide everybody else.
template <class Row>
void FillRows(SceneObject& list, const TemplateName& row, std::string_view entries, auto fill) {
    list.DestroyChildren();
    for (const std::string_view entry : SplitFilled(entries, ";")) {
        SceneObject& object = row.Create(list);
        if (!Guarded("The row of a list", [&] { fill(*object.GetBelow<Row>(), entry); })) object.Destroy();
    }
}
