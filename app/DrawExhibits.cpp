#include "app/DrawExhibits.h"

#include <string>

#include "config/events/LiveOpsTables.h"
#include "data/Player.h"
#include "data/UserData.h"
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
#include "meta/offers/GrowthFundSystem.h"
#include "net/standin/StandIn.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

using Boxes = ELOGachaBoxController;
using Spins = ELOExchangeSpinController;

/// New players meet the exchange spin after two weeks.
void enterEvent(EventID kind) {
    constexpr double kDaysUntilSpin = 15.5;
    constexpr int kFramesToLoad = 240;
    User().BattleCompletedVal().Init({1, 40});
    User().payMoney = 1300;
    GrowthFundSystem::isShowPopUp_GrowthFund = GrowthFundSystem::purchased_growthfund =
        true;  // no offer of it
    if (!EventLiveOpsController::IsActivated()) {
        EventLiveOpsController::FetchEvent();
        Session::current().frames(kFramesToLoad);
    }
    if (!EventLiveOpsController::HasActivatedEvent(kind)) {
        StandIn::MoveClock(Span::fromDays(kDaysUntilSpin));
        EventLiveOpsController::FetchEvent();
        Session::current().frames(kFramesToLoad);
    }
    EventLiveOpsController::CurEventName() =
        EventLiveOpsController::GetActivatedConfigEventLiveOpsRecord(kind)->EventName;
}

Handle<SceneObject> screen(std::string_view shell) {
    GUIManager::ShowView(shell);
    const Handle<View> view = GUIManager::GetCurrentView();
    return view->object().parent();
}

void back() {
    GUIManager::BlockBack() = false;
    GUIManager::BackHandle(ViewLayerType::Main);
}

// --- The gacha box ----------------------------------------------------------------------------------------

Handle<SceneObject> openBoxes() {
    enterEvent(EventID::EVENT_GACHA_BOX);
    const auto data = EventLiveOpsController::CurData<EventLiveOpsGachaBoxData>();
    data->Level = 3;
    data->LevelProgress = 23;
    return screen(ELO_GachaBoxView::kScreen);
}

/// A popup of the event's screen.
WidgetExhibit boxPopup(const std::string& name, void (*open)(ELO_GachaBoxView&)) {
    const auto show = [open]() -> Handle<SceneObject> {
        openBoxes();
        open(*ELO_GachaBoxView::Instance());
        return ELO_GachaBoxView::Instance()->object().parent();
    };
    return {name, show, [] {
                GUIManager::BackHandle(ViewLayerType::Topmost);
                back();
            }};
}

/// Opened boxes, with these rewards out of the event's table.
WidgetExhibit openedBoxes(const std::string& name, const List<int>& rewards) {
    const auto show = [rewards] {
        openBoxes();
        Boxes::Rewards won;
        for (const int row : rewards) {
            won.add(Boxes::GetPoolReward()[row]->Clone());
            if (won.last()->RewardType == ItemType::WEAPON_SKIN)
                won.last()->RewardID = Boxes::GetRewardSkin();
        }
        Boxes::AddCache(won);
        Boxes::SetReward(won);
        ELO_GachaBoxClaimRewardView::ShowBox();
        const auto view = ELO_GachaBoxClaimRewardView::Instance();
        Session::current().frames(40);  // it falls
        view->OnClickMainButtonOpenGacha();
        Session::current().frames(20);
        return view->object().parent();
    };
    return {name, show, [] {
                Boxes::ClearCache();
                ELO_GachaBoxClaimRewardView::Instance()->Close();
                back();
            }};
}

// --- The exchange spin ------------------------------------------------------------------------------------

Handle<SceneObject> openSpin() {
    enterEvent(EventID::EVENT_EXCHANGE_SPIN);
    const auto data = Spins::Data();
    data->SpinCount = 31;
    data->Crystal = 62;
    data->ClaimedMilestones = {0};
    data->RewardReceivedCount = {{0, 1}, {4, 1}};
    return screen(ELO_ExchangeSpinView::kScreen);
}

Handle<SceneObject> openWonSpins() {
    const Handle<SceneObject> opened = openSpin();
    const auto view = world().first<ELO_ExchangeSpinView>();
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
    openSpin();
    return screen("Screen_ELO_ExchangeSpinExchangeView");
}

Handle<SceneObject> openExchange() {
    constexpr int kGold = 6;
    const Handle<SceneObject> shop = openCrystalShop();
    Session::current().frames(3);
    world().first<ELO_ExchangeSpinExchangeView>()->OnClickExchange(kGold);
    return shop;
}

void leaveShop() {
    back();
    back();
}

}  // namespace

std::vector<WidgetExhibit> drawExhibits() {
    return {{"GachaBox", openBoxes, back},
            boxPopup("GachaOdds", [](ELO_GachaBoxView& view) { view.OnButtonShowProbability(); }),
            boxPopup("GachaRewards", [](ELO_GachaBoxView& view) { view.OnButtonShowRewardInfo(); }),
            boxPopup("GachaLevelUp",
                     [](ELO_GachaBoxView&) {
                         GUIManager::ShowView("Popup_ELO_GachaBoxLevelUpView", Wrenkit::UI::With(2, 3));
                     }),
            openedBoxes("GachaSkin", {14}),
            openedBoxes("GachaTen", {0, 2, 3, 5, 6, 7, 9, 10, 12, 14}),
            {"SpinBoard", openSpin, back},
            {"SpinChances", openChances, back},
            {"SpinWon", openWonSpins, back},
            {"CrystalShop", openCrystalShop, leaveShop},
            {"CrystalExchange", openExchange, leaveShop}};
}
