#pragma once

#include <memory>
#include <vector>

#include "platform/assets/Templates.h"
#include "platform/object/Component.h"

struct BaseData;

/// Lets the monsters that guard the ruler's floor in the main battle stroll about the main scene.
class MainSceneRoomHandler : public Component {
public:
    TemplateName Monster;
    /// Its children are the places where monsters begin.
    Ref<SceneObject> SpawnPoints;
    /// A child for each stand base of the floor; its children are the places between which that monster walks.
    Ref<SceneObject> RandomMovePoints;

    void OnStart() override;

    /// The kinds on the stand bases in order, 0 for an empty one.
    static std::vector<int> ReadMonsterNumbers(std::string_view layout);

private:
    void SpawnMonster(const std::shared_ptr<BaseData>& kind, Vec2 place, const SceneObject& movePoints);
};
