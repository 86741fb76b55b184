#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/older/OlderController.h"
#include "meta/older/spins/mystery/MysteryDraw.h"

namespace engine {
class AtlasImage;
class Box;
class Button;
class Image;
class Label;
class Row;
}  // namespace engine

namespace QProject {

class KillTrak;
class MysteryBoard;

/// Leads to one of the boards.
class MysteryEventButton : public Component {
public:
    // Set in the template.
    Handle<Button> button;
    Handle<AtlasImage> picture;
    Handle<Label> label;
    Handle<SceneObject> noti;  ///< the player hasn't looked at it yet

    int spin = 0;

    void Show(const ConfigSpinRecord& record);
    void OnClick();
};

/// The older screen of the mystery spins: a board of rewards, each to be won once for a price that rises with
/// every win.
class MysteryEvent : public Component {
public:
    // Set in the template.
    Handle<SceneObject> root;
    Handle<MysteryBoard> board;
    Handle<KillTrak> killTrak;
    Handle<Label> LbEventName, LbEventInfo, Lbprice;
    Handle<Box> iconDiamond;  ///< the coin beside the price
    Handle<Button> PurchaseBtn;
    Handle<SceneObject> TrialBtn, CheatBtn;
    Handle<SceneObject> cover;  ///< keeps touches away during a spin
    Handle<SceneObject> skillsetFeature;
    List<Handle<MysteryEventButton>> btnSpinTemplate;  ///< the first one; the others are its copies

    MysteryDraw draw;  ///< of the board that is shown

    void ShowEvent();
    void Hide();
    void DoPurchase();
    void ShowInfo();
    void EnterTrialSkinMap();
    void Reset();  ///< for developers

    // The choice of boards (MysterySpins.cpp).
    void CheckActiveNewSpin();
    void OnButtonSpinClick(int spin);
    void ChangeSpin(int spin);

    void ShowMe(const Parameters&) { ShowEvent(); }
    void HideMe() { Hide(); }
    void frame() override;
    void disabled() override;

private:
    void ShowBoard();
    void UpdatePrice();
    void Spin();
    void ReceiveReward(const Shared<ConfigMysteryRewardRecord>& row);

    void AlignUIMultiSpin();
    void ShowSpinButtons();
    void CheckKillTrak();
    static void CheckUnlockSpinReward(int spin);

    bool isBusy = false;  ///< from the press of the button until the reward was shown
    int num_of_spin = 0;  ///< boards that had buttons when these were last made
};

class MysteryEventScreenController : public OlderDialogController<MysteryEvent> {
public:
    MysteryEventScreenController() : OlderDialogController("Older/Spins/MysteryEvent") {}
};

}  // namespace QProject
