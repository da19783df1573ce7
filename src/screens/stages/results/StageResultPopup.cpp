/*
 * Shows how a battle has ended and leads the player out of it. FadeIn darkens the view and then
 * calls back; one of the three Set…StageResult methods follows and uses Open for the parts that
 * every result shares. For stages, the defeat counters are updated before Open, because the advice
 * to a loser is chosen from them. Leaving goes through Certain, directly or after a popup with the
 * remaining spoils. Many of the scene's parts are optional, since different battles share this
 * class.
 */
#include "screens/stages/results/StageResultPopup.h"

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "core/SoundBase.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Battles.h"
#include "core/state/Values.h"
#include "flow/GuidedBeginning.h"
#include "flow/PlayMode.h"
#include "flow/SceneGate.h"
#include "flow/Shown.h"
#include "platform/Random.h"
#include "platform/animation/Tween.h"
#include "platform/object/Scenes.h"
#include "platform/sound/Sound.h"
#include "platform/text/Thousands.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItemPopup.h"
#include "rooms/FloorLabel.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "rooms/StoredLayout.h"
#include "screens/monsters/bag/BossBattleTeam.h"
#include "screens/stages/choice/ChallengeStageHandler.h"
#include "screens/stages/results/LastBlow.h"
#include "screens/stages/results/RulerRemark.h"
#include "stages/LoseAdvice.h"
#include "stages/StageClearCommentHelper.h"
#include "stages/StageLabel.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(StageResultPopup, StageResultPopupContent, StageResultWinContent, StageResultLoseContent, Ok_Btn,
                Ok_Text, TextTitle, TextStageNo, DifficultText, WinEffect, TextCoin, TextExp, TextRemainTime,
                UseEnemyQuantityText, TrialTotalDamageText, Dialogue_WinContent, Dialogue_LoseContent,
                LoseRecommend_MonsterLevelingup, LoseRecommend_Gacha, LoseRecommend_Robbery, Stage3TutorialPopup,
                Stage3TutorialPopupOk_Btn, ShareTeamPopup, ShareTeamPopup_Content, ShareTeamPopup_Window,
                ShareTeamPopup_StageNo, MainBattleTeam, Certain, Btn_ShareTeam, Btn_CloseSharePopup)

namespace {

constexpr int kStageWithLesson = 3;
constexpr int kStageWithCommands = 4;

// Not a remark of its own: LoseRemark draws one in its place.
constexpr int kAnyRemark = 5;

constexpr float kOkDelayWon = 1;
constexpr float kOkDelayLost = 2;
constexpr float kEffectDelay = 0.3f;
constexpr float kFadeSecondsWon = 0.5f;
constexpr float kFadeSecondsLost = 4;
constexpr float kLastBlowSecondsWon = 0.3f;
constexpr float kVeilAlpha = 0.9f;
constexpr float kAppearSeconds = 0.4f;
constexpr float kCountDelay = 0.5f;  // after the ribbon has landed
constexpr float kCountSeconds = 0.8f;

// The window of the teams grows with the floors.
constexpr float kTeamHeight = 360;
constexpr float kTeamsFrame = 170;

// An empty term means that the title stays as the scene has it. Among the head hunts only TEST5
// gets one.
std::string_view TitleTerm(const StageResultPopup::Result& result) {
    if (result.headHuntStageType != HeadHuntStageType::None)
        return result.stageType == StageType::TEST5 ? "StageMode/StageMode_HeadHunt" : "";
    return StageTitleTerm(result.stageType);
}

// Counts up from 0 and is done after 1.3 seconds, 0.5 of waiting and 0.8 of counting. A missing
// text is skipped.
void CountTo(Text* text, int value) {
    if (!text) return;
    Tween::Number(*text, 0, static_cast<float>(value), kCountSeconds,
                  [text](float now) { text->text = WithThousands(static_cast<int>(now)); })
        .Ease(Ease::OutQuad)
        .Delay(kCountDelay);
}

std::string LoseRemark(int remark) {
    if (PlayMode::Now().leadsHeroes) return Terms::Find("PvPScene/PvP_StageResult_LoseDialogue");
    // A 4 is replaced by a draw between 1 and 3. This has to stand before the draw for kAnyRemark,
    // whose result is used as it is.
    if (remark == 4) remark = Random::Looks().Int(1, 3);
    if (remark == kAnyRemark) remark = Random::Looks().Int(1, 4);
    return Terms::Find(fmt::format("MainBattle/MainBattle_StageResult_LoseDialogue_{}", remark));
}

// Without an x the button is hidden. With one it moves sideways only and keeps its height.
void ShowAt(const Ref<SceneObject>& button, std::optional<float> x) {
    if (!button) return;
    button->SetShown(x.has_value());
    if (x) button->SetAnchoredPosition({*x, button->AnchoredPosition().y});
}

void TakeFightersAway() {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    if (!manager) return;
    for (const auto& room : manager->Rooms())
        for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
            for (CharacterCore* fighter : room->Characters(group)) room->TakeAway(*fighter);
}

}  // namespace

