#include "platform/Log.h"

#include <cstdio>
#include <mutex>

namespace {

constexpr std::string_view kNames[] = {"debug", "info", "warning", "error"};

Log::Level lowest = Log::Level::Info;
std::function<void(Log::Level, std::string_view)> listener;
std::mutex writing;
std::string last;
int repeats = 0;

/// A fault that comes a thousand times is one line.
void Print(Log::Level level, std::string_view text) {
    if (text == last) {
        ++repeats;
        return;
    }
    if (repeats > 0) fmt::print(stderr, "({} times more)\n", repeats);
    repeats = 0;
    last = text;
    fmt::print(stderr, "{}: {}\n", kNames[static_cast<int>(level)], text);
}

}  // namespace

void Log::SetLevel(Level level) {
    lowest = level;
}

bool Log::IsOn(Level level) {
    return level >= lowest;
}

void Log::Write(Level level, std::string_view text) {
    const std::lock_guard lock(writing);
    if (IsOn(level)) Print(level, text);
    if (listener) listener(level, text);
}

void Log::SetListener(std::function<void(Level, std::string_view)> newListener) {
    const std::lock_guard lock(writing);
    listener = std::move(newListener);
}
