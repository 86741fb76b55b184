/*
 * Puts boxes, the spinner, the supply box and the map's wheel points on show as exhibits with an
 * opener and a closer. The box popups go through boxPopup(), which offers a box and a few frames
 * later does one thing to it, such as turning a page or opening it. The others bring their own
 * openers, which set the player's state and then use the game's own calls. Since some actions are
 * delayed, an opener returns before its exhibit has reached its final look.
 */
#include "app/BoxExhibits.h"

#include <string>

#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "meta/boxes/PopUpBoxGacha.h"
#include "meta/boxes/PopUpBoxGacha_InfoNextLevel.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/supply/SupplyBox.h"
#include "meta/wheels/LuckySpinner.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

constexpr int kPremiumBox = 5, kUltraBox = 7;

// The mission is asked for by the name of the function it unlocks, so this follows the tables if
// the unlock moves.
void reachCards() {
    User().BattleCompletedVal().Init({1, ControlMapHelper::GetMissionUnlockByFunctionName("CardSystem")});
    Session::current().frames(30);  // their bundles open
}

// Cards must be within reach before the box is generated and its popup shown, so this comes first.
Handle<PopUpBoxGacha> offerBox(int id) {
    reachCards();
    BoxGachaManager::OnShowBoxGachaPopUp(BoxGachaManager::GenerateNewBoxData(id, BoxEarnLocation::SHOP),
                                         PopUpGachaBoxUIAction::ShowBoxInfo);
    return PopUpBoxGacha::Instance();
}

/// The popup of a box, after `act` was done to it.
WidgetExhibit boxPopup(const std::string& name, int id, void (*act)(PopUpBoxGacha&)) {
    // Captures by value, because the exhibit is opened long after boxPopup() has returned. The
    // action is a plain function pointer, so the lambdas passed for it can't capture anything.
    const auto open = [=] {
        const Handle<PopUpBoxGacha> popup = offerBox(id);
        // The action waits four frames, so that the popup has been through its first ones before a
        // page is turned or the box is opened.
        after(popup, frames(4), [=] { act(*popup); });
        return popup->object().parent();
    };
    // Goes back to the info page before closing, because the same popup serves the next box and
    // would otherwise keep the state that the action left.
    const auto close = [] {
        PopUpBoxGacha::Instance()->ShowBoxInfo();
        GUIManager::BackHandle(ViewLayerType::Topmost);
    };
    return {name, open, close};
}

// The level has to be set before the box is opened. Showing all cards at once then skips turning
// them over one by one. Closing doesn't set the level back, so an exhibit that depends on it sets
// its own.
void openAtLevel(PopUpBoxGacha& popup, int level) {
    BoxGachaManager::SetPlayerGachaLevel(level);
    popup.OpenBoxGacha();
    popup.ShowAllGachaCard();
}

Handle<SceneObject> openNextLevel() {
    reachCards();
    GUIManager::ShowView("Popup_BoxGacha_InfoNextLevelView");
    // Inactive objects are included, as the popup may not be active yet in the frame in which it
    // was asked for.
    return world().first<PopUpBoxGacha_InfoNextLevel>(Include::Inactive)->object().parent();
}

Handle<SceneObject> openSpinnerPrize() {
    GUIManager::ShowView("Screen_LuckySpinnerView");
    const Handle<LuckySpinner> spinner = world().first<LuckySpinner>(Include::Inactive);
    // The spin starts three frames after the screen was shown. Its tween exists only once Spin()
    // has run; finishing it then takes the wheel to its end without waiting for the turns.
    after(spinner, frames(3), [spinner] {
        spinner->Spin(false, false);
        tweensOf(spinner->wheel).finish();
    });
    return spinner->object().parent();
}

Handle<SceneObject> openSupplyBox() {
    const Handle<SupplyBox> box = SupplyBox::Instance();
    // The kind of buff is fixed beforehand, so that the reward for the advert is the same each
    // time.
    SupplyBox::NextBuff() = BoosterType::Damage;
    box->OnWatchAdsDone();
    box->Show();
    return box->object();
}

Handle<SceneObject> openBoosterLevelUp() {
    const Handle<SupplyBox> box = SupplyBox::Instance();
    box->Show();
    box->panelLevelUp->Show(BoosterType::Ammo, 2);
    return box->object();
}

// The box isn't opened through the GUIManager, so there is no view to go back from; hiding its
// panel closes it for both exhibits.
void closeSupplyBox() {
    SupplyBox::Instance()->panel->setActive(false);
}

// Opens nothing: the map is already there, and only the progress changes, to the mission at which
// both points are shown. The closer sets it back to 0.
Handle<SceneObject> openWheelPoints() {
    constexpr int kWithBothPoints = 8;
    User().HighestMissionWonId() = kWithBothPoints;
    return world().first<ControlMapView>()->object().parent();
}

}  // namespace

// The two exhibits that show all cards differ in box and level: level 9 with the premium box, and
// level 1 with the ultra box for the level-up.
std::vector<WidgetExhibit> boxExhibits() {
    return {
        boxPopup("BoxForGold", kUltraBox, [](PopUpBoxGacha&) {}),
        boxPopup("BoxOdds", kPremiumBox, [](PopUpBoxGacha& popup) { popup.infoPage->GoToBoxInfoPage2(); }),
        boxPopup("BoxOpening", kPremiumBox, [](PopUpBoxGacha& popup) { popup.OpenBoxGacha(); }),
        boxPopup("BoxCards", kPremiumBox, [](PopUpBoxGacha& popup) { openAtLevel(popup, 9); }),
        boxPopup("BoxLevelUp", kUltraBox, [](PopUpBoxGacha& popup) { openAtLevel(popup, 1); }),
        {"BoxesNextLevel", openNextLevel, [] { GUIManager::BackHandle(ViewLayerType::Topmost); }},
        {"SpinnerPrize", openSpinnerPrize, [] { GUIManager::BackHandle(ViewLayerType::Main); }},
        {"SupplyBox", openSupplyBox, closeSupplyBox},
        {"BoosterLevelUp", openBoosterLevelUp, closeSupplyBox},
        {"WheelPoints", openWheelPoints, [] { User().HighestMissionWonId() = 0; }}};
}
