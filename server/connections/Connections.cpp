#include "server/connections/Connections.h"

#define BOOST_ASIO_HAS_CO_AWAIT  // Boost 1.74 knows only clang's older coroutines
#include <fmt/chrono.h>
#include <zlib.h>

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/ip/network_v6.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/thread_pool.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <list>
#include <map>
#include <thread>

#include "protocol/Settings.h"
#include "server/requests/Form.h"

namespace Server {

namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace ip = asio::ip;
using asio::use_awaitable;
using Clock = std::chrono::steady_clock;
using Request = http::request<http::string_body>;
using Response = http::response<http::string_body>;

constexpr int kThreads = 8;
/// Whoever sends nothing but dear requests holds up only himself.
constexpr int kMostForOneSender = kThreads / 2;
/// Below what a process may have open. Beyond it the one goes that has been waited for longest. Would it be a newcomer,
/// whoever fills the server would lock out everybody.
constexpr std::size_t kMostConnections = 800;
/// Let in at once. Would a flood be let in whole, most would have to go before they are heard.
constexpr int kMostNewcomers = 100;
constexpr std::uint32_t kLongestHead = 8 * 1024;

struct Connection {
    Connection(ip::tcp::socket socket, Clock::duration time) : stream(std::move(socket)) { CloseAfter(time); }

    void CloseAfter(Clock::duration time) {
        since = Clock::now();
        stream.expires_after(time);
    }

