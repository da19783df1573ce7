/*
 * Fills the hub's view of the daily trial from two server replies and decides what a press on the
 * challenge button leads to. The records have to be read before a difficulty is selected, because
 * the choice indexes them and draws the boss, the progress bar and the chests. What the player has
 * done today is the state that the rest leans on: it fixes the difficulty, says which chests are
 * reached and how many attempts remain. Claiming chests replaces that state from the reply and
 * draws the stage again.
 */
#include "modes/trial/TrialChallengeInfoHandler.h"

#include <algorithm>

#include "core/BaseDataLoadingHandler.h"
#include "core/art/ScreenFigure.h"
#include "core/art/TypeLook.h"
#include "core/popups/Message.h"
#include "core/records/JsonConverter.h"
#include "core/state/Battles.h"
#include "core/state/Values.h"
#include "flow/PlayMode.h"
#include "flow/SceneGate.h"
#include "modes/trial/TrialChallengeRankHandler.h"
#include "modes/trial/TrialDamageTreasureBox.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Clock.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "platform/text/Thousands.h"
#include "protocol/TrialStageType.h"
#include "protocol/replies/Battles.h"
#include "rewards/GetItemPopup.h"
#include "rewards/TakeRewards.h"
#include "screens/stages/choice/DifficultyTabs.h"
#include "shop/ads/AdManager.h"
#include "shop/ads/RewardVideoHandler.h"
#include "stages/StageDetails.h"
#include "stages/StageText.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(TrialChallengeInfoHandler, Difficults, EnemyAvatar, BossType, BossName, DamageProgressBar, DamageText,
                RemainText, MakeSurePopup, TreasureBoxContent, TreasureBox, Goals, Goal, ChallengeBtn, ChallengeBtnText,
                RankPopup, Btn_Challenge, Btn_SureToGoTrial, Btn_CloseMakeSurePopup, Btn_OpenRankPopup)

namespace {

// The least number of stages and of victories that a reply must bring, since both lists are
// indexed by the difficulty.
constexpr std::size_t kDifficulties = 3;
constexpr Vec2 kBossRoom{400, 520};
constexpr float kBossZoom = 420;
constexpr Colour kUsedUp{212 / 255.0f, 212 / 255.0f, 212 / 255.0f, 1};

// The enum works as an index from 0, while the server counts stages from 1, so value 0 is sent and
// compared as 1.
int Number(DifficultState difficulty) {
    return static_cast<int>(difficulty) + 1;
}

// The reverse of Number: stage number 3 becomes value 2.
DifficultState Difficulty(const TrialDay& day) {
    return static_cast<DifficultState>(day.stageNumber - 1);
}

// Coins are set to zero only after Currencies has worked on the grant, as an earlier zero could be
// overwritten. The items then join the same grant, which goes on to the popup.
Grant TakeChests(const ServerReply& reply) {
    Grant grant;
    TakeRewards::Currencies(grant, reply[TrialReward::Currencies], reply[TrialReward::CurrencyTotals]);
    grant.coins = 0;
    TakeRewards::Items(grant, reply[TrialReward::Items], reply[TrialReward::ItemTotals]);
    return grant;
}

}  // namespace

void TrialChallengeInfoHandler::OnStart() {
    // Stays off until both replies are in and CheckChallengeCount decides, so nobody can start
    // before a stage is chosen.
    ChallengeBtn->interactable = false;
    ChallengeBtnText->text = Terms::Find("Trial/Challenge");
    // The picture that "<sprite=0>" stands for in the label of CheckChallengeCount.
    ChallengeBtnText->sprites = {"icon/video"};
    Load();
}

