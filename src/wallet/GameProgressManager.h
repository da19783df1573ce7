#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/draw/Text.h"
#include "platform/object/Event.h"
#include "platform/ui/Slider.h"

class ServerReply;

/// The ruler has reached a level.
struct RulerLevelUp {
    int level;
    /// "item,quantity;item,quantity"
    std::string rewards;
};

/// The ruler's level and experience in a scene's header. The server owns both.
class GameProgressManager : public Component {
public:
    /// The one of the present scene, or none.
    static GameProgressManager* THIS() { return newest.Get(); }

    Ref<Text> DruvanLevelText;
    Ref<Slider> ExpBar;

    /// Asks for the level-up to be shown, in every scene anew until LevelUpSeen is called.
    Event<const RulerLevelUp&> LevelUp;
    static void LevelUpSeen();

    void OnCreate() override;
    void OnStart() override;

    /// Shows what is stored, then asks the server for the header, or for the next level when it is reached.
    void CheckDruvanLevelup();
    void PHP_GetHeaderInfo();
    void PHP_GetKingLevelupInfo(std::function<void()> callback = {});

private:
    void Ask(bool levelUp, std::function<void()> callback);
    void Show(const ServerReply& reply, bool levelUp);
    void ShowNewLevel();
    void ShowStored();
    void ShowLevel(int level, int experience, int levelStart, int nextLevel);

    static inline Ref<GameProgressManager> newest;
};
