#include "tutorials/PlayTutorialPopup.h"

#include "core/state/Values.h"
#include "flow/PlayMode.h"
#include "platform/object/Scenes.h"
#include "tutorials/ShowPagesTutorial.h"

SCENE_COMPONENT(PlayTutorialPopup, Window, LevelupBtn, DeleteBtn, SkillBtn, GachaBtn, GachaLevelBtn, MainBattleBtn,
                TrapBtn, Nothing, Btn_OpenPlayTutorialPopup, Btn_ClosePopup, Btn_ShowPages)

using namespace DataStorageHandler;

void PlayTutorialPopup::Btn_OpenPlayTutorialPopup() {
    SetPopup();
    Window->SetShown(true);
}

void PlayTutorialPopup::SetPopup() {
    const std::string& scene = Scenes::ActiveName();
    const bool isMonsters = scene == "MonsterInfoScene", isDraws = scene == "GachaScene_New";
    const bool isBattle = PlayMode::IsOpen(GameStageMode::StageMode);
    const std::pair<SceneObject*, bool> lessons[] = {
        {LevelupBtn.Get(), isMonsters && GetHasMonsterLevelingUpTutorialOver()},
        {DeleteBtn.Get(), isMonsters && GetHasDeleteMonsterTurtorialOver()},
        {SkillBtn.Get(), isMonsters && GetHasMonsterSkillLevelupTurtorialOver()},
        {GachaBtn.Get(), isDraws && GetHasCoinGachaIntro()},
        {GachaLevelBtn.Get(), isDraws && GetHasCoinGachaLevelIntro()},
        {MainBattleBtn.Get(), isBattle},
        {TrapBtn.Get(), isBattle && GetHasTrapTurtorialOver()},
    };
    bool isEmpty = true;
    for (const auto& [button, isLearned] : lessons) {
        button->SetShown(isLearned);
        isEmpty = isEmpty && !isLearned;
    }
    Nothing->SetShown(isEmpty);
}

void PlayTutorialPopup::Btn_ClosePopup() {
    Window->SetShown(false);
}

void PlayTutorialPopup::Btn_ShowPages(const std::string& topic) {
    ShowPagesTutorial::Instance()->Open(topic);
}
