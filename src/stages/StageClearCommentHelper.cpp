/*
 * Picks a random victory remark and remembers its number, so that the next call can leave it out.
 */
#include "stages/StageClearCommentHelper.h"

#include <fmt/format.h>

#include "platform/Random.h"
#include "platform/text/Terms.h"

namespace {

constexpr int kRemarks = 10;

}  // namespace

const std::string& StageClearCommentHelper::GetRandomStageClearComment() {
    static int last = 0;  // counted from 1
    int next = Random::Looks().Int(1, last == 0 ? kRemarks + 1 : kRemarks);
    // Steps over the last remark: after 4, a drawn 4 becomes 5 while a 3 stays.
    if (last != 0 && next >= last) next++;
    last = next;
    return Terms::Find(fmt::format("MainBattle/MainBattle_StageResult_WinDialogue_{}", next));
}
