/*
 * Shows the three offers for event energy and starts the chosen one. Prices, amounts and the
 * boosted state are read from the energy controller in Refresh(), which runs before the view is
 * rendered, on each EnergyChange and after a purchase. The buttons grant nothing themselves: the
 * ad and the boost are passed on to their services, and gold is spent by the controller once the
 * player has agreed. The open popup registers itself in the session state, so that static code and
 * late callbacks can find it.
 */
#include "meta/shorttime/PopupESTEnergy.h"

#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/gifts/GiftRewardData.h"
#include "meta/shop/PaymentController.h"
#include "meta/shorttime/EventShortTimeEnergyController.h"
#include "services/ads/AdsController.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

EventShortTimeEnergyController& Energy() {
    return *EventShortTimeEnergyController::Instance();
}

std::string Notice() {
    constexpr int kText = 5178;
    return QUtil::GetString(kText);
}

std::string Whole(float number) {
    return format("{0:N0}", number);
}

}  // namespace

Vector3 PopupESTEnergy::PlaceOfRefills() {
    if (const Handle<PopupESTEnergy> popup = Instance()) return popup->GoldNumber->object().position();
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    // With neither the popup nor the bar there is no place to tell, and the result is a default
    // vector.
    return bar ? bar->object().position() : Vector3();
}

void PopupESTEnergy::created() {
    View::created();
    sessionState<Run>().instance = this;
    EventShortTimeEnergyController::EnergyChange().add(this, &PopupESTEnergy::Refresh);
}

void PopupESTEnergy::destroyed() {
    // From here on PlaceOfRefills() falls back to the bar, and a purchase that finishes late finds
    // no popup to refresh.
    sessionState<Run>().instance = nullptr;
    View::destroyed();
}

void PopupESTEnergy::PreRender() {
    // The texts are set before the base class goes on, so the view doesn't start with those of its
    // template.
    Refresh();
    View::PreRender();
}

void PopupESTEnergy::Refresh(float /*seconds*/) {
    const EventShortTimeEnergyController& energy = Energy();
    AdsNumber->setText(Whole(float(energy.AdsRefillEnergy)));
    GoldNumber->setText(Whole(float(energy.GoldRefillEnergy)));
    GoldPrice->setText(Whole(float(energy.GetGoldRefill())));
    // The share becomes a whole percentage: 0.2 is shown as "20%".
    BoostDes->setText(Whole(energy.RefillBoost * 100) + "%");
    BoostPrice->setText(PaymentController::GetLocalizedPricing_SymbolAfter(
        energy.RefillSKU, format("{0:F2}", energy.RefillPrice)));
    AdsStatus->setText(energy.GetAdsStatus());
    BtnAds->interactable = energy.GetAdsEnable();
    // The record is null before the first visit to the event, which counts as not boosted.
    BoostActivated->setActive(energy.EnergyData() && energy.EnergyData()->Boosted);
}

// --- Buttons ----------------------------------------------------------------------------------------------

void PopupESTEnergy::OnAdsRefillClick() {
    constexpr int kTextOffline = 5233;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    if (!QSystem::instance()->isNetworkAvailable())
        return QMessageBox::Show(QMessageType::OKBtnOnly, Notice(), QUtil::GetString(kTextOffline),
                                 QMessageBox::Hide);
    // Only asks for the ad. The energy comes with the reward of the kind ESTEnergy, so nothing is
    // added here.
    AdsController::WatchForReward(SEGMENT_ID::est_energy_refill, AdReward{eTypeLuckyGift::ESTEnergy});
}

void PopupESTEnergy::OnGoldRefillClick() {
    constexpr int kTextTitle = 3005, kTextQuestion = 3008;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    const int price = Energy().GetGoldRefill();
    // OnGoldRefill() relies on its caller for this check. A player who is short of gold leaves the
    // popup first and is then led to the bar's gold offer.
    if (User().payMoney < price) {
        Leave();
        if (const auto bar = TopPersistentHUD::Instance()) bar->AddMoreClickGold();
        return;
    }
    const auto refill = [] {
        QMessageBox::Hide();
        Energy().OnGoldRefill();
    };
    // The player is asked with the same price that was compared above; gold is spent only when
    // `refill` runs.
    QMessageBox::ShowSpeedGold(QUtil::GetString(kTextTitle), QUtil::GetString(kTextQuestion), refill,
                               QMessageBox::Hide,
                               {Shared<GiftRewardData>::make(GiftRewardType::PayMoney, price, price, "")});
}

/// The purchase grants it; here it only has to be seen.
void PopupESTEnergy::OnBoostClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    if (Energy().EnergyData() && Energy().EnergyData()->Boosted) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    PaymentController::Buy(Energy().RefillSKU, [] {
        // The popup may be closed before the purchase is through, so it is looked up again instead
        // of being captured.
        if (const Handle<PopupESTEnergy> popup = Instance()) popup->Refresh();
    });
}

void PopupESTEnergy::OnCloseClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    Leave();
}

void PopupESTEnergy::OnQuestionClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    QMessageBox::Show(QMessageType::OKBtnOnly, Notice(), Energy().GetBoostDesString(), QMessageBox::Hide, {},
                      {}, QMessageBox::kMiddleCenter, false, false);
}

void PopupESTEnergy::Leave() {
    // Undoes both steps of OpenRefills(): the entry pushed to the PopupController and the view
    // shown by the GUIManager.
    PopupController::Instance()->Pop(0);
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(PopupESTEnergy, View) {
    FIELDS(AdsNumber, GoldNumber, GoldPrice, BoostDes, BoostPrice, AdsStatus, BtnAds, BoostActivated);
    OPERATIONS(OnAdsRefillClick, OnGoldRefillClick, OnBoostClick, OnCloseClick, OnQuestionClick);
}

}  // namespace QProject
