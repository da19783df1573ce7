/*
 * Finds the buttons that a finger can really press at this moment and picks from them one that
 * leads back. Visibility alone isn't enough: a hit test at the middle of each button decides.
 */
#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "platform/object/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/PointerRouting.h"

inline Vec2 Middle(const Button& button) {
    return button.Object().World() * button.Object().Box().Centre();
}

/// All that a finger could press now.
inline std::vector<Button*> Reachable() {
    std::vector<Button*> buttons = Scenes::FindShown<Button>();
    // A hit on a child, such as a label, counts for its button. A button whose middle is covered
    // drops out, even if its edge is free.
    std::erase_if(buttons, [](const Button* button) {
        const SceneObject* hit = PointerRouting::HitAt(Middle(*button));
        return !button->interactable || !hit || !hit->IsWithin(button->Object());
    });
    return buttons;
}

/// The one that leads back from here, or none.
inline const Button* WayBack() {
    // Only the end of a name has to match, and the first match in the order of the buttons wins,
    // not the order of this list.
    constexpr std::string_view kWays[] = {"Close", "Door", "Back", "Cancel", "No"};
    const auto leadsBack = [&](const Button* button) {
        return std::ranges::any_of(kWays, [&](std::string_view way) { return button->Object().name.ends_with(way); });
    };
    const auto buttons = Reachable();
    const auto found = std::ranges::find_if(buttons, leadsBack);
    return found == buttons.end() ? nullptr : *found;
}
