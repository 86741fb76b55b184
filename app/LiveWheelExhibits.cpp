/*
 * Makes exhibits of the single live events' screens in various states, and one sheet of reward
 * panels. Most come from liveScreen, which starts all events, makes one current, opens its screen
 * and then runs an optional step that clicks something or rewrites the player's progress. Such
 * steps work on the view that is already open, so those that change data make it draw again
 * afterwards. Everything is closed through endAllLiveEvents.
 */
#include "app/LiveWheelExhibits.h"

#include "app/LiveEventExhibits.h"

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "meta/liveops/ELO_StepUpPurchaseObject.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/panels/ELO_GeneralBoxInfo.h"
#include "meta/liveops/panels/RewardInfoPanels.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "meta/liveops/wheels/ELO_LuckyWheelRewardView.h"
#include "meta/liveops/wheels/ELO_LuckyWheelView.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneView.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

// The sheet is created under this name and found by it again when it is closed.
constexpr const char* kPanelSheet = "Panels of rewards";

Handle<SceneObject> openInfoPanels() {
    struct Place {
        float x, y;
        ItemType type;
        const char* val;
        int amount;
    };
    // Two rows of three: x is -610, 0 or 610, and y is 230 or -180. Each place shows another sort
    // or size of reward.
    constexpr Place kPlaces[] = {
        {-610, 230, ItemType::WEAPON_SKIN, "AK47_1", 1},
        {0, 230, ItemType::WEAPON, "M1911", 1},
        {610, 230, ItemType::GACHABOX, "PREMIUM", 1},
        {-610, -180, ItemType::GACHABOX, "UPPER", 3},
        {0, -180, ItemType::CARD, "Rare", 25},
        {610, -180, ItemType::HIJACK_TICKET, "ic_hijack_ticket", 5},
    };
    startLiveEvents();
    const Handle<SceneObject> sheet = create(kPanelSheet);
    sheet->add<Canvas>()->order = 900;  // above the map
    for (const Place& place : kPlaces) {
        const auto panels = world()
                                .copy(load<SceneObject>("Prefab/UI/LiveOps/RewardInfoPanels"), sheet)
                                ->component<RewardInfoPanels>();
        panels->object().box()->setAnchoredPosition({place.x, place.y});
        panels->object().setLocalScale(Vector3::one() * 0.82f);
        panels->Show(place.type, place.val, place.amount);
        // The amount 3 serves as a mark: only the "UPPER" box has it, and that panel alone opens
        // its box info. Another place with 3 would open its own too.
        if (place.amount == 3) panels->ELO_BoxInfo->OnQuestionClick();
    }
    return sheet;
}

void closeInfoPanels() {
    destroy(world().find(kPanelSheet));
    endAllLiveEvents();
}

WidgetExhibit liveScreen(const char* name, const char* event, std::string_view shell,
                         std::function<void()> then = {}) {
    // The lambda runs long after this function has returned. It copies `event` and `shell` as
    // pointers, not as text, so callers must pass literals or constants that last.
    const auto open = [=]() -> Handle<SceneObject> {
        startLiveEvents();
        // Chosen before the screen opens. It must be one of the event names that startLiveEvents
        // gives, such as "Wheel", "Steps" or "Fortune".
        EventLiveOpsController::CurEventName() = event;
        GUIManager::ShowView(shell);
        // The step reaches its view through Instance(), so the screen gets two frames to come up
        // first.
        Session::current().frames(2);
        if (then) then();
        const auto views = Wrenkit::UI::ViewManager::GetInstance();
        const auto popup = views->GetCurrentView(ViewLayerType::Topmost);
        // If something lies on the topmost layer, for example a popup opened by the step, that is
        // the exhibit; otherwise it is the screen beneath.
        return (popup ? popup : views->GetView(shell, ViewLayerType::Main))->object();
    };
    return {name, open, endAllLiveEvents};
}

