/*
 * Takes a product from a buy button to goods on the disk and a closed receipt. Buy marks one
 * purchase as running and asks the store. Its success, like the wait for the map that Init starts,
 * leads to GrantOpenReceipts, which hands receipts not granted yet to ApplyPurchaseItem and then
 * closes those that are stored. The steps share the state in purchase(): ShowPopUpSuccessPurchase
 * clears the waiting flag, and Buy's callback reads from it whether the goods were given. The
 * order of granting, storing, writing down and closing must stay, or a crash could lose goods or
 * give them twice.
 */
#include "meta/shop/PaymentController.h"

#include <utility>

#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/offers/ConfigSKU.h"
#include "core/CDebug.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/GrantedReceipts.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/routine/Timers.h"
#include "engine/services/Purchases.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "engine/settings/Settings.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "net/wire/Frame.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewManager.h"
#include "ui/shells/Shells.h"

namespace QProject {

namespace {

void ShowPurchaseDone() {
    constexpr int kTextBought = 5636;
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(kTextBought),
                      QMessageBox::Hide, QMessageBox::Hide);
}

void ShowTrouble(int text) {
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), QUtil::GetString(text),
                      QMessageBox::Hide, QMessageBox::Hide);
}

}  // namespace

PaymentController::Purchase& PaymentController::purchase() {
    return sessionState<Purchase>();
}

void PaymentController::Init() {
    services().purchases->offer(Catalogue());
    GrantOnMap();
}

void PaymentController::GrantOnMap() {
    const Handle<QSystem> system = QSystem::instance();
    // The last condition holds this back while Buy waits for the store, as Buy's own callback
    // grants the open receipts.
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
    // A second tap during a purchase is dropped without a message, and its cbSuccess is not kept.
    if (running.isWaitingPurchasePopup) return;
    running.sku = sku;
    running.cbSuccess = std::move(cbSuccess);
    running.isWaitingPurchasePopup = running.isValidTransaction = true;
    running.crtResourceAddCounter = 0;
    TrackingInitCheckout(sku);
    // The callback has its own copy of the id, because ended.sku is cleared before ReportFailure
    // needs it.
    services().purchases->buy(sku, nullptr, [sku](ServiceOutcome outcome) {
        constexpr int kTextFailed = 103500, kTextGoodsFollow = 103501;
        if (outcome == ServiceOutcome::Success) GrantOpenReceipts();
        Purchase& ended = purchase();
        // Granting ran while purchase().sku still named the product, so ApplyPurchaseItem could
        // recognise it and clear the flag. If the flag is still set, the goods weren't given, for
        // example because their event isn't loaded, and the player reads a message instead.
        const bool isGranted = !ended.isWaitingPurchasePopup;
        // Without the id, a receipt of this product that is granted later counts as one of an
        // earlier run and shows its reward by itself.
        ended.sku.clear();
        ended.cbSuccess = nullptr;
        ended.isWaitingPurchasePopup = false;
        if (outcome == ServiceOutcome::Success) {
            if (!isGranted) ShowTrouble(kTextGoodsFollow);
            return;
        }
        if (outcome != ServiceOutcome::Cancelled) ShowTrouble(kTextFailed);
        ReportFailure(sku, outcome == ServiceOutcome::Cancelled ? "Cancelled" : "Failed");
    });
}

void PaymentController::GrantOpenReceipts() {
    List<Receipt> owed = GrantedReceipts::Lost();
    owed.addRange(services().purchases->openReceipts());
    for (const Receipt& receipt : owed) {
        // Asked right before each grant and not once for the list: a receipt that is in both lists
        // has been added by its first turn and is skipped at the second.
        if (!GrantedReceipts::Has(receipt.id))
            guarded("granting " + receipt.product, [&] { ApplyPurchaseItem(receipt); });
    }
    CloseGrantedReceipts();
}

