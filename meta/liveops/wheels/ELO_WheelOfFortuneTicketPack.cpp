/*
 * Shows a ticket pack with its price and starts its purchase. InitPackData stores the pack and
 * fills the texts, while ShowButton decides whether it can be bought, both then and whenever the
 * number of tickets changes. OnButtonBuy asks the same question again before it turns to the
 * store.
 */
#include "meta/liveops/wheels/ELO_WheelOfFortuneTicketPack.h"

#include "config/events/LiveOpsRates.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/shop/PaymentController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ELO_WheelOfFortuneTicketPack::created() {
    // Tickets can change while the shop is open, which may change whether the pack is still of
    // use, so the button follows that event.
    QSystem::instance()->changes.ELOWheelOfFortuneTicketChange.add(this,
                                                                   &ELO_WheelOfFortuneTicketPack::ShowButton);
}

void ELO_WheelOfFortuneTicketPack::InitPackData(const Shared<ConfigELOEventTicketPackRecord>& pack) {
    config = pack;
    txtPackName->setText(QUtil::GetString(pack->PackName));
    txtValue->setText(IntExtensions::ConvertNumericOutBattle(pack->Value));
    txtPrice->setText(PaymentController::GetLocalizedPricing_SymbolAfter(pack->SKU, toText(pack->Price)));
    ShowButton();
}

void ELO_WheelOfFortuneTicketPack::ShowButton() {
    // The ticket event can arrive before InitPackData, when there is no config yet; the button is
    // then simply off.
    const bool canBuy = config && ELOWheelOfFortuneController::HasPrizesFor(*config);
    btnBuy->setEnabled(canBuy);
    btnBuy->object().component<Image>()->setSprite(
        GUIManager::GetSpriteBase(canBuy ? "btn_yellow" : "btn_gray"));
}

void ELO_WheelOfFortuneTicketPack::OnButtonBuy() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Whether prizes remain is asked at the click itself, not taken from the button's last look.
    if (!ELOWheelOfFortuneController::HasPrizesFor(*config)) return;
    // The event's name is noted before Buy is called, so it is in place however soon the store
    // answers.
    EventLiveOpsController::SetPendingPurchase(EventLiveOpsController::CurEventName());
    PaymentController::Buy(config->SKU);
}

DESCRIBE(ELO_WheelOfFortuneTicketPack, Component) {
    FIELDS(txtPackName, txtValue, txtPrice, btnBuy);
    OPERATIONS(OnButtonBuy);
}

}  // namespace QProject
