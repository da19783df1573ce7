/*
 * Draws random numbers until the text found differs from the one returned last.
 */
#include "ruler/DruvanTalk.h"

#include <fmt/format.h>

#include "platform/Random.h"
#include "platform/text/Terms.h"

const std::string& DruvanTalk::GetRandomDruvanTalkComment() {
    constexpr int kRemarks = 47;
    static std::string last;
    for (;;) {
        const int number = Random::Looks().Int(1, kRemarks + 1);
        const std::string& remark = Terms::Find(fmt::format("MainScene/MainScene_DruvanTalk_{}", number));
        // Callers get a reference to the static text, which the next call overwrites.
        if (remark != last) return last = remark;
    }
}
