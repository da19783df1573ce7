#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <functional>
#include <list>
#include <map>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

namespace Server {

/// One whole HTTP request, as it came.
struct WebRequestText {
    std::string text;
    std::string sender;  ///< the address that it came from, also through a proxy on this machine
};
struct WebAnswerText {
    std::string text;
    bool isLast = false;  ///< the connection ends after it
};

/// Takes connections and answers what they ask. One thread reads and writes all of them and hands a request on when it
/// is whole, so silent and slow ones hold up nobody and cost no more than their text.
class Connections {
public:
    /// Is called from several threads.
    using Answer = std::function<WebAnswerText(const WebRequestText&)>;

    /// Port 0 takes any free one. Throws std::runtime_error when the port is taken.
    Connections(const std::string& address, int port, Answer answer);
    ~Connections();
    Connections(const Connections&) = delete;
    Connections& operator=(const Connections&) = delete;

    int Port() const { return port; }

private:
    using Clock = std::chrono::steady_clock;
    struct Connection {
        int socket;
        std::string sender;
        Clock::time_point deadline;
        std::string arrived = {};
        std::string leaving = {};
        std::size_t sent = 0;      ///< of what is leaving
        bool isAnswering = false;  ///< a thread works on its request
        bool isLast = false;       ///< nothing that still arrives is read as a request
    };
    struct Answered {
        Connection* connection;
        WebAnswerText answer;
    };

    void Carry();
    void Work();
    void Wake();

    void Accept();
    void Receive(Connection& connection);
    void HandOn(Connection& connection);
    void Send(Connection& connection);
    void Reply(Connection& connection, WebAnswerText answer);
    void Close(Connection& connection);
    void CloseOverdue();

    const Answer answer;
    int listener = -1, port = 0;
    int wakeUp = -1;
    std::list<Connection> connections;

    std::mutex guard;
    std::condition_variable hasWork;
    std::deque<std::pair<Connection*, WebRequestText>> waiting;
    std::map<std::string, int> threadsFor;  ///< by sender
    std::vector<Answered> answered;
    bool isStopping = false;

    std::vector<std::thread> threads;
};

}  // namespace Server
