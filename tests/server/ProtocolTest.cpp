/*
 * Checks the parts of the protocol that need no running server: the digests over the values of a
 * request, the reading of the server's address, and the judgement on a reply. Expected digests are
 * put together here from the shared settings, so they follow the table and the code when those
 * change.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "protocol/AccountCheck.h"
#include "protocol/EncryptionHandler.h"
#include "protocol/Reply.h"
#include "protocol/Settings.h"

namespace {

const std::string kEmptyTextDigest = "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855";

// Each value is preceded by the table's number for its position. An empty value adds no text but
// still uses up its number, which is why two numbers stand side by side in the expected text.
TEST(Digest, IsSha256OfTheMixedValues) {
    const auto& table = Protocol::SharedSettings().digestTable;
    EXPECT_EQ(EncryptionHandler::CalculateSHA256("abc"),
              "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(EncryptionHandler::GetDruvanSHA256({}), kEmptyTextDigest);
    const std::vector<std::string> values = {"200", "", "x"};
    EXPECT_EQ(EncryptionHandler::GetDruvanSHA256(values),
              EncryptionHandler::CalculateSHA256(std::to_string(table[0]) + "200" + std::to_string(table[1]) +
                                                 std::to_string(table[2]) + "x"));
    EXPECT_EQ(Protocol::AccountCheck("uuid", "3b9ac9ff"),
              EncryptionHandler::CalculateSHA256("uuid" + Protocol::SharedSettings().code + "3b9ac9ff"));
}

TEST(Digest, BeginsTheTableAnewAfterThirtyValues) {
    // Empty values leave just the table's numbers in the mixed text: the whole table once, then
    // its first entry again for the 31st value.
    std::vector<std::string> values(31, "");
    const std::string last = std::to_string(Protocol::SharedSettings().digestTable[0]);
    std::string mixed;
    for (const int entry : Protocol::SharedSettings().digestTable) mixed += std::to_string(entry);
    EXPECT_EQ(EncryptionHandler::GetDruvanSHA256(values), EncryptionHandler::CalculateSHA256(mixed + last));
}

TEST(Settings, TakeTheServersAddressAsPeopleWriteIt) {
    // An address without a scheme gets http, a slash at the end is dropped, and an empty one stays
    // empty.
    const std::pair<const char*, const char*> cases[] = {
        {"192.0.2.7:8132", "http://192.0.2.7:8132"}, {"https://dungeon.example/", "https://dungeon.example"}, {"", ""}};
    for (const auto& [written, address] : cases) {
        setenv("DRUVAN_SERVER", written, 1);
        EXPECT_EQ(Protocol::ReadSettings().address, address);
    }
    // The environment belongs to the whole process, so the variable must not stay behind for other
    // tests.
    unsetenv("DRUVAN_SERVER");
}

TEST(Reply, IsCheckedFieldByField) {
    const std::string good = Protocol::SuccessReply(std::vector<std::string>{"1;2;3", ""});
    std::string changed = good;
    // The last 3 belongs to the payload, which comes after the digest. Searching from the front
    // could hit a digit of the digest instead.
    changed[changed.rfind('3')] = '4';
    const struct {
        std::string reply, result;
    } cases[] = {
        {good, "Success"},
        {Protocol::SuccessReply({}), "Success"},
        {"1&&&&something", "Success"},
        {"1&&", "Length Error"},
        {"", "Length Error"},
        {"1 &text&&", "text"},
        {"-999&Closed today&&", "Closed today"},
        {Protocol::RefusalReply("no coins & no tea"), "no coins ＆ no tea"},
    };
    for (const auto& [reply, result] : cases)
        EXPECT_EQ(EncryptionHandler::GetDruvanServerSuccess(reply), result) << reply;
    EXPECT_TRUE(EncryptionHandler::GetDruvanServerSuccess(changed).starts_with("encryption info error => "));
    EXPECT_TRUE(EncryptionHandler::GetDruvanServerSuccess(good + "&").starts_with("encryption info error => "));
    EXPECT_TRUE(EncryptionHandler::GetDruvanServerSuccess("1&&&payload").starts_with("encryption info error => "));
}

}  // namespace