// Takes 0.5 seconds after a victory and 4 after a defeat, for the music, the camera and the veil
// alike.
void StageResultPopup::FadeIn(bool isWon, std::function<void()> then) {
    const float seconds = isWon ? kFadeSecondsWon : kFadeSecondsLost;
    Tween::Number(*this, Sound::MusicVolume(), 0, seconds, Sound::SetMusicVolume);
    LastBlow::Show(isWon ? kLastBlowSecondsWon : kFadeSecondsLost);  // slowly when it was one of the player's
    Image& veil = *Object().Get<Image>();
    veil.colour.a = 0;
    // Hidden before the popup itself is shown, or old contents would be seen during the fade.
    StageResultPopupContent->Object().SetShown(false);
    Object().SetShown(true);
    // Dark only at the end, so that the last blow is seen.
    Tween::Alpha(veil, kVeilAlpha, seconds).Ease(Ease::InCubic).Then([this, then = std::move(then)] {
        // Shown before `then` runs, because that may hide it again, as ShowStage3Tutorial does.
        StageResultPopupContent->Object().SetShown(true);
        then();
    });
}

// Prepares everything at alpha 0 and then fades it in. The button to leave comes later, so that a
// tap meant for the battle doesn't close the result.
void StageResultPopup::Open(bool isWin) {
    StageResultPopupContent->alpha = 0;
    if (Stage3TutorialPopup) Hide(&Stage3TutorialPopup->Object());
    // A popup without contents for a defeat shows those of a victory for both.
    Show(StageResultWinContent, isWin || !StageResultLoseContent);
    Show(StageResultLoseContent, !isWin);
    Hide(Ok_Btn);
    if (Ok_Text) Ok_Text->term = isWin ? "MainBattle/Collect" : "MainBattle/GoHome";
    Hide(WinEffect);
    SoundBase::PlaySound(isWin ? SoundBase::ResultScreenVictory : SoundBase::ResultScreenDefeat);
    if (isWin) Tween::Call(*this, kEffectDelay, [this] { Show(WinEffect); });
    // 1 second after a victory, 2 after a defeat, and no wait where a defeat has no contents of
    // its own.
    const float delay = isWin ? kOkDelayWon : StageResultLoseContent ? kOkDelayLost : 0;
    Tween::Call(*this, delay, [this] {
        Show(Ok_Btn);
        if (Ok_Btn) PopupMotion::Open(*Ok_Btn);
    });
    SetBattleTexts();
    isWin ? DruvanDialogue() : SetStageLoseContent();
    Tween::Alpha(*StageResultPopupContent, 1, kAppearSeconds);
    TakeFightersAway();
}

