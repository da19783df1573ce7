#pragma once

#include <map>
#include <string_view>

#include "core/SingletonTool.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/ui/ScrollView.h"

/// All monster kinds of the game. Those that the player has ever had show themselves, the more often the more splendid.
class AlbumHandler : public SingletonTool<AlbumHandler> {
public:
    Ref<SceneObject> AlbumPopup;
    TemplateName AlbumSlot;
    Ref<ScrollView> Content;
    Ref<Text> TotalGetMonsterText;

    /// How many of a kind the player has ever had, by its number.
    std::map<int, int> UserMonsterDictionary;

    void OpenAlbum();
    void Btn_ClosePopup();

private:
    void SetUserMonsters(std::string_view list);
    void SetAlbum();
};
