#pragma once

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
    static void RunDue() { RunWaiting(false); }
    static void RunEndOfFrame() { RunWaiting(true); }
    /// The routine that is executing waits here.
    static void Suspend(Wait wait, std::coroutine_handle<> place);

private:
    using Running = RoutineHandle::Running;
    static void RunWaiting(bool forEndOfFrame);
    static void Resume(Running& running);
    static void End(Running& running);
    static bool IsOver(const Running& running);

    static inline std::vector<std::shared_ptr<Running>> all;
    static inline Running* current = nullptr;
};
