/*
 * Uploads the layout of one mode and repeats the upload while the layout keeps changing under it.
 * The mode picks an operation and a function that builds the fields from the current state. The
 * reply handler holds the fields as they were when it was made, compares them with fresh ones, and
 * starts SendLayout again if they differ.
 */
#include "rooms/SendLayout.h"

#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "rooms/LayoutUpload.h"

namespace {

struct Upload {
    const Operation* operation = nullptr;
    /// Made anew for every repeat.
    ServerRequest::Fields (*fields)() = nullptr;
};

std::string Monsters(GameStageMode mode) {
    return RoomPathingHelper::GetRoomMonsterList(mode);
}

Upload UploadOf(GameStageMode mode) {
    using Fields = ServerRequest::Fields;
    switch (mode) {
        case GameStageMode::StageMode:
            // The room IDs come from the idle mode's list, while the monsters are the stage's own.
            return {&URLCommon::URL_SetStageRoomInfo, [] {
                        return Fields{{"room_list", RoomPathingHelper::GetIdleModeRoomIDList()},
                                      {"monster_list", Monsters(GameStageMode::StageMode)}};
                    }};
        case GameStageMode::RobberyMode:
            return {&URLCommon::URL_SetDailyStageRoomInfo,
                    [] { return Fields{{"type_id", "3"}, {"monster_list", Monsters(GameStageMode::RobberyMode)}}; }};
        case GameStageMode::TrialMode:
            return {&URLCommon::URL_SetOrdealRoomInfo,
                    [] { return Fields{{"stage_type", "1"}, {"monster_list", Monsters(GameStageMode::TrialMode)}}; }};
        default:
            return {};
    }
}

}  // namespace

void SendLayout(Component& owner, GameStageMode mode, std::function<void()> then) {
    const Upload upload = UploadOf(mode);
    // A mode without an upload ends here, and `then` does not run.
    if (!upload.operation) return Log::Error("GameStageMode index is out of range");
    ServerRequest(*upload.operation, upload.fields)
        .HoldsScreen()
        .Any([owner = Ref<Component>(&owner), mode, upload, sent = upload.fields(),
              then = std::move(then)](const ServerReply& reply) {
            if (reply.IsFromUnknownAccount()) return;  // the title comes next
            // A monster that was tapped just before may have taken its place meanwhile.
            if (reply.IsSuccess() && upload.fields() != sent) return SendLayout(*owner, mode, then);
            // A refused layout is not sent again, even if it has changed since; the caller simply
            // goes on.
            if (!reply.IsSuccess()) Log::Error("The layout was refused: {}", reply.Failure());
            if (then) then();
        })
        .Send(owner);
}
