#include "tutorials/Guide.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "core/SoundBase.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/Screen.h"
#include "platform/input/Input.h"
#include "platform/object/Scenes.h"
#include "platform/ui/PointerRouting.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Slider.h"
#include "tutorials/GuideTarget.h"

SCENE_COMPONENT(Guide, AvoidToTouch, GuideMask, GuideClick, Dialogue, Speech, Words, Stage, Exhibit, TapToClose,
                TouchClose, Btn_TouchClose)

namespace {

constexpr int kBelowMessages = 8, kAboveMessages = 12;

constexpr float kUntilWords = 0.3f;
constexpr float kFadeSeconds = 0.5f;
constexpr float kReadSeconds = 0.2f, kLookSeconds = 0.5f;  // before words, or words and a picture, can be tapped away
constexpr float kWideOpening = 1.5f, kOpeningSeconds = 0.5f;
constexpr float kDarkness = 0.63f, kDimSeconds = 0.2f;

constexpr float kWindowEdge = 14;
// Beyond these the hand would leave the screen.
constexpr float kHandFromAbove = -980, kHandFromLeft = 390;
constexpr float kInside = 100;  // of the target's right edge
constexpr float kDragHeight = 500, kDragSeconds = 1;
constexpr float kSpeechDistance = 60;  // from the window
constexpr float kHandBelow = 60;       // reaches out of the target
constexpr float kHighestSpeech = 700, kLowestSpeech = -800;
constexpr float kSpeechEvasion = 300;  // without a target
constexpr float kGoOnHeight = 20;      // hangs below the words
constexpr float kSpeechStep = 20;
constexpr float kCut = 200, kHidden = 20;  // as bad as being so far away
constexpr float kSpeechBelowExhibit = -270;

/// How bad it is to cover so much of a thing: half words look broken, and whole ones are only missed.
float Harm(const Rect& thing, const Rect& cover) {
    const Vec2 low = thing.corner, high = thing.End();
    if (low.x >= cover.End().x || high.x <= cover.corner.x || low.y >= cover.End().y || high.y <= cover.corner.y)
        return 0;
    return cover.Contains(low) && cover.Contains(high) ? kHidden : kCut;
}

}  // namespace

class Guide::Turn {
public:
    explicit Turn(Guide& newGuide) : guide(&newGuide) { guide->isSpeaking = true; }
    Turn(const Turn&) = delete;
    Turn& operator=(const Turn&) = delete;
    ~Turn() {
        if (guide) guide->HideAll();
    }

private:
    Ref<Guide> guide;
};

void Guide::HideAll() {
    isSpeaking = false;
    Get<Canvas>()->order = kBelowMessages;
    target = nullptr;
    dragging.Kill();
    dragged = 0;
    Dim(false);
    for (SceneObject* part : {GuideClick.Get(), &Dialogue->Object(), AvoidToTouch.Get()}) part->SetShown(false);
}

void Guide::Dim(bool on) {
    if (std::exchange(isDim, on) == on) return;
    GuideMask->touch = on;
    GuideMask->Object().SetShown(true);
    Tween::Alpha(*GuideMask, on ? kDarkness : 0, kDimSeconds).OnRealTime().Then([this] {
        GuideMask->Object().SetShown(isDim);
    });
}

Guide& Guide::Here() {
    if (!isInitialized()) Templates::Create("guide", Scenes::Root());
    return *Instance();
}

Routine Guide::Say(std::string term, std::string exhibit) {
    return Here().Speak(std::move(term), std::move(exhibit));
}

Routine Guide::LeadToNamed(std::string name, std::string term, Lead lead) {
    do {
        co_await Until([&name] { return GuideTarget::Find(name) != nullptr; });
        co_await LeadTo(GuideTarget::Find(name), term, lead);
    } while (lead == Lead::Press && !isPressed);  // an answer may have built it anew
}

Routine Guide::Press(std::string target, std::string term) {
    return Here().LeadToNamed(std::move(target), std::move(term), Lead::Press);
}

Routine Guide::Press(Ref<SceneObject> target, std::string term) {
    return Here().LeadTo(target, std::move(term), Lead::Press);
}

Routine Guide::Show(std::string target) {
    return Here().LeadToNamed(std::move(target), {}, Lead::Show);
}

