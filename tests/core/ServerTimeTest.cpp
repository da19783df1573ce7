/*
 * Buys a pass from a server whose clock the test sets, then logs in from devices with wrong
 * clocks. Whether the pass holds must follow the time learnt from the server, not the device's
 * own. The pass is bought once; every round then learns its end anew by logging in.
 */
#include "core/state/ServerTime.h"
#include "net/LoginResults.h"
#include "net/ServerSession.h"
#include "net/URLCommon.h"
#include "platform/Clock.h"
#include "protocol/replies/Shop.h"
#include "server/ServerClock.h"

using namespace DataStorageHandler;

class ServerTimeTest : public ServerSession {
protected:
    // What was learnt is kept statically; teaching it the device's time again leaves no shifted
    // clock to later tests.
    ~ServerTimeTest() { ServerTime::Learn(Clock::UtcNow()); }

    // Sends a request from a fresh object and waits, so that take has run when Ask returns. It may
    // therefore use the caller's locals.
    void Ask(const Operation& operation, ServerRequest::Fields fields, std::function<void(const ServerReply&)> take) {
        ServerRequest(operation, std::move(fields)).Success(std::move(take)).Send(NewObject().Add<Asker>());
        Settle();
    }
    void Login() { Ask(URLCommon::URL_Login, {{"os", ""}, {"app_version", ""}}, LoginResults::SetLoginResult); }
};

/// A wrong clock neither takes the pass away nor makes it longer.
TEST_F(ServerTimeTest, APassLastsAsLongAsTheServerSays) {
    constexpr std::chrono::days kPass{30};
    const DateTime start = *Dates::Read("2030-03-08 12:00:00");
    // Stopped before the purchase, so that the pass begins exactly at start.
    server.Clock().Stop(start);
    constexpr const char* kProduct = "13";
    Ask(URLCommon::URL_SetPurchaseInfo, {{"purchase_id", kProduct}, {"order_number", "pass"}},
        [](const ServerReply& reply) { LoginResults::SetPremiumPassEnd(reply[Purchase::PremiumPass]); });
    // 400 days are more than the pass lasts: by its own clock, a device that far ahead would find
    // it expired, and one as far behind would count 430 days.
    for (const int wrongDays : {-400, 0, 400}) {
        SCOPED_TRACE(wrongDays);
        const Clock::Stopped device(start + std::chrono::days(wrongDays));
        // The round before moved the server's clock past the end of the pass, so it is set back
        // here.
        server.Clock().Stop(start);
        Login();
        EXPECT_TRUE(GetPremiumPass());
        EXPECT_EQ(GetPremiumPassLimitDate(), kPass.count());
        server.Clock().Advance(kPass + std::chrono::hours(5));
        Login();
        EXPECT_FALSE(GetPremiumPass());
    }
}
