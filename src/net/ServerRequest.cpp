#include "net/ServerRequest.h"

#include <array>

#include "core/PlayerStores.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "core/state/ServerTime.h"
#include "core/state/Values.h"
#include "net/InternetLoadingHandler.h"
#include "net/OpenRequests.h"
#include "net/Turn.h"
#include "net/URLCommon.h"
#include "platform/Guid.h"
#include "platform/Log.h"
#include "platform/object/Scenes.h"
#include "platform/store/Store.h"
#include "platform/text/Terms.h"
#include "platform/ui/Button.h"
#include "protocol/EncryptionHandler.h"
#include "protocol/Settings.h"
#include "protocol/WWWFormHelper.h"

struct ServerRequest::Call {
    /// The same for every repeat, so that the server does nothing twice when an answer was lost.
    std::string id = NewGuid();
    Operation operation;
    Fields ownFields;
    Fields (*makeFields)() = nullptr;  // none: the own ones every time
    std::function<void(const ServerReply&)> keep;
    bool changes = false;  // what the player owns
    std::function<void(const ServerReply&)> success;
    std::function<void(const ServerReply&)> any;
    std::function<void()> failure;
    Ref<Component> owner;
    Ref<Button> button;  ///< that waits for the answer
    std::shared_ptr<void> wait;
    bool withAccount = true;
    bool withProof = true;
    bool hasTimeout = true;
    bool isQuiet = false;
    bool hasOverlay = true;
    bool isOnce = false;
    bool holdsScreen = false;
    bool isLasting = false;
    std::optional<std::vector<std::string>> hashed;
    /// What the operation's texts point to when they come from the store.
    std::array<std::string, 2> names;

    /// Of whoever asks.
    std::string identity;
    /// Why the last attempt has brought no reply.
    struct Fault {
        std::string text;
        bool isServerAway = false;
    };
    Fault fault;
    /// There when the request is over; empty if it was given up.
    std::optional<ServerReply> reply;
};

namespace {

using Call = ServerRequest::Call;

constexpr float kTimeoutSeconds = 15;
constexpr std::string_view kTitle = "TitleScene";

/// Changes when the account is fetched back, though its user ID stays.
std::string Identity() {
    return DataStorageHandler::GetUserID() + DataStorageHandler::GetUserUUID();
}

ServerRequest::Fields OwnFields(const Call& call) {
    return call.makeFields ? call.makeFields() : call.ownFields;
}

std::vector<std::string> HashedValues(const Call& call, const ServerRequest::Fields& own) {
    if (call.hashed) return *call.hashed;
    std::vector<std::string> values;
    for (const auto& [name, value] : own) values.push_back(value);
    return values;
}

ServerRequest::Fields FormOf(const Call& call) {
    const ServerRequest::Fields own = OwnFields(call);
    ServerRequest::Fields form;
    if (call.withAccount)
        form = {{"user_id", DataStorageHandler::GetUserID()},
                {"check_id", call.withProof ? PlayerStores::Check() : ""}};
    form.insert(form.end(), own.begin(), own.end());
    if (call.withAccount && !own.empty())
        form.emplace_back("hash_data", EncryptionHandler::GetDruvanSHA256(HashedValues(call, own)));
    return form;
}

Web::Fields HeadersOf(const Call& call) {
    Web::Fields headers = {{"Accept-Language", Terms::Language()}, {std::string(Protocol::kRequestId), call.id}};
    // All skills weigh a tenth then, which a slow line carries in time. Beside the server it would be work for nothing.
    if (!URLCommon::BaseAddress().starts_with("http://127.0.0.1")) headers.emplace_back("Accept-Encoding", "gzip");
    return headers;
}

/// Before it is sent, so that it is known whatever happens then.
void KeepOpen(const Call& call, bool isForeseen = false) {
    const ServerRequest::Fields own = OwnFields(call);
    OpenRequests::Add({call.id, std::string(call.operation.name), std::string(call.operation.errorNumber), own,
                       HashedValues(call, own), isForeseen});
}

/// In a hotel's network another page comes in its place.
bool IsFromServer(const Call& call, const WebReply& answer) {
    return !call.operation.hasFrame || ServerReply(answer.body).IsWhole();
}

/// What the message shows: "10-1" without a usable answer, "10-2" for another status than 200; empty when all is well.
std::optional<std::string> ErrorCode(const Call& call, const WebReply& answer) {
    if (answer.IsOk() && IsFromServer(call, answer)) return std::nullopt;
    const std::string number(call.operation.errorNumber);
    const bool isNumber = !number.empty() && std::isdigit(static_cast<unsigned char>(number.front()));
    if (!isNumber) return number;
    return number + (!answer.HasAnswer() || answer.IsOk() || answer.status >= 400 ? "-1" : "-2");
}

/// Only the player's own disk is his to tidy.
const std::string& FullDisk() {
    return Terms::Find(Protocol::SharedSettings().address.empty() ? "Start/DiskRefuses" : "Start/ServerDiskRefuses");
}

/// Calls the handler that fits; a handler that fails to read its reply counts as a failure.
void Deliver(const Call& call, const ServerReply& reply) {
    try {
        if (call.keep && reply.IsSuccess()) {
            const Store::Transaction together(Store::Player());
            call.keep(reply);
        }
        if (call.changes && reply.IsSuccess()) ServerRequest::Stored().Raise();
        if (!call.owner) return;
        if (call.any) call.any(reply);
        if (reply.IsSuccess()) {
            if (call.success) call.success(reply);
            return;
        }
        if (!call.any) Log::Warning("{} was refused: Content => {}", call.operation.name, reply.Failure());
    } catch (const std::exception& fault) {
        Log::Error("The reply of {} could not be read ({}): {}", call.operation.name, fault.what(), reply.text);
    }
    if (call.failure && call.owner) call.failure();
}

InternetLoadingHandler::Waiting BeginWaiting(const Call& call) {
    if (!call.hasOverlay) return {};
    return call.holdsScreen ? InternetLoadingHandler::BeginHolding() : InternetLoadingHandler::Begin();
}

/// Survives every scene, so that no screen takes a request away with it.
class RequestCarrier : public Component {
public:
    static RequestCarrier& Instance() {
        static Ref<RequestCarrier> carrier;
        if (!carrier) carrier = &Scenes::PersistentRoot().AddChild("Requests").Add<RequestCarrier>();
        return *carrier;
    }

