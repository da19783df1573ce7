/*
 * Lets nine buttons share one question that differs only in the partner's name; a yes just writes
 * a log line.
 */
#include "modes/attack/PVP.h"

#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "platform/Log.h"
#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(PVP, Btn_OpenDruvan1PopUp, Btn_OpenDruvan2PopUp, Btn_OpenDruvan3PopUp, Btn_OpenDruvan4PopUp,
                Btn_OpenDruvan5PopUp, Btn_OpenDruvan6PopUp, Btn_OpenDruvan7PopUp, Btn_OpenDruvan8PopUp,
                Btn_OpenDruvan9PopUp)

void PVP::Offer(int partner) {
    constexpr const char* names[] = {"あああああ", "いいいいい", "ううううう", "えええええ", "おおおおお",
                                     "かかかかか", "ききききき", "くくくくく", "けけけけけ"};
    // Partners count from 1 and the array from 0, so 1 takes the first name and 9 the last. Other
    // numbers would read outside the array.
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->BattleScenePopUp(
        fmt::format("ドルヴァン{}", names[partner - 1]), "pvpを開始しますか?", [] { Log::Info("click"); }));
}
