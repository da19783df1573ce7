/*
 * Writes the level, or the experience as "current / needed", on its object's text at each showing.
 */
#include "screens/flow/settings/GameProgressUI.h"

#include "core/state/RulerLevels.h"
#include "core/state/Values.h"
#include "platform/draw/Text.h"
#include "platform/object/ClassInfo.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(GameProgressUI, GameProgressType)

void GameProgressUI::OnShow() {
    using namespace DataStorageHandler;
    // A next total of 0 or less means there is no target: 120 experience then reads "120", not
    // "120 / 300".
    const int level = GetDruvanLevel(), next = GetNextLevelTotalExp();
    Text& label = *Get<Text>();
    if (GameProgressType == GameProgressType::LEVEL)
        label.text = std::to_string(level);
    else if (next > 0)
        label.text = fmt::format("{} / {}", GetDruvanExp(), next);
    else
        label.text = std::to_string(GetDruvanExp());
}
