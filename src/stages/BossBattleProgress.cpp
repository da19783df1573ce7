#include "stages/BossBattleProgress.h"

#include <cmath>
#include <numbers>

#include "combat/CharacterCore.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/Time.h"
#include "platform/ui/Slider.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"

SCENE_COMPONENT(BossBattleProgress, ProgressBar, ProgressBarFill, TimeText, TimePlate, ViolentImage)

namespace {

constexpr Colour kCalmText{1, 1, 1, 1};
constexpr Colour kViolentText{235 / 255.0f, 0, 0, 1};
constexpr Colour kCalmBar{0.91f, 0.69f, 0.29f, 1};
constexpr Colour kViolentBar{0.9f, 0.12f, 0.1f, 1};
constexpr float kDimmest = 0.45f;  // of the glow between two beats
constexpr float kViolentSearchRange = 8;

struct Violence {
    float until;  // seconds past the threshold
    float attack;
    float defenseAndDodge;
};
constexpr Violence kViolence[] = {{15, 1.5f, 0.6f}, {35, 2.2f, 0.2f}, {HUGE_VALF, 4, 0}};

/// 1 with each second and 0 between two of them.
float Beat(float seconds) {
    return 0.5f + 0.5f * std::cos(seconds * 2 * std::numbers::pi_v<float>);
}

/// A beat each second.
float PulseScale(float seconds) {
    const float part = seconds - std::floor(seconds);
    if (part <= 0.2f) return 1 + 0.75f * part;
    return part <= 0.45f ? 1.18f - 0.4f * part : 1;
}

}  // namespace

std::string BossBattleProgress::FormatTime(float seconds) {
    const int whole = static_cast<int>(seconds);
    return fmt::format("{}:{:02}", whole / 60, whole % 60);
}

void BossBattleProgress::OnStart() {
    if (ProgressBar) ProgressBar->SetRange(0, ViolentMode1TargatTime);
    ShowTime();
}

void BossBattleProgress::OnFrame() {
    if (!IsStart) return;
    DueTime += Time::Delta();
    ShowTime();
    if (DueTime >= ViolentMode1TargatTime) SetAllCharacterFullAttack(DueTime - ViolentMode1TargatTime);
}

void BossBattleProgress::ShowTime() {
    const bool isViolent = DueTime >= ViolentMode1TargatTime;
    if (TimeText) {
        TimeText->text = FormatTime(DueTime);
        TimeText->colour = isViolent ? kViolentText : kCalmText;
        TimeText->Object().SetScale(isViolent ? PulseScale(DueTime) : 1);
    }
    if (ProgressBar) ProgressBar->SetValue(DueTime);
    if (ProgressBarFill) ProgressBarFill->colour = isViolent ? kViolentBar : kCalmBar;
    if (TimePlate) TimePlate->picture = isViolent ? "ui/plate-light" : "ui/plate";
    if (ViolentImage) {
        ViolentImage->SetShown(isViolent);
        ViolentImage->Get<Image>()->colour.a = std::lerp(kDimmest, 1.0f, Beat(DueTime));
    }
}

void BossBattleProgress::SetAllCharacterFullAttack(float secondsPastThreshold) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    if (!manager || secondsPastThreshold <= 0) return;
    const Violence* stage = kViolence;
    while (secondsPastThreshold > stage->until) ++stage;
    for (const auto& room : manager->Rooms())
        for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
            for (CharacterCore* fighter : room->Characters(group)) {
                BaseAbility& stats = fighter->baseAbility;
                stats.Attack.SetRate(stage->attack);
                stats.Defense.SetRate(stage->defenseAndDodge);
                stats.Dodge.SetRate(stage->defenseAndDodge);
                stats.SearchRange.SetBasic(kViolentSearchRange);
            }
}
