#pragma once

#include <initializer_list>
#include <memory>
#include <vector>

#include "platform/object/Component.h"
#include "platform/object/Routine.h"

/// All routines that are under way. For the platform's own use.
class Routines {
public:
    static RoutineHandle Start(Component& owner, Routine routine);
    static void StopAllOf(Component& owner);
    static void Stop(RoutineHandle::Running& running);
    /// Goes on with those whose wait is over.
    static void RunDue();
    static void RunEndOfFrame();
    /// Between two frames, when an answer has come: goes on with those who wait for what it brings.
    static void RunAnswered();
    /// The routine that is executing waits here.
    static void Suspend(Wait wait, std::coroutine_handle<> place);

private:
    using Running = RoutineHandle::Running;
    /// In each round a routine goes on only once: in the frame, at its end, and after each answer.
    static long Round();
    static void RunRound(std::initializer_list<Wait::Kind> kinds);
    static void Resume(Running& running);
    static void End(Running& running);
    /// A condition that fails ends its routine.
    static bool IsOver(Running& running);

    static inline std::vector<std::shared_ptr<Running>> all;
    static inline Running* current = nullptr;
    static inline long roundsBeside = 0;  // the frames' own ones
};