/// The stages name heroes of their own, so those come first.
void TrialChallengeInfoHandler::Load() {
    ServerRequest(URLCommon::URL_GetOrdealHeroInfo, {{"hero_id_array", "-1"}})
        .Success([this](const ServerReply& heroes) {
            // Sent only from the success of the first request. The heroes are captured by value
            // because this callback runs after the outer one has returned.
            ServerRequest(URLCommon::URL_GetOrdealStageInfo)
                .Success([this, heroes](const ServerReply& stages) {
                    ReadStages(stages, heroes);
                    // Subscribed after the stages are read and before the default is selected:
                    // ChooseDifficulty needs the filled lists, and a selection made earlier would
                    // find no listener.
                    Difficults->Chosen.Subscribe(*this, &TrialChallengeInfoHandler::ChooseDifficulty);
                    DefaultDifficult();
                    CheckChallengeCount();
                })
                .Send(*this);
        })
        .Send(*this);
}

// Turns the two replies into the lists by difficulty. Position is meaning here: the first entry
// belongs to the first difficulty, so entries must keep the server's order.
void TrialChallengeInfoHandler::ReadStages(const ServerReply& stages, const ServerReply& heroes) {
    const auto kinds = StageDetails::ReadKinds(heroes[Characters::Kinds]);
    const auto items = JsonConverter::GetEnemyItemList(heroes[Characters::Owned]);
    // Emptied first, because the loops below only append.
    TrialStageInfoList.clear();
    TrialStageClearInfoList.clear();
    for (const auto text : Split(std::string_view(stages[TrialState::Stages]), "@")) {
        TrialStage stage = StageText::ReadTrialStage(text);
        StageDetails::AttachHeroes(stage.SpawnEnemyInfos, kinds, items);
        TrialStageInfoList.push_back(std::move(stage));
    }
    // A line that can't be read still adds an entry with default values, so the later difficulties
    // keep their places.
    for (const auto line : Split(std::string_view(stages[TrialState::Victories]), ";"))
        TrialStageClearInfoList.emplace_back(line);
    // Later code takes entries by difficulty and looks at the last victory, so a short list is
    // refused here.
    if (TrialStageInfoList.size() < kDifficulties || TrialStageClearInfoList.size() < kDifficulties)
        throw std::runtime_error("a difficulty is missing");
    SetChests(stages[TrialState::Chests], stages[TrialState::Today], stages[TrialState::OpenedChests]);
}

// Shared by the first load and by the reply to a claim, which carry the same three texts.
// Everything from before is replaced, nothing is merged.
void TrialChallengeInfoHandler::SetChests(const std::string& chests, const std::string& day,
                                          const std::string& opened) {
    TrialDamageRewardInfoList.clear();
    for (const auto line : SplitFilled(std::string_view(chests), ";")) TrialDamageRewardInfoList.emplace_back(line);
    SetMyStageData(day);
    HasGetRewardIdList = Numbers::ReadList(opened);
}

void TrialChallengeInfoHandler::SetMyStageData(const std::string& day) {
    // An empty text means that no attempt was made today. Damage then counts as 0 and the
    // difficulty is still free to choose.
    today = day.empty() ? std::nullopt : std::optional(TrialDay::Read(day));
    DamageInt = today ? today->damage : 0;
    // The server's count includes the attempt that costs a video, so one is taken off: 3 left
    // means 2 free, 1 left means 0 free. At 0 the maximum keeps the result from becoming -1.
    const int left = today ? std::max(today->attempts - 1, 0) : kFreeTrials;
    // Without an attempt today the stored count is left as it was. HasAttempt asks for today
    // first, so it doesn't read an old count in that case.
    if (today) SetTrialChallengeCount(left);
    DamageText->text = WithThousands(DamageInt);
    // Not the same as having no free attempt: with 1 left the text shows 0 free, and only at 0
    // does it say that all are used up.
    const bool isUsedUp = today && today->attempts <= 0;
    RemainText->text =
        isUsedUp ? Terms::Find("Trial/UsedUp") : Terms::Fill("Trial/FreeLeft", "xx", std::to_string(left));
}

