#pragma once

#include <span>

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"

/// A lesson in pages, each with a picture and a text.
class ShowPagesTutorial : public SingletonTool<ShowPagesTutorial> {
public:
    struct Page {
        const char* exhibit;
        const char* term;
    };

    Ref<SceneObject> Pages;
    Ref<SceneObject> Image;
    Ref<Text> Content;
    Ref<SceneObject> LastPagesBtn;
    Ref<SceneObject> NextPagesBtn;

    /// "MainBattle", "Trap" or "MonsterLevelup".
    void Open(std::string_view topic);
    void Btn_NextPages() { SetPagesContent(now_page + 1); }
    void Btn_LastPages() { SetPagesContent(now_page - 1); }
    void Btn_ClosePopup();

private:
    void SetPagesContent(std::size_t page);

    std::span<const Page> pages;
    std::size_t now_page = 0;
};
