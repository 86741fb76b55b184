/*
 * Opens the screens of the gacha box and the exchange spin with their events running and the
 * player some way into them. Each opener starts the live events, makes the one of its kind current
 * and writes the player's progress before the first screen is shown. The further exhibits build on
 * these two screens and press a button or show another view on top. Closing ends all live events;
 * the opened boxes empty their reward cache before that.
 */
#include "app/DrawExhibits.h"

#include <string>

#include "app/LiveEventExhibits.h"
#include "config/events/LiveOpsTables.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinExchangeView.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardPanel.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinView.h"
#include "meta/liveops/gachabox/ELO_GachaBoxClaimRewardView.h"
#include "meta/liveops/gachabox/ELO_GachaBoxView.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

using Boxes = ELOGachaBoxController;
using Spins = ELOExchangeSpinController;

// The events have to run before the record of an activated one can be looked up, and a record of
// this kind must exist, as it is used at once. The current name must be set before CurData is
// called, which is not told the event.
void enterDraws(EventID kind) {
    startLiveEvents();
    EventLiveOpsController::CurEventName() =
        EventLiveOpsController::GetActivatedConfigEventLiveOpsRecord(kind)->EventName;
}

Handle<SceneObject> screen(std::string_view shell) {
    GUIManager::ShowView(shell);
    const Handle<View> view = GUIManager::GetCurrentView();
    return view->object().parent();
}

void leaveDraws() {
    // Lifted for each exhibit, whether or not its screen had blocked going back.
    GUIManager::BlockBack() = false;
    endAllLiveEvents();
}

// --- The gacha box ----------------------------------------------------------------------------------------

Handle<SceneObject> openBoxes() {
    enterDraws(EventID::EVENT_GACHA_BOX);
    const auto data = EventLiveOpsController::CurData<EventLiveOpsGachaBoxData>();
    // Written before the screen is shown, so that it opens with this progress and needs no
    // refresh.
    data->Level = 3;
    data->LevelProgress = 23;
    return screen(ELO_GachaBoxView::kScreen);
}

/// A popup of the event's screen.
WidgetExhibit boxPopup(const std::string& name, void (*open)(ELO_GachaBoxView&)) {
    const auto show = [open]() -> Handle<SceneObject> {
        openBoxes();
        open(*ELO_GachaBoxView::Instance());
        // Returns the popup in front and not the event's screen beneath it, so `open` has to leave
        // something on the topmost layer.
        return Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(ViewLayerType::Topmost)->object();
    };
    return {name, show, leaveDraws};
}

/// Opened boxes, with these rewards out of the event's table.
WidgetExhibit openedBoxes(const std::string& name, const List<int>& rewards) {
    const auto show = [rewards] {
        openBoxes();
        Boxes::Rewards won;
        for (const int row : rewards) {
            // A copy, so that the skin id written below does not end up in the event's own table.
            won.add(Boxes::GetPoolReward()[row]->Clone());
            if (won.last()->RewardType == ItemType::WEAPON_SKIN)
                won.last()->RewardID = Boxes::GetRewardSkin();
        }
        // ShowBox takes no arguments, so cache and rewards must both be filled before it.
        Boxes::AddCache(won);
        Boxes::SetReward(won);
        ELO_GachaBoxClaimRewardView::ShowBox();
        const auto view = ELO_GachaBoxClaimRewardView::Instance();
        Session::current().frames(40);  // it falls
        // Pressed only after the 40 frames of the fall. Another 20 pass before the view is
        // returned, which is then 60 frames old.
        view->OnClickMainButtonOpenGacha();
        Session::current().frames(20);
        return view->object().parent();
    };
    return {name, show, [] {
                // Empties what AddCache put in, while the event still runs.
                Boxes::ClearCache();
                leaveDraws();
            }};
}

// --- The exchange spin ------------------------------------------------------------------------------------

Handle<SceneObject> openSpin() {
    enterDraws(EventID::EVENT_EXCHANGE_SPIN);
    const auto data = Spins::Data();
    data->SpinCount = 31;
    data->Crystal = 62;
    data->ClaimedMilestones = {0};
    // Rewards 0 and 4 each count as received once, so the board does not look untouched.
    data->RewardReceivedCount = {{0, 1}, {4, 1}};
    return screen(ELO_ExchangeSpinView::kScreen);
}

Handle<SceneObject> openWonSpins() {
    const Handle<SceneObject> opened = openSpin();
    const auto view = world().first<ELO_ExchangeSpinView>();
    // Switched on before the ten spins begin, so that the result does not wait for the animation.
    view->_toggleSkipAnimation->setOn(true);
    EventLiveOpsController::GetCurEventLiveOpsSingleData()->IsRemind = true;
    view->OnClickSpin10Times();
    return opened;
}

Handle<SceneObject> openChances() {
    const Handle<SceneObject> opened = openSpin();
    world().first<ELO_ExchangeSpinView>()->OnClickRewardRateBtn();
    return opened;
}

Handle<SceneObject> openCrystalShop() {
    // The board's own object is dropped: the spin screen only has to be there first, and the shop
    // is what is returned.
    openSpin();
    return screen("Screen_ELO_ExchangeSpinExchangeView");
}

Handle<SceneObject> openExchange() {
    constexpr int kGold = 6;
    const Handle<SceneObject> shop = openCrystalShop();
    // The shop gets three frames after opening before its exchange button is pressed.
    Session::current().frames(3);
    world().first<ELO_ExchangeSpinExchangeView>()->OnClickExchange(kGold);
    return shop;
}

}  // namespace

std::vector<WidgetExhibit> drawExhibits() {
    return {{"GachaBox", openBoxes, leaveDraws},
            boxPopup("GachaOdds", [](ELO_GachaBoxView& view) { view.OnButtonShowProbability(); }),
            boxPopup("GachaRewards", [](ELO_GachaBoxView& view) { view.OnButtonShowRewardInfo(); }),
            boxPopup("GachaLevelUp",
                     [](ELO_GachaBoxView&) {
                         // Shown by name with its two levels as arguments, so the view passed in
                         // is not needed. The 3 agrees with the Level that openBoxes sets.
                         GUIManager::ShowView("Popup_ELO_GachaBoxLevelUpView", Wrenkit::UI::With(2, 3));
                     }),
            openedBoxes("GachaSkin", {14}),
            openedBoxes("GachaTen", {0, 2, 3, 5, 6, 7, 9, 10, 12, 14}),
            {"SpinBoard", openSpin, leaveDraws},
            {"SpinChances", openChances, leaveDraws},
            {"SpinWon", openWonSpins, leaveDraws},
            {"CrystalShop", openCrystalShop, leaveDraws},
            {"CrystalExchange", openExchange, leaveDraws}};
}
