/*
 * Covers a change of scene with two doors. GoTo creates the gate under the persistent root, where
 * it outlasts the load, and Close moves the doors in and starts the timer that loads the scene.
 * The Loaded event then calls Open, which moves them out and destroys the gate. Everything is
 * timed in real time, so a halted game clock doesn't hold up the doors.
 */
#include "flow/SceneGate.h"

#include "core/SoundBase.h"
#include "platform/animation/Tween.h"
#include "platform/assets/Templates.h"
#include "platform/object/Scenes.h"

SCENE_COMPONENT(SceneGate, Left, Right, Logo, LogoText, Dust)

namespace {

constexpr float kCloseSeconds = 0.35f;
// Both waits must outlast the closing: the doors meet after 0.35 seconds, and the logo has its
// full size after 0.175 + 0.35 = 0.525.
constexpr float kUntilLoad = 0.9f, kUntilLoadHome = 0.6f;
constexpr float kShake = 8, kSwingSeconds = 0.03f;
constexpr int kSwings = 4;
// In the new scene.
constexpr float kUntilOpening = 0.56f;
constexpr float kOpenSeconds = 0.32f;

Ref<SceneGate> current;

}  // namespace

void SceneGate::GoTo(std::string_view scene, Term logo) {
    // The gate stays current until it has opened fully, so a call during the opening is ignored
    // too.
    if (current) return;
    SceneObject& object = Templates::Create("scene-gate", Scenes::PersistentRoot());
    current = object.GetBelow<SceneGate>();
    current->Logo->SetShown(static_cast<bool>(logo));
    current->LogoText->term = std::move(logo);
    current->Close(std::string(scene));
}

void SceneGate::OnStart() {
    Scenes::Loaded().Subscribe(*this, [this](const std::string&) { Open(); });
}

void SceneGate::Close(std::string scene) {
    SoundBase::PlaySound(SoundBase::DurabilityModeDoorOpenClose);
    const float width = Left->Size().x;
    // A door is closed at 0 and open when it is moved outwards by the left door's width.
    Left->SetAnchoredPosition({-width, 0});
    Right->SetAnchoredPosition({width, 0});
    Logo->SetScale(0.0f);
    Tween::AnchoredX(*Left, 0, kCloseSeconds).Ease(Ease::InQuad).OnRealTime();
    Tween::AnchoredX(*Right, 0, kCloseSeconds).Ease(Ease::InQuad).OnRealTime().Then([this] { Land(); });
    Tween::Scale(*Logo, 1, kCloseSeconds).Delay(kCloseSeconds / 2).Ease(Ease::OutBack).OnRealTime();
    leaving =
        AfterReal(Logo->IsShown() ? kUntilLoad : kUntilLoadHome, [scene = std::move(scene)] { Scenes::Load(scene); });
}

void SceneGate::Land() {
    Dust->SetShown(true);
    Tween::AnchoredY(Object(), kShake, kSwingSeconds).BackAndForth(kSwings).OnRealTime();
}

void SceneGate::Open() {
    leaving.Stop();  // another scene came first, such as the title on a new day
    const float width = Left->Size().x;
    // The logo shrinks from 0.24 to 0.56 seconds and is gone when the doors begin to move.
    Tween::Scale(*Logo, 0, kOpenSeconds).Delay(kUntilOpening - kOpenSeconds).Ease(Ease::InBack).OnRealTime();
    Tween::AnchoredX(*Left, -width, kOpenSeconds).Delay(kUntilOpening).Ease(Ease::InQuad).OnRealTime();
    Tween::AnchoredX(*Right, width, kOpenSeconds).Delay(kUntilOpening).Ease(Ease::InQuad).OnRealTime().Then([this] {
        current = nullptr;
        Object().Parent()->Destroy();
    });
}
