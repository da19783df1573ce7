/*
 * Fills a popup with a cell for each monster kind and a count of the kinds met. Opening asks the
 * server for the player's numbers first, and the popup is shown only once they have come. They go
 * into a map, from which both the count and the cells are made. The cells live until the closing
 * motion has ended.
 */
#include "screens/monsters/bag/AlbumHandler.h"

#include <algorithm>
#include <ranges>

#include "core/popups/PopupMotion.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "protocol/Kinds.h"
#include "screens/monsters/bag/AlbumSlot.h"

SCENE_COMPONENT(AlbumHandler, AlbumPopup, AlbumSlot, Content, TotalGetMonsterText, OpenAlbum, Btn_ClosePopup)

void AlbumHandler::OpenAlbum() {
    ServerRequest(URLCommon::URL_GetUserMonsterList, {{"sort_id", "1"}})
        .Once()
        .Success([this](const ServerReply& reply) {
            SetUserMonsters(reply.Only());
            Object().SetShown(true);
            SetAlbum();
            PopupMotion::Open(*AlbumPopup);
        })
        .Send(*this);
}

void AlbumHandler::SetUserMonsters(std::string_view list) {
    for (const auto entry : SplitFilled(list, ";")) {
        const auto values = Split(entry, ",");
        // Sets the numbers of the kinds named and leaves the others as they were: "3,2;7,0" gives
        // kind 3 two and kind 7 none.
        UserMonsterDictionary[Numbers::Int(values.at(0))] = Numbers::Int(values.at(1));
    }
}

void AlbumHandler::SetAlbum() {
    const auto met = std::ranges::count_if(UserMonsterDictionary, [](const auto& kind) { return kind.second > 0; });
    TotalGetMonsterText->text =
        Terms::Fill("MainScene/MainScene_Album_TotalMonsterGet",
                    {{"xx", std::to_string(met)}, {"aa", std::to_string(Kinds::Monsters().size())}});

    Content->content->DestroyChildren();
    // Indexing the map adds a missing kind with 0, so its cell stays empty. Such entries never
    // raise the count above, which takes only numbers over 0.
    for (const int monster : Kinds::Monsters() | std::views::keys)
        AlbumSlot.Create(*Content->content).Get<::AlbumSlot>()->SetAlbumSlot(monster, UserMonsterDictionary[monster]);
    Content->SetPosition({0.5f, 1});
}

void AlbumHandler::Btn_ClosePopup() {
    PopupMotion::Close(*AlbumPopup, [this] {
        Content->content->DestroyChildren();
        Object().SetShown(false);
    });
}
