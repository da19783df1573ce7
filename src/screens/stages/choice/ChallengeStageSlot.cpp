/*
 * Shows the state of one challenge stage and reacts to a tap on it. SetChallengeStageSlot has to
 * run first, since the tap relies on the stored info and on the lock image. An open stage leads to
 * the popup of the menu, a locked one to a message that names the victory still needed.
 */
#include "screens/stages/choice/ChallengeStageSlot.h"

#include "core/popups/Message.h"
#include "screens/stages/choice/ChallengeStageHandler.h"
#include "stages/StageInfoHandler.h"
#include "stages/StageLabel.h"

SCENE_COMPONENT(ChallengeStageSlot, BGImage, StageNo_Text, ClearImage, LockImage, OpenImage, SelectBG, ClearBG, LockBG,
                Btn_ShowStagePopup)

void ChallengeStageSlot::SetChallengeStageSlot(const ::ChallengeStageClearInfo& info, bool isLocked) {
    ChallengeStageClearInfo = info;
    StageNo_Text->text = std::to_string(info.StageNo);
    const bool isCleared = info.ClearCheck == ClearCheck::Cleared;
    // The lock takes precedence over a victory in the choice of background.
    BGImage->picture = isLocked ? LockBG : isCleared ? ClearBG : SelectBG;
    ClearImage->SetShown(isCleared);
    LockImage->SetShown(isLocked);
    OpenImage->SetShown(!isCleared && !isLocked);
}

void ChallengeStageSlot::Btn_ShowStagePopup() {
    if (!IsChallenge(ChallengeStageClearInfo.StageType)) return;
    // The lock isn't stored in a field: whether its image is shown is the state.
    if (LockImage->IsShown()) return Message::Show(WhatComesFirst());
    if (ChallengeStageHandler* menu = ChallengeStageHandler::Instance())
        menu->StagePopup->Open(ChallengeStageClearInfo.StageType, ChallengeStageClearInfo.StageNo,
                               ChallengeStageClearInfo.ClearCheck == ClearCheck::Cleared);
}

// Two victories can be missing, and the one in the easier series is named first. For stage 4 on
// hard, that is normal stage 4 if it isn't won yet, otherwise hard stage 3.
std::string ChallengeStageSlot::WhatComesFirst() const {
    constexpr std::string_view series[] = {"", "Difficulty/Hard", "Difficulty/Extreme"},
                               easierSeries[] = {"", "Difficulty/Normal", "Difficulty/Hard"};
    const int type = static_cast<int>(ChallengeStageClearInfo.StageType);
    // Relies on the challenge types following each other from normal to extreme; the next easier
    // type is likewise found by subtracting one.
    const auto difficulty = static_cast<std::size_t>(type - static_cast<int>(StageType::CHALLENGE_BATTLE_NORMAL));
    const int number = ChallengeStageClearInfo.StageNo;
    StageInfoHandler* stages = StageInfoHandler::Instance();
    const auto* easier = stages ? stages->FindClearInfo(static_cast<StageType>(type - 1), number) : nullptr;
    const bool waitsForEasier = easier && easier->ClearCheck == ClearCheck::NotClear;
    const std::string_view missing = (waitsForEasier ? easierSeries : series)[difficulty];
    return Terms::Fill("Popup/Popup_Challenge_OpenStage",
                       {{"xx", missing.empty() ? "" : Terms::Find(missing)},
                        {"aa", std::to_string(waitsForEasier ? number : number - 1)}});
}
