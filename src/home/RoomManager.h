#pragma once

#include <map>
#include <memory>
#include <utility>
#include <vector>

#include "core/SingletonTool.h"
#include "platform/object/Event.h"
#include "rooms/RoomFloors.h"

struct Skill;

/// The home dungeon. Once entered it lives on through every scene, hidden while another one is open.
class RoomManager : public SingletonTool<RoomManager>, public RoomFloors {
public:
    /// Heroes have brought the ruler down; they are still there.
    Event<> RulerFallen;

    void OnCreate() override;

    ::GameStageMode Mode() const override { return ::GameStageMode::IdleMode; }
    /// Catches up with what the player did elsewhere: floors and rooms are those that are stored, whoever was only
    /// called for a fight has left, and new talents and treasures strengthen everybody.
    void InitializationRoomInfo() override;
    void RecordDeath(CharacterCore& fallen) override;
    void OnRulerFallen() override;

    /// What works once works again, and of the last fight only wounds are left.
    void BeginFight();
    void KeepUsedUp(const CharacterCore& leaving) override;
    void TakeUsedUp(CharacterCore& returning) override;

    /// Builds the floors anew, after the player has changed a room.
    void SetGameSceneRoomsInfo() { Rebuild({}); }
    /// Shows another room on a floor, without the monsters.
    void PreviewRoomType(int floor, int type);
    /// Stores every floor as it stands.
    void SetIdleRoomInfo();
    /// Stores how every placed monster fares.
    void UpdateMonsterItemHealthPointInfo();
    /// A new figure of the ruler, after a change of costume.
    void ResetDruvanPrefab(const TemplateName& druvan);

protected:
    SceneObject& FloorsObject() const override { return Object(); }

private:
    void OnSceneLoaded(const std::string& scene);
    bool IsAsStored() const;
    void Rebuild(Preview preview);

    std::string strengthening;  ///< talents and treasures, as the monsters on the floors know them
    /// Of those who have left the present fight, by kind and place in the bag.
    std::map<std::pair<int, int>, std::vector<std::shared_ptr<Skill>>> usedUp;
};
