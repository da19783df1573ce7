/*
 * Moves tweens along, frame by frame. Start numbers a tween and puts it in one shared list; Step
 * first lets new ones begin, then moves each to its new time or completes it, and erases the
 * inactive ones last. MoveTo turns a time into a way and a share of that way, which is written to
 * the target or handed on to a sequence's parts. The numbers decide which of two tweens keeps a
 * property.
 */
#include "platform/animation/TweenRunning.h"

#include <algorithm>

#include "platform/Guarded.h"
#include "platform/object/Time.h"

std::vector<std::shared_ptr<Tween::Running>>& TweenRunner::All() {
    static std::vector<std::shared_ptr<Tween::Running>> all;
    return all;
}

Tween TweenRunner::Start(Tween::Running running) {
    static std::uint64_t lastNumber = 0;
    running.number = ++lastNumber;
    return Tween(All().emplace_back(std::make_shared<Tween::Running>(std::move(running))));
}

// Only the list lets go; a tween held elsewhere, as by a sequence, lives on.
void TweenRunner::Remove(const Tween::Running& running) {
    std::erase_if(All(), [&](const auto& entry) { return entry.get() == &running; });
}

void Tween::Running::SetNumber(std::uint64_t newNumber) {
    number = newNumber;
    for (Part& part : parts) part.tween->SetNumber(newNumber);
}

// With a delay of 0.5, 2 seconds and 3 ways this is 6.5.
float Tween::Running::Length() const {
    return delay + seconds * static_cast<float>(std::max(ways, 1));
}

// Parts without a target, such as mere waits, have no say: a sequence made only of those is never
// gone.
bool Tween::Running::IsGone() const {
    if (!isSequence) return hasTarget && !target;
    bool anyTarget = false;
    for (const Part& part : parts) {
        if (!part.tween->hasTarget && !part.tween->isSequence) continue;
        if (!part.tween->IsGone()) return false;
        anyTarget = true;
    }
    return anyTarget;
}

void Tween::Running::Begin() {
    if (begun) return;
    begun = true;
    if (!begin) return;
    if (properties != TweenProperty::None) {
        YieldToNewer();
        if (!isActive) return;
        // Parts carry their sequence's number, so they take properties from older tweens but not
        // from one another.
        for (const auto& other : TweenRunner::All())
            if (other->number < number) other->GiveUp(*this);
    }
    apply = begin();
}

bool Tween::Running::Holds(const Running& other) const {
    return begun && isActive && target == other.target && (properties & other.properties) != 0;
}

void Tween::Running::GiveUp(const Running& newer) {
    for (Part& part : parts)
        if (!part.isOver) part.tween->GiveUp(newer);
    if (!Holds(newer)) return;
    // An older tween of X and Y that meets a newer one of X goes on with Y alone.
    properties &= ~newer.properties;
    if (properties == TweenProperty::None) isActive = false;
}

void Tween::Running::YieldToNewer() {
    for (const auto& other : TweenRunner::All())
        if (other->number > number && other->Holds(*this)) properties &= ~other->properties;
    if (properties == TweenProperty::None) isActive = false;
}

void Tween::Running::MoveTo(float newTime) {
    time = newTime;
    // Once begun, a time within the delay still counts: it writes the starting value, which
    // rewinding a sequence needs.
    if ((time < delay && !begun) || IsGone()) return;
    Begin();
    if (!isActive) return;

    const float within = std::max(time - delay, 0.0f);
    const bool atEnd = seconds <= 0 || (!IsEndless() && time >= Length());
    // At the end of 3 ways of 2 seconds, 6 / 2 would name a fourth way, so the last one, 2, is
    // taken with its full length. At 3 seconds it is way 1, 1 second in.
    const int nowWay = atEnd ? std::max(ways - 1, 0) : static_cast<int>(within / seconds);
    float at = atEnd ? seconds : within - seconds * static_cast<float>(nowWay);
    const bool backwards = turnsBack && nowWay % 2 == 1;
    if (backwards) at = seconds - at;

    if (isSequence) {
        if (nowWay > way) {
            const bool wasBackwards = turnsBack && way % 2 == 1;
            // The parts first finish the way they were on, so that its last values and calls
            // aren't lost when a frame crosses the border.
            MovePartsTo(wasBackwards ? 0 : seconds);
            if (!turnsBack) MovePartsTo(0);
        }
        MovePartsTo(at);
    } else if (apply) {
        apply(Eased(ease, seconds > 0 ? at / seconds : 1), properties);
    }
    way = nowWay;
}

void Tween::Running::MovePartsTo(float to) {
    const float from = std::exchange(head, to);
    if (to >= from) {
        // Relies on parts being ordered by `at`. A handler may end the sequence, hence the test of
        // isActive in each round.
        for (std::size_t i = 0; i < parts.size() && isActive && parts[i].at <= to; ++i) {
            if (parts[i].isOver) continue;
            const float length = parts[i].tween->Length();
            // A part at 1 with length 0.5 gets 0.5, not 0.7, when the head reaches 1.7.
            parts[i].tween->MoveTo(std::min(to - parts[i].at, length));
            if (to >= parts[i].at + length) EndPart(i);
        }
    } else {
        // Backwards from the last part, so that of several parts changing one property the
        // earliest writes last.
        for (std::size_t i = parts.size(); i-- > 0 && isActive;) {
            Part& part = parts[i];
            if (part.at > from || to >= part.at + part.tween->Length()) continue;
            part.isOver = false;
            part.tween->MoveTo(std::max(to - part.at, 0.0f));
        }
    }
}

void Tween::Running::EndPart(std::size_t index) {
    parts[index].isOver = true;
    const auto tween = parts[index].tween;
    if (tween->isActive && tween->onEnd && !tween->IsGone()) tween->onEnd();
}

void Tween::Running::Complete() {
    if (!isActive) return;
    if (!IsGone()) MoveTo(Length());
    if (!isActive) return;
    const bool calls = onEnd && !IsGone();
    // Inactive before the call, so that a handler that kills this tween doesn't complete it again.
    isActive = false;
    if (calls) onEnd();
}

void Tween::Running::Stop() {
    isActive = false;
    for (Part& part : parts) part.tween->Stop();
}

void Tweens::Step() {
    auto& all = TweenRunner::All();
    // First everything new takes over its properties, so that an older tween doesn't finish in the same frame.
    for (std::size_t i = 0; i < all.size(); ++i)
        if (all[i]->delay <= 0 && all[i]->isActive && !all[i]->IsGone()) all[i]->Begin();

    const std::size_t count = all.size();  // tweens that handlers make begin with the next frame
    for (std::size_t i = 0; i < count && i < all.size(); ++i) {
        // A copy, because handlers may lengthen or clear the list while this tween runs.
        const auto tween = all[i];
        if (!tween->isActive) continue;
        if (tween->IsGone()) {
            tween->Stop();
            continue;
        }
        const float newTime = tween->time + (tween->onRealTime ? Time::RealDelta() : Time::Delta());
        Guarded("A tween", [&] {
            if (!tween->IsEndless() && newTime >= tween->Length())
                tween->Complete();
            else
                tween->MoveTo(newTime);
        });
    }
    std::erase_if(all, [](const auto& tween) { return !tween->isActive; });
}

void Tweens::Clear() {
    TweenRunner::All().clear();
}
