/*
 * Fetches another player's record for an event from the server and puts it in the place of one
 * competitor in the local event data. Show fixes the event and the index, LoadProfile asks for the
 * record and displays it, and ApplyProfile hands it on. The reply is kept in _responeData between
 * these two steps, which is why the apply button opens only after a good answer.
 */
#include "meta/profile/PopupLoadPlayerProfile.h"

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "net/commands/Replies.h"
#include "net/commands/ServerCommands.h"

namespace QProject {

void PopupLoadPlayerProfile::Show(const std::string& eventname, int playerindex) {
    txtEvent->setText(format("Event: {0}", eventname));
    _eventname = eventname;
    _playerindex = playerindex;
    // Nothing has been loaded for this event and index yet.
    btnApply->interactable = false;
}

void PopupLoadPlayerProfile::LoadProfile() {
    QueryUserEventRecordCommand(inputPlayerid->text(), _eventname)
        .SendCommand([popup = Handle<PopupLoadPlayerProfile>(this)](
                         int code, const QueryUserEventRecordResponse& reply) {
            // The reply can arrive after the popup is gone.
            if (!popup) return;
            // Two things must hold: the server answered, and it agreed to the request. Otherwise
            // the id field itself shows the failure.
            if (code != kServerAnswered || reply.retCode != kServerAgrees)
                return popup->inputPlayerid->setText("failed");
            // The reference is to the member, not to a temporary, so the labels below read what
            // ApplyProfile will use.
            const Json& record = popup->_responeData = Json::tryParse(reply.playerRecord);
            popup->btnApply->interactable = true;
            popup->txtPlayer->setText(format("Player name: {0}", record["UserName"].asText()));
            popup->txtScore->setText(format("Score: {0}", record["Score"].asInteger()));
        });
}

void PopupLoadPlayerProfile::ApplyProfile() {
    // The record is written back to text to be read as typed data. If that gives nothing, or the
    // event is neither of the two below, no data changes and the popup still closes.
    const auto season = fromJsonText<TrackingPlayerResponseData>(_responeData.write());
    if (season && _eventname == PassSystem::EVENT_NAME_BULLET_RUSH)
        PassSystem::bulletRushData().ApplyProfileFromServer(_playerindex, *season);
    if (season && _eventname == PassSystem::EVENT_NAME_SURVIVAL_CUP)
        PassSystem::survivalCupData().ApplyProfileFromServer(_playerindex, *season);
    Hide();
}

void PopupLoadPlayerProfile::Hide() {
    PopupMoves::Close("Popup_LoadProfileEventView");
}

DESCRIBE(PopupLoadPlayerProfile, Component) {
    FIELDS(txtEvent, txtPlayer, txtScore, inputPlayerid, btnApply);
    OPERATIONS(LoadProfile, ApplyProfile, Hide);
}

}  // namespace QProject
