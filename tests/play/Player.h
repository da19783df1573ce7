#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/input/Input.h"

class LongRoad;
class SceneObject;

namespace Server {
class GameServer;
}

/// Plays the whole program as a person does: a new player on a new server, without a window and faster than real time.
/// What can't be done ends the test with a message that says why.
class Player {
public:
    /// A generous server gives what is asked for, so that a test can begin with a rich player.
    explicit Player(std::string_view firstScene = "TitleScene", bool hasGenerousServer = false);
    /// Joins somebody else's server.
    Player(std::string_view firstScene, const std::string& serverAddress);
    ~Player();

    /// Sixtieths of a second. While a request is out or pictures load no time passes.
    void Frames(int count);
    void Seconds(float seconds) { Frames(static_cast<int>(seconds * 60)); }
    void WaitFor(const std::function<bool()>& condition, std::string_view what = "a condition", float seconds = 30);
    void WaitForScene(std::string_view name);
    /// Straight there, whatever is open; begins it anew if it is the present one.
    void GoTo(std::string_view scene);
    /// Until an object of that name can be seen.
    void WaitForShown(std::string_view name);

    // Objects are named by path from the top of the scene, or by their name alone: then the first one that is shown.
    bool Sees(std::string_view name) const;
    SceneObject& Find(std::string_view name) const;

    /// A real touch on the object's middle. Fails when something else lies over it; scrolls to it first.
    void Tap(std::string_view name);
    /// As impatient people do.
    void TapTwice(std::string_view name);
    void Hold(std::string_view name, float seconds);
    /// Presses on the object, moves the finger by that much and lets go.
    void Drag(std::string_view name, Vec2 way, float seconds = 0.3f);
    void DragFrom(Vec2 from, Vec2 way, float seconds = 0.3f);
    void TapAt(Vec2 position);
    /// Into the field that was tapped.
    void Type(std::string_view text);
    void Press(Key key);

    /// Saves what the player sees as build/pictures/<name>.png.
    void Picture(std::string_view name);

    Server::GameServer& Server() { return *server; }
    /// Answers take that long from now on, and the game goes on meanwhile; 0: time stands still until they are there.
    void SetDistance(float seconds);
    /// The server keeps what it has stored, as one that was switched off and on again.
    void StopServer();
    void StartServer();
    /// Closes the program and starts it again, with the same player.
    void Restart();

private:
    static void MoveIn();
    void StartProgram(std::string_view scene);
    /// Where to touch the object.
    Vec2 PlaceOf(std::string_view name);

    const bool hasGenerousServer = false;
    std::unique_ptr<Server::GameServer> server;
    std::unique_ptr<LongRoad> road;  // none when the server is near
};