    bool IsOut(const Operation& operation) const {
        return std::ranges::any_of(out, [&](const auto& call) { return call->operation.name == operation.name; });
    }

    bool IsAskedFor(const Call& wanted, const Component& owner) const {
        return std::ranges::any_of(out, [&](const auto& call) {
            return call->operation.name == wanted.operation.name &&
                   (call->owner == &owner || (wanted.changes && call->isOnce));
        });
    }

    bool IsOut(std::string_view id) const {
        return std::ranges::any_of(out, [&](const auto& call) { return call->id == id; });
    }

    Routine Carry(std::shared_ptr<Call> call) {
        out.push_back(call);
        call->identity = Identity();
        // The program's own server may still be starting.
        if (URLCommon::BaseAddress().empty()) co_await Until([] { return !URLCommon::BaseAddress().empty(); });
        Turn turn;
        while (IsOpen(*call)) {
            co_await Attempt(*call, turn);
            if (IsOpen(*call)) co_await Question(*call);
        }
        turn.End();
        if (!call->reply) call->reply.emplace("");  // its account is no longer here
        std::erase(out, call);
        // The button goes on waiting for what is asked for next, such as the battle after its monsters' places.
        const auto wait = std::exchange(call->wait, nullptr);
        const Button::Clicking click(call->button.Get());
        Deliver(*call, *call->reply);
        const bool isHeard = !call->reply->text.empty() && !call->reply->IsFromUnknownAccount();
        if (call->isLasting && isHeard) OpenRequests::Remove(call->id);
        // Nothing that is open here works for it any more. The title tells why, and fetches it back.
        if (call->reply->IsFromUnknownAccount() && Scenes::ActiveName() != kTitle) Scenes::Load(kTitle);
    }

private:
    std::vector<std::shared_ptr<Call>> out;
    long answers = 0;  ///< that could be used

    static bool IsOpen(const Call& call) { return !call.reply && (!call.withAccount || call.identity == Identity()); }

    /// Sends it once. Brings the reply or, unless it is a quiet one, the fault that the player is told of.
    Routine Attempt(Call& call, Turn& turn) {
        auto waiting = BeginWaiting(call);
        if ((call.keep || call.changes) && !turn.HasBegun()) co_await turn.Begin(call.changes);
        if (!IsOpen(call)) {
            waiting.End();
            co_return;
        }
        const ServerRequest::Fields form = FormOf(call);
        WWWFormHelper::PrintFields(form);
        const WebReply answer = co_await Web::Post(URLCommon::Address(call.operation), form,
                                                   {.timeoutSeconds = call.hasTimeout ? kTimeoutSeconds : 0,
                                                    .stripByteOrderMark = true,
                                                    .headers = HeadersOf(call),
                                                    .wantedHeader = std::string(Protocol::kServerTime)});
        if (const auto told = Dates::ReadExact(answer.header)) ServerTime::Learn(*told);
        waiting.End();
        if (!IsOpen(call)) co_return;
        const auto code = ErrorCode(call, answer);
        if (!code) {
            ++answers;
            call.reply.emplace(answer.body);
        } else if (call.isQuiet) {
            call.reply.emplace(answer.status == Protocol::kDiskRefuses ? Protocol::RefusalReply(FullDisk()) : "");
        } else {
            Log::Warning("{} gave no usable answer: {} {}", URLCommon::Address(call.operation), answer.status,
                         answer.failure);
            call.fault = {
                answer.status == Protocol::kDiskRefuses ? FullDisk() : Terms::Fill("ServerConnectError", "xx", *code),
                !answer.HasAnswer()};
        }
    }

