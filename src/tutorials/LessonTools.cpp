#include "tutorials/LessonTools.h"

#include "core/GetItemHandler.h"
#include "flow/header/DruvanLevelUpAnimation.h"
#include "flow/popups/PopUpManager.h"
#include "tutorials/Guide.h"

namespace {

constexpr float kUntilFeast = 0.5f;  // what the last battle brought comes up in the meantime
constexpr float kAfterFeast = 0.3f;

bool IsQuiet() {
    const DruvanLevelUpAnimation* feast = DruvanLevelUpAnimation::Instance();
    const PopUpManager* boxes = PopUpManager::Instance();
    return !(feast && feast->IsOpen()) &&
           !(boxes && (boxes->TargetCanvas->ChildCount() > 0 || boxes->ShardCanvas->ChildCount() > 0));
}

}  // namespace

void LessonTools::GiveMarker(int item) {
    if (GetItemHandler* items = GetItemHandler::Instance()) items->PHP_SetItem(item, 1);
}

Routine LessonTools::QuietScene() {
    Guide::Block(true);
    co_await Seconds(kUntilFeast);
    Guide::Block(false);
    if (IsQuiet()) co_return;
    co_await Until(IsQuiet);
    co_await Seconds(kAfterFeast);
}
