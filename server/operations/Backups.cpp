#include <fmt/format.h>

#include <algorithm>

#include "server/World.h"
#include "server/operations/Operations.h"
#include "server/requests/Refusal.h"
#include "server/state/Player.h"
#include "server/state/Secrets.h"

namespace Server {

namespace {

constexpr int kGuessesPerDay = 10;
constexpr std::string_view kGuess = "backup password guess";

std::size_t Utf16Length(std::string_view text) {
    std::size_t length = 0;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        length += byte >= 0xF0 ? 2 : (byte & 0xC0) != 0x80 ? 1 : 0;
    }
    return length;
}

Reply BackupUpload(Call& call) {
    static const Text kBadPassword{"The password must have 8 to 16 characters and no blanks.",
                                   "密碼必須為8至16個字元，且不可包含空格。"};
    const std::string& password = call.form.Text("pw");
    const std::size_t length = Utf16Length(password);
    if (length < 8 || length > 16 || password.find(' ') != std::string::npos)
        throw Refusal(kBadPassword.In(call.language));
    call.player.account.backup = Secrets::Hash(password);
    return {};
}

[[noreturn]] void RefuseTransfer(Language language) {
    static const Text kWrong{"The user ID or the password is wrong.", "使用者ID或密碼錯誤。"};
    Refusal refusal(kWrong.In(language));
    refusal.keepsChanges = true;
    throw refusal;
}

/// The device that asks becomes the account's only one: its old identity is worth nothing from now on. The password is
/// enough, because a device that the account has left has no other account to ask with.
Reply BackupDownload(Call& call) {
    const auto number = AccountNumber(call.form.Text("backup_user_id"));
    std::optional<Account> account = number ? FindAccount(call.world.database, *number) : std::nullopt;
    if (!account) RefuseTransfer(call.language);

    Player owner(call.world.database, call.world.data, *account, call.player.now);
    if (owner.CountToday(kGuess) >= kGuessesPerDay) RefuseTransfer(call.language);
    if (!Secrets::IsPasswordOf(account->backup, call.form.Text("pw"))) {
        owner.AddToday(kGuess);
        RefuseTransfer(call.language);
    }
    const std::string uuid = Secrets::NewUuid();
    SetIdentity(*account, uuid);
    SaveAccount(call.world.database, *account);
    return {fmt::format("{},{}", account->number, uuid)};
}

}  // namespace

std::span<const Operation> BackupOperations() {
    static const Operation kOperations[] = {
        {"Backup/backup_upload", {TextField("pw", 64)}, BackupUpload},
        {"Backup/backup_download",
         {TextField("backup_user_id", 64), TextField("pw", 64)},
         BackupDownload,
         Access::Anybody},
    };
    return kOperations;
}

}  // namespace Server
