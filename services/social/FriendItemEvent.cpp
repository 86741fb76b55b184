/*
 * Stacks friend cells in a column and drops the ones whose object names are in the shared
 * invitation list, then lays out the rest again to close the gaps.
 */
#include "services/social/FriendItemEvent.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/ScrollView.h"
#include "services/social/FacebookEventManager.h"
#include "services/social/FacebookManager.h"
#include "services/social/FriendItem.h"

namespace QProject {

void FriendItemEvent::Show() {
    LayOut();
    for (const Handle<FriendItem>& cell : listFriendItem) cell->Show();
}

void FriendItemEvent::RefreshListInvitable() {
    for (const std::string& name : FacebookEventManager::facebookManager().listNameToInvite) {
        const int place = listFriendItem.findIndex(
            [&](const Handle<FriendItem>& cell) { return cell->object().name() == name; });
        // The names come from the shared manager, so one may have no cell in this list.
        if (place < 0) continue;
        destroy(Handle<SceneObject>(listFriendItem[place]->object()));
        listFriendItem.removeAt(place);
    }
    LayOut();
}

void FriendItemEvent::LayOut() {
    constexpr float kCellHeight = 80, kInFront = -50;
    // Places follow from the index alone: cell 0 stands at height 0 and cell 2 at -160.
    for (int i = 0; i < listFriendItem.size(); ++i)
        listFriendItem[i]->object().setLocalPosition({0, -kCellHeight * float(i), kInFront});
    if (MyPanel) MyPanel->setVerticalPosition(1);
}

DESCRIBE(FriendItemEvent, Component) {
    FIELDS(MyPanel, listFriendItem);
}

}  // namespace QProject
