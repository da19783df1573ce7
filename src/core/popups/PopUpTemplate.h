/*
 * Builds the descriptions of message boxes and shows none itself. The builders are const and
 * return their result by value, so one shared instance serves many callers without a text or
 * callback of one box staying behind for the next.
 */
#pragma once

#include "core/SingletonTool.h"
#include "core/popups/PopUpArgs.h"

/// The kinds of message boxes: each gives a description to hand to PopUpManager::SetPopup.
class PopUpTemplate : public SingletonTool<PopUpTemplate> {
public:
    using Callback = std::function<void()>;

    Picture ButtonImage;

    PopUpArgs GachaPopUp(std::string title, std::string content, Callback callback) const;
    /// The general message box.
    PopUpArgs MessagePopUp(std::string content, Callback callback) const;
    PopUpArgs Big_MessagePopUp(std::string title, std::string content, Callback callback) const;
    // Takes no callback, so a caller can't learn through this call that the box has been closed.
    PopUpArgs DruvanInfoPopUp(std::string title, std::string content) const;
    PopUpArgs BattleScenePopUp(std::string title, std::string content, Callback callback) const;
    // Both callbacks have the same type: yes and no in the wrong order still compile.
    PopUpArgs MakeSurePopUp(std::string content, Callback yesCallBack, Callback noCallBack) const;
    PopUpArgs RebornPopUp(std::string content, Callback yesCallBack, Callback noCallBack) const;

private:
    PopUpArgs OneButton(Vec2 size, std::string label, int fontSize, Vec2 position, Callback callback) const;
    PopUpArgs TwoButtons(Vec2 size, std::string content, Callback yes, Callback no) const;
};