void StageResultPopup::SetStageResult(const Result& result) {
    // Certain needs this to reopen the right kind of challenge.
    battleType = result.stageType;
    // The lesson replaces the result only while no defeat has been counted. It counts one itself,
    // so the next defeat at this stage takes the normal way.
    const bool isLesson = result.stageNo == kStageWithLesson && result.stageType == StageType::BOSS_BATTLE &&
                          !result.isWin && GetMainBattleLoseCount() <= 0;
    if (isLesson && Stage3TutorialPopup) return ShowStage3Tutorial();

    // Must come before Open, which picks the advice by the stored number of defeats.
    CountDefeats(result);
    EndFirstBattle();
    Open(result.isWin);
    SetGains(result.coin, result.exp);
    if (TextStageNo) TextStageNo->text = StageLabel(result.stageType, result.stageNo);
    if (const auto title = TitleTerm(result); TextTitle && !title.empty()) TextTitle->term = std::string(title);
}

// Leaves the defeat counters, the first battle's markers and `battleType` alone.
void StageResultPopup::SetPvPStageResult(bool is_win, int coin, int exp) {
    Open(is_win);
    SetGains(coin, exp);
}

void StageResultPopup::SetTrialStageResult(bool is_win, float damage) {
    Open(is_win);
    // The fraction is cut off: 1234.9 counts up to 1234.
    CountTo(TrialTotalDamageText.Get(), static_cast<int>(damage));
}

void StageResultPopup::ShowStage3Tutorial() {
    SoundBase::PlaySound(SoundBase::ResultScreenDefeat);
    // SetStageResult returns before CountDefeats when it opens this lesson, so the defeat is
    // counted here.
    SetMainBattleLoseCount(GetMainBattleLoseCount() + 1);
    StageResultPopupContent->Object().SetShown(false);
    Stage3TutorialPopup->alpha = 0;
    Stage3TutorialPopup->Object().SetShown(true);
    Hide(Stage3TutorialPopupOk_Btn);
    Tween::Alpha(*Stage3TutorialPopup, 1, kAppearSeconds);
    Tween::Call(*this, kOkDelayWon, [this] { Show(Stage3TutorialPopupOk_Btn); });
}

// Keeps two separate records. One notes defeats in the main battle and feeds the advice; the other
// is a streak kept while StageMode is open, where two defeats and a victory give 1, 2 and 0.
void StageResultPopup::CountDefeats(const Result& result) {
    const bool isMainBattle = result.stageType == StageType::BOSS_BATTLE;
    if (result.isWin && isMainBattle && result.stageNo == kStageWithCommands)
        GetItemHandler::GiveMarker(ItemNumbers::kCommandStep);
    if (!result.isWin && isMainBattle) SetLoseMainBattleQuantity();
    if (PlayMode::IsOpen(GameStageMode::StageMode))
        SetMainBattleLoseCount(result.isWin ? 0 : GetMainBattleLoseCount() + 1);
}

void StageResultPopup::EndFirstBattle() {
    // From here on it happens once: a player who already knows battles gets no second marker.
    if (GuidedBeginning::KnowsBattles()) return;
    SetHasBossBattleTutorialOver();
    GetItemHandler::GiveMarker(ItemNumbers::kBattleStep);
}

// Without a current battle the texts stay as they are, and an empty time or difficulty doesn't
// overwrite its text either.
void StageResultPopup::SetBattleTexts() {
    const BattleRoster* battle = BattleRoster::Current();
    if (!battle) return;
    if (UseEnemyQuantityText) UseEnemyQuantityText->text = std::to_string(battle->DefeatedEnemiesIDList.size());
    if (const std::string time = battle->TimeText(); TextRemainTime && !time.empty()) TextRemainTime->text = time;
    if (const std::string stars = battle->DifficultyText(); DifficultText && !stars.empty())
        DifficultText->text = stars;
}

void StageResultPopup::SetGains(int coin, int exp) {
    CountTo(TextCoin.Get(), coin);
    CountTo(TextExp.Get(), exp);
}

