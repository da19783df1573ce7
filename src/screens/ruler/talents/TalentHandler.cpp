/*
 * Runs the talent page: it numbers the small items, builds the row of big stars, and turns one
 * talent star into one raised talent. A roll goes from Btn_RandomLevelUp to the server, whose
 * reply is stored first and then played out by RandomSmallTalent as a wandering light. Levels live
 * in kTalents, and ShowLevels redraws the page from there. isRolling spans the whole roll and
 * keeps a second one from starting.
 */
#include "screens/ruler/talents/TalentHandler.h"

#include <fmt/format.h>

#include "core/DeveloperTools.h"
#include "core/popups/Message.h"
#include "core/state/Items.h"
#include "core/state/Reconciliation.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Random.h"
#include "platform/animation/Tween.h"
#include "platform/object/Scenes.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/ui/Button.h"
#include "protocol/ItemNumbers.h"
#include "protocol/replies/Ruler.h"
#include "ruler/TalentTable.h"
#include "screens/ruler/talents/SmallTalentItem.h"
#include "screens/ruler/talents/TalentLevelupPopup.h"
#include "screens/stages/choice/ChallengeStageHandler.h"

SCENE_COMPONENT(TalentHandler, smallTalentItems, BigTalents, BigTalent, text_total_level, TalentBtn,
                TalentItemQuantity_Text, GetItemPopup, DebugReset, Btn_RandomLevelUp, Btn_GetItem,
                Btn_CloseGetItemPopup, Btn_ResetTalent)

namespace {

// Sent as talent_id in place of a talent's number.
constexpr int kServerChooses = -1;
constexpr int kHighestTotal = 140;
// With a highest total of 140 this makes 14 big stars, labelled 10, 20 and so on up to 140.
constexpr int kLevelsOfBigTalent = 10;
constexpr int kLightSteps = 10;
constexpr float kLightSeconds = 0.3f;
// Talents count from 1, so lighting 0 matches no item and puts out all lights.
constexpr int kNone = 0;

}  // namespace

// The items need their numbers before ShowLevels asks them for a level. The page is drawn at once
// from the levels already in kTalents, then again when the server's answer has been stored.
void TalentHandler::OnStart() {
    for (std::size_t i = 0; i < smallTalentItems.size(); ++i) smallTalentItems[i]->SetTalent(static_cast<int>(i) + 1);
    for (int level = kLevelsOfBigTalent; level <= kHighestTotal; level += kLevelsOfBigTalent) AddBigTalent(level);
    DebugReset->SetShown(DeveloperTools::AreAsked());
    ShowLevels();
    GetTalentInfo();
}

void TalentHandler::AddBigTalent(int level) {
    SceneObject& star = BigTalent.Create(*BigTalents);
    star.FindBelow("Level")->Get<Text>()->text = std::to_string(level);
    // The level is captured by value, because the tap comes long after AddBigTalent has returned.
    star.Get<Button>()->clicked.Subscribe(
        *this, [level] { Message::Show(Terms::Find(fmt::format("Talent/Together{}", level))); });
}

void TalentHandler::GetTalentInfo() {
    ServerRequest(URLCommon::URL_GetTalentInfo)
        .Learn([](const ServerReply& reply) { StoreTalentLevels(reply.Only()); })
        .Success([this](const ServerReply&) { ShowLevels(); })
        .Send(*this);
}

void TalentHandler::ShowLevels() {
    int total = 0;
    for (const TalentKind& talent : kTalents) total += talent.level();
    for (const auto& item : smallTalentItems) item->ShowLevel();
    text_total_level->text =
        Terms::Fill("DruvanInfoScene/DruvanInfoScene_Talent_ImproveQuantity", "xx", std::to_string(total));
    // Integer division counts the full tens: a total of 37 gives 3, so the stars with index 0, 1
    // and 2 are lit. This relies on OnStart creating them in rising order.
    for (SceneObject* star : BigTalents->Children())
        star->Find("Lit")->SetShown(star->SiblingIndex() < total / kLevelsOfBigTalent);
    // Reads isRolling, so whoever ends a roll must clear the flag before calling ShowLevels, or
    // the button stays locked.
    TalentBtn->interactable = total < kHighestTotal && !isRolling;
    TalentItemQuantity_Text->text = std::to_string(DataStorageHandler::GetItemValue(ItemNumbers::kTalentStar));
}

