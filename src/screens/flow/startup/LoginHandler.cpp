#include "screens/flow/startup/LoginHandler.h"

#include <span>

#include "core/PlayerStores.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "core/state/DayCounters.h"
#include "core/state/Values.h"
#include "net/InternetLoadingHandler.h"
#include "net/LoginResults.h"
#include "net/SupportPage.h"
#include "net/Turn.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/object/Scenes.h"
#include "platform/services/Device.h"
#include "platform/text/Numbers.h"
#include "platform/text/Terms.h"
#include "protocol/Settings.h"
#include "protocol/replies/Ruler.h"
#include "ruler/TalentTable.h"
#include "screens/flow/startup/NewAccount.h"
#include "screens/flow/startup/StartUp.h"

SCENE_COMPONENT(LoginHandler, TextUserID)

using namespace DataStorageHandler;

namespace {

constexpr int kAttempts = 3;
constexpr std::size_t kShownOfUuid = 8;

using Fields = ServerRequest::Fields;

Fields Target() {
    return {{"target_id", GetUserID()}};
}

struct Step {
    Operation operation;
    Fields (*fields)();
    /// What messages call the reply; one without a name has no frame and is not checked.
    std::string_view name;
    std::size_t fewestFields;
    void (*store)(const ServerReply&);
};

void SetUserInfo(const ServerReply& reply) {
    const int level = Numbers::Int(reply[UserInfo::Level]), experience = Numbers::Int(reply[UserInfo::Experience]);
    SetUserName(reply[UserInfo::Name]);
    SetDruvanLevel(level);
    SetDruvanExp(experience);
}

const Step kSteps[] = {
    {URLCommon::URL_Login,
     [] { return Fields{{"os", Device::System()}, {"app_version", Numbers::Text(GetStaticAppversion())}}; },
     "LoginDetailData", 9, LoginResults::SetLoginResult},
    {URLCommon::URL_GetUserInfo, [] { return Fields{}; }, "UserInfo", 6, SetUserInfo},
    {URLCommon::URL_GetTalentInfo, [] { return Fields{}; }, "TalentInfo", 4,
     [](const ServerReply& reply) { StoreTalentLevels(reply.Only()); }},
    {URLCommon::URL_GetItem, [] { return Fields{{"item_id", "-1"}}; }, "ItemDataFormat", 4,
     LoginResults::GetItemResult},
    {URLCommon::URL_GetIdleRoomInfo, Target, "IdleRoomInfo", 8, [](const ServerReply&) {}},
    {URLCommon::URL_GetStageRoomInfo, Target, "StageRoomInfo", 6, LoginResults::GetStageRoomInfoResult},
    {URLCommon::URL_GetDynamicMonsterItem, [] { return Fields{{"bag_index", "-1"}}; }, "DynamicMonsterItemsInfo", 4,
     LoginResults::GetMonsterItemResult},
    {URLCommon::URL_GetTreasure, [] { return Fields{{"treasure_id", "-1"}}; }, "TreasureInfo", 4,
     LoginResults::GetTreasureResult},
    {URLCommon::URL_GetOnlineSpawnEnemyInfo, [] { return Fields{}; }, "", 0,
     [](const ServerReply& reply) { LoginResults::GetIdleModeSpawnEnemyInfoResult(reply.text); }},
    {URLCommon::URL_GetDynamicHeroItem, [] { return Fields{{"hero_id", "-1"}}; }, "DynamicHeroItemsInfo", 4,
     LoginResults::GetHeroItemResult},
    {URLCommon::URL_GetStaticItemInfo, [] { return Fields{{"item_id", "-1"}}; }, "StaticItemsInfo", 4,
     LoginResults::GetStaticItemInfoResult},
};

bool Passes(const Step& step, const ServerReply& reply) {
    if (step.name.empty()) return true;
    if (reply.IsSuccess() && reply.Count() >= step.fewestFields) return true;
    Log::Error("Check{}.{} Error => {}", step.name, reply.IsSuccess() ? "Length" : "Encryption", reply.text);
    return false;
}

/// False when the account's totals can't be read; then nothing is stored. Of the rest each reply counts for itself.
bool StoreAll(const std::vector<ServerReply>& replies) {
    const Store::Transaction together(Store::Player());
    const int knownLogins = GetUserLoginCount();
    for (std::size_t i = 0; i < replies.size(); ++i) {
        try {
            kSteps[i].store(replies[i]);
        } catch (const std::exception& fault) {
            Log::Error("出現了未知的錯誤 => {} ({})", replies[i].text, fault.what());
            if (i == 0) return false;
        }
    }
    // The server counts the game days on which the player came. What a day offers depends on the ruler's level.
    if (GetUserLoginCount() != knownLogins) BeginDay();
    return true;
}

struct Attempt {
    /// Those that passed their checks. The first that doesn't ends the attempt.
    std::vector<ServerReply> replies;
    bool isUnknownAccount = false;
    bool isNoAccount = false;
    std::optional<std::string> closedMessage;
    std::string refusal;  ///< in the server's words
};

ServerRequest::Pending Ask(const Step& step) {
    ServerRequest request(step.operation, step.fields());
    request.Quiet().WithoutOverlay();
    if (&step == kSteps) request.WithoutTimeout();
    return request.Sent();
}

Routine GetServerLoginDatas(Attempt& attempt) {
    co_await RealSeconds(0.1f);
    std::vector<ServerRequest::Pending> asked{Ask(kSteps[0])};
    for (std::size_t i = 0; i < std::size(kSteps); ++i) {
        const ServerReply reply = co_await asked[i];
        attempt.closedMessage = StartUp::ClosedMessage(reply);
        if (attempt.closedMessage) co_return;
        attempt.isUnknownAccount = i == 0 && reply.IsFromUnknownAccount();
        attempt.isNoAccount = reply.Status() == Protocol::kNoAccount;
        if (!reply.IsSuccess()) attempt.refusal = reply.Message();
        if (attempt.isUnknownAccount || !Passes(kSteps[i], reply)) co_return;
        attempt.replies.push_back(reply);
        // What belongs to the account can be asked for together once the server knows who it is.
        if (i == 0)
            for (const Step& step : std::span(kSteps).subspan(1)) asked.push_back(Ask(step));
    }
}

}  // namespace