    /// Tells the fault, and ends when another attempt is due. What changes nothing is given up when its scene goes.
    Routine Question(Call& call) {
        // A message can go with its scene before anybody has read it.
        if (call.changes) co_await Until(CanTell);
        const auto isRead = std::make_shared<bool>(false);
        const Ref<PopUp> message = ShowError(call.fault.text, [isRead] { *isRead = true; });
        // As soon as the server answers somebody else, nobody has to ask for this one as well.
        const auto isBack = [this, before = answers, wasAway = call.fault.isServerAway] {
            return wasAway && answers > before;
        };
        co_await Until([isRead, message, isBack] { return *isRead || !message || isBack(); });
        if (*isRead) co_return;
        if (message)
            message->Btn_CloseButton();
        else if (!call.changes)
            call.reply.emplace("");
    }

    static bool CanTell() { return PopUpManager::isInitialized() && PopUpTemplate::isInitialized(); }

    static Ref<PopUp> ShowError(const std::string& text, std::function<void()> onOk) {
        if (!CanTell()) return nullptr;
        PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->MessagePopUp(text, std::move(onOk)));
        return PopUpManager::Instance()->popup;
    }
};

}  // namespace

ServerRequest::ServerRequest(const Operation& operation, Fields ownFields) : call(std::make_shared<Call>()) {
    call->operation = operation;
    call->ownFields = std::move(ownFields);
}

ServerRequest::ServerRequest(const Operation& operation, Fields (*makeOwnFields)()) : ServerRequest(operation) {
    call->makeFields = makeOwnFields;
}

ServerRequest& ServerRequest::Keep(std::function<void(const ServerReply&)> handler) {
    call->changes = true;
    return Learn(std::move(handler));
}
ServerRequest& ServerRequest::Learn(std::function<void(const ServerReply&)> handler) {
    call->keep = std::move(handler);
    return *this;
}
ServerRequest& ServerRequest::Success(std::function<void(const ServerReply&)> handler) {
    call->success = std::move(handler);
    return *this;
}
ServerRequest& ServerRequest::Failure(std::function<void()> handler) {
    call->failure = std::move(handler);
    return *this;
}
ServerRequest& ServerRequest::Any(std::function<void(const ServerReply&)> handler) {
    call->any = std::move(handler);
    return *this;
}
ServerRequest& ServerRequest::HashOver(std::vector<std::string> values) {
    call->hashed = std::move(values);
    return *this;
}
ServerRequest& ServerRequest::WithoutAccount() {
    call->withAccount = false;
    return *this;
}
ServerRequest& ServerRequest::WithoutProof() {
    call->withProof = false;
    return *this;
}
ServerRequest& ServerRequest::WithoutTimeout() {
    call->hasTimeout = false;
    return *this;
}
ServerRequest& ServerRequest::Quiet() {
    call->isQuiet = true;
    return *this;
}
ServerRequest& ServerRequest::WithoutOverlay() {
    call->hasOverlay = false;
    return *this;
}

ServerRequest& ServerRequest::ButtonWaits() {
    call->button = Button::Clicked();
    if (call->button) call->wait = call->button->Wait();
    return *this;
}

ServerRequest& ServerRequest::Once() {
    call->isOnce = true;
    return *this;
}

ServerRequest& ServerRequest::HoldsScreen() {
    call->holdsScreen = true;
    return ButtonWaits();
}

ServerRequest& ServerRequest::Lasting() {
    call->isLasting = call->changes = true;
    return *this;
}

void ServerRequest::Send(Component& owner) {
    RequestCarrier& carrier = RequestCarrier::Instance();
    if (call->isOnce) {
        if (carrier.IsAskedFor(*call, owner)) return;
        ButtonWaits();
    }
    if (call->isLasting) KeepOpen(*call);
    call->owner = &owner;
    carrier.Run(carrier.Carry(call));
}

bool ServerRequest::IsOut(const Operation& operation) {
    return RequestCarrier::Instance().IsOut(operation);
}

Event<>& ServerRequest::Stored() {
    static Event<> stored;
    return stored;
}

void ServerRequest::Foresee() const {
    KeepOpen(*call, true);
}

ServerRequest::Pending ServerRequest::Sent() {
    RequestCarrier& carrier = RequestCarrier::Instance();
    carrier.Run(carrier.Carry(call));
    return Pending(call);
}

Routine ServerRequest::SendOpen() {
    for (const auto& open : OpenRequests::All()) {
        if (RequestCarrier::Instance().IsOut(open.id)) continue;
        ServerRequest request(Operation{}, open.fields);
        Call& call = *request.call;
        call.id = open.id;
        call.hashed = open.hashed;
        call.names = {open.operation, open.errorNumber};
        call.operation = {call.names[0], call.names[1]};
        co_await request.Lasting().Sent();
    }
}

ServerRequest::Pending::Pending(std::shared_ptr<Call> newCall)
    : call(std::move(newCall)), wait(Until([pending = call] { return pending->reply.has_value(); })) {}

bool ServerRequest::Pending::await_ready() const {
    return call->reply.has_value();
}

ServerReply ServerRequest::Pending::await_resume() const {
    return *call->reply;
}
