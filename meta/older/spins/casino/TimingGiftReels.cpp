/*
 * Builds the casino's reels from the config tables and turns a button press into a drawn, recorded
 * and saved prize. Each button checks its own condition, then Draw picks a row by weight and
 * SetSpin records the prize as owed, counts the spin, saves and starts the reel. The row is
 * settled before gold is charged or an ad is shown, so the motion afterwards only has to reach a
 * known cell. The panel number indexes the strips, prices and daily counters alike, and curPinItem
 * must be filled before a button is used.
 */
#include "meta/older/spins/casino/TimingGiftReels.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/AdFreeOffer.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/older/spins/casino/ControlTimingGiftItem.h"
#include "meta/older/spins/casino/TimingGiftDay.h"
#include "services/ads/AdsController.h"
#include "services/analytics/TrackingManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

constexpr int kTextVideoFailed = 5065;
constexpr int kRepeatedCells = 3;  ///< at a strip's end, so that it can begin again unseen

struct GiftKind {
    std::string_view name;
    ItemType type;
    eTypeLuckyGift noted;  ///< for an ad during which the game ends
};

/// None for boosts that the game has no more: no spin stops there.
const GiftKind* KindOf(const ConfigTGItemData& row) {
    using enum ItemType;
    using enum eTypeLuckyGift;
    static constexpr GiftKind kKinds[] = {{"AddGameMoney", CASH, GameMoney},
                                          {"AddPayMoney", GOLD, PayMoney},
                                          {"AddGrenades", CONSUM_GRENADE, Consumable_FragGrenade},
                                          {"AddAidKit", CONSUM_PAINKILLER, Consumable_Painkiller}};
    const GiftKind* kind = std::ranges::find(kKinds, row.giftType, &GiftKind::name);
    return kind == std::end(kKinds) ? nullptr : kind;
}

/// What a cell with such a gift gives.
LiveReward GiftOf(const ConfigTGItemData& row) {
    // The row must have a known kind, since the result of KindOf is used unchecked. Rows chosen by
    // Draw do, because the others weigh zero there.
    return {.Type = KindOf(row)->type, .Amount = row.amount, .Source = TradeFeature::Casino};
}

SEGMENT_ID AdPlaceOf(int panel) {
    // Relies on the reels' ad places following one another in SEGMENT_ID: panel 2 maps to SPIN_1 +
    // 2.
    return SEGMENT_ID(int(SEGMENT_ID::SPIN_1) + panel);
}

}  // namespace

// --- The strips -------------------------------------------------------------------------------------------

void TimingGiftReels::enabled() {
    // The strips are built once and kept, so showing the screen again adds no further cells.
    if (curPinItem.empty()) InitAllItems();
    HasVideoSession = true;
    for (int i = 0; i < labelCost.size(); ++i) labelCost[i]->setText(toText(TGConst::cost.at(i)));
}

void TimingGiftReels::InitAllItems() {
    curPinItem.clear();
    for (int panel = 0; panel < itemsPos.size(); ++panel) {
        // This entry must exist before the rows are added, because AddItemToTimingGift looks up
        // curPinItem[panel].
        curPinItem.add({});
        SpinItem& reel = curPinItem.last();
        reel.configItems = Tables().configTGItem()->GetAllItemOfSpin(panel);
        for (const auto& row : reel.configItems) AddItemToTimingGift(panel, *row);
        // Counts the real rows without the repeats added next: 8 rows give 11 cells, but nOfItems
        // stays 8. The repeats copy the first three rows, so a reel needs at least that many.
        reel.nOfItems = reel.configItems.size();
        for (int i = 0; i < kRepeatedCells; ++i) AddItemToTimingGift(panel, *reel.configItems[i]);
    }
}

void TimingGiftReels::AddItemToTimingGift(int panel, const ConfigTGItemData& row) {
    List<Handle<ControlTimingGiftItem>>& cells = curPinItem[panel].giftItems;
    const auto made = world().copy(cell, itemsPos[panel]->object())->component<ControlTimingGiftItem>();
    // The size of the list is the new cell's index, so the cell may join the list only after this.
    // With a height of 115 the offsets are -57.5, -172.5 and so on.
    made->object().box()->setAnchor(Anchor::Top, {0, -cellHeight * (float(cells.size()) + 0.5f)});
    made->SetDataView(row);
    cells.add(made);
}

void TimingGiftReels::ResetSpinPosition() {
    for (const Handle<Box>& strip : itemsPos) strip->setAnchoredY(0);
}

bool TimingGiftReels::isSpinning() const {
    return std::ranges::any_of(curPinItem, &SpinItem::isActive);
}

// --- The buttons ------------------------------------------------------------------------------------------

