/*
 * Keeps drawn box rewards in a stored list until they are claimed, and pays them out. Open in the
 * controller adds them through AddCache; SetReward notes which are on show; ClaimReward and
 * ClaimAllOf pay those. A reward is paid only if RemoveCache still finds it, so the stored list
 * decides what is owed, not the screen.
 */
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Stored.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/gachabox/ELO_GachaBoxView.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/offers/PackGun.h"

namespace QProject {

/// A row of the event's table as it is stored: its kind and rarity too, which the table works out.
struct CachedGachaReward : ConfigELOGachaBoxDetailRecord {};
// RewardType must be stored beside strRewardType: Open may set it to a skin or a gun on a drawn
// copy without touching the text, which could then no longer tell the kind.
DESCRIBE(CachedGachaReward) {
    FIELDS(ID, strRarity, strRewardType, RewardAmount, RewardID, ImageScale, Rarity, RewardType);
}

namespace {

using Boxes = ELOGachaBoxController;
using Row = ConfigELOGachaBoxDetailRecord;

// Rewards waiting to be claimed are stored under this name and would not be found under another.
constexpr StoredRecord<List<CachedGachaReward>> _cachedRewards{"elo_gacha_box_cached_rewards"};

// Compares what would be given, not looks. Two equal draws match each other, which does no harm,
// as removing either leaves one.
bool IsSame(const Row& one, const Row& other) {
    return one.ID == other.ID && one.RewardType == other.RewardType && one.RewardID == other.RewardID &&
           one.RewardAmount == other.RewardAmount;
}

/// Of a reward that is shown by itself.
std::string PictureOf(const Row& reward) {
    switch (reward.RewardType) {
        case ItemType::WEAPON:
        case ItemType::WEAPON_SKIN:
            return reward.RewardID;
        case ItemType::GOLD:
            return "Icon_Gold2";
        case ItemType::CASH:
            return "Icon_Money0";
        case ItemType::CARD:
            return QUtil::GetCardInfoImage(readEnum(reward.RewardID, CardRarity::Common));
        case ItemType::GACHABOX:
            // Reading the name and writing it again turns an unknown box into BOX_NONE.
            return "BOX_" + enumName(readEnum(reward.RewardID, BoxType::NONE));
        case ItemType::HIJACK_TICKET:
            return "ticket_hijack";
        case ItemType::RAIDBOSS_TICKET:
            return "ticket_raidBoss";
        case ItemType::LUCKY_SPINNER_TICKET:
            return "ticket_luckySpinner";
        default:
            return {};
    }
}

/// On the event's screen; money flies from there.
Vector3 PlaceOfBox() {
    const Handle<ELO_GachaBoxView> screen = ELO_GachaBoxView::Instance();
    return screen ? screen->imgBoxCenter->object().position() : Vector3();
}

}  // namespace

void Boxes::SetReward(const Reward& reward) {
    shown() = {reward, PictureOf(*reward), {}};
}

// Either CurReward or the list is set, never both; a null CurReward tells the box's animation that
// there are several. A list of one counts as single.
void Boxes::SetReward(const Rewards& rewards) {
    if (rewards.size() == 1) return SetReward(rewards.first());
    shown() = {nullptr, "", rewards};
}

int Boxes::AmountOf(const Row& reward) {
    // Cash is scaled when it is asked for. The stored row keeps the table's amount, which IsSame
    // needs for its comparison.
    return reward.RewardType == ItemType::CASH ? IntExtensions::ScaleByProgress(reward.RewardAmount)
                                               : reward.RewardAmount;
}

// --- The cache --------------------------------------------------------------------------------------------

Boxes::Rewards Boxes::CachedRewards() {
    Rewards rewards;
    // Clones, so that a caller's changes do not reach the stored rows.
    for (const CachedGachaReward& each : *_cachedRewards) rewards.add(each.Clone());
    return rewards;
}

void Boxes::AddCache(const Rewards& rewards) {
    for (const Reward& reward : rewards) _cachedRewards->add({*reward});
    _cachedRewards.Save();
}

bool Boxes::RemoveCache(const Row& reward) {
    // Takes out the first match only: of two equal rewards, one stays owed. False means that
    // nothing was left to pay.
    const int place = _cachedRewards->findIndex([&](const Row& each) { return IsSame(each, reward); });
    if (place < 0) return false;
    _cachedRewards->removeAt(place);
    _cachedRewards.Save();
    return true;
}

void Boxes::ClearCache() {
    _cachedRewards.Set({});
}

// --- Taking them ------------------------------------------------------------------------------------------

LiveReward Boxes::GoodsOf(const Row& reward) {
    return {EventID::EVENT_GACHA_BOX, reward.RewardType, reward.RewardID, AmountOf(reward)};
}

bool Boxes::Claim(const Row& reward) {
    // Lives until the return and so spans the removal, the gift and the event's save.
    const OneSave oneSave;
    if (!RemoveCache(reward)) return false;
    GoodsOf(reward).Give();
    EventLiveOpsController::Save();
    return true;
}

void Boxes::ClaimReward() {
    const Reward reward = shown().CurReward;
    if (!reward) return;
    // Taken before Claim, so that what is shown does not depend on what the gift changes.
    const LiveReward given = GoodsOf(*reward).AsGiven();
    if (Claim(*reward) && !IsGunOrSkin(given.Type)) given.Show(PlaceOfBox());
}

// Pays all shown rewards of one kind as a single sum: gold of 100 and 50 arrives as 150. No
// RewardID is carried over, so it suits kinds that differ only in amount.
void Boxes::ClaimAllOf(ItemType kind) {
    const OneSave oneSave;
    LiveReward total{.Event = EventID::EVENT_GACHA_BOX, .Type = kind};
    for (const Reward& reward : shown().CurRewardsX10) {
        // The kind is tested first, since RemoveCache would otherwise strike out rewards of other
        // kinds unpaid.
        if (reward->RewardType == kind && RemoveCache(*reward)) total.Amount += AmountOf(*reward);
    }
    if (total.Amount <= 0) return;
    total.Grant(PlaceOfBox());
    EventLiveOpsController::Save();
}

}  // namespace QProject
