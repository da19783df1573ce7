/*
 * Answers the requests about an account itself: version check, registration, login, name, level
 * and deletion. Each handler works on the Call, reading its form and changing its player or the
 * database, and returns the fields of the reply or throws a Refusal. AccountOperations lists them
 * with their form fields and the access they need. The version check and the registration are
 * turned down while the server has a closing message; the other handlers here don't look at it.
 */
#include <fmt/format.h>

#include <algorithm>

#include "platform/text/Utf8.h"
#include "protocol/replies/Ruler.h"
#include "server/World.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"
#include "server/state/Secrets.h"

namespace Server {

namespace {

constexpr std::size_t kLongestName = 24;
constexpr std::string_view kLoginDay = "login day";

// An empty message means that the server is open.
void RefuseWhileClosed(const World& world) {
    if (!world.settings.closedMessage.empty()) throw Refusal(world.settings.closedMessage, Refusal::kStop);
}

Reply SelectVersionInfo(Call& call) {
    RefuseWhileClosed(call.world);
    return {{NewestVersion::Number, call.world.settings.newestVersion},
            {NewestVersion::Page, call.world.settings.downloadPage},
            {NewestVersion::Server, call.world.identity}};
}

Reply Register(Call& call) {
    RefuseWhileClosed(call.world);
    const std::string& uuid = call.form.Text("uuid");
    if (!Secrets::IsUuid(uuid)) throw Refusal("malformed uuid");
    if (!call.world.registrations.Allows(std::string(call.sender)) && !call.world.settings.isTest)
        throw Refusal(Text{"Many new rulers come from where you are. Try again in a minute.",
                           "你所在的網路剛有許多新魔王報到，請稍後再試。"});

    // The account has to exist before the opening gifts and captives are added to it. Coins and
    // diamonds are read after that, so the reply already includes the gifts.
    call.player.account = CreateAccount(call.world.database, uuid, call.player.now);
    call.player.Give(call.world.data.opening);
    for (const auto& [hero, quantity] : call.world.data.captives) call.player.ChangeHero(hero, quantity);
    const Account& account = call.player.account;
    return {fmt::format("{};{};{}", UserId(account.number), account.coins, account.diamonds)};
}

/// "type-highest stage won,…" for every type of which a stage has been won.
std::string Progress(const Player& player, std::span<const int> stageTypes) {
    std::string text;
    for (const int type : stageTypes) {
        const int highest = player.HighestVictory(type);
        // The comma depends on the text so far, not on the position in the list, because types
        // without a victory are skipped and may come first.
        if (highest > 0) text += fmt::format("{}{}-{}", text.empty() ? "" : ",", type, highest);
    }
    return text;
}

/// "stage-highest level won,…"
std::string HeadHuntProgress(const Player& player, const GameData& data) {
    std::string text;
    for (const auto& [key, hunt] : data.headHunts) {
        // A hunt has an entry for each of its levels. Only that of level 1 is used, so that a
        // stage appears once, with the highest level won there.
        const int highest = hunt.level == 1 ? player.HighestVictory(kHeadHuntVictories + hunt.stage) : 0;
        if (highest > 0) text += fmt::format("{}{}-{}", text.empty() ? "" : ",", hunt.stage, highest);
    }
    return text;
}

Reply Login(Call& call) {
    Account& account = call.player.account;
    // Login bonus and beginner missions count days, not starts of the game.
    if (const int today = call.player.GameDay(); account.lastLoginDay != today) {
        account.lastLoginDay = today;
        // A clock that is set back brings a day that was counted before.
        if (!call.player.HasClaimed(kLoginDay, today)) ++account.loginDays;
        // The account remembers just the last day, the claims each of them. If the clock goes from
        // day 100 back to 99 and on to 100 again, lastLoginDay differs both times, but both days
        // are claimed and loginDays stays as it is.
        call.player.Claim(kLoginDay, today);
    }
    // Before the first victory the highest stage is 0, and the field is sent empty instead.
    const int mainBattle = call.player.HighestVictory(Stage::kMainBattle);
    return {{LoginState::Account, fmt::format("{};{}", ReplyTexts::CurrencyTotals(call.player), account.loginDays)},
            {LoginState::PremiumPass, account.passUntil},
            {LoginState::MainBattle, mainBattle > 0 ? std::to_string(mainBattle) : ""},
            {LoginState::Challenges, Progress(call.player, Stage::kChallenges)},
            {LoginState::Robberies, Progress(call.player, Stage::kRobberies)},
            {LoginState::HeadHunts, HeadHuntProgress(call.player, call.world.data)}};
}

/// Names travel in lists and are read by other players.
Reply SetName(Call& call) {
    const std::string& name = call.form.Text("name");
    const auto isForbidden = [](char c) {
        // Where char is signed, the bytes of characters beyond ASCII are negative. Without c >= 0
        // they would pass for control characters, and a Chinese name would be refused. 0x7F is the
        // delete character, the one control character of ASCII above the blank.
        return std::string_view("&;,@").find(c) != std::string_view::npos || (c >= 0 && c < ' ') || c == 0x7F;
    };
    // Counts characters, not bytes: in UTF-8 every byte of a character after its first has the
    // form 10xxxxxx and is left out. A name of two Chinese characters has 6 bytes and counts as 2.
    const auto characters = std::ranges::count_if(name, [](char c) { return (c & 0xC0) != 0x80; });
    if (std::ranges::any_of(name, isForbidden)) throw Refusal("the name holds a character that names can't have");
    // An empty name is accepted, one of nothing but blanks isn't.
    if (!name.empty() && Utf8::IsBlank(name)) throw Refusal("the name is blank");
    if (characters > static_cast<std::ptrdiff_t>(kLongestName)) throw Refusal("the name is too long");
    call.player.account.name = name;
    return {};
}

Reply GetUserInfo(Call& call) {
    const Account& account = call.player.account;
    return {{UserInfo::Name, account.name},
            {UserInfo::Level, std::to_string(account.level)},
            {UserInfo::Experience, std::to_string(account.experience)}};
}

// The range of user_check admits nothing but 1, so the request has to confirm the deletion.
Reply DelAccount(Call& call) {
    static const Text kDeleted{"Your account has been deleted.", "你的帳號已刪除。"};
    DeleteAccount(call.world.database, call.player.account.number);
    return Reply{}.WithMessage(kDeleted.In(call.language));
}

}  // namespace

// The span points into the table, which is static so that it outlives the call.
std::span<const Operation> AccountOperations() {
    static const Operation kOperations[] = {
        // Comes before the login, which is to tell the player that the server doesn't know his account.
        {"select_version_info", {NumberField("os", 0, 1)}, SelectVersionInfo, Access::Anybody},
        {"register",
         {TextField("uuid", 36), TextField("os", 256), TextField("app_version", 32)},
         Register,
         Access::Registration},
        {"login", {TextField("os", 256), TextField("app_version", 32)}, Login},
        {"set_name", {TextField("name", 200)}, SetName},
        {"get_user_info", {}, GetUserInfo},
        {"del_account", {NumberField("user_check", 1, 1)}, DelAccount},
    };
    return kOperations;
}

}  // namespace Server
