/*
 * Fills the settings popup from the stored values at each showing and writes the player's changes
 * back. The two switches keep no state of their own: a tap reads the stored value, stores its
 * opposite and lets ShowSwitch draw it. The name goes through UserName::Change, and its callback
 * puts the valid name back into the field. The remaining buttons copy the ID, close the popup,
 * open pages or return to the title.
 */
#include "screens/flow/settings/DruvanSettingHandler.h"

#include "core/SoundBase.h"
#include "core/state/Values.h"
#include "flow/RulerIcon.h"
#include "flow/UserName.h"
#include "net/ServerRequest.h"
#include "net/SupportPage.h"
#include "net/URLCommon.h"
#include "platform/animation/Tween.h"
#include "platform/object/Scenes.h"
#include "platform/services/Device.h"
#include "platform/sound/Sound.h"
#include "screens/flow/settings/CopiedNote.h"

SCENE_COMPONENT(DruvanSettingHandler, InputField_UserName, UserID, CopyComplete, BGM_Handler, Music_Handler,
                BGM_OnOffText, Music_OnOffText, On_Sprite, Off_Sprite, DruvanIcon, UpdateUserName_OnEndEdit,
                Btn_BgmSwitch, Btn_MusicSwitch, Btn_CopyUserID, Btn_ClosePopup, Btn_BackToTitleScene,
                Btn_OpenPrivacyPolicyPage, Btn_OpenRulePage, Btn_OpenSupportPage)

using namespace DataStorageHandler;

namespace {

constexpr float kKnobPlace = 91.3f;  // right of the middle when on, left when off
constexpr float kKnobSeconds = 0.5f;

}  // namespace

void DruvanSettingHandler::OnShow() {
    SetUserNameUI();
    UserID->text = GetUserID();
    DruvanIcon->picture = RulerIcon();
    // The note may still be up if the popup was closed while it showed.
    CopyComplete->Object().SetShown(false);
    // Zero seconds puts the knobs in place at once, so they don't slide each time the popup opens.
    ShowSwitch(GetBgmSwitch(), *BGM_OnOffText, *BGM_Handler, 0);
    ShowSwitch(GetSoundSwitch(), *Music_OnOffText, *Music_Handler, 0);
}

void DruvanSettingHandler::SetUserNameUI() {
    InputField_UserName->SetValue(GetUserName());
}

void DruvanSettingHandler::ShowSwitch(bool isOn, Image& picture, SceneObject& knob, float seconds) {
    picture.picture = isOn ? On_Sprite : Off_Sprite;
    // The knob stands at 91.3 when on and at -91.3 when off.
    const float place = isOn ? kKnobPlace : -kKnobPlace;
    // The glide changes only X, while the direct way also sets Y to 0, so the knobs belong at
    // height 0 in the scene. Real time lets them move while the game's time stands still.
    if (seconds > 0)
        Tween::PositionX(knob, place, seconds).Ease(Ease::OutCubic).OnRealTime();
    else
        knob.SetPosition({place, 0});
}

void DruvanSettingHandler::UpdateUserName_OnEndEdit() {
    // Also when the server refused it: the field then shows the name that holds. But not while a later one is out.
    UserName::Change(*this, InputField_UserName->Value(), [this] {
        // If the player enters A and then B, the answer for A finds B's request still out and
        // leaves B in the field.
        if (!ServerRequest::IsOut(URLCommon::URL_SetName)) SetUserNameUI();
    });
}

void DruvanSettingHandler::Btn_BgmSwitch() {
    const bool isOn = !GetBgmSwitch();
    SetBgmSwitch(isOn);
    ShowSwitch(isOn, *BGM_OnOffText, *BGM_Handler, kKnobSeconds);
    // The music is only muted, not stopped.
    Sound::SetMusicVolume(isOn ? 1 : 0);
}

void DruvanSettingHandler::Btn_MusicSwitch() {
    const bool isOn = !GetSoundSwitch();
    SetSoundSwitch(isOn);
    ShowSwitch(isOn, *Music_OnOffText, *Music_Handler, kKnobSeconds);
    // Has to follow SetSoundSwitch, so that the new setting already applies to this click.
    SoundBase::PlaySound(SoundBase::ButtonClick_01);  // heard when they were switched on
}

void DruvanSettingHandler::Btn_CopyUserID() {
    // OnShow put the bare ID into this text, without a prefix, so it can be copied as it stands.
    Device::CopyToClipboard(UserID->text);
    copied.Stop();
    copied = Run(CopiedNote::Show(*CopyComplete));
}

void DruvanSettingHandler::Btn_ClosePopup() {
    // Hides the component's own object; the next showing runs OnShow and reads all values afresh.
    Object().SetShown(false);
}

void DruvanSettingHandler::Btn_BackToTitleScene() {
    Scenes::Load("TitleScene");
}

void DruvanSettingHandler::Btn_OpenPrivacyPolicyPage() {
    Device::OpenInBrowser(URLCommon::URL_Privacy_KX());
}

void DruvanSettingHandler::Btn_OpenRulePage() {
    Device::OpenInBrowser(URLCommon::URL_Rule());
}

void DruvanSettingHandler::Btn_OpenSupportPage() {
    SupportPage::Open();
}
