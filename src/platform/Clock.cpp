#include "platform/Clock.h"

namespace Clock {

namespace {
std::function<DateTime()>& Source() {
    static std::function<DateTime()> source;
    return source;
}
}  // namespace

DateTime UtcNow() {
    if (Source()) return Source()();
    return std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now());
}

void SetSource(std::function<DateTime()> source) {
    Source() = std::move(source);
}

}  // namespace Clock