Routine Guide::ShowDrag(Ref<SceneObject> target) {
    return Here().LeadTo(target, {}, Lead::Drag);
}

void Guide::Block(bool on) {
    Here().AvoidToTouch->SetShown(on);
}

void Guide::FadeInWords(const std::string& term) {
    Words->term = Term(term);
    Dialogue->Object().SetShown(true);
    Dialogue->alpha = 0;
    Tween::Alpha(*Dialogue, 1, kFadeSeconds);
}

void Guide::ShowExhibit(SceneObject& place, const std::string& name) {
    place.DestroyChildren();
    place.SetShown(!name.empty());
    if (name.empty()) return;
    if (Templates::Exists(name))
        Templates::Create(name, place);
    else
        Templates::Create("exhibit", place, {{"image", name}});
}

Routine Guide::Speak(std::string term, std::string exhibit) {
    auto wish = std::make_shared<int>();
    words = wish;
    co_await Until([this] { return IsFree(); });
    wish.reset();
    const Turn turn(*this);
    AvoidToTouch->SetShown(true);
    co_await Seconds(kUntilWords);
    Speech->SetPosition({0, exhibit.empty() ? ClearHeight(0, -kSpeechEvasion, kSpeechEvasion) : kSpeechBelowExhibit});
    Stage->SetShown(!exhibit.empty());
    ShowExhibit(*Exhibit, exhibit);
    TapToClose->SetShown(false);
    TouchClose->Object().SetShown(true);
    TouchClose->interactable = false;
    FadeInWords(term);
    AvoidToTouch->SetShown(false);
    co_await Seconds(kFadeSeconds + (exhibit.empty() ? kReadSeconds : kLookSeconds));
    TouchClose->interactable = true;
    TapToClose->SetShown(true);
    isRead = false;
    co_await Until([this] { return isRead; });
    TouchClose->interactable = false;
    co_await Tween::Alpha(*Dialogue, 0, kFadeSeconds).End();
}

Routine Guide::LeadTo(Ref<SceneObject> newTarget, std::string term, Lead lead) {
    for (bool isDone = false; !isDone;) {
        co_await Until([this] { return IsFree() && words.expired(); });
        isPressed = false;
        if (!newTarget) co_return;
        const Turn turn(*this);
        target = newTarget;
        PointAtTarget(term, lead);
        co_await Until([&] {
            isPressed = WasPressed();
            isDone = isPressed || !target || !target->IsShownInTree();
            return isDone || (lead != Lead::Press && !words.expired());
        });
    }
}

void Guide::PointAtTarget(const std::string& term, Lead lead) {
    isAlone = lead == Lead::Press;
    // A message must never lie under the dark; a hand alone may point into one.
    if (!isAlone) Get<Canvas>()->order = kAboveMessages;
    BringIntoView();
    Stage->SetShown(false);
    Exhibit->SetShown(false);
    TouchClose->Object().SetShown(false);
    TapToClose->SetShown(false);
    hasWords = !term.empty();
    if (hasWords) FadeInWords(term);
    isHeld = isInReach = false;
    opening = kWideOpening;
    PointAt(GuideTarget::PlaceOf(*target));
    SeeTarget();
    if (lead == Lead::Drag)
        dragging = Tween::Number(*this, 0, kDragHeight, kDragSeconds, [this](float way) { dragged = way; }).Repeat();
}

void Guide::BringIntoView() {
    ScrollView* list = target->Parent() ? target->Parent()->GetInParents<ScrollView>() : nullptr;
    if (!list) return;
    list->GlideTo(*target);
    if (list->IsDragged()) isHeld = false;  // the finger moves the list and presses nothing
}

void Guide::Btn_TouchClose() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    isRead = true;
}

void Guide::OnFrame() {
    // What the last frame showed counts: by now the touch may have opened something over the target, or removed it.
    if (std::ranges::any_of(Input::Touches(), &Touch::wentDown))
        isHeld = isInReach && !PointerRouting::HasStoppedList();
    if (!target) return;
    if (isAlone) BringIntoView();  // whatever has moved the list
    PointAt(GuideTarget::PlaceOf(*target));
    SeeTarget();
}