void LoginHandler::OnStart() {
    LoginErrorMsg = fmt::format("(Local) UserID = {}\n", GetUserID());
}

Routine LoginHandler::Login() {
    Turn turn;
    co_await turn.Begin(false);
    std::string refusal;
    for (int login_times = 0; login_times < kAttempts; ++login_times) {
        Attempt attempt;
        // The counter shows that something goes on; the overlay comes only when it takes long.
        auto waiting = InternetLoadingHandler::Begin();
        co_await GetServerLoginDatas(attempt);
        waiting.End();
        if (attempt.closedMessage) co_await StartUp::TellAndQuit(*attempt.closedMessage);
        if (attempt.isNoAccount) co_await BeginAnew();
        if (attempt.isUnknownAccount) co_await ShowDataBackupMsg();

        const std::size_t passed = attempt.replies.size();
        const bool isComplete = passed == std::size(kSteps);
        if (isComplete && StoreAll(attempt.replies)) {
            TextUserID->text = fmt::format("UID : {}", GetUserID());
            co_await Seconds(StartUp::kPauseSeconds);
            co_return;
        }
        const Step& failed = kSteps[isComplete ? 0 : passed];
        LoginErrorMsg += fmt::format("({}) {} is not comply with the rule.\n", login_times, failed.name);
        refusal = attempt.refusal;
        if (login_times > 0) co_await Seconds(StartUp::kPauseSeconds * static_cast<float>(login_times));
    }
    co_await StartUp::Tell(refusal.empty() ? LoginErrorMsg : refusal);
    co_await StartUp::TellAndQuit(Terms::Find("Popup/Popup_LoginDefeat"));
}

Routine LoginHandler::BeginAnew() {
    if (PlayerStores::GetServer().empty()) {  // the server has made it a moment ago
        NewAccount::Forget();
        co_await StartUp::TellAndQuit(Terms::Find("Start/OtherCode"));
    }
    const std::string gone = Terms::Find("TitleScene/Login_ShowDataBackup");
    co_await StartUp::Tell(fmt::format("{}\n\nID: {}", gone, GetUserID()));
    // The dungeon is kept, since a copy that the server's owner brings back may know it again.
    PlayerStores::SetServer("");
    Scenes::Load("TitleScene");
    co_await StartUp::Forever();
}

Routine LoginHandler::ShowDataBackupMsg() {
    // The UUID is all that it takes to act for the account, so only its beginning is shown.
    const std::string user = GetUserID();
    const std::string uuid = GetUserUUID();
    const std::string text = fmt::format("UserID:{}\nUUID:{}…", user, uuid.substr(0, kShownOfUuid));
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->Big_MessagePopUp(
        Terms::Find("TitleScene/Login_ShowDataBackup"), text, SupportPage::Open));
    co_await StartUp::Forever();
}
