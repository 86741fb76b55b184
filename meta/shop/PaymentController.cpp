#include "meta/shop/PaymentController.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/offers/ConfigSKU.h"
#include "core/CDebug.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/routine/Timers.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "engine/settings/Settings.h"
#include "engine/time/Clock.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "net/wire/Frame.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/framework/ViewManager.h"
#include "ui/older/QMessageBox.h"

namespace QProject {

namespace {

/// Saved with the goods. A game that ended before the store had heard of the grant knows the receipt again.
constexpr Stored<std::string> kLastGrantedReceipt{"last_granted_receipt"};

void ShowPurchaseDone() {
    constexpr int kTextNotice = 5178, kTextBought = 5636;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(kTextBought),
                      QMessageBox::Hide, QMessageBox::Hide);
}

}  // namespace

PaymentController::Purchase& PaymentController::purchase() {
    return sessionState<Purchase>();
}

void PaymentController::Init() {
    services().purchases->offer(Catalogue());
    const Handle<QSystem> system = QSystem::instance();
    const auto isOnMap = [system] {
        return system->state.isDataLoadOK && system->gameCurState() == GameState::GAME_STATE_MAP &&
               !QV2TutorialController::IsRunning() && !IsWaitingPurchasePopup();
    };
    once(system, Moment::Frame, isOnMap, [] {
        GrantOpenReceipts();
        OpenOwedCardsInTurn();
    });
}

void PaymentController::Buy(const std::string& sku, std::function<void()> cbSuccess) {
    Purchase& running = purchase();
    if (running.isWaitingPurchasePopup) return;
    running.sku = sku;
    running.cbSuccess = std::move(cbSuccess);
    running.isWaitingPurchasePopup = running.isValidTransaction = true;
    running.crtResourceAddCounter = 0;
    TrackingInitCheckout(sku);
    services().purchases->buy(sku, nullptr, [sku](ServiceOutcome outcome) {
        if (outcome == ServiceOutcome::Success) guarded("a purchase", GrantOpenReceipts);
        Purchase& ended = purchase();
        ended.sku.clear();
        ended.cbSuccess = nullptr;
        ended.isWaitingPurchasePopup = false;
        if (outcome != ServiceOutcome::Success)
            ReportFailure(sku, outcome == ServiceOutcome::Cancelled ? "Cancelled" : "Failed");
    });
}

void PaymentController::GrantOpenReceipts() {
    for (const Receipt& receipt : services().purchases->openReceipts()) {
        if (receipt.id == kLastGrantedReceipt.Get()) {
            services().purchases->close(receipt.id);
        } else {
            ApplyPurchaseItem(receipt);
        }
    }
}

void PaymentController::ApplyPurchaseItem(const Receipt& receipt, bool isRequestLogging) {
    const std::string& sku = receipt.product;
    CDebug::Log(format("ApplyPurchaseItem: {0}", sku));
    QSystem& system = *QSystem::instance();
    const bool isFirst = User().lifeIAPCounter == 0;
    {
        SettingsBatch batch;
        purchase().isValidTransaction = purchase().isGranted = true;
        ApplyPurchase(sku);
        if (!purchase().isGranted) return log::warning(format("{0} waits for its event", sku));
        RecordPurchase(sku);
        if (isRequestLogging && purchase().isValidTransaction) ++User().lifeIAPCounter;
        kLastGrantedReceipt = receipt.id;
        system.StoreGame();  // even in the tutorial
        batch.commit();
    }
    PlayerPrefs::Save();
    services().purchases->close(receipt.id);
    system.state.isGameResourceChanged = true;
    system.SaveGame();  // for the cloud

    if (isRequestLogging) ReportPurchase(sku, isFirst);
    if (sku == purchase().sku) {
        ShowPopUpSuccessPurchase();
    } else {  // of an earlier run: no screen waits to show it
        ShowPurchaseDone();
        RewardReceivedManager::ShowLastPurchaseReward({});
    }
    const auto views = Wrenkit::UI::ViewManager::GetInstance();
    if (views && views->GetViewCount(ViewLayerType::Topmost) > 0) return;
    system.state.isSoftPauseGame = false;
    system.ResumeGame();
}

void PaymentController::RecordPurchase(const std::string& sku) {
    UserData& player = User();
    ++player.purchasedCount;
    QSystem::instance()->features.prevPurchased.append(sku).append(";");
    player.lasttime_purchased = clock().now().ticks();
    player.boughtMoneyCount.add(GetRealCurrencies(sku));
    if (Tables().configSKU()->HasSKU(sku) || Tables().configPromotionPacks()->GetConfigBySku(sku))
        player.boughtSKUIDs.set(sku, player.boughtSKUIDs.get(sku) + 1);
}

/// Outside of battles the buying screen shows the rewards itself.
void PaymentController::ShowPopUpSuccessPurchase() {
    purchase().isWaitingPurchasePopup = false;
    const bool isInBattle = QSystem::instance()->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE;
    LastRewardResult().empty() || isInBattle ? ShowPurchaseDone() : QMessageBox::Hide();
    if (const auto success = std::exchange(purchase().cbSuccess, nullptr))
        guarded("after a purchase", success);
}

}  // namespace QProject