int TimingGiftReels::Draw(int panel, TGSpinType type) const {
    using Row = ConfigTGItemData;
    // A reel's first spin of the day uses the Rate0 columns, later ones Rate1. SetSpin raises this
    // counter, so the draw has to come before it. Ad spins share the free rates.
    const bool isFirst = TimingGiftDay::Today().spins[panel] == 0;
    const auto rate = type == TGSpinType::Gold ? (isFirst ? &Row::goldSpinRate0 : &Row::goldSpinRate1)
                                               : (isFirst ? &Row::freeSpinRate0 : &Row::freeSpinRate1);
    const auto& rows = curPinItem[panel].configItems;
    const int drawn = sharedRandom().weighted(
        rows, [&](const Shared<Row>& row) { return KindOf(*row) ? row.get()->*rate : 0.0f; });
    if (drawn >= 0) return drawn;
    // When no row that can be given has a rate above zero, those rows all get the same chance
    // instead.
    return sharedRandom().weighted(rows, [](const Shared<Row>& row) { return KindOf(*row) ? 1 : 0; });
}

void TimingGiftReels::FreeSpinClick(int panel) {
    TimingGiftDay& today = TimingGiftDay::Today();
    if (curPinItem[panel].isActive || today.SecondsToFreeSpin(panel) > 0) return;
    const int target = Draw(panel, TGSpinType::Free);
    if (target < 0) return;
    currentSpintType = TGSpinType::Free;
    TrackingManager::StartSpining(panel, TrackingManager::SpinningCost::FREE);
    SoundManager::PlayAudio2D(EffectID::Spin);
    const OneSave oneSave;
    today.SetFreeSpin(panel);
    SetSpin(panel, target);
}

void TimingGiftReels::GoldSpinClick(int panel) {
    if (curPinItem[panel].isActive) return;
    currentSpintType = TGSpinType::Gold;
    TrackingManager::StartSpining(panel, TrackingManager::SpinningCost::GOLD);
    SoundManager::PlayAudio2D(EffectID::Spin);
    SetGoldSpin(panel);
}

void TimingGiftReels::SetGoldSpin(int panel) {
    const int target = Draw(panel, TGSpinType::Gold);
    if (target < 0) return;
    const int price = TGConst::cost.at(panel);
    // Read before the payment changes the balance: with 50 in hand and a price of 30, a check
    // afterwards would see 20 and refuse a spin already paid for.
    const bool isAffordable = User().payMoney >= price;
    const OneSave oneSave;
    QSystem::instance()->money.AddPayMoney(-price, TradeFeature::Casino);  // or offers to buy what is missing
    if (isAffordable) SetSpin(panel, target);
}

void TimingGiftReels::VideoSpinclick(int panel) {
    if (curPinItem[panel].isActive) return;
    currentSpintType = TGSpinType::Ads;
    TrackingManager::StartSpining(panel, TrackingManager::SpinningCost::VIDEO);
    ClickSpinVideo(panel);
}

void TimingGiftReels::ClickSpinVideo(int panel) {
    QSystem& system = *QSystem::instance();
    const bool needsVideo = system.isNetworkAvailable() && !system.adFree.IsSubscriptionAdsOffer();
    if (needsVideo && !AdsController::IsRewardedVideoAvailable(AdPlaceOf(panel)))
        return OnAdsOpenHandle(false);
    // Drawn before the ad, because the ad is handed the kind and amount to note, and the same
    // target must be shown by the reel later.
    const int target = Draw(panel, TGSpinType::Ads);
    if (target < 0) return;
    const ConfigTGItemData& row = *curPinItem[panel].configItems[target];
    const LiveReward gift = GiftOf(row);
    AdsController::WatchForReward(AdPlaceOf(panel), AdReward{KindOf(row)->noted, row.amount},
                                  [reels = Handle<TimingGiftReels>(this), gift, panel, target] {
                                      // The screen may be gone when the ad ends. A living reel
                                      // takes the normal way through SetSpin; otherwise the copied
                                      // gift is granted and saved right here, so the prize is
                                      // given by one path or the other.
                                      if (reels) return reels->OnVideoWatched(panel, target);
                                      const OneSave oneSave;
                                      gift.Grant();
                                      QSystem::instance()->SaveGameLocal();
                                  });
}

void TimingGiftReels::OnVideoWatched(int panel, int target) {
    OnAdsOpenHandle(true);
    SetSpin(panel, target);
}

void TimingGiftReels::OnAdsOpenHandle(bool isSuccess) {
    HasVideoSession = isRunVideoSpin = isSuccess;
    if (isSuccess) return;
    QMessageBox::Show(QMessageType::Information, "information", QUtil::GetString(kTextVideoFailed),
                      QMessageBox::Hide);
}

void TimingGiftReels::SetSpin(int panel, int target) {
    const OneSave oneSave;
    TimingGiftDay& today = TimingGiftDay::Today();
    // The prize, the count and both saves come before Start, so leaving the screen while the reel
    // turns can't cost the player the prize.
    GiftOf(*curPinItem[panel].configItems[target]).Owe();
    ++today.spins[panel];
    TimingGiftDay::Save();
    QSystem::instance()->SaveGameLocal();
    Start(panel, target);
}

}  // namespace QProject
