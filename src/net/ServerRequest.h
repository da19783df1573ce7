#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <type_traits>

#include "net/Operation.h"
#include "platform/object/Component.h"
#include "platform/object/Event.h"
#include "platform/web/Web.h"
#include "protocol/ServerReply.h"

/// One call of a server operation:
///     ServerRequest(URLCommon::URL_SetName, {{"name", name}})
///         .Success([this, name](const ServerReply&) { ShowName(name); })
///         .Failure([this] { ShowOldName(); })
///         .Send(*this);
/// Account check, digest, time-out, waiting overlay and the error message with its repeat are taken care of. The
/// request belongs to no screen: it runs to its end, and its handlers are called if their owner still lives.
class ServerRequest {
public:
    using Fields = Web::Fields;

    /// Every repeat sends the same values.
    explicit ServerRequest(const Operation& operation, Fields ownFields = {});
    /// The fields are made anew for every repeat, when the scene that asked may be gone: so they can't name its parts.
    ServerRequest(const Operation& operation, Fields (*makeOwnFields)());

    /// Brings what the reply changes into the player's state, before Success and also when the owner is gone. Requests
    /// that do so are sent one after the other, and none is given up.
    ServerRequest& Keep(std::function<void(const ServerReply&)> handler);
    /// The same for what the server only tells. Such requests go together, and can be given up.
    ServerRequest& Learn(std::function<void(const ServerReply&)> handler);
    /// Keep for what is shown afterwards: Success is handed what `take` gives, such as a grant.
    template <class Take, class Handler>
    ServerRequest& Keep(Take take, Handler success) {
        const auto taken = std::make_shared<std::invoke_result_t<Take, const ServerReply&>>();
        Keep([take = std::move(take), taken](const ServerReply& reply) { *taken = take(reply); });
        return Success([success = std::move(success), taken](const ServerReply& reply) { success(*taken, reply); });
    }
    /// For a reply that passes the check. What it throws is logged and counts as a failure.
    ServerRequest& Success(std::function<void(const ServerReply&)> handler);
    /// For everything else: refused, unusable, or given up after a connection error. Releases what the call had locked.
    ServerRequest& Failure(std::function<void()> handler);
    /// The reply as it came, checked by the caller.
    ServerRequest& Any(std::function<void(const ServerReply&)> handler);

    /// What the digest covers where it isn't the fields' own values.
    ServerRequest& HashOver(std::vector<std::string> values);
    /// Without user and check: for a player who has no account yet.
    ServerRequest& WithoutAccount();
    /// With an empty check: for what anybody may ask, also of a server that isn't the account's.
    ServerRequest& WithoutProof();
    ServerRequest& WithoutTimeout();
    /// Connection errors end the request without a message, with an empty reply; a full disk counts as a refusal.
    ServerRequest& Quiet();
    /// For a chain of requests that shows one overlay itself.
    ServerRequest& WithoutOverlay();
    /// For what a tap wants to see: its button is darker until the answer is there.
    ServerRequest& ButtonWaits();
    /// For what a tap asks for: the button waits, and nothing is sent while the same operation is out. What changes the
    /// player's state is asked for once by all windows together, since one that was opened meanwhile shows what was
    /// before; who only asks gets an answer of his own.
    ServerRequest& Once();
    /// For what the player pays before he gets it: nothing can be tapped until the answer is there.
    ServerRequest& HoldsScreen();
    /// For what the end of the program must not lose, such as the result of a battle: the next start sends it again. It
    /// has its turn and isn't given up, as if it had something to Keep.
    ServerRequest& Lasting();

    void Send(Component& owner);
    /// Instead: the next start sends it if the program ends before a lasting request or another foreseen one follows.
    void Foresee() const;

    /// In a routine: `const ServerReply reply = co_await ServerRequest(…).Sent();`. It is empty if the player left the
    /// error message unanswered.
    class Pending;
    Pending Sent();

    /// Whether somebody awaits the answer.
    static bool IsOut(const Operation& operation);
    /// Raised when an answer has changed what the player owns, before Success. A window that shows any of it shows it
    /// anew, whoever asked: it may have been closed and opened in between.
    static Event<>& Stored();

    /// What the last run of the program has left unanswered. The server knows it by its id and does nothing twice.
    static Routine SendOpen();

    struct Call;

private:
    std::shared_ptr<Call> call;
};

/// Waits for the reply.
class ServerRequest::Pending {
public:
    explicit Pending(std::shared_ptr<Call> newCall);
    bool await_ready() const;
    void await_suspend(std::coroutine_handle<> waiting) { wait.await_suspend(waiting); }
    ServerReply await_resume() const;

private:
    std::shared_ptr<Call> call;
    Wait wait;
};
