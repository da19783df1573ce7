/*
 * Takes a request from its raw form to its framed answer. Answer finds the operation, checks the
 * form, lets Prepare do slow work outside the turn, and then calls Run, which holds `world.turn`
 * and one transaction around the operation. A Refusal on this path becomes a reply; other
 * exceptions pass through to the caller. Answers to requests that changed something are kept, so
 * that a repeated id gets the stored text instead of a second run.
 */
#include "server/requests/Requests.h"

#include "platform/text/Numbers.h"
#include "protocol/EncryptionHandler.h"
#include "protocol/Reply.h"
#include "server/World.h"
#include "server/missions/Deeds.h"
#include "server/operations/Operations.h"
#include "server/requests/Refusal.h"
#include "server/state/Answers.h"
#include "server/state/Player.h"
#include "server/state/WrongClock.h"

namespace Server {

namespace {

void CheckValue(const Field& field, const std::string& value) {
    if (field.kind == Field::Kind::Text) {
        if (static_cast<std::int64_t>(value.size()) > field.highest) throw Refusal("text too long");
        return;
    }
    const std::optional<int> number = Numbers::TryInt(value);
    if (!number || *number < field.lowest || *number > field.highest) throw Refusal("number out of range");
}

/// Every field of the operation is there, nothing unknown is, and the digest fits the values.
void CheckForm(const Operation& operation, const Form& form) {
    const bool hasAccount = operation.access != Access::Registration;
    // An operation without fields of its own has nothing to digest, so its form carries no
    // `hash_data`.
    const bool hasDigest = hasAccount && !operation.fields.empty();
    // Later would be too late: a guessed password is hashed before the account is read, and then wouldn't be counted.
    if (hasAccount) form.Text("user_id"), form.Text("check_id");
    std::vector<std::string> values;
    for (const Field& field : operation.fields) {
        if (field.isOptional && !form.Find(field.name)) continue;
        const std::string& value = form.Text(field.name);
        CheckValue(field, value);
        // The order of the table's rows is the order of the digest. An optional field that is
        // absent adds no value, so it counts neither in the digest nor in the number of fields
        // below.
        values.push_back(field.digested ? field.digested(form.Number(field.name)) : value);
    }
    // Counting is enough, as the expected names were found and Form::Read refuses repeated ones.
    // Two own fields with an account allow 2 + 2 + 1 = 5; a sixth must be unknown.
    if (form.Size() > (hasAccount ? 2 : 0) + values.size() + (hasDigest ? 1 : 0)) throw Refusal("unknown field");
    if (hasDigest && form.Text("hash_data") != EncryptionHandler::GetDruvanSHA256(values))
        throw Refusal("wrong digest");
}

// A malformed ID, an unknown number and a wrong check all give the same empty result.
std::optional<Account> CheckedAccount(Database& database, std::string_view userId, std::string_view check) {
    const auto number = AccountNumber(userId);
    std::optional<Account> account = number ? FindAccount(database, *number) : std::nullopt;
    return account && IsCheckOf(*account, check) ? account : std::nullopt;
}

Account AccountOf(Database& database, const Operation& operation, const Form& form) {
    if (operation.access == Access::Registration) return {};
    const std::string& userId = form.Text("user_id");
    const std::string& check = form.Text("check_id");
    if (operation.access == Access::Anybody) return {};
    std::optional<Account> account = CheckedAccount(database, userId, check);
    // Both cases give the same reason, but a check that was valid until its account moved gets
    // another status.
    if (!account)
        throw Refusal(std::string(Protocol::kUnknownAccount), HasMoved(database, check) ? "0" : Protocol::kNoAccount);
    return *std::move(account);
}

// An unframed reply must hold at least one text, as Reply::Bare sees to.
std::string Framed(const Reply& reply) {
    return reply.isFramed ? Protocol::SuccessReply(reply.payload, reply.message) : reply.payload.front();
}

}  // namespace

std::string Requests::Answer(std::string_view operation, std::string_view form, Language language, std::string_view id,
                             std::string_view sender) {
    try {
        const Operation* found = FindOperation(operation);
        if (!found) throw Refusal("unknown operation");
        const Form fields = Form::Read(form);
        CheckForm(*found, fields);
        return Run(*found, fields, language, id, sender, Prepare(*found, fields, sender));
    } catch (const Refusal& refusal) {
        return Protocol::RefusalReply(refusal.reason.In(language), refusal.status);
    }
}

// The lock ends with this call, so the slow work in Prepare doesn't hold up others. The account
// may change meanwhile, which is why Run checks it again.
bool Requests::IsAccount(std::string_view userId, std::string_view check) {
    const std::lock_guard lock(world.turn);
    return CheckedAccount(world.database, userId, check).has_value();
}

/// Whoever will be refused costs nothing.
std::string Requests::Prepare(const Operation& operation, const Form& form, std::string_view sender) {
    if (!operation.prepare) return {};
    if (operation.access == Access::Account && !IsAccount(form.Text("user_id"), form.Text("check_id")))
        throw Refusal(std::string(Protocol::kUnknownAccount));
    return operation.prepare(world, form, sender);
}

// Call it only while holding `world.turn`, as it changes `latest`. After 12:00:00, a clock at
// 11:59:30 counts as an ordinary correction, while one at 11:58:00 makes the database forget what
// lies ahead of it. `latest` follows the clock backwards too, so one jump is handled once.
DateTime Requests::Now() {
    constexpr std::chrono::minutes kOrdinaryCorrection{1};
    const DateTime now = world.clock.Now();
    if (now < latest - kOrdinaryCorrection) ForgetTheFuture(world.database, now);
    return latest = now;
}

std::string Requests::Run(const Operation& operation, const Form& form, Language language, std::string_view id,
                          std::string_view sender, std::string prepared) {
    // Declared before the transaction, so that on an exception the transaction ends first, while
    // the turn is still held.
    std::unique_lock turn(world.turn);
    const DateTime now = Now();
    Database::Transaction transaction(world.database);
    const Account before = AccountOf(world.database, operation, form);
    const bool hasAccount = operation.access == Access::Account;
    // Comes after the check of the account, so a stored answer goes only to a request with the
    // right check.
    if (hasAccount)
        if (auto known = Answers::Find(world.database, before.number, id)) return *std::move(known);
    // Taken after Now(), so that what it may have forgotten doesn't count as a change by this
    // operation.
    const std::int64_t changes = world.database.AllChanges();
    Player player(world.database, world.data, before, now);
    Call call{world, form, language, player, sender, id, std::move(prepared)};
    try {
        const Reply reply = operation.run(call);
        // Must come before the changes are compared: coins spent only in `player.account` become
        // visible to the counter through this write.
        if (player.account != before) SaveAccount(world.database, player.account);
        // Who is only told again what he has done does it once.
        const bool isDeed = hasAccount && !reply.isInVain && world.database.AllChanges() != changes;
        if (isDeed) Deeds::Note(player, operation.name, form);
        // Nothing was written, so no answer is kept: asked again, the operation simply runs again.
        if (world.database.AllChanges() == changes) {
            transaction.Commit();
            turn.unlock();  // the longest replies are those that only tell
            return Framed(reply);
        }
        std::string answer = Framed(reply);
        // Within the same transaction, so that the change and its answer are stored together or
        // not at all.
        if (hasAccount) Answers::Keep(world.database, before.number, id, answer);
        transaction.Commit();
        return answer;
    } catch (const Refusal& refusal) {
        // Keeps only what the operation wrote to the database itself; changes in `player.account`
        // are lost, since SaveAccount was never reached.
        if (refusal.keepsChanges) transaction.Commit();
        throw;
    }
}

}  // namespace Server
