#pragma once

#include "core/SingletonTool.h"
#include "platform/object/Event.h"
#include "platform/ui/PointerHandlers.h"
#include "screens/rooms/finger/FingerSelection.h"

class CommandMovingLine;

/// The finger on the dungeon. A swipe glides the camera to the next floor; what stands there can be dragged and tapped,
/// and during a fight a monster is sent to another place.
class CustomizedFingerEvent : public SingletonTool<CustomizedFingerEvent>, public PressHandler {
public:
    enum class Direction { None, Up, Down, Left, Right };

    int LookingRoomIndex = 0;
    Ref<SceneObject> main_camera;
    /// Seconds for which swipes don't change the floor.
    float SwitchRoomAvailableTimer = 0;

    /// Monsters, stand bases and traps stay where they are.
    bool OnlySwitchesFloors = false;

    /// Raised with the floor that the camera turns to.
    Event<int> FloorShown;

    /// Up shows the floor below.
    void SwitchRoom(Direction direction);
    void ShowRoom(int index);
    /// A floor's button: swipes that follow at once count for nothing.
    void Btn_Floor(int index);
    static Direction GetDirection(Vec2 release, Vec2 press);

    /// The finger that is already down drags a trap out of the bag.
    void Hold(Trap& trap);

    void OnStart() override;
    void OnFrame() override;
    void OnPress(const PointerEvent& pointer) override;
    void OnRelease(const PointerEvent& pointer) override;
    /// What it holds at home outlives the scene.
    void OnHide() override { SetChoosingObjNull(); }

private:
    bool IsOverInterface(Vec2 position) const;
    /// Inside the floor of what is held, and out of its walls.
    Vec2 WithinFloor(Vec2 place) const;

    void HandleMouseButtonStay();
    void DragMonster(Vec2 finger);
    void DragTrap(Vec2 finger);
    void DragStandBase(Vec2 finger);
    void HandleCommandMovementFingerStay(Vec2 finger);
    void HandleMouseButtonUp(const PointerEvent& pointer);
    void ReleaseMonster(Vec2 finger);
    void OpenBag();
    bool IsTrapGoingBack() const;
    void Highlight(CharacterCore* hero);
    void SetChoosingObjNull();

    FingerSelection choosing;
    Ref<CharacterCore> ChoosingEnemyCharacterCore;
    Ref<::CommandMovingLine> CommandMovingLine;
    float TotalDragDistance = 0;  ///< world units since the press
};
