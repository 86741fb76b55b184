/*
 * Shows a page of gifts in a popup and gives the current day's gift once. Render takes the table
 * from the UI state and builds the page unless one is already up. The button pays, saves, and then
 * sends the event that leads on. Hiding returns the cells to their pool, so the next Render starts
 * from an empty page.
 */
#include "meta/daily/PopupDailyRewards.h"

#include <cmath>
#include <utility>

#include "config/quests/ConfigQuest.h"
#include "core/EventManager.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/daily/DailyGift.h"
#include "meta/daily/ItemDailyCtrl.h"
#include "meta/gifts/DailyBonusManager.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/PopupDailyRewardsData.h"

namespace QProject {

void PopupDailyRewards::created() {
    View::created();
    _btnOk->clicked.add(this, &PopupDailyRewards::BtnAcceptClick);
}

void PopupDailyRewards::Render() {
    if (!page._listItem.empty()) return;
    Configs = GUIManager::UIState()->PopupDailyRewardsData->Configs;
    ShowMe();
}

void PopupDailyRewards::ShowMe() {
    // Once the gift is taken, the popup pops itself instead of building a page.
    if (!_isGiveGift) return PopupController::Instance()->Pop();
    const int today = QUtil::GetNumberOfDayFromMilestoneFMaster(DailyBonusManager::Instance().realDateTime);
    ControlMapHelper::SetIsOpenningDailyPack(true);
    // The count starts at 1: a first gift on day 100 and today being 104 are logged as 5.
    TrackingManager::LogFirebase_ReceiveDailyGift(std::abs(today - User().dayFirstGetGift) + 1);
    ControlMapHelper::ToggleTopBarBlocker(false);
    ShowItems();
}

void PopupDailyRewards::ShowItems() {
    page.Show(*Configs, _giftHolder, _isQuestTab);
}

/// The gift comes first: closing empties the page.
void PopupDailyRewards::BtnAcceptClick() {
    const Handle<ItemDailyCtrl> cell = page.Current();
    // The cell is checked first, so a missing one doesn't use up the gift. The exchange clears the
    // flag at once, so a second click gives nothing.
    if (!cell || !std::exchange(_isGiveGift, false)) return;
    cell->GiveGift();
    QSystem::instance()->SaveGameLocal();
    // Types below 400, such as grenades with 20, go on to the confirmation; skin parts and
    // replaced gifts just close.
    GameDirector::Events().HandleEvent(GUIActionEvent(
        cell->Config()->type < DailyGift::kSkinPart
            ? Query::Create("OpenConfirmDailyPopup", {format("DayIndex={0}", page._curGiftIndex)})
            : Query::Create("CloseLast")));
}

void PopupDailyRewards::OnHideComplete() {
    View::OnHideComplete();
    ResetState();
}

DESCRIBE(PopupDailyRewards, View) {
    FIELDS(_giftHolder, _btnOk, _isQuestTab);
}

}  // namespace QProject