void StageResultPopup::DruvanDialogue() {
    if (Dialogue_WinContent) Dialogue_WinContent->Say(StageClearCommentHelper::GetRandomStageClearComment());
}

void StageResultPopup::SetStageLoseContent() {
    if (!Dialogue_LoseContent) return;
    // Read before the flag is set below, because both the advice and that step depend on the old
    // value.
    const bool isNews = !GetHasAfterRobberyFirstStageLose() && !PlayMode::IsOpen(GameStageMode::RobberyMode);
    const auto advice = LoseAdvice::After(GetLoseMainBattleQuantity(), GetHasUnlockRobbery(), isNews);
    Dialogue_LoseContent->Say(LoseRemark(advice ? advice->remark : kAnyRemark));
    // The remark is said in either case, but without advice the buttons are left untouched.
    if (!advice) return;
    // The news is used up only once robbery is unlocked; until then a later defeat can still bring
    // it.
    if (GetHasUnlockRobbery() && isNews) SetHasAfterRobberyFirstStageLose();
    ShowAt(LoseRecommend_MonsterLevelingup, advice->levelUpX);
    ShowAt(LoseRecommend_Gacha, advice->gachaX);
    ShowAt(LoseRecommend_Robbery, advice->robberyX);
}

void StageResultPopup::Certain() {
    if (PlayMode::IsOpen(GameStageMode::StageMode)) {
        ChallengeStageHandler::ReopenAfter(battleType);
        SceneGate::GoTo("MainScene");
    } else {
        // Raised before the scene changes, so that listeners can still note where the hub should
        // open.
        GoingToHub.Raise();
        SceneGate::GoTo("BattleScene");
    }
}

void StageResultPopup::Leave(const Grant& spoils) {
    // A grant with nothing but coins or experience needs no second popup, so the player leaves at
    // once.
    if (spoils.diamonds == 0 && spoils.items.empty() && spoils.monsters.empty()) return Certain();
    // The coins were already counted here.
    GetItemPopup::Show({.diamonds = spoils.diamonds, .items = spoils.items, .monsters = spoils.monsters})
        .Closed.Subscribe(*this, &StageResultPopup::Certain);
}

void StageResultPopup::Btn_ShareTeam() {
    ShareTeamPopup->SetShown(true);
    // Otherwise each opening would add the same teams again, and the window, sized by the number
    // of children, would grow too.
    ShareTeamPopup_Content->DestroyChildren();
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    const StoredLayout* stored = manager ? StoredLayout::Of(manager->Mode()) : nullptr;
    // Without a stored layout there are no pages, and the window shrinks to its frame.
    const int floors = stored ? static_cast<int>(manager->Rooms().size()) : 0;
    for (int floor = 0; floor < floors; floor++) {
        SceneObject& page = MainBattleTeam.Create(*ShareTeamPopup_Content, {{"floor", FloorLabel(floor, floors)}});
        // Only the page of floor 0 shows the throne.
        page.Find("Where/Throne")->SetShown(floor == 0);
        auto& team = *page.GetBelow<BossBattleTeam>();
        team.FloorIndex = floor;
        team.SetSlotsInfo(stored->monsters(floor), floor);
    }
    const bool isNumbered = !TextStageNo->text.empty();
    // Battles without a stage number show their title instead, if there is one.
    ShareTeamPopup_StageNo->text = isNumbered || !TextTitle ? TextStageNo->text : TextTitle->Shown();
    const float pages = static_cast<float>(ShareTeamPopup_Content->ChildCount());
    // Three floors give 170 + 3 * 360 = 1250.
    ShareTeamPopup_Window->SetSize({ShareTeamPopup_Window->Size().x, kTeamsFrame + kTeamHeight * pages});
}

void StageResultPopup::Btn_CloseSharePopup() {
    ShareTeamPopup->SetShown(false);
}
