/*
 * Turns one comma-separated raid record into a row of the history, and on a tap for revenge passes
 * that row itself on, so the record must have been set first.
 */
#include "modes/attack/PvPHistoryInfo.h"

#include "flow/RulerIcon.h"
#include "flow/UserName.h"
#include "modes/attack/PvPDetailPlayerLoadingHandler.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

SCENE_COMPONENT(PvPHistoryInfo, Name, DruvanIcon, WinImage, LoseImage, ChallengeBtn, Btn_RevangeUser)

namespace {

/// Whoever needed less was thrown out at once.
constexpr int kShortestVictorySeconds = 2;

}  // namespace

void PvPHistoryInfo::SetPVPHistoryList(std::string_view row) {
    const auto fields = Split(row, ",");
    UserID = fields.at(0);
    UserName::Show(*Name, std::string(fields.at(1)));
    // "u1,Rival,35,0,4" gives 35 seconds, so the defence was lost and revenge is offered; 1 second
    // would count as a win.
    const bool isLost = Numbers::Int(fields.at(2)) >= kShortestVictorySeconds;
    const bool isAvenged = Numbers::Int(fields.at(3)) == 1;
    DruvanIcon->picture = RivalIcon(Numbers::Int(fields.at(4)));
    WinImage->SetShown(!isLost);
    LoseImage->SetShown(isLost);
    ChallengeBtn->SetShown(isLost && !isAvenged);
}

void PvPHistoryInfo::Btn_RevangeUser() {
    PvPDetailPlayerLoadingHandler::Instance()->RevangePlayer(*this);
}
