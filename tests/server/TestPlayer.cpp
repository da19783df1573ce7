/*
 * Sends requests to the server as a player and checks at once whether each ended as the test
 * demands. The getters and the change of device all go through Ask, which reports a wrong result
 * as a failed expectation and still hands back a payload that can be read.
 */
#include "server/TestPlayer.h"

#include <gtest/gtest.h>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

std::vector<std::string> TestPlayer::Ask(const std::string& operation, const Fields& fields) {
    constexpr std::size_t kMostParts = 14;
    const std::string reply = Post(operation, fields);
    EXPECT_EQ(EncryptionHandler::GetDruvanServerSuccess(reply), "Success") << operation;
    auto parts = Protocol::SplitReply(reply);
    // The first three parts are no payload. The bound lets a shorter reply lose only what it has,
    // and the padding below lets callers take front() in any case.
    parts.erase(parts.begin(), parts.begin() + std::min<std::ptrdiff_t>(3, std::ssize(parts)));
    parts.resize(std::max(parts.size(), kMostParts));
    return parts;
}

std::string TestPlayer::Refusal(const std::string& operation, const Fields& fields) {
    const auto parts = Protocol::SplitReply(Post(operation, fields));
    EXPECT_NE(parts.front(), "1") << operation << " should have been refused";
    return parts.size() > 1 ? parts[1] : "";
}

int TestPlayer::Currency(std::size_t part) {
    return Part(Ask("get_currency", {{"coin", "0"}, {"diamond", "0"}}).front(), ";", part);
}

int TestPlayer::Quantity(int item) {
    return Part(Ask("get_item", {{"item_id", std::to_string(item)}}).front(), ",", 1);
}

int TestPlayer::Lives() {
    return Part(Ask("get_header_info").front(), ";", 1);
}

void TestPlayer::ChangeDevice() {
    Ask("Backup/backup_upload", {{"pw", "goldengate"}});
    uuid = Split(Ask("Backup/backup_download", {{"backup_user_id", userId}, {"pw", "goldengate"}}).front(), ",").at(1);
}

int Part(std::string_view list, std::string_view separator, std::size_t index) {
    // Part("0;12;5", ";", 3) is -1, the same as for text that is no number.
    const auto parts = Split(list, separator);
    return index < parts.size() ? Numbers::IntOr(parts[index], -1) : -1;
}
