#pragma once

#include <array>

#include "meta/older/MapCover.h"
#include "meta/older/OlderController.h"

namespace engine {
class Button;
}

namespace QProject {

/// The older screen for inviting friends, with what so many of them earn. The network no longer tells who was
/// invited, so the lists stay empty and nothing can be claimed.
class GuiFBEvent : public Component {
public:
    struct Marker {
        int friends, gold;
    };
    static constexpr std::array<Marker, 4> INVITE_FRIEND_MARKER = {{{3, 10}, {10, 20}, {15, 30}, {20, 40}}};

    // Set in the template.
    List<Handle<SceneObject>> friendMarker;  ///< each with its text, "Friends"
    List<Handle<Button>> tabs;               ///< my friends, and those to invite
    Handle<SceneObject> myFriendBoard, invitableFriendBoard;
    Handle<SceneObject> btnBackGO, btnExitFB, infoPanelFB, tagGroupFB;

    void ShowMe(const Parameters& parameters);
    void HideMe();
    void Init();
    void Hide();
    void SetActiveBtnBack();
    void TabMyFriend_Click();
    void TabInvitableFriend_Click();
    void OnBtnExitClick();  ///< back to the map, also out of a battle

private:
    void AutoScaleIphoneX();
    void AutoScale34();

    MapCover cover{SubMapState::MAP_STATE_FRIENDLIST};
};

class GuiFBEventController : public OlderDialogController<GuiFBEvent> {
public:
    GuiFBEventController() : OlderDialogController("Older/Events/InviteFriends") {}
};

}  // namespace QProject
