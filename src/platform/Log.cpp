#include "platform/Log.h"

#include <fmt/chrono.h>

#include <cstdio>
#include <ctime>
#include <mutex>

namespace {

constexpr std::string_view kNames[] = {"debug", "info", "warning", "error"};

Log::Level lowest = Log::Level::Info;
std::function<void(Log::Level, std::string_view)> listener;
std::mutex writing;
std::string last;
int repeats = 0;

/// Where it can't be written, on a full disk or a closed terminal, the program goes on without it.
void PrintLine(const std::string& line) {
    std::fwrite(line.data(), 1, line.size(), stderr);
}

/// The owner's time, to be compared with his other logs.
std::tm Now() {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return local;
}

/// A fault that comes a thousand times is one line.
void Print(Log::Level level, std::string_view text) {
    if (text == last) {
        ++repeats;
        return;
    }
    if (repeats > 0) PrintLine(fmt::format("({} times more)\n", repeats));
    repeats = 0;
    last = text;
    PrintLine(fmt::format("{:%Y-%m-%d %H:%M:%S} {}: {}\n", Now(), kNames[static_cast<int>(level)], text));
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
