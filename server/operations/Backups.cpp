#include <fmt/format.h>

#include <algorithm>
#include <cctype>

#include "platform/Guid.h"
#include "platform/text/Utf8.h"
#include "server/World.h"
#include "server/operations/BattlePay.h"
#include "server/operations/Operations.h"
#include "server/requests/Refusal.h"
#include "server/state/Answers.h"
#include "server/state/Player.h"
#include "server/state/Secrets.h"

namespace Server {

namespace {

constexpr int kGuessesPerDay = 10;

bool IsGoodPassword(std::string_view password) {
    const int length = Utf8::Utf16Length(password);
    return length >= 8 && length <= 16 && password.find(' ') == std::string::npos;
}

std::string HashPassword(World&, const Form& form, std::string_view) {
    const std::string& password = form.Text("pw");
    return IsGoodPassword(password) ? Secrets::Hash(password) : "";
}

Reply BackupUpload(Call& call) {
    static const Text kBadPassword{"The password must have 8 to 16 characters and no blanks.",
                                   "密碼必須為8至16個字元，且不可包含空格。"};
    if (call.prepared.empty()) throw Refusal(kBadPassword);
    call.player.account.backup = call.prepared;
    return {};
}

/// Strangers know the user IDs: whoever guesses must not lock the owner out.
std::string GuessesOf(std::string_view sender) {
    return fmt::format("backup password guess of {}", sender);
}

bool MayGuess(const Player& owner, std::string_view sender) {
    return owner.CountToday(GuessesOf(sender)) < kGuessesPerDay;
}

/// The account that the form names, if it can be moved. Some note its ID in capitals, or copy a blank with it.
std::optional<Player> FindMovable(World& world, const Form& form) {
    std::string userId = form.Text("backup_user_id");
    std::erase(userId, ' ');
    std::ranges::transform(userId, userId.begin(), [](unsigned char letter) { return std::tolower(letter); });
    const auto number = AccountNumber(userId);
    std::optional<Account> account = number ? FindAccount(world.database, *number) : std::nullopt;
    if (!account || account->backup.empty()) return {};
    return Player(world.database, world.data, *std::move(account), world.clock.Now());
}

std::string HashGuess(World& world, const Form& form, std::string_view sender) {
    std::string backup;
    {
        const std::lock_guard lock(world.turn);
        const auto owner = FindMovable(world, form);
        if (!owner || !MayGuess(*owner, sender)) return {};
        backup = owner->account.backup;
    }
    return Secrets::HashLike(backup, form.Text("pw"));
}

/// The device that asks becomes the account's only one: its old identity is worth nothing from now on. The password is
/// enough, because a device that the account has left has no other account to ask with.
Reply BackupDownload(Call& call) {
    static const Text kWrong{"The user ID or the password is wrong.", "使用者ID或密碼錯誤。"};
    static const Text kTooOften{"Too many wrong passwords for this dungeon. Try again tomorrow.",
                                "這座地城的密碼今天已經錯誤太多次，請明天再試。"};
    auto owner = FindMovable(call.world, call.form);
    if (owner && !MayGuess(*owner, call.sender)) throw Refusal(kTooOften);
    if (!owner || owner->account.backup != call.prepared) {
        Refusal refusal(kWrong);
        refusal.keepsChanges = true;
        if (owner) owner->AddToday(GuessesOf(call.sender));
        throw refusal;
    }
    Database& database = call.world.database;
    // The first request may arrive after its own repeat: it must not shut out the device that was let in.
    if (const auto known = Answers::Find(database, owner->account.number, call.id)) return {*known};
    EndBattles(database, *owner);
    const std::string uuid = NewGuid();
    NoteMove(database, owner->account);
    SetIdentity(owner->account, uuid);
    SaveAccount(database, owner->account);
    const std::string identity = fmt::format("{},{}", owner->account.number, uuid);
    Answers::Keep(database, owner->account.number, call.id, identity);
    return {identity};
}

}  // namespace

std::span<const Operation> BackupOperations() {
    static const Operation kOperations[] = {
        {"Backup/backup_upload", {TextField("pw", 64)}, BackupUpload, Access::Account, HashPassword},
        {"Backup/backup_download",
         {TextField("backup_user_id", 64), TextField("pw", 64)},
         BackupDownload,
         Access::Anybody,
         HashGuess},
    };
    return kOperations;
}

}  // namespace Server