/// Only when the goods are on the disk, and the journal knows of them. What fails is tried again, also by the
/// next run.
void PaymentController::CloseGrantedReceipts() {
    constexpr float kSecondsToNextTry = 5;
    List<Receipt> granted = services().purchases->openReceipts();
    // Receipts that still wait for their event are left out here and stay open in the store.
    granted.removeWhere([](const Receipt& receipt) { return !GrantedReceipts::Has(receipt.id); });
    if (granted.empty()) return;
    try {
        // Thrown so that goods not stored yet take the same way to the next try as a journal that
        // can't be written.
        if (!settings().secure()) throw FileError("The goods of a purchase aren't stored yet.");
        for (const Receipt& receipt : granted) {
            // The journal comes first. If writing fails, the receipt is still open and the next
            // try finds it again.
            GrantedReceipts::WriteDown(receipt);
            services().purchases->close(receipt.id);
        }
    } catch (const FileError& error) {
        log::warning(error.what());
        // Replaces a try that is already planned, so that repeated failures don't pile up timers.
        purchase().nextTry.dispose();
        purchase().nextTry = after(QSystem::instance(), realSeconds(kSecondsToNextTry), CloseGrantedReceipts);
    }
}

void PaymentController::ApplyPurchaseItem(const Receipt& receipt, bool isRequestLogging) {
    const std::string& sku = receipt.product;
    CDebug::Log(format("ApplyPurchaseItem: {0}", sku));
    QSystem& system = *QSystem::instance();
    // Read before the counter goes up below; afterwards it would be false for the first purchase
    // too.
    const bool isFirst = User().lifeIAPCounter == 0;
    const UserData before = User();
    try {
        SettingsBatch batch;
        // Both flags are set anew for each receipt, since the one before may have left them false.
        purchase().isValidTransaction = purchase().isGranted = true;
        ApplyPurchase(sku, receipt.id);
        // The receipt isn't added on this way out, so a later GrantOpenReceipts takes it up again.
        if (!purchase().isGranted) return log::warning(format("{0} waits for its event", sku));
        RecordPurchase(sku);
        if (isRequestLogging && purchase().isValidTransaction) ++User().lifeIAPCounter;
        // Added before the game is stored, so that the goods and the receipt's number are in the
        // same save.
        GrantedReceipts::Add(receipt);
        system.StoreGame();  // even in the tutorial
        batch.commit();
    } catch (...) {  // it would be stored with the next save, and granted once more
        User() = before;
        StoredRecordBase::ForgetAll();
        throw;
    }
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
    // The game stays paused as long as a topmost view is open.
    if (views && views->GetViewCount(ViewLayerType::Topmost) > 0) return;
    system.state.isSoftPauseGame = false;
    system.ResumeGame();
}

void PaymentController::RecordPurchase(const std::string& sku) {
    UserData& player = User();
    ++player.purchasedCount;
    // GetAveragePriceOfTheLast3SKU splits this text at the semicolons, so ids are appended in the
    // order of buying, as in "a;b;".
    QSystem::instance()->features.prevPurchased.append(sku).append(";");
    player.boughtMoneyCount.add(GetRealCurrencies(sku));
    if (Tables().configSKU()->HasSKU(sku) || Tables().configPromotionPacks()->GetConfigBySku(sku))
        player.boughtSKUIDs.set(sku, player.boughtSKUIDs.get(sku) + 1);
}

/// Outside of battles the buying screen shows the rewards itself.
void PaymentController::ShowPopUpSuccessPurchase() {
    purchase().isWaitingPurchasePopup = false;
    const bool isInBattle = QSystem::instance()->gameCurState() == GameState::GAME_STATE_ACTION_PHRASE;
    LastRewardResult().empty() || isInBattle ? ShowPurchaseDone() : QMessageBox::Hide();
    // The callback is taken out before it runs, so it can't run a second time for a later receipt.
    if (const auto success = std::exchange(purchase().cbSuccess, nullptr))
        guarded("after a purchase", success);
}

}  // namespace QProject