    beast::tcp_stream stream;
    Clock::time_point since;  ///< when its time began; never, while a thread works for it
};

/// Whoever has one IPv6 address has 2^64 of them: only their common half tells him from others.
std::string NetworkOf(const ip::address& address) {
    if (address.is_v4()) return address.to_string();
    const ip::address_v6 whole = address.to_v6();
    // A server for both kinds of addresses calls an old one: "::ffff:127.0.0.1".
    if (whole.is_v4_mapped()) return ip::make_address_v4(ip::v4_mapped, whole).to_string();
    return ip::network_v6(whole, 64).network().to_string();
}

/// A proxy on this machine speaks for others.
std::string SenderOf(const ip::address& neighbour, const Request& request) {
    const std::string network = NetworkOf(neighbour);
    const auto [first, end] = request.equal_range("X-Forwarded-For");
    const std::string all(first == end ? "" : std::prev(end)->value()), named = all.substr(all.find_last_of(", ") + 1);
    if (named.empty() || !(neighbour.is_loopback() || network == "127.0.0.1")) return network;
    boost::system::error_code fault;
    const ip::address address = ip::make_address(named, fault);
    return fault ? named : NetworkOf(address);
}

/// The status for what isn't read to its end.
http::status RefusalOf(const boost::system::error_code& fault, const Request& head) {
    if (fault == http::error::header_limit) return http::status::request_header_fields_too_large;
    if (fault == http::error::body_limit) return http::status::payload_too_large;
    if (fault || head.count(http::field::content_length) > 1) return http::status::bad_request;
    const auto hosts = head.count(http::field::host);
    if (hosts > 1 || (hosts == 0 && head.version() > 10)) return http::status::bad_request;
    if (head.count(http::field::transfer_encoding) != 0) return http::status::length_required;
    constexpr beast::string_view kForm = "application/x-www-form-urlencoded";
    const auto type = head[http::field::content_type].substr(0, kForm.size());
    const bool isForm = head.method() != http::verb::post || type.empty() || beast::iequals(type, kForm);
    if (!isForm || head.count(http::field::content_encoding) != 0) return http::status::unsupported_media_type;
    return http::status::ok;
}

Response Refused(http::status status) {
    Response response(status, 11);
    response.keep_alive(false);
    response.content_length(0);
    return response;
}

/// In the format of gzip.
std::string Packed(std::string text) {
    constexpr int kGzip = 16 + MAX_WBITS, kMemory = 8;
    z_stream stream{};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzip, kMemory, Z_DEFAULT_STRATEGY) != Z_OK)
        throw std::bad_alloc();
    std::string packed(deflateBound(&stream, text.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(text.data());
    stream.avail_in = static_cast<uInt>(text.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

}  // namespace

class Connections::Carrier {
public:
    Carrier(const std::string& address, int port, Answer answer, const Patience& patience)
        : answer(std::move(answer)), patience(patience) {
        try {
            Listen(address, port);
        } catch (const boost::system::system_error& fault) {
            throw std::runtime_error(fmt::format("can't listen on {}:{}: {}", address, port, fault.code().message()));
        }
        // Without memory the program ends and is started anew, instead of running on and letting nobody in.
        asio::co_spawn(io, Accept(), [](const std::exception_ptr& fault) { std::rethrow_exception(fault); });
        thread = std::thread([this] { io.run(); });
    }
    ~Carrier() {
        threads.stop();
        threads.join();
        io.stop();
        thread.join();
    }

    int Port() const { return acceptor.local_endpoint().port(); }

private:
    void Listen(const std::string& address, int port) {
        // None would be every network to the library.
        if (address.empty()) throw boost::system::system_error(asio::error::host_not_found);
        const auto found = ip::tcp::resolver(io).resolve(address, std::to_string(port));
        const ip::tcp::endpoint place = *found.begin();
        acceptor.open(place.protocol());
        acceptor.set_option(ip::tcp::acceptor::reuse_address(true));
        acceptor.bind(place);
        acceptor.listen();
        acceptor.non_blocking(true);
    }

    asio::awaitable<void> Accept() {
        while (true) {
            co_await acceptor.async_wait(ip::tcp::acceptor::wait_read, use_awaitable);
            // Many at once: one by one, each would wait for a turn of everybody who is in already.
            boost::system::error_code fault;
            for (int i = 0; i < kMostNewcomers && !fault; ++i) {
                ip::tcp::socket socket = acceptor.accept(fault);
                if (!fault) Welcome(std::move(socket));
                if (fault == asio::error::no_descriptors) CloseOldest();
            }
        }
    }

    void Welcome(ip::tcp::socket socket) {
        const auto connection = connections.emplace(connections.end(), std::move(socket), patience.request);
        asio::co_spawn(io, Serve(*connection),
                       [this, connection](const std::exception_ptr&) { connections.erase(connection); });
        if (connections.size() > kMostConnections) CloseOldest();
    }

    void CloseOldest() {
        const auto oldest = std::ranges::min_element(connections, {}, &Connection::since);
        if (oldest == connections.end()) return;
        oldest->stream.close();
        oldest->since = Clock::time_point::max();
    }

    /// Ends with the exception that says why no more can be read or written.
    asio::awaitable<void> Serve(Connection& connection) {
        beast::tcp_stream& stream = connection.stream;
        stream.socket().set_option(ip::tcp::no_delay(true));
        const ip::address neighbour = stream.socket().remote_endpoint().address();
        beast::flat_buffer arrived;
        constexpr std::size_t kPart = 2048;  // nearly every request
        for (bool isLast = false; !isLast;) {
            if (arrived.size() == 0) {
                arrived.shrink_to_fit();
                arrived.commit(co_await stream.async_read_some(arrived.prepare(kPart), use_awaitable));
            }
            connection.CloseAfter(patience.request);
            arrived.reserve(kLongestHead);  // what is still to come is read at once
            http::request_parser<http::string_body> parser;
            parser.header_limit(kLongestHead);
            parser.body_limit(Form::kMostBytes);
            boost::system::error_code fault;
            co_await http::async_read_header(stream, arrived, parser, asio::redirect_error(use_awaitable, fault));
            Response response = Refused(RefusalOf(fault, parser.get()));
            if (response.result() == http::status::ok) {
                co_await http::async_read(stream, arrived, parser, use_awaitable);
                const Request request = parser.release();
                response = co_await Work(connection, request, SenderOf(neighbour, request));
            }
            const auto now = std::chrono::time_point_cast<std::chrono::seconds>(std::chrono::system_clock::now());
            response.set(http::field::date, fmt::format("{:%a, %d %b %Y %H:%M:%S} GMT", now));
            isLast = !response.keep_alive();
            connection.CloseAfter(patience.answer);
            co_await http::async_write(stream, response, use_awaitable);
            connection.CloseAfter(isLast ? patience.request : patience.silence);
        }
        // The other side closes first: what it still sends would otherwise take the answer away from it.
        stream.socket().shutdown(ip::tcp::socket::shutdown_send);
        while (true) co_await stream.async_read_some(arrived.prepare(kPart), use_awaitable);
    }

    /// Waits until a thread is free for this sender.
    asio::awaitable<Response> Work(Connection& connection, const Request& request, const std::string& name) {
        Sender& sender = senders.try_emplace(name, io).first->second;
        boost::system::error_code isMyTurn;
        if (++sender.requests > kMostForOneSender)
            co_await sender.turn.async_wait(asio::redirect_error(use_awaitable, isMyTurn));
        const auto work = [&]() -> asio::awaitable<Response> { co_return Respond(request, name); };
        Response response = Refused(http::status::internal_server_error);
        try {
            if (connection.stream.socket().is_open()) {  // it may have been the oldest meanwhile
                connection.since = Clock::time_point::max();
                response = co_await asio::co_spawn(threads, work, use_awaitable);
            }
        } catch (const std::bad_alloc&) {  // the next one still gets his turn
        }
        sender.turn.cancel_one();
        if (--sender.requests == 0) senders.erase(name);
        co_return response;
    }

    Response Respond(const Request& request, const std::string& sender) const {
        const std::string target(request.target()), path = target.substr(0, target.find('?'));
        HttpAnswer reply = answer({.method = std::string(request.method_string()),
                                   .path = path,
                                   .query = target.substr(std::min(path.size() + 1, target.size())),
                                   .form = request.body(),
                                   .language = std::string(request[http::field::accept_language]),
                                   .id = std::string(request[std::string(Protocol::kRequestId)]),
                                   .sender = sender});
        Response response(static_cast<http::status>(reply.status), request.version());
        for (const auto& [name, value] : reply.headers) response.set(name, value);
        const bool takesGzip = request[http::field::accept_encoding].find("gzip") != std::string::npos;
        if (takesGzip && !reply.text.empty()) {
            response.set(http::field::content_encoding, "gzip");
            reply.text = Packed(std::move(reply.text));
        }
        response.body() = std::move(reply.text);
        response.keep_alive(request.keep_alive());
        response.prepare_payload();
        if (request.method() == http::verb::head) response.body().clear();
        return response;
    }

    struct Sender {
        explicit Sender(asio::io_context& io) : turn(io, Clock::time_point::max()) {}
        int requests = 0;
        asio::steady_timer turn;  ///< lets those who wait for it go on, one by one
    };

    const Answer answer;
    const Patience patience;
    asio::io_context io;
    ip::tcp::acceptor acceptor{io};
    std::list<Connection> connections;
    std::map<std::string, Sender> senders;
    asio::thread_pool threads{kThreads};
    std::thread thread;
};

Connections::Connections(const std::string& address, int port, Answer answer, const Patience& patience)
    : carrier(std::make_unique<Carrier>(address, port, std::move(answer), patience)) {}
Connections::~Connections() = default;

int Connections::Port() const {
    return carrier->Port();
}

}  // namespace Server
