/*
 * Guards that the live event screens share: a gold check with an optional question, a test for the
 * event's end with its notice, and a test that a screen lies open to the player. Nothing is stored
 * here; the answers come from the event controller, the player's data and the view managers at the
 * moment of the call. The payment itself is left to the callback passed in.
 */
#include "meta/liveops/LiveOpsScreens.h"

#include <utility>

#include "config/events/LiveOpsTables.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/gifts/GiftRewardData.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "net/RealTimeController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

void AskToSpendGold(int price, std::function<void()> spend) {
    constexpr int kTextTitle = 3005, kTextCaption = 3008;
    const Shared<EventLiveOpsSingleData> data = EventLiveOpsController::GetCurEventLiveOpsSingleData();
    if (!data) return;
    // The balance is looked at before the player's choice, so too little gold ends here even when
    // the questions are switched off.
    if (User().payMoney < price) {
        if (const auto bar = TopPersistentHUD::Instance()) bar->AddMoreClickGold();
        return;
    }
    if (data->IsRemind) return spend();
    const auto yes = [spend = std::move(spend)] {
        QMessageBox::Hide();
        spend();
    };
    // Keeps the event's name and looks its data up again on the answer, since the data may be gone
    // by then. IsRemind set to true means no more questions; an unchanged choice is not saved.
    const auto remind = [event = data->EventName](bool isOff) {
        const auto answered = EventLiveOpsController::GetEventLiveOpsSingleData(event);
        if (!answered || answered->IsRemind == isOff) return;
        answered->IsRemind = isOff;
        EventLiveOpsController::Save();
    };
    QMessageBox::ShowSpeedGoldWithRemain(
        QUtil::GetString(kTextTitle), QUtil::GetString(kTextCaption), yes, QMessageBox::Hide, remind,
        {Shared<GiftRewardData>::make(GiftRewardType::PayMoney, price, price, std::string())});
}

bool IsEventOver() {
    const auto event = EventLiveOpsController::GetCurConfigEventLiveOpsRecord();  // none: it was removed
    return !event || event->IsPassed(RealTimeController::Instance()->RealTimestampSec());
}

void TellThatEventIsOver() {
    constexpr int kTextNotice = 5178, kTextOver = 10696, kUpperCentre = 1;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(kTextOver),
                      QMessageBox::Hide, {}, {}, kUpperCentre);
}

bool IsFreeScreen(std::string_view screen) {
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    return GUIManager::IsCurrentView(screen) && views->GetViewCount(ViewLayerType::Topmost) == 0 &&
           !OwedBoxes::AreComingUp();
}

}  // namespace QProject
