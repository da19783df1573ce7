#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

/// A stretch of code that waits over frames: `Routine OpenDoor() { …; co_await Seconds(0.5f); … }`.
/// Started with Component::Run, or awaited by another routine. Take parameters by value.
class [[nodiscard]] Routine {
public:
    struct promise_type {
        std::coroutine_handle<> continuation;
        std::exception_ptr failure;

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept {
            struct Back {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(Handle ended) noexcept {
                    const auto next = ended.promise().continuation;
                    return next ? next : std::noop_coroutine();
                }
                void await_resume() noexcept {}
            };
            return Back{};
        }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

    bool await_ready() const { return !handle || handle.done(); }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<> outer) {
        handle.promise().continuation = outer;
        return handle;
    }
    void await_resume() const {
        if (handle && handle.promise().failure) std::rethrow_exception(handle.promise().failure);
    }

private:
    friend class Routines;
    explicit Routine(Handle newHandle) : handle(newHandle) {}

    Handle handle;
};

/// Names a started routine; outlives it safely.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool IsRunning() const;
    void Stop();

private:
    friend class Routines;
    struct Running;
    std::weak_ptr<Running> running;
};

/// What a routine can wait for. None ends in the same call; those for time end on a later frame, a condition's may end
/// as soon as an answer has come.
class Wait {
public:
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> waiting);
    void await_resume() const {}

private:
    friend class Routines;
    friend Wait NextFrame();
    friend Wait EndOfFrame();
    friend Wait Seconds(float);
    friend Wait RealSeconds(float);
    friend Wait Until(std::function<bool()>);

    enum class Kind { Frame, EndOfFrame, Game, Real, Condition };
    Kind kind = Kind::Frame;
    double due = 0;
    std::function<bool()> condition;
};

Wait NextFrame();
/// After the frame was drawn.
Wait EndOfFrame();
/// Game time; a wait of 0 or less ends on the next frame.
Wait Seconds(float seconds);
Wait RealSeconds(float seconds);
Wait Until(std::function<bool()> condition);