void TalentHandler::Btn_RandomLevelUp() {
    if (DataStorageHandler::GetItemValue(ItemNumbers::kTalentStar) <= 0) return GetItemPopup->SetShown(true);
    // One may be out from an earlier visit to this page. Nobody tells its answer here.
    if (isRolling || ServerRequest::IsOut(URLCommon::URL_SetTalentInfo)) return;
    isRolling = true;
    TalentBtn->interactable = false;
    Light(kNone);
    ServerRequest(URLCommon::URL_SetTalentInfo, {{"talent_id", std::to_string(kServerChooses)}})
        .Once()
        .Keep([](const ServerReply& reply) {
            // Item totals and levels are stored apart from the show on the page, so
            // SetTalentInfoResult can already read the new star count.
            DataStorageHandler::ServerDataCheck_SetItemQuantity(reply[RisenTalent::Items],
                                                                reply[RisenTalent::ItemTotals], false);
            StoreTalentLevels(reply[RisenTalent::Levels]);
        })
        .Any(Message::ShowRefusal)
        .Success([this](const ServerReply& reply) { SetTalentInfoResult(reply); })
        .Failure([this] {
            // No light will run after a failure, so the roll is ended here and the button comes
            // back through ShowLevels.
            isRolling = false;
            ShowLevels();
        })
        .Send(*this);
}

void TalentHandler::SetTalentInfoResult(const ServerReply& reply) {
    // The talent is the first field of a comma-separated text: "12,3" gives 12. It is checked
    // against the table here because it later serves as an index.
    const int risen = Numbers::Int(Split(std::string_view(reply[RisenTalent::Talent]), ",").at(0));
    if (risen < 1 || risen > std::ssize(kTalents)) throw Numbers::FormatError("there is no such talent");
    // Just the star count is refreshed now. The new level is left for the end of the light, so
    // that it does not give away the result.
    TalentItemQuantity_Text->text = std::to_string(DataStorageHandler::GetItemValue(ItemNumbers::kTalentStar));
    RandomSmallTalent(risen);
}

// Schedules everything at once: nine random lights at 0.3 to 2.7 seconds, then the risen talent at
// 3.0 seconds, where the roll ends and the popup opens.
void TalentHandler::RandomSmallTalent(int risen) {
    for (int step = 1; step < kLightSteps; ++step)
        Tween::Call(*this, kLightSeconds * static_cast<float>(step),
                    [this] { Light(Random::Looks().Int(1, static_cast<int>(kTalents.size()) + 1)); });
    Tween::Call(*this, kLightSeconds * kLightSteps, [this, risen] {
        Light(risen);
        isRolling = false;
        ShowLevels();
        TalentLevelupPopup::Open(risen);
    });
}

void TalentHandler::Light(int talent) {
    for (std::size_t i = 0; i < smallTalentItems.size(); ++i)
        smallTalentItems[i]->SetLit(static_cast<int>(i) + 1 == talent);
}

void TalentHandler::Btn_GetItem() {
    ChallengeStageHandler::ReopenAfter(StageType::CHALLENGE_BATTLE_EXTREME);
    Scenes::Load("MainScene");
}

void TalentHandler::Btn_CloseGetItemPopup() {
    GetItemPopup->SetShown(false);
}

// Sets the levels in kTalents to 0 and redraws; no request goes out from here.
void TalentHandler::Btn_ResetTalent() {
    for (const TalentKind& talent : kTalents) talent.setLevel(0);
    ShowLevels();
}
