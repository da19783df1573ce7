#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

/// The program's log: one line an entry, on the standard error stream.
namespace Log {

enum class Level { Debug, Info, Warning, Error, None };

/// Entries below this level are not printed; None prints nothing.
void SetLevel(Level level);
bool IsOn(Level level);

void Write(Level level, std::string_view text);

/// Sees every entry that is written; tests use it to wait for a message.
void SetListener(std::function<void(Level, std::string_view)> listener);

template <class... Args>
void Debug(fmt::format_string<Args...> format, Args&&... args) {
    if (IsOn(Level::Debug)) Write(Level::Debug, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void Info(fmt::format_string<Args...> format, Args&&... args) {
    if (IsOn(Level::Info)) Write(Level::Info, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void Warning(fmt::format_string<Args...> format, Args&&... args) {
    Write(Level::Warning, fmt::format(format, std::forward<Args>(args)...));
}
template <class... Args>
void Error(fmt::format_string<Args...> format, Args&&... args) {
    Write(Level::Error, fmt::format(format, std::forward<Args>(args)...));
}

}  // namespace Log
