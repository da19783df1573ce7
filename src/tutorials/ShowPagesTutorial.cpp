/*
 * Shows a topic as a row of pages, each a picture and a term, and offers only the buttons that
 * have a page to go to.
 */
#include "tutorials/ShowPagesTutorial.h"

#include "core/state/Values.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(ShowPagesTutorial, Pages, Image, Content, LastPagesBtn, NextPagesBtn, Btn_NextPages, Btn_LastPages,
                Btn_ClosePopup)

namespace {

constexpr ShowPagesTutorial::Page kMainBattle[] = {
    {"ui/stand-base-empty", "Tutorial/Tutorial_MainBattle_ClickStandBase"},
    {"icon/monsters", "Tutorial/Tutorial_MainBattle_ChooseMonster"},
    {"type-lesson", "Tutorial/Tutorial_MainBattle_TypeInfo"},
    {"move-lesson", "Tutorial/Tutorial_MainBattle_MoveMonster"},  // the last one is learned later
};
constexpr ShowPagesTutorial::Page kTrap[] = {
    {"icon/trap", "Tutorial/Tutorial_MainBattle_PlayInfo_TrapIntro"},
    {"icon/bag", "Tutorial/Tutorial_MainBattle_PlayInfo_OpenTrapBag"},
    {"ItemSprite/Item_Icon_0005", "Tutorial/Tutorial_MainBattle_PlayInfo_TrapInfo"},
};
constexpr ShowPagesTutorial::Page kMonsterLevelup[] = {
    {"icon/level-up", "Tutorial/Tutorial_MonsterInfoScene_PlayInfo_MonsterLevelUp"},
    {"ItemSprite/Item_Icon_0013", "Tutorial/Tutorial_MonsterInfoScene_LevelUpSlider"},
};

// An unknown topic gets the pages of the main battle. Of these four, the first three are given
// until the flag for moving is set. The spans point into constant arrays, so they can be kept.
std::span<const ShowPagesTutorial::Page> PagesOf(std::string_view topic) {
    if (topic == "Trap") return kTrap;
    if (topic == "MonsterLevelup") return kMonsterLevelup;
    const std::span<const ShowPagesTutorial::Page> all = kMainBattle;
    return DataStorageHandler::GetHasMoveMonsterTurtorialOver() ? all : all.first(all.size() - 1);
}

}  // namespace

void ShowPagesTutorial::Open(std::string_view topic) {
    pages = PagesOf(topic);
    Pages->SetShown(true);
    SetPagesContent(0);
}

// A page past the end changes nothing. That covers a step back from 0 as well, since an unsigned 0
// - 1 wraps to a huge number.
void ShowPagesTutorial::SetPagesContent(std::size_t page) {
    if (page >= pages.size()) return;
    now_page = page;
    Guide::ShowExhibit(*Image, pages[page].exhibit);
    Content->term = Term(pages[page].term);
    LastPagesBtn->SetShown(page > 0);
    // Of 3 pages, page 2 has no next one, as 2 + 1 isn't below 3.
    NextPagesBtn->SetShown(page + 1 < pages.size());
}

void ShowPagesTutorial::Btn_ClosePopup() {
    Pages->SetShown(false);
}