/// The hardest one that is open, but the last one only to whoever has already won it: the choice holds for a day.
void TrialChallengeInfoHandler::DefaultDifficult() {
    const auto kind = [this](DifficultState each) {
        return static_cast<int>(TrialStageInfoList.at(static_cast<std::size_t>(each)).StageType);
    };
    // The callbacks capture by reference, also the local helper above, so they are valid only
    // while this call runs. Locks are kept by the stage's kind together with its number from 1.
    const DifficultState hardest = Difficults->SetLocks(
        {.hasCleared =
             [&](DifficultState each) {
                 return TrialStageClearInfoList.at(static_cast<std::size_t>(each)).ClearCheck != ClearCheck::NotClear;
             },
         .hasUnlocked = [&](DifficultState each) { return GetHasUnlockTrialDifficult(kind(each), Number(each)); },
         .setUnlocked = [&](DifficultState each) { SetHasUnlockTrialDifficult(kind(each), Number(each)); }});
    const bool hasWonAll = TrialStageClearInfoList.back().ClearCheck != ClearCheck::NotClear;
    // Takes the lower of the two, so without a win at the last difficulty the proposal stops at
    // Hard even if something harder is open.
    const DifficultState proposed = hasWonAll ? hardest : std::min(hardest, DifficultState::Hard);
    // A day that has begun overrides the proposal.
    Difficults->Select(today ? Difficulty(*today) : proposed);
}

void TrialChallengeInfoHandler::ChooseDifficulty(DifficultState difficulty) {
    // After the day's first attempt another choice is answered with a message and the tab is put
    // back. Should that selection be announced again, it equals today's difficulty and passes this
    // check, so the two don't chase each other.
    if (today && difficulty != Difficulty(*today)) {
        Message::Show(Terms::Find("Trial/DifficultyFixed"));
        return Difficults->Select(Difficulty(*today));
    }
    ChoosingDifficultState = difficulty;
    LoadStageInfo();
}

void TrialChallengeInfoHandler::LoadStageInfo() {
    const TrialStage& stage = TrialStageInfoList.at(static_cast<std::size_t>(ChoosingDifficultState));
    // The stage is handed over at the moment of choice, since GoTrialChallenge names only the
    // scene and no stage.
    SetLoadingTrialStageInfo(stage);
    const auto boss = BaseDataLoadingHandler::Instance()->GetEnemyBaseData(stage.BossID);
    // This runs again for every new choice and after a claim, so the former figure has to go
    // first.
    EnemyAvatar->DestroyChildren();
    ScreenFigure::CreateFitting(*EnemyAvatar, boss->PrefabAddress, kBossRoom, kBossZoom);
    BossType->picture = TypeLook::Icon(boss->CharacterType);
    // The name comes from the first enemy that appears, not from the boss's record, and stays
    // empty if there is no such enemy or it has no data.
    const bool isNamed = !stage.SpawnEnemyInfos.empty() && stage.SpawnEnemyInfos.front().baseData;
    BossName->text = isNamed ? stage.SpawnEnemyInfos.front().baseData->Name : "";
    // The range changes with the stage, so it is set before the value that is measured against it.
    DamageProgressBar->SetRange(0, static_cast<float>(stage.MaxDamage));
    DamageProgressBar->SetValue(static_cast<float>(DamageInt));
    SetTreasureBox();
}

// Builds the chests and their marks on the bar anew for the chosen difficulty. Chests of other
// difficulties are left out, and the server's order is kept because the rank follows from it.
void TrialChallengeInfoHandler::SetTreasureBox() {
    TreasureBoxContent->DestroyChildren();
    Goals->DestroyChildren();
    std::vector<TrialDamageRewardInfo> chests;
    for (const TrialDamageRewardInfo& chest : TrialDamageRewardInfoList)
        if (chest.StageNumber == Number(ChoosingDifficultState)) chests.push_back(chest);
    const int whole = TrialStageInfoList.at(static_cast<std::size_t>(ChoosingDifficultState)).MaxDamage;
    // Ranks are counted so that they end at kRichest, which is 5: three chests start from 2 and
    // get 3, 4 and 5. With seven the count starts at -2, and the first two are lifted to 1 below.
    int rank = TrialDamageTreasureBox::kRichest - static_cast<int>(chests.size());  // the last one is the richest
    for (const TrialDamageRewardInfo& chest : chests) {
        ++rank;
        const bool isOpened = std::ranges::find(HasGetRewardIdList, chest.RewardID) != HasGetRewardIdList.end();
        // Only today's difficulty pays.
        const bool isReached = today && today->stageNumber == chest.StageNumber && DamageInt >= chest.RewardDamage;
        TreasureBox.Create(*TreasureBoxContent)
            .GetBelow<TrialDamageTreasureBox>()
            ->SetTrialTreasureBoxInfo(chest, isReached, isOpened, std::max(rank, 1));
        // Where the mark stands on the bar: a chest at 300 of 1200 damage gets 0.25. The maximum
        // avoids a division by zero for a stage without damage.
        const float share = static_cast<float>(chest.RewardDamage) / static_cast<float>(std::max(whole, 1));
        Goal.Create(*Goals, {{"share", Numbers::Text(share)}});
    }
}

