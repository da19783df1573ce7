#pragma once

#include "core/Session.h"
#include "core/SingletonTool.h"
#include "platform/draw/Text.h"

/// The calendar of daily gifts. It opens by itself as long as the day's gift waits.
class LoginBonus : public SingletonTool<LoginBonus> {
public:
    Ref<SceneObject> LoginBonusPopup;
    Ref<SceneObject> LoginBonusBG;
    Ref<Text> TitleImage;
    Ref<SceneObject> CloseBtn;
    /// In the order of the week.
    Ref<SceneObject> Days;

    /// Only to look.
    void OpenLoginPopup();
    /// After the missions were downloaded, if a gift waits.
    void OpenPopup();

    void Btn_GetBonusItem();
    void Btn_ClosePopup();

private:
    void ShowPopup();
    void SetBonusInfo();
    std::string DaysBonusIds() const;

    static inline Session::Value<bool> is_today_frist_login;
};
