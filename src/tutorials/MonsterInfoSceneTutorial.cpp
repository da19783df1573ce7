/*
 * Runs the lessons about monsters and follows what the player does through the steps that
 * MonsterSteps reports. OnStart subscribes to them and then chooses by flags: during the opening
 * only LevelUp, later LearnSkill, and beside it either Discard or the word about idlers. The
 * routines share the set of taken steps and ask it while they wait. The two buttons only repeat
 * words and change no flag.
 */
#include "tutorials/MonsterInfoSceneTutorial.h"

#include <algorithm>

#include "core/state/Monsters.h"
#include "core/state/Values.h"
#include "platform/object/Scenes.h"
#include "protocol/ItemNumbers.h"
#include "screens/monsters/bag/BossBattleTeamHandler.h"
#include "screens/monsters/bag/MonsterInfo.h"
#include "screens/monsters/growth/MonsterLevelingUp.h"
#include "tutorials/Guide.h"
#include "tutorials/GuideTarget.h"
#include "tutorials/LessonTools.h"
#include "tutorials/RequestedLessons.h"
#include "wallet/GetItemHandler.h"

SCENE_COMPONENT(MonsterInfoSceneTutorial, Btn_ShowDeleteIntro, Btn_ShowSkillLevelupIntro)

using namespace DataStorageHandler;

namespace {

constexpr const char* kIdler = "Canvas/Bag/List/Monsters/Content/MonsterCard";
constexpr int kManyIdlers = 5, kManyIdlersAfterTen = 12;

auto Idlers() {
    return std::ranges::count_if(GetAllMonsterItems(), [](const auto& monster) {
        return !BossBattleTeamHandler::Instance()->IsPlaced(*monster);
    });
}

}  // namespace

void MonsterInfoSceneTutorial::OnStart() {
    // Subscribed before a lesson runs, so that none of its steps is missed. A step taken twice
    // stands in the set once.
    MonsterSteps::Taken().Subscribe(*this, [this](MonsterStep step) { taken.insert(step); });
    if (!GetHasTutorialOver()) {
        if (!GetHasMonsterLevelingUpTutorialOver()) Run(LevelUp());
        return;
    }
    if (!GetHasMonsterSkillLevelupTurtorialOver()) Run(LearnSkill());
    // The else belongs to the flag, not to the request: who hasn't had the lesson and wasn't sent
    // for it gets neither this nor the word about idlers.
    if (!GetHasDeleteMonsterTurtorialOver()) {
        if (RequestedLessons::isGoingToMonsterDeleteTutorial.Take()) Run(Discard());
    } else if (!GetHasShowExtraMonsterDeleteTutorial() && GetBossBattleStageNo() <= LessonTools::kLastStageWithAdvice) {
        Run(ExtraMonsterDelete());
    }
}

Routine MonsterInfoSceneTutorial::LevelUp() {
    co_await Guide::Say("Tutorial/LevelUp", "icon/level-up");
    co_await Guide::Press("MonsterCard", "Tutorial/Tutorial_MonsterInfoScene_PlayInfo_MonsterLevelUp");
    co_await Guide::Press("Grow");
    while (!taken.contains(MonsterStep::LevelChosen)) co_await Guide::Press("Bar", "Tutorial/FirstLevel");
    // Reached only when LevelChosen was reported; a press on the bar that chose no level brings
    // the hand back to the bar.
    co_await Guide::Press("Raise");
    co_await Seconds(1.5f);
    // Close is looked up below its own popup, since by name alone Press would take the first shown
    // object called so. A screen that isn't there is passed over.
    if (MonsterLevelingUp* screen = MonsterLevelingUp::Instance())
        co_await Guide::Press(screen->Popup->FindBelow("Close"));
    if (MonsterInfo* details = Scenes::Find<MonsterInfo>()) co_await Guide::Press(details->Rireki->FindBelow("Close"));
    // Set after both windows are dealt with: who leaves earlier begins the lesson anew, who leaves
    // now misses only the way to the door.
    SetHasMonsterLevelingUpTutorialOver();
    GetItemHandler::GiveMarker(ItemNumbers::kLevellingStep);
    co_await Guide::Press("Door", "Tutorial/GoHomeStronger");
}

Routine MonsterInfoSceneTutorial::Discard() {
    co_await Guide::Say("Tutorial/Discard", "icon/discard");
    // Nobody has to part with a monster, least of all with one that guards the dungeon.
    SetHasDeleteMonsterTurtorialOver();
    if (GuideTarget::Find(kIdler)) {
        co_await Guide::Show(kIdler);
        const auto hasDiscarded = [this] { return taken.contains(MonsterStep::Discarded); };  // several at once
        // Either the button comes up, or the discarding is already done; then a hand would wait
        // for a press that nobody needs to make.
        co_await Until([&] { return GuideTarget::Find("Discard") || hasDiscarded(); });
        if (!hasDiscarded()) co_await Guide::Show("Discard");
    } else {
        co_await Guide::Say("Tutorial/GoHomeAllBusy");
        co_await Guide::Show("Door");
    }
}

Routine MonsterInfoSceneTutorial::LearnSkill() {
    co_await Until([this] { return taken.contains(MonsterStep::Discarded); });
    co_await LessonTools::QuietScene();
    // Details opened earlier would end the wait below at once. Forgotten before the press, not
    // after it, since the press itself may bring the step.
    taken.erase(MonsterStep::DetailsOpened);
    co_await Guide::Press("MonsterCard");
    co_await Until([this] { return taken.contains(MonsterStep::DetailsOpened); });
    co_await Guide::Say("Tutorial/SkillLevelUp", "icon/skill");
    SetHasMonsterSkillLevelupTurtorialOver();
}

Routine MonsterInfoSceneTutorial::ExtraMonsterDelete() {
    co_await Seconds(0);  // the scene has put its team together
    // With 5 idlers the word comes, with 4 it doesn't; once GetHasDidTenGacha holds, it takes 12.
    if (Idlers() < (GetHasDidTenGacha() ? kManyIdlersAfterTen : kManyIdlers)) co_return;
    co_await LessonTools::QuietScene();
    co_await Guide::Say("Tutorial/ManyIdlers", "icon/discard");
    SetHasShowExtraMonsterDeleteTutorial(true);
}

void MonsterInfoSceneTutorial::Btn_ShowDeleteIntro() {
    Run(Guide::Say("Tutorial/Discard", "icon/discard"));
}

void MonsterInfoSceneTutorial::Btn_ShowSkillLevelupIntro() {
    Run(Guide::Say("Tutorial/SkillLevelUp", "icon/skill"));
}