void TrialChallengeInfoHandler::SetOrdealReward() {
    ServerRequest(URLCommon::URL_SetOrdealReward,
                  [] { return ServerRequest::Fields{{"check_date", Clock::LocalDate()}}; })
        .Once()
        .Any(Message::ShowRefusal)
        .Keep(TakeChests,
              [this](Grant& grant, const ServerReply& reply) {
                  // The new state has to be in place before the stage is drawn, or the chests just
                  // opened would still look ready.
                  SetChests(reply[TrialReward::Chests], reply[TrialReward::Today], reply[TrialReward::OpenedChests]);
                  LoadStageInfo();
                  GetItemPopup::Show(std::move(grant));
              })
        .Send(*this);
}

bool TrialChallengeInfoHandler::HasAttempt() const {
    // Before the first attempt there is nothing to count. Afterwards a free attempt is enough, and
    // without one a video must have been watched and an attempt must remain.
    if (!today || GetTrialChallengeCount() > 0) return true;
    return GetTodayTrialHasUseAdsChallenge() && today->attempts > 0;
}

// Sets the button from the current state. With only the video attempt left it can be pressed and
// offers the video; with none left it is off and grey.
void TrialChallengeInfoHandler::CheckChallengeCount() {
    const bool isFree = HasAttempt();
    const bool isUsedUp = today && today->attempts <= 0;
    ChallengeBtn->interactable = !isUsedUp;
    ChallengeBtnText->text = isFree ? Terms::Find("Trial/Challenge") : "<sprite=0> " + Terms::Find("Trial/WatchVideo");
    ChallengeBtnText->colour = isUsedUp ? kUsedUp : Colour{1, 1, 1, 1};
}

void TrialChallengeInfoHandler::Btn_Challenge() {
    // The first attempt fixes the difficulty for the day, so the player is asked before it starts.
    if (!today) return MakeSurePopup->SetShown(true);
    if (HasAttempt()) return GoTrialChallenge();
    AdManager::WatchFor(*this, [this] {
        // Off while the watched video is being reported, so that a second press can't start
        // another one. The last callback works the button out again, or it would stay off.
        ChallengeBtn->interactable = false;
        RewardVideoHandler::Instance()->PHP_SetRewardVideoInfoCor(
            RewardVideoType::TrialChallenge, 0, [this] { GoTrialChallenge(); }, [this] { CheckChallengeCount(); });
    });
}

// Needs no look at the attempts: the question is shown only before the day's first one.
void TrialChallengeInfoHandler::Btn_SureToGoTrial() {
    MakeSurePopup->SetShown(false);
    GoTrialChallenge();
}

void TrialChallengeInfoHandler::Btn_CloseMakeSurePopup() {
    MakeSurePopup->SetShown(false);
}

// Every way in ends here: a free attempt, the confirmed first one and the watched video.
void TrialChallengeInfoHandler::GoTrialChallenge() {
    SceneGate::GoTo(PlayMode::Of(GameStageMode::TrialMode).scene, "Hub/Trial");
}

void TrialChallengeInfoHandler::Btn_OpenRankPopup() {
    RankPopup->Object().SetShown(true);
    RankPopup->ShowDailyRank();
}
