#pragma once

#include <atomic>
#include <condition_variable>
#include <mutex>

#include "play/GoBetween.h"

/// Between the game and a distant server: each answer is on its way for some frames of the game.
class LongRoad {
public:
    LongRoad(const Server::GameServer& server, int newFrames)
        : frames(newFrames), between(server, [this](const std::string&, const GoBetween::Ask& ask) {
              ++answering;
              const auto answer = ask();
              Travel();
              return answer;
          }) {}
    ~LongRoad() { Shorten(); }

    /// Whoever is on it arrives at once.
    void Shorten() {
        const std::lock_guard guard(lock);
        frames = lastArrival = 0;
        moved.notify_all();
    }

    /// While nobody travels, an answer that is awaited is about to set out or to arrive. Those on their way wait for
    /// one that the server still works on, or it would seem to take twice as long.
    bool HasTravellers() {
        const std::lock_guard guard(lock);
        return answering == 0 && now < lastArrival;
    }
    void PassFrame() {
        const std::lock_guard guard(lock);
        ++now;
        moved.notify_all();
    }

private:
    void Travel() {
        std::unique_lock guard(lock);
        --answering;
        lastArrival = now + frames;
        moved.wait(guard, [this, begin = now] { return now - begin >= frames; });
    }

    std::atomic<int> answering = 0;
    std::mutex lock;
    std::condition_variable moved;
    int frames, now = 0, lastArrival = 0;
    GoBetween between;
};
