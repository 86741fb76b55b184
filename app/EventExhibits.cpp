#include "app/EventExhibits.h"

#include "core/Game.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/events/fortune/GoldenFortuneView.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/older/PopupController.h"

using namespace QProject;

namespace {

constexpr int kMissionsWon = 40, kGold = 2500;

/// A player in the middle of the campaign, who has won these slots.
void beginFortune(const List<int>& won) {
    constexpr int kFirstBoard = 1, kDay = 1440;
    User().BattleCompletedVal().Init({1, kMissionsWon});
    QSystem::instance()->AddPayMoneyInvi(kGold, TradeFeature::Unknown);
    GoldenFortuneData fortune(kFirstBoard, kDay, kDay, kMissionsWon);
    fortune.SkipTime(kDay / 3);
    fortune.IsShowed = true;
    fortune.ListIDCollected = won;
    GoldenFortuneManager::SetCurrentData(std::move(fortune));
    Session::current().frames(30);  // the cards' pictures open, and offers come up
    PopupController::Instance()->ClearPopup();
    Wrenkit::UI::ViewManager::GetInstance()->PopAllView(ViewLayerType::Topmost);
}

Handle<SceneObject> openBoard(const List<int>& won) {
    beginFortune(won);
    GUIManager::ShowView(GoldenFortuneView::kShell);
    return GoldenFortuneView::Instance()->object().parent();
}

void endFortune() {
    GoldenFortuneManager::SetCurrentData({});
    User().BattleCompletedVal().Init({1, 0});
    QSystem::instance()->AddPayMoneyInvi(-User().payMoney, TradeFeature::Unknown);
}

void closeBoard() {
    endFortune();
    GUIManager::CloseAllHistory();
}

}  // namespace

void prepareEventScreen(std::string_view shell) {
    constexpr int kBox = 3;
    if (shell == GoldenFortuneView::kShell) beginFortune({2, 7, 10});
    if (shell == "Popup_GoldenFortuneRewardView") {
        openBoard({2, 7, 10});
        GoldenFortuneView::Instance()->IDReward = kBox;
    }
}

void leaveEventScreen(std::string_view shell) {
    if (shell == GoldenFortuneView::kShell || shell == "Popup_GoldenFortuneRewardView") endFortune();
}

std::vector<WidgetExhibit> eventExhibits() {
    return {{"FortuneAllWon", [] { return openBoard({1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12}); }, closeBoard}};
}
