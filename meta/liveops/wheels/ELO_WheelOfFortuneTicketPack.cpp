#include "meta/liveops/wheels/ELO_WheelOfFortuneTicketPack.h"

#include "config/events/LiveOpsRates.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/shop/PaymentController.h"

namespace QProject {

void ELO_WheelOfFortuneTicketPack::InitPackData(const Shared<ConfigELOEventTicketPackRecord>& pack) {
    config = pack;
    txtPackName->setText(QUtil::GetString(pack->PackName));
    txtValue->setText(IntExtensions::ConvertNumericOutBattle(pack->Value));
    txtPrice->setText(PaymentController::GetLocalizedPricing_SymbolAfter(pack->SKU, toText(pack->Price)));
}

void ELO_WheelOfFortuneTicketPack::OnButtonBuy() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    EventLiveOpsController::SetPendingPurchase(EventLiveOpsController::CurEventName());
    PaymentController::Buy(config->SKU);
}

DESCRIBE(ELO_WheelOfFortuneTicketPack, Component) {
    FIELDS(txtPackName, txtValue, txtPrice);
    OPERATIONS(OnButtonBuy);
}

}  // namespace QProject
