#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "platform/object/Component.h"

struct Pixels;
struct WebExchange;

/// What came back. Without an answer (no connection, time-out) `status` is 0.
struct WebReply {
    int status = 0;
    std::string body;
    std::string failure;  // why there is no answer
    std::string header;   // the one that was asked for

    bool HasAnswer() const { return status != 0; }
    bool IsOk() const { return status == 200; }
};

/// Names the request; keep it, wait for it or drop it. A dropped request still runs to its end.
class WebRequest {
public:
    WebRequest() = default;
    explicit WebRequest(std::shared_ptr<WebExchange> newExchange) : exchange(std::move(newExchange)) {}

    /// The handler runs on the main thread, on a later frame, and only if its owner still exists.
    void Then(Component& owner, std::function<void(const WebReply&)> handler) const;
    bool IsDone() const;

    /// `const WebReply reply = co_await Web::Post(…);`
    auto operator co_await() const {
        struct Awaiter {
            std::shared_ptr<WebExchange> exchange;
            Wait wait;
            bool await_ready() const { return false; }
            void await_suspend(std::coroutine_handle<> waiting) { wait.await_suspend(waiting); }
            WebReply await_resume() const { return Reply(*exchange); }
        };
        return Awaiter{exchange, Until([request = *this] { return request.IsDone(); })};
    }

private:
    static WebReply Reply(const WebExchange& exchange);

    std::shared_ptr<WebExchange> exchange;
};

/// HTTP(S) requests. They run on a thread of their own; what comes back arrives at its place in the frame. What has no
/// end, or more than a game needs, is a failure.
namespace Web {

using Fields = std::vector<std::pair<std::string, std::string>>;

struct Options {
    float timeoutSeconds = 15;  // for the whole answer; 0 = none
    bool stripByteOrderMark = false;
    Fields headers;
    /// The header of the answer that matters.
    std::string wantedHeader;
};

/// Sends the fields as a form, URL-encoded, in their order.
WebRequest Post(const std::string& address, const Fields& fields, Options options = {});
WebRequest Get(const std::string& address, Options options = {});
/// A picture by address; empty when it can't be had.
void LoadPicture(Component& owner, const std::string& address, std::function<void(const Pixels&)> done);

/// True while an answer is out or waits for its frame. In a run that is stepped frame by frame time stands still then.
bool IsBusy();
/// Sleeps until an answer is there or the time is over; false then.
bool WaitForAnswer(float seconds);

/// Hands over what has arrived; called by the engine.
void Deliver();
/// The next request opens a connection of its own: those that were left open may lead nowhere any more.
void ForgetConnections();
/// Breaks off what is out.
void Stop();

}  // namespace Web
