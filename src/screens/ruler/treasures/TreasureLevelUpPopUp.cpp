/*
 * Shows one treasure in a window with three pages, of which one is visible at a time: its
 * description, the next level, and the choice of a placed treasure to replace. Create fills the
 * window and subscribes Show to ServerRequest::Stored(), so the texts follow later changes by
 * themselves. Improving is passed to TreasureAccessHandler, placing and removing to EquipTreasure.
 * Equipping either closes the window or leads to the exchange page, which relies on the pair
 * stored in placed.
 */
#include "screens/ruler/treasures/TreasureLevelUpPopUp.h"

#include "core/SoundBase.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "net/ServerRequest.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Button.h"
#include "ruler/OwnedTreasure.h"
#include "ruler/TreasureStaticInfo.h"
#include "screens/ruler/RulerSteps.h"
#include "screens/ruler/treasures/EquipTreasure.h"
#include "screens/ruler/treasures/LevelingUpAnimation.h"
#include "screens/ruler/treasures/PiecePopUp.h"
#include "screens/ruler/treasures/TreasureAccessHandler.h"
#include "skills/SkillText.h"

SCENE_COMPONENT(TreasureLevelUpPopUp, Panel, Light, TreasureImage, TreasureTitle, LevelText, InfoPopUp, Content,
                EquipButton, RemoveButton, ImprovePopUp, MaxLevelDontShow, MaxLevelContent, BeforeImproveContent,
                AfterImproveContent, PieceQuantityText, ImproveButton, GetButton, ExchangeEquipTreasurePopup,
                TreasureImage_EquipTreasure_1, TreasureImage_EquipTreasure_2, Btn_OpenImorovePopUp, Btn_BackButton,
                Btn_ImproveButton, Btn_GetPieceButton, Btn_Equip, Btn_Remove, Btn_ExchangeTreasure, Btn_ClosePopup)

namespace {

constexpr float kFallsFromScale = 3;
constexpr float kFallSeconds = 0.35f;

}  // namespace

// The number has to be set before Show, which looks everything up by it. The subscription
// refreshes the texts but leaves the page alone, so a player on the improve page stays there after
// a level is gained.
TreasureLevelUpPopUp& TreasureLevelUpPopUp::Create(int treasure) {
    auto& popup =
        *Templates::Create("treasure-info", *PopUpManager::Instance()->TargetCanvas).Get<TreasureLevelUpPopUp>();
    popup.TreasureID = treasure;
    popup.Show();
    popup.ShowOnly(*popup.InfoPopUp);
    ServerRequest::Stored().Subscribe(popup, &TreasureLevelUpPopUp::Show);
    PopupMotion::Open(*popup.Panel);
    RulerSteps::Taken().Raise(RulerStep::TreasureOpened);
    return popup;
}

void TreasureLevelUpPopUp::Open(int treasure) {
    Create(treasure);
}

void TreasureLevelUpPopUp::Welcome(int treasure) {
    TreasureLevelUpPopUp& popup = Create(treasure);
    SceneObject& picture = popup.TreasureImage->Object();
    picture.SetScale(kFallsFromScale);
    // The picture starts at three times its size and shrinks to 1 in 0.35 seconds; light and sound
    // wait for the end of that fall.
    Tween::Scale(picture, 1, kFallSeconds).Ease(Ease::InQuad).Then([&popup] {
        popup.Light->SetShown(true);
        SoundBase::PlaySound(SoundBase::MonsterBreakThrough);
    });
}

void TreasureLevelUpPopUp::Show() {
    const auto treasure = OwnedTreasure::Of(TreasureID);
    const auto& texts = TreasureStaticInfo::GetInstance();
    TreasureImage->picture = OwnedTreasure::Icon(TreasureID);
    TreasureTitle->text = texts.GetTreasureName(TreasureID);
    // Level 0 is merged but not yet raised and gets no number, while level 3 reads "+3".
    LevelText->text = treasure.level > 0 ? "+" + std::to_string(treasure.level) : "";
    Content->text = SkillText::Plain(texts.GetTreasureDescription(TreasureID, treasure.level));
    EquipButton->SetShown(!treasure.isPlaced);
    RemoveButton->SetShown(treasure.isPlaced);
    ShowNextLevel();
}

