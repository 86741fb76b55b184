// Which packs pop up on the world map, and when.

#include <functional>
#include <utility>

#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "core/definitions/PriceType.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "flow/map/MapGreetings.h"
#include "meta/offers/BasicPacksFirstPurchaseManager.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/PopupPromotionPacks.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupPromotionPacksData.h"

namespace QProject {

namespace {

// Compared with playingSession: below it, neither the paced repeats of PacePack nor the double
// reward popup come up.
constexpr int kFirstSessionWithRepeats = 2;

// A pacing of 0 never matches, and testing it first avoids a division by zero. With a pacing of 3
// the counts 0, 3 and 6 match, so a caller that doesn't want 0 must rule it out itself.
bool MatchesPacing(const ConfigPromotionPacksRecord& pack, int battles) {
    return pack.pacingMission != 0 && battles % pack.pacingMission == 0;
}

void QueueOnMap(POPUP_NAME name, std::function<void()> open) {
    PopupController::Instance()->Push(std::move(open), name, PopupController::POPUP_TYPE::CONTROLLER,
                                      PopupController::DISPLAY_TYPE::WORLDMAP);
}

void OpenPackPopup(const std::string& sku) {
    GUIManager::UIState()->popupPromotionPacksData->sku = sku;
    GUIManager::ShowView(PopupPromotionPacks::kShell);
}

/// A pack that pops up only once is spent now, and not when it was queued.
void OpenQueuedPack(const std::string& sku) {
    // Time passes between queueing and opening, so the pack is looked up again. If it is no longer
    // unlocked or has left the table, the turn is given back to the queue.
    const Shared<PromoPacksData> data = PromotionSystem::Dic_PromoPacksUnlocked().get(sku);
    const PromotionSystem::Pack pack = PromotionSystem::PackOf(sku);
    if (!data || !pack) return PopupController::Instance()->Pop();
    // The flag in the table says that the pack may show once, the one in the saved data that it
    // has. MayPopUp refuses a pack once the saved one is set.
    if (!data->limitShow && pack->limitShow) {
        data->limitShow = true;
        PromotionSystem::SavePromoData();
    }
    OpenPackPopup(sku);
}

}  // namespace

// Starts a new round by emptying the queue, which lets CheckShowPromotionPacks fill it again. If
// the last round was held back for want of room, the counters stand still: a pack that was due at
// 3 battles is still due, and doesn't slip to 4.
void PromotionSystem::CalculatePacingMission() {
    run().available.clear();
    if (std::exchange(run().isHeldBack, false)) return;
    for (auto& [sku, battles] : run().dic_PromoPacksMissionPacing) battles += 1;
}

void PromotionSystem::FirstTimeCheckPromo() {
    // The test for empty comes first, so the one-time flag isn't used up before there are packs to
    // release.
    if (Dic_PromoPacksUnlocked().empty() || !std::exchange(run().checkFirstTime, false)) return;
    for (const auto& [sku, data] : Dic_PromoPacksUnlocked()) data->waitPacingMission = false;
}

void PromotionSystem::CheckShowPromotionPacks() {
    // With nothing queued and no room on the map, the round is marked as held back, and
    // CalculatePacingMission will not count it.
    if (run().available.empty() && !MapGreetings::HasRoom()) return void(run().isHeldBack = true);
    List<std::string>& queue = run().available;
    // A queue that isn't empty means that this round has had its packs. A forced pack is still
    // tried before that test.
    if (ShowForcedPack() || !queue.empty()) return;
    RegisterForPopups();
    const Packs onOffer = GetListPromoInShop();
    for (auto& [sku, battles] : run().dic_PromoPacksMissionPacing) {
        const Pack pack = PackOf(sku);
        // A counter can outlast its pack. Being on offer shows that the pack is in the table and
        // unlocked, which MayPopUp and the at() below rely on.
        if (!onOffer.contains(pack) || !MayPopUp(*pack)) continue;
        const Shared<PromoPacksData> data = Dic_PromoPacksUnlocked().at(sku);
        const bool isPiggy = pack->packType() == PromotionPackType::PIGGYBANK;
        // A fresh counter of 0 makes a pack due at once, whatever its pacing. A piggy bank that is
        // already full is marked as waiting here, so that PacePiggyBank doesn't bring it out of
        // turn again.
        if (battles <= 0 && !data->waitPacingMission) {
            queue.add(sku);
            data->waitPacingMission =
                isPiggy && User().piggyBank_CurStep >= CurrentPiggyBank()->ShowingSteps.last();
        } else if (isPiggy) {
            PacePiggyBank(*pack, *data, battles);
        } else {
            PacePack(*pack, *data, battles);
        }
    }
    ShowPopUpPromotionPacks();
}

/// One that another feature has put up for the next visit comes first and alone; it waits until there is
/// room.
bool PromotionSystem::ShowForcedPack() {
    const Packs onOffer = GetListPromoInShop();
    const int place =
        run().forced.findIndex([&](const std::string& sku) { return onOffer.contains(PackOf(sku)); });
    // Room is taken only after a pack has been found, so a check that finds none leaves it for
    // others.
    if (place < 0 || !MapGreetings::Take()) return false;
    const std::string sku = run().forced[place];
    run().forced.removeAt(place);
    // Noting it in the queue keeps ordinary packs out for the rest of this round. Other forced
    // packs stay in their list for later.
    run().available.add(sku);
    QueueOnMap(POPUP_NAME::PROMOTION, [sku] { OpenQueuedPack(sku); });
    SavePromoData();
    return true;
}

// A running pack that the player doesn't own yet gets a counter of 0 and so is due at the next
// check. Counters that exist keep their value.
void PromotionSystem::RegisterForPopups() {
    auto& counters = run().dic_PromoPacksMissionPacing;
    for (const auto& [sku, data] : Dic_PromoPacksUnlocked()) {
        if (!data->IsRunning()) {
            OnPackRanOut(sku);
        } else if (!counters.contains(sku) && !UserOwnedSkinOrWeapon(sku)) {
            counters.add(sku, 0);
        }
    }
}

void PromotionSystem::OnPackRanOut(const std::string& sku) {
    if (!PassSystem::IsOneOfDailyPassEndSeasonSkinPacks(sku)) return;
    UserDailyPassData& pass = PassSystem::DailyPassData();
    // In season 8 this passes only for the pack of season 7. Setting the field to -1 below makes
    // later calls stop here, so the skins are moved to the past ones once.
    if (pass.CurrentEndSeasonSkinPackSeason != pass.seasonId - 1) return;
    for (const std::string& skin : pass.LastSeasonPremiumPassSkin) {
        if (!pass.PastPremiumPassSkin.contains(skin)) pass.PastPremiumPassSkin.add(skin);
    }
    pass.CurrentEndSeasonSkinPackSeason = -1;
    PassSystem::SaveData(EventID::BATTLEPASS_DAILY);
}

/// What a popup asks of a pack beyond being in the shop.
bool PromotionSystem::MayPopUp(ConfigPromotionPacksRecord& pack) {
    const UserData& user = User();
    const PromotionPackType kind = pack.packType();
    if (!pack.triggerPopUp || pack.layer == 0 || OwnedThisPromo(pack.sku) ||
        Dic_PromoPacksUnlocked().at(pack.sku)->limitShow)
        return false;
    // This also holds for a pack without items, so such a pack doesn't pop up.
    if (UserOwnedSkinOrWeapon(pack.sku)) return false;
    if (kind == PromotionPackType::PIGGYBANK &&
        (!UnlockPiggyBank() || !CurrentPiggyBank()->CanPurchasePiggyBank(user.piggyBank_CurStep)))
        return false;
    // The end mission is exclusive: with missionExpire 20 the last fitting value is 19. A player
    // with purchases is refused "free" packs and one without is refused "paid" packs, while any
    // other word suits both.
    return user.battleCompleted.Max() < pack.missionExpire &&
           pack.userType != (user.purchasedCount > 0 ? "free" : "paid") &&
           user.newUserVersion >= pack.fromVersion;
}

/// It comes out of turn when it is nearly full, and when it is full.
void PromotionSystem::PacePiggyBank(const ConfigPromotionPacksRecord& pack, PromoPacksData& data,
                                    int& battles) {
    UserData& user = User();
    const Shared<ConfigPiggyBankRecord> piggy = CurrentPiggyBank();
    if (!piggy->CanShowPiggy(user.piggyBank_CurStep)) return;
    const List<int>& steps = piggy->ShowingSteps;
    const bool isFull = user.piggyBank_CurStep >= steps.last();
    // With steps 1, 4, 8 and 10 the bank comes out of turn at 8 and from 10 on. Only the full bank
    // sets the waiting flag, which sends later checks to the normal pacing. The list needs at
    // least two steps.
    if ((isFull || user.piggyBank_CurStep == steps[steps.size() - 2]) && !data.waitPacingMission) {
        data.waitPacingMission = isFull;
        data.pacingMission = 0;
        // The counter restarts once for each filling, so that pacing runs from the moment the bank
        // was full. ResetPiggyBank_Progress arms this again.
        if (isFull && !std::exchange(user.piggyBank_ResetPacingMissionWhenFull, true)) battles = 0;
    } else if (battles != 0 && !MatchesPacing(pack, battles)) {
        return;
    }
    run().available.insert(0, pack.sku);
}

void PromotionSystem::PacePack(ConfigPromotionPacksRecord& pack, PromoPacksData& data, int battles) {
    if (!MatchesPacing(pack, battles) || QSystem::instance()->state.playingSession < kFirstSessionWithRepeats)
        return;
    if (pack.packType() == PromotionPackType::SKIN_COMBO) {
        // A count of 0 would match every pacing, so a combo needs at least one battle.
        if (battles <= 0) return;
        data.waitPacingMission = false;
    }
    run().available.add(pack.sku);
}

void PromotionSystem::ShowPopUpPromotionPacks() {
    List<std::string>& queue = run().available;
    // The sort and the loop below read the table row of each sku, so skus without one must go
    // first.
    queue.removeWhere([](const std::string& sku) { return !PackOf(sku); });
    const auto place = [](const std::string& sku) {
        // The lower layer goes first and priority decides within it: layer 1 with priority 9 comes
        // before layer 2 with priority 1.
        return std::pair(PackOf(sku)->layer, PackOf(sku)->priorityPopUp);
    };
    queue.sort([&](const std::string& a, const std::string& b) { return place(a) < place(b); });

    List<int> layers;  // that have their popup
    for (const std::string& sku : queue) {
        if (layers.size() == QDefine::LIMIT_POPUP_PER_SESSION) break;
        const Pack pack = PackOf(sku);
        const bool mustBeInShop =
            contains(sku, "com.tessaline.promo.gundeal") || IsSeasonPassSkinPackSku(sku);
        // Each layer gets one popup, which goes to its first pack that passes. Room is asked for
        // only after this, so a skipped pack uses none up.
        if (layers.contains(pack->layer) || (mustBeInShop && !GetListPromoInShop().contains(pack))) continue;
        if (!MapGreetings::Take()) break;
        layers.add(pack->layer);
        // The sku is captured by value, because the popup may open after the queue has been
        // emptied.
        QueueOnMap(POPUP_NAME::PROMOTION, [sku] { OpenQueuedPack(sku); });
    }
    SavePromoData();
}

// Goes straight to the popup, without the lookup, the show-once flag and the map room that queued
// packs go through.
void PromotionSystem::ForceShowPopUp(const std::string& sku) {
    QueueOnMap(POPUP_NAME::PROMOTION, [sku] { OpenPackPopup(sku); });
    SavePromoData();
}

void PromotionSystem::CheckShowDoubleReward() {
    constexpr int kFirstMission = 3;
    const bool hasBonus = BasicPacksFirstPurchaseManager::IsActive(PriceType::PriceTypeGame) ||
                          BasicPacksFirstPurchaseManager::IsActive(PriceType::PriceTypePay);
    // Take() stands last because it uses up room on the map, which must happen only when all the
    // other conditions hold.
    if (!hasBonus || ShowBannerDoubleReward() ||
        QSystem::instance()->state.playingSession < kFirstSessionWithRepeats ||
        User().HighestMissionWonId() < kFirstMission || !GuiManager::CheckOnWorldMap() ||
        !MapGreetings::Take())
        return;
    // The saved flag is set when the popup is queued, so that another check doesn't queue a second
    // one.
    SetShowBannerDoubleReward(true);
    QueueOnMap(POPUP_NAME::DOUBLE_REWARD, [] {
        // A tutorial may have begun since the popup was queued. Then the turn is given back and
        // nothing is shown.
        if (!QuickTutorial::currentStream().empty()) return PopupController::Instance()->Pop(0);
        GUIManager::ShowView("Popup_DoubleRewardView");
    });
}

}  // namespace QProject
