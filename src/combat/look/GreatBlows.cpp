#include "combat/look/GreatBlows.h"

#include <algorithm>
#include <cmath>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "combat/look/FreeFloor.h"
#include "platform/draw/Camera.h"
#include "platform/draw/RectMask.h"
#include "platform/object/SceneObject.h"
#include "protocol/Floors.h"
#include "rooms/Room.h"

namespace {

constexpr float kSeconds = 2;
constexpr float kBoltHeight = 5.4f;  // of the drawing
constexpr float kBoltWidth = 0.45f;
constexpr float kForehead = 0.9f, kBelowFace = 0.35f;  // of the height
constexpr float kMark = 0.9f;                          // of the smaller of the two
constexpr float kCeiling = 2.3f;                       // above a floor's origin
constexpr float kShortestBolt = 2;
constexpr float kAfar = 0.8f;                          // between two bodies
constexpr float kLight = 3, kRift = 2.9f;              // the lengths of their drawings
constexpr float kFromWalls = 0.075f;                   // how soon a light bends away from them
constexpr float kAside = 0.15f;                        // from the light of who strikes back
constexpr float kWhiter = 0.4f;                        // than the side's colour
constexpr float kLeastImpact = 0.6f, kImpact = 1.15f;  // of the victim, if it is no giant
constexpr float kInACrowd = 0.7f;                      // of that, after a great blow
constexpr float kFewerStars = 0.5f;                    // in a crowd
constexpr float kSweep = 0.75f, kBeforeBoss = 0.4f;
constexpr float kBossBlow = 0.45f;  // of an earthquake
// Inside of the walls.
constexpr Rect kFloor{{-FreeFloor::kSideWalls, -8.6f}, {2 * FreeFloor::kSideWalls, 8.75f}};
constexpr float kShake = 0.1f, kShakeSeconds = 0.35f;

Colour LightOf(const CharacterCore& fighter) {
    return Mix(fighter.Figure.SideColour(), {1, 1, 1, 1}, kWhiter);
}

/// What a weapon leaves on that side of a victim where its striker stands.
void ShowMark(CharacterCore& striker, const CharacterCore& victim) {
    const CharacterFigure &figure = striker.Figure, &struck = victim.Figure;
    SceneObject* mark = struck.ShowOnBody(figure.Mark(), 1, LightOf(striker));
    if (!mark) return;
    striker.Figure.LastMark = mark;
    const Rect from = figure.SeenBody(), to = struck.SeenBody();
    const float forward = figure.Forward();
    mark->SetPosition(struck.SeenSize() * Vec2{-forward * FigureShape::kStruck.x, kBelowFace});
    const Vec2 way = to.Centre() + struck.Leapt() - from.Centre() - figure.Leapt();
    // A cut goes across, others point where they strike.
    if (figure.Mark() != "slash") mark->SetRotation(forward * Degrees({std::abs(way.x), way.y}));
    const float height = std::min(from.size.y, to.size.y);  // or a giant's would lie under a dwarf's feet
    const float size = height / Effects::kUsualHeight * kMark / struck.Stance()->World().right.x;
    mark->SetScale(Vec2{forward, 1} * size);
}

/// A boss's weapon cuts through the air before him, and the floor breaks where it comes down.
void ShowSweep(const CharacterCore& boss, const CharacterCore& victim) {
    const Rect body = boss.Figure.SeenBody();
    const float forward = boss.Figure.Forward();
    SceneObject* sweep =
        Effects::Show("slash", body.Centre() + body.size * Vec2{forward * kBeforeBoss, 0}, 1, {.tint = LightOf(boss)});
    if (sweep) sweep->SetScale(Vec2{forward, 1} * (body.size.y * kSweep));
    Effects::Show("earthquake", victim.Figure.SeenFeet() + victim.Figure.Leapt(), 1, {.scale = kBossBlow});
}

/// -1 or 1, so that it is arched upward; a steep one bends to the middle of the room.
float BendOf(Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    return std::copysign(1.0f, way.x + way.y * (from.x + to.x) * kFromWalls);
}

/// Joins a striker and his victim while it fades, the broader the greater the blow was. When one of them has gone away
/// it would point at somebody else.
class BlowLight : public Component {
public:
    Ref<CharacterCore> striker, victim;

    void OnFrame() override {
        if (!striker || !victim) return;
        const Vec2 start = striker->Figure.SeenBody().Centre() + striker->Figure.Leapt();
        const Vec2 end = victim->Figure.Object()->WorldPosition();  // it may be hurled through the air
        const float apart = Distance(start, end);
        if (atFirst == 0) {
            atFirst = apart;
            bend = BendOf(start, end);
            After(0, [this] {  // when the victim has felt it
                if (victim) bend *= std::sqrt(2 * victim->Figure.ForceFelt());
            });
        }
        if (std::abs(apart - atFirst) > kAfar) return Object().Destroy();
        const Vec2 way = end - start, aside = Vec2{way.y, -way.x} * (kAside / std::max(apart, kAside));
        Object().SetWorldPosition(Mix(end, start, 0.5f) + aside);
        Object().SetRotation(Degrees(way));
        Object().SetScale({apart / kLight, bend * striker->Figure.SeenSize().y / Effects::kUsualHeight});
    }

private:
    float atFirst = 0, bend = 0;
};

}  // namespace