void Guide::SeeTarget() {
    const SceneObject* uppermost =
        target->GetInParents<Screen>() ? PointerRouting::HitAt(place.Centre()) : target.Get();
    const bool wasInReach = std::exchange(isInReach, uppermost && uppermost->IsWithin(*target));
    if (isInReach && !wasInReach)
        Tween::Number(*this, kWideOpening, 1, kOpeningSeconds, [this](float share) { opening = share; });
    // Messages and the waiting overlay lie above the dark. In any other case the lesson rests while its target can't be
    // touched, so that nobody is held who has no way on.
    const Canvas* cover = uppermost ? uppermost->GetInParents<Canvas>() : nullptr;
    isResting = !isInReach && !(cover && cover->order > kBelowMessages);
    GuideClick->SetShown(isInReach);
    Dim(isAlone && !isResting);
    Dialogue->Object().SetShown(hasWords && !isResting);
}

void Guide::PointAt(const Rect& newPlace) {
    place = newPlace;
    const Vec2 middle = place.Centre();
    GuideMask->windowCentre = middle;
    GuideMask->windowSize = (place.size + Vec2{kWindowEdge, kWindowEdge} * 2) * opening;
    // Far inside, and beside the words of a wide target; what is dragged is held in its middle, a slider by its handle.
    Vec2 tip{std::clamp(place.End().x - kInside, middle.x, std::max(middle.x, kHandFromLeft)), middle.y};
    if (dragging.IsActive()) tip = middle + Vec2{0, dragged};
    if (const Slider* slider = target->Get<Slider>()) tip = GuideTarget::PlaceOf(*slider->handle).Centre();
    const Vec2 side{tip.x > kHandFromLeft ? -1.0f : 1.0f, tip.y < kHandFromAbove ? -1.0f : 1.0f};
    GuideClick->SetScale(side);
    GuideClick->SetPosition(tip);

    // What a touch changes usually stands above the target, so the words go below it where there is room.
    const float away = place.size.y / 2 + kSpeechDistance + Speech->Size().y / 2;
    const float below = middle.y - away - kHandBelow;
    const float above = middle.y + away + (side.y < 0 ? kHandBelow : 0);
    const bool isAbove = below < kLowestSpeech;
    const float wish = std::min(isAbove ? above : below, kHighestSpeech);
    if (hasWords && !isInReach)
        evasion = ClearHeight(wish, isAbove ? wish : kLowestSpeech, isAbove ? kHighestSpeech : wish) - wish;
    Speech->SetPosition({0, wish + evasion});
}

float Guide::ClearHeight(float wish, float lowest, float highest) const {
    const Vec2 size = Speech->Size() + Vec2{0, target ? 0 : kGoOnHeight};
    const Screen* on = target ? target->GetInParents<Screen>() : nullptr;  // it may hide the others
    std::vector<Rect> things;
    const auto add = [&](const SceneObject& object) {
        const Vec2 low = object.World() * object.Box().corner, high = object.World() * object.Box().End();
        const Screen* screen = object.GetInParents<Screen>();
        const bool isSeen = screen && (screen == on || !on) && !object.IsWithin(Object());
        if (isSeen && high.y - low.y < size.y) things.push_back({low, high - low});
    };
    for (const Button* button : Scenes::FindShown<Button>()) add(button->Object());
    for (const Text* text : Scenes::FindShown<Text>()) add(text->Object());

    float best = wish, least = std::numeric_limits<float>::max();
    const float first = wish - std::floor((wish - lowest) / kSpeechStep) * kSpeechStep;
    for (float height = first; height <= highest; height += kSpeechStep) {
        const Rect cover{Vec2{0, height + Speech->Size().y / 2 - size.y / 2} - size / 2, size};
        float harm = std::abs(height - wish);
        for (const Rect& thing : things) harm += Harm(thing, cover);
        if (harm < least) {
            least = harm;
            best = height;
        }
    }
    return best;
}

bool Guide::WasPressed() const {
    // A quick pupil has opened it before the hand was there.
    if (isAlone && isResting && target && PointerRouting::WasClickedLast(*target)) return true;
    return isHeld && std::ranges::any_of(Input::Touches(), [&](const Touch& touch) {
               return touch.released && place.Contains(touch.pressPosition) &&
                      (dragging.IsActive() || place.Contains(touch.position));
           });
}
