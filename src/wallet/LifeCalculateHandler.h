#pragma once

#include <functional>
#include <string_view>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"

/// The lives that battles cost. One comes back every twenty minutes; the server has the last word.
class LifeCalculateHandler : public SingletonTool<LifeCalculateHandler> {
public:
    /// The offers for a player who is short of lives.
    TemplateName AddLifePopup;

    int local_life = 0;
    /// Time that has already passed towards the next life.
    int local_minute = 0;
    int local_second = 0;
    /// The server is being asked; what is shown may be wrong.
    bool life_counting = false;

    void OnCreate() override;
    void OnStart() override;
    void OnPause(bool paused) override;

    /// Asks the server for a change. Nothing happens for a player without an account.
    void PHP_UpdateLifeInfo(int change_life, int event_no, std::function<void()> callback = {},
                            std::function<void()> refused = {});
    /// True for who hasn't enough lives for a battle; more are offered.
    bool RefuseBattle();
    /// Takes the lives of a battle, which begins when the server has agreed.
    void PayForBattle(Component& battle, std::function<void()> begin);
    void SaveLifeInfo();
    /// Offers more lives.
    void PlusLife();

    /// Takes the life list of a reply ("anything;life;minutes;seconds"), also in a scene without a handler. A shorter
    /// list changes nothing.
    static void SetLifeInfo(std::string_view lifeList);

    /// One second of real time.
    void CountSecond();

private:
    Routine Count();
};
