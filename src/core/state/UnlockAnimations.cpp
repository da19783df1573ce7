/*
 * Keeps one flag for each feature whose introduction is still to play, all in a single stored text
 * such as "0,1,0". Changing one flag means reading the whole text, setting the flag and writing
 * everything back, which is how IntroduceFeature uses the other two functions.
 */
#include "core/state/UnlockAnimations.h"

#include "core/state/Accessors.h"
#include "platform/Log.h"
#include "platform/text/Split.h"
#include "protocol/ItemNumbers.h"

namespace DataStorageHandler {

namespace {
constexpr std::string_view kKey = "PlayTutorialAnimation";
}

UnlockAnimations GetPlayTutorialAnimation() {
    UnlockAnimations pending{};
    const std::string text = Store::Player().GetText(kKey);
    Log::Debug("playTutorial_anis: {}", text);
    const auto parts = Split(text, ",");
    // Flags without a part in the text stay false, as after a shorter text; parts beyond the
    // thirteenth are ignored. Whatever isn't exactly "1" counts as false.
    for (std::size_t i = 0; i < std::min(parts.size(), pending.size()); ++i) pending[i] = parts[i] == "1";
    return pending;
}

void SetPlayTutorialAnimation(const UnlockAnimations& pending) {
    std::string text;
    for (const bool isPending : pending) text += isPending ? "1," : "0,";
    // Drops the comma after the last flag. The text can't be empty here, since the array has
    // thirteen flags.
    text.pop_back();
    Log::Debug("playTutorial_anis: {}", text);
    Store::Player().SetText(kKey, text);
}

void IntroduceFeature(int marker) {
    auto pending = GetPlayTutorialAnimation();
    const int feature = marker - ItemNumbers::kFirstFeature;
    // A marker equal to kFirstFeature gives 0 and one twelve higher gives 12, the last index. The
    // test must come before the cast below, which would turn a negative number into a huge index.
    if (feature < 0 || feature >= std::ssize(pending)) return;
    pending[static_cast<std::size_t>(feature)] = true;
    SetPlayTutorialAnimation(pending);
}

}  // namespace DataStorageHandler
