/*
 * Draws one challenge stage as a slot and answers a tap on it. SetChallengeStageSlot must run
 * first: it keeps the record that the popup and the refusal read later, while the lock is
 * remembered only by whether LockImage is shown. A tap opens the stage popup or, on a locked slot,
 * names the stage that comes first.
 */
#include "stages/choice/ChallengeStageSlot.h"

#include "flow/popups/Message.h"
#include "stages/choice/ChallengeStageHandler.h"

SCENE_COMPONENT(ChallengeStageSlot, BGImage, StageNo_Text, ClearImage, LockImage, SelectBG, ClearBG, LockBG,
                Btn_ShowStagePopup)

void ChallengeStageSlot::SetChallengeStageSlot(const ::ChallengeStageClearInfo& info, bool isLocked) {
    ChallengeStageClearInfo = info;
    StageNo_Text->text = std::to_string(info.StageNo);
    const bool isCleared = info.ClearCheck == ClearCheck::Cleared;
    // The lock wins over a clear: a stage that is both gets LockBG, though ClearImage still shows.
    BGImage->picture = isLocked ? LockBG : isCleared ? ClearBG : SelectBG;
    ClearImage->SetShown(isCleared);
    LockImage->SetShown(isLocked);
}

void ChallengeStageSlot::Btn_ShowStagePopup() {
    if (LockImage->IsShown()) return ShowWhatComesFirst();
    if (ChallengeStageHandler* menu = ChallengeStageHandler::Instance())
        menu->StagePopup->Open(ChallengeStageClearInfo.StageType, ChallengeStageClearInfo.StageNo,
                               ChallengeStageClearInfo.ClearCheck == ClearCheck::Cleared);
}

void ChallengeStageSlot::ShowWhatComesFirst() const {
    std::string_view difficulty;
    int number = ChallengeStageClearInfo.StageNo;
    switch (ChallengeStageClearInfo.StageType) {
        // Normal 5 names number 4 with no difficulty, Hard 5 names Normal 5 and Extreme 5 names
        // Hard 5.
        case StageType::CHALLENGE_BATTLE_NORMAL:
            number--;
            break;
        case StageType::CHALLENGE_BATTLE_HARD:
            difficulty = "Normal";
            break;
        case StageType::CHALLENGE_BATTLE_EXTREME:
            difficulty = "Hard";
            break;
        default:
            return;
    }
    Message::Show(Terms::Fill("Popup/Popup_Challenge_OpenStage", {{"xx", difficulty}, {"aa", std::to_string(number)}}));
}
