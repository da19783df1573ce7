/*
 * Works out at each opening which lessons belong to the active scene or mode and were learned,
 * shows just their buttons and fits the paper to them.
 */
#include "tutorials/PlayTutorialPopup.h"

#include <algorithm>

#include "core/state/Values.h"
#include "flow/PlayMode.h"
#include "platform/object/Scenes.h"
#include "tutorials/ShowPagesTutorial.h"

SCENE_COMPONENT(PlayTutorialPopup, Window, Paper, LevelupBtn, DeleteBtn, SkillBtn, GachaBtn, GachaLevelBtn,
                MainBattleBtn, TrapBtn, Nothing, Btn_OpenPlayTutorialPopup, Btn_ClosePopup, Btn_ShowPages)

using namespace DataStorageHandler;

namespace {

constexpr float kPaperEdges = 214;    // above and below the buttons
constexpr float kLessonHeight = 190;  // of a button, with the gap to the next one

}  // namespace

void PlayTutorialPopup::Btn_OpenPlayTutorialPopup() {
    // Filled before it is shown, so that lessons learned since the last opening are there at once.
    SetPopup();
    Window->SetShown(true);
}

void PlayTutorialPopup::SetPopup() {
    const std::string& scene = Scenes::ActiveName();
    const bool isMonsters = scene == "MonsterInfoScene", isDraws = scene == "GachaScene_New";
    const bool isBattle = PlayMode::IsOpen(GameStageMode::StageMode);
    // Place and flag must both agree; only MainBattleBtn asks for no flag. Buttons of other scenes
    // are listed too, so that they get hidden.
    const std::pair<SceneObject*, bool> lessons[] = {
        {LevelupBtn.Get(), isMonsters && GetHasMonsterLevelingUpTutorialOver()},
        {DeleteBtn.Get(), isMonsters && GetHasDeleteMonsterTurtorialOver()},
        {SkillBtn.Get(), isMonsters && GetHasMonsterSkillLevelupTurtorialOver()},
        {GachaBtn.Get(), isDraws && GetHasCoinGachaIntro()},
        {GachaLevelBtn.Get(), isDraws && GetHasCoinGachaLevelIntro()},
        {MainBattleBtn.Get(), isBattle},
        {TrapBtn.Get(), isBattle && GetHasTrapTurtorialOver()},
    };
    int count = 0;
    for (const auto& [button, isLearned] : lessons) {
        button->SetShown(isLearned);
        count += isLearned ? 1 : 0;
    }
    Nothing->SetShown(count == 0);
    // Three lessons make 214 + 3 * 190 = 784. With none the height is that of one, 404, which
    // leaves a row for Nothing.
    Paper->SetSize({Paper->Size().x, kPaperEdges + kLessonHeight * static_cast<float>(std::max(count, 1))});
}

void PlayTutorialPopup::Btn_ClosePopup() {
    Window->SetShown(false);
}

void PlayTutorialPopup::Btn_ShowPages(const std::string& topic) {
    ShowPagesTutorial::Instance()->Open(topic);
}