void GreatBlows::ShowLightning(CharacterCore& victim, float aboveFeet) {
    const Vec2 feet = victim.Figure.SeenFeet() + victim.Figure.Leapt(), end = feet + Vec2{0, aboveFeet};
    const float ceiling = kCeiling - Floors::kHeight * static_cast<float>(victim.Room ? victim.Room->Index : 0);
    const bool isMirrored = static_cast<int>(std::abs(feet.x) * 10) % 2 == 1;  // neighbours differ
    if (SceneObject* bolt = Effects::Show("Lightning_Hit", end, kSeconds))
        bolt->SetScale(
            Vec2{isMirrored ? -kBoltWidth : kBoltWidth, std::max(ceiling - end.y, kShortestBolt) / kBoltHeight});
    Effects::Show("lightning-floor", feet, kSeconds);
    Effects::Show("lightning-light", feet, kSeconds);  // on all around it
    if (SceneObject* sparks = victim.Figure.ShowOnBody("lightning-victim", kSeconds))
        sparks->SetScale(victim.Figure.SeenSize().y / Effects::kUsualHeight);
    victim.Figure.Scorch();
}

void GreatBlows::ShowBlow(CharacterCore& striker, CharacterCore& victim) {
    if (!victim.IsAlive()) return;  // one sees what has felled him
    ShowMark(striker, victim);
    if (striker.Figure.IsBoss() && &victim == striker.TargetCharacterCore) ShowSweep(striker, victim);
    const Rect from = striker.Figure.SeenBody(), to = victim.Figure.SeenBody();
    const float apart = Distance(from.Centre() + striker.Figure.Leapt(), to.Centre() + victim.Figure.Leapt());
    const bool isBeside = apart - (from.size.x + to.size.x) / 2 < kAfar;
    if (isBeside && striker.Figure.Crowd.isAmongFew) return;  // among few it would only cover their faces
    ShowReach(striker, victim);
}

void GreatBlows::ShowReach(CharacterCore& striker, CharacterCore& victim) {
    SceneObject* light = Effects::Show("blow-light", victim.Figure.SeenCentre(), 1, {.tint = LightOf(striker)});
    if (!light) return;
    auto& blow = light->Add<BlowLight>();
    blow.striker = &striker;
    blow.victim = &victim;
    blow.OnFrame();
}

void GreatBlows::ShowWave(CharacterCore& caster) {
    caster.Figure.Conjure(0);
    if (!caster.Room) return;
    SceneObject& floor = caster.Room->Object().AddChild("Floor");
    floor.SetSize(kFloor.size);
    floor.SetWorldPosition(kFloor.Centre() - Vec2{0, Floors::kHeight * static_cast<float>(caster.Room->Index)});
    floor.Add<RectMask>();
    if (SceneObject* wave = Effects::Attach("wave", floor, 0, LightOf(caster)))
        wave->SetWorldPosition(caster.Figure.SeenFeet());
    floor.Destroy(1);
}

void GreatBlows::ShowImpact(const CharacterCore& victim, float force) {
    const Rect body = victim.Figure.SeenBody();
    const float size = std::min(body.size.y, Effects::kUsualHeight) *
                       std::lerp(1.0f, kInACrowd * force * force, victim.Figure.Crowd.density);
    SceneObject* burst = victim.Figure.ShowOnBody("impact", 1);
    if (!burst) return;
    burst->SetWorldPosition(victim.Figure.Object()->WorldPosition());  // it may be in the air
    burst->SetScale(size * std::lerp(kLeastImpact, kImpact, force) / victim.Figure.Stance()->World().right.x);
}

void GreatBlows::ShowDazed(const CharacterCore& victim) {
    // The tough shake it off sooner, and some aren't held at all.
    const float seconds = victim.CharacterStatusHandler.Get(StatusTime::Pause);
    if (seconds <= 0 || !victim.IsAlive()) return;
    const float height = victim.Figure.SeenSize().y;
    if (SceneObject* stars = victim.Figure.ShowOnBody("dazed", seconds)) {
        stars->SetPosition({0, height * kForehead});
        stars->SetScale(height / Effects::kUsualHeight * (1 - kFewerStars * victim.Figure.Crowd.density));
    }
}

void GreatBlows::ShowEarthquake(Vec2 place, float scale) {
    Effects::Show("EffectArea_SkeletonDominance", place, kSeconds, {.scale = scale});
    Effects::Show("earthquake", place, kSeconds, {.scale = scale});
    Camera* camera = Camera::Main();
    if (camera && std::abs(place.y - camera->Object().WorldPosition().y) < camera->size)
        camera->Shake(kShake * scale, kShakeSeconds);
}

void GreatBlows::ShowRift(Vec2 from, const CharacterCore& victim) {
    const Vec2 to = victim.Figure.SeenFeet();
    SceneObject* rift = Effects::Show("rift", Mix(from, to, 0.5f), kSeconds);
    if (!rift) return;
    rift->SetRotation(Degrees(to - from));
    rift->SetScale({Distance(from, to) / kRift, 1});
}
