#pragma once

#include "platform/Geometry.h"
#include "platform/object/Component.h"

class Sprite;

/// What is seen of a floor: ground, walls, flames and the gate to the next floor. Its object stands at the floor's
/// origin.
class RoomPicture : public Component {
public:
    /// Room types 1 to 5; 0 is the ruler's room.
    int roomType = 5;
    /// The ruler's room as the main screen shows it: painted for the buttons around it, with a larger throne.
    bool hall = false;

    void SetRoomType(int type);
    /// Battles are fought by a dimmer, redder light, before which fighters stand out.
    void SetForBattle(bool on);

    void OnCreate() override;

private:
    Sprite& Add(const char* name, Vec2 place, int order);

    Ref<Sprite> ground;
    Ref<Sprite> gate;
    Ref<Sprite> gateposts;
};