void chooseSlot(int slot) {
    const Handle<ELO_LuckyWheelView> wheel = ELO_LuckyWheelView::Instance();
    // Goes through the wheel's own click handler. The slot counts from 0, so 6 is the seventh, and
    // it must lie within the list.
    wheel->OnContainClick(wheel->ListContent[slot]);
}

/// Without its wheel behind it, the popup knows no prize.
void showPrize() {
    const auto slot =
        EventLiveOpsController::CurConfig<ELOConfigLuckyWheel>()->ConfigELOLuckyWheelDetail->records[6];
    // The popup has to be shown before Init, since it is looked up in the world on the next line.
    GUIManager::ShowView("Popup_ELO_LuckyWheelRewardView");
    world().first<ELO_LuckyWheelRewardView>()->Init(slot);
}

void winWholeWheel() {
    EventLiveOpsController::CurData<EventLiveOpsLuckyWheelData>()->ListIDCollected = {1, 2, 3, 4,  5,  6,
                                                                                      7, 8, 9, 10, 11, 12};
    // The screen opened with the four prizes from startLiveEvents; without the refresh it wouldn't
    // take in that all twelve are now collected.
    ELO_LuckyWheelView::Instance()->Refresh();
}

void emptyFortune() {
    EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>()->SpinHistory =
        List<int>::filled(10, 12);
    // The history was replaced behind an open view, so it is initialised once more.
    ELO_WheelOfFortuneView::Instance()->Init();
}

/// Of the packs only the smallest still has prizes for all its tickets.
void openLastTickets() {
    // Ten spins as before, but five of them are 6 and two are 1. The 7 tickets left by
    // startLiveEvents stay, so only the history sets this apart from the plain ticket exhibit.
    EventLiveOpsController::CurData<EventLiveOpsWheelOfFortuneData>()->SpinHistory = {1, 6, 6, 6, 3,
                                                                                      6, 1, 6, 4, 5};
    ELO_WheelOfFortuneView::Instance()->OnButtonTicketPack();
}

void openStepsByDay() {
    // The form belongs to the event's config and not to the player's progress, so it is changed
    // there before the refresh.
    EventLiveOpsController::CurConfig<ELOConfigStepUpPurchase>()->ELO_StepUpPurchaseObject->Form =
        ELO_SUPForm::Form2;
    ELO_StepUpPurchaseView::Instance()->Refresh();
}

}  // namespace

std::vector<WidgetExhibit> liveWheelExhibits() {
    // The names tell apart exhibits that share one screen. Those without a step show the progress
    // just as startLiveEvents left it.
    return {
        {"RewardInfoPanels", openInfoPanels, closeInfoPanels},
        liveScreen("LuckyWheel", "Wheel", ELO_LuckyWheelView::kShell),
        liveScreen("LuckyWheelBox", "Wheel", ELO_LuckyWheelView::kShell, [] { chooseSlot(6); }),
        liveScreen("LuckyWheelPrize", "Wheel", ELO_LuckyWheelView::kShell, showPrize),
        liveScreen("StepUpPurchase", "Steps", "Screen_ELO_StepUpPurchaseView"),
        liveScreen("LuckyWheelWon", "Wheel", ELO_LuckyWheelView::kShell, winWholeWheel),
        liveScreen("StepsByDay", "Steps", "Screen_ELO_StepUpPurchaseView", openStepsByDay),
        liveScreen("WheelOfFortuneWon", "Fortune", ELO_WheelOfFortuneView::kShell, emptyFortune),
        liveScreen("WheelOfFortune", "Fortune", ELO_WheelOfFortuneView::kShell),
        liveScreen("WheelOfFortuneQuests", "Fortune", ELO_WheelOfFortuneView::kShell,
                   [] { ELO_WheelOfFortuneView::Instance()->OnButtonQuest(); }),
        liveScreen("WheelOfFortuneTickets", "Fortune", ELO_WheelOfFortuneView::kShell,
                   [] { ELO_WheelOfFortuneView::Instance()->OnButtonTicketPack(); }),
        liveScreen("WheelOfFortuneLastTickets", "Fortune", ELO_WheelOfFortuneView::kShell, openLastTickets)};
}
