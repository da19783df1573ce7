#pragma once

#include <functional>

#include "platform/draw/Text.h"
#include "platform/object/Event.h"
#include "platform/object/SceneObject.h"

struct BaseData;
struct MonsterItem;
class MonsterSheet;

/// A drawn monster introduces itself: who it is, how strong, how fast, and what it can do.
class GachaMonsterRireki : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<SceneObject> Behind;
    Ref<MonsterSheet> Sheet;
    Ref<Text> AttackSpeed;
    Ref<Text> AttackRange;
    Ref<Text> SearchRange;
    Ref<Text> RunSpeed;

    Ref<SceneObject> TapToGoOn;

    void ShowInfo(const BaseData& kind, const MonsterItem& monster);
    /// Invites a tap, anywhere but on a skill.
    void OnTap(Component& owner, std::function<void()> call);
    void Btn_Tap() { Tapped.Raise(); }
    void Close();

private:
    Event<> Tapped;
};