void TreasureLevelUpPopUp::ShowNextLevel() {
    const auto treasure = OwnedTreasure::Of(TreasureID);
    const auto& texts = TreasureStaticInfo::GetInstance();
    // The highest level isn't a fixed number: it is reached when the static data has no entry for
    // the next one. With entries up to 10, level 9 still shows a comparison and level 10 doesn't.
    const bool isHighest = !texts.GetTreasureInfo(TreasureID, treasure.level + 1);
    MaxLevelDontShow->SetShown(!isHighest);
    MaxLevelContent->SetShown(isHighest);
    // There is no next description to compare with, so the texts and buttons below keep their old
    // contents.
    if (isHighest) return;
    const std::string now = texts.GetTreasureDescription(TreasureID, treasure.level);
    const std::string next = texts.GetTreasureDescription(TreasureID, treasure.level + 1);
    // The arguments are swapped in the second call, so each description is compared against the
    // other.
    BeforeImproveContent->text = SkillText::Compared(now, next);
    AfterImproveContent->text = SkillText::Compared(next, now);
    PieceQuantityText->text = TreasurePieces::Count(treasure.pieces, treasure.PiecesNeeded());
    // Both buttons hang on the same condition, so exactly one of them is shown: raise the
    // treasure, or go for more pieces.
    ImproveButton->Object().SetShown(treasure.CanRise());
    GetButton->SetShown(!treasure.CanRise());
}

void TreasureLevelUpPopUp::ShowOnly(const SceneObject& page) {
    // Pages are told apart by address, so the argument has to be one of these three objects; a
    // different one would hide them all.
    for (const auto& each : {InfoPopUp, ImprovePopUp, ExchangeEquipTreasurePopup}) each->SetShown(each.Get() == &page);
}

void TreasureLevelUpPopUp::Btn_OpenImorovePopUp() {
    ShowOnly(*ImprovePopUp);
}

void TreasureLevelUpPopUp::Btn_BackButton() {
    ShowOnly(*InfoPopUp);
}

void TreasureLevelUpPopUp::Btn_ImproveButton() {
    SoundBase::PlaySound(SoundBase::MonsterLevelingUp);
    // The callback runs after the server has answered. It carries its own reference to the window
    // and its own copy of the number, and so doesn't reach through this.
    TreasureAccessHandler::Instance()->SetTreasureCor(
        TreasureID,
        [popup = Ref<SceneObject>(&Object()), treasure = TreasureID] { LevelingUpAnimation::Show(treasure, popup); });
}

void TreasureLevelUpPopUp::Btn_GetPieceButton() {
    TreasurePieces::GoAndGetSome();
}

void TreasureLevelUpPopUp::Btn_Equip() {
    auto* pedestals = EquipTreasure::Instance();
    RulerSteps::Taken().Raise(RulerStep::TreasureEquipped);
    // When Equip returns false the window stays open and asks which treasure shall give way.
    if (pedestals->Equip(TreasureID)) return Btn_ClosePopup();
    // The pair is kept because Btn_ExchangeTreasure later picks from it by position, in the same
    // order as the two pictures.
    placed = pedestals->OnThisFloor(KingStatus::Instance()->AskedTreasures());
    TreasureImage_EquipTreasure_1->picture = OwnedTreasure::Icon(placed[0]);
    TreasureImage_EquipTreasure_2->picture = OwnedTreasure::Icon(placed[1]);
    ShowOnly(*ExchangeEquipTreasurePopup);
}

void TreasureLevelUpPopUp::Btn_Remove() {
    EquipTreasure::Instance()->RemoveTreasure(TreasureID);
    Btn_ClosePopup();
}

void TreasureLevelUpPopUp::Btn_ExchangeTreasure(int place) {
    // Places count from 1, so 2 means placed[1]. With at(), a place other than 1 or 2 throws
    // instead of reading past the pair.
    EquipTreasure::Instance()->Replace(placed.at(static_cast<std::size_t>(place - 1)), TreasureID);
    Btn_ClosePopup();
}

void TreasureLevelUpPopUp::Btn_ClosePopup() {
    Light->SetShown(false);
    // The object is destroyed in the callback, since the closing motion still needs the panel.
    PopupMotion::Close(*Panel, [this] { Object().Destroy(); });
}
