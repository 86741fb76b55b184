/*
 * Shows how a tier stands for the player, and lets it be claimed or the next one be bought with
 * gold. State is not kept here: SetStatus derives it from the pass data and the ladder, so
 * claiming and buying change the data first and then have the whole screen refreshed. The tier
 * must sit below a PassView, which supplies the event and the data.
 */
#include "meta/passes/screens/RaidPassRewardUI.h"

#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "data/economy/TradeOptions.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/offers/packs/OptionalWidgets.h"
#include "meta/passes/RewardPassElement.h"
#include "meta/passes/screens/PassView.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

PassView& RaidPassRewardUI::Screen() const {
    return *object().componentUpwards<PassView>();
}

void RaidPassRewardUI::SetStatus(const PassLadder& ladder, int place) {
    constexpr int kTextTier = 102242;
    using enum RewardStatus;
    const UserPassData& pass = Screen().Data();
    const auto& all = pass.list_ClaimedReward;
    // The list can be shorter than the ladder; a place past its end reads as a fresh entry.
    const auto claimed = place < all.size() ? all[place] : UserPassData::ClaimedTier();
    const bool isReached = tier.level <= pass.passTier;
    // What a reward only tells of is had with the pass itself.
    const bool isTold = tier.rewards[1].size() == 1 && tier.rewards[1][0].reward == "Description";
    // With the player at tier 3, tier 4 is locked and tier 2 can be claimed until it is marked as
    // claimed.
    rewards[0]->SetStatus(!isReached ? Locked : claimed.free ? Claimed : Available);
    rewards[1]->SetStatus(!isReached || !pass.HasPass() ? Locked
                          : claimed.premium || isTold   ? Claimed
                                                        : Available);
    // Past the last tier the highlight goes out if a loop reward takes over; without one the last
    // tier keeps it.
    const bool isPastAll = ladder.nextLevel == 0 && ladder.loopReward;
    SetShown(go_Highlight, tier.level == pass.passTier && !isPastAll);
    // At the top nextLevel is 0, so with levels counted from 1 no tier is offered for sale.
    SetShown(groupBuyNextTier, tier.level == ladder.nextLevel);
    SetTextOf(txt_TextTier, "+1 " + QUtil::GetString(kTextTier));
    SetTextOf(txt_TierPrice, std::to_string(tier.tierCost));
}

// --- Claiming ---------------------------------------------------------------------------------------------

void RaidPassRewardUI::Claim(int rewardIndex, const Vector3& from) {
    PassSystem::ClaimReward(Screen().eventId, tier.level, rewardIndex, from);
    Screen().RefreshData();
    // After the refresh, so the offer opens over a tier already shown as claimed. Which screen it
    // opens is up to the pass: the daily one shows the tier's detail instead of the purchase.
    if (tier.triggerOffer && !Screen().Data().HasPass()) Screen().OfferPass(tier.level);
}

void RaidPassRewardUI::OnButtonDetail() {
    if (tier.rewards[1].first().reward != "Skin" && !Screen().Data().HasPass())
        Screen().ShowDetail(tier.level);
}

// --- Buying a tier ----------------------------------------------------------------------------------------

void RaidPassRewardUI::OnClickBuyNextTier() {
    constexpr int kTextConfirm = 3005, kTextBuyTier = 102267;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // The tier may be destroyed while the question is open; then a yes just closes the box.
    const Handle<RaidPassRewardUI> row = this;
    QMessageBox::Show(
        QMessageType::Question, QUtil::GetString(kTextConfirm), QUtil::GetString(kTextBuyTier),
        [row] { row ? row->BuyTier() : QMessageBox::Hide(); }, QMessageBox::Hide);
}

/// A second press finds it bought.
void RaidPassRewardUI::BuyTier() {
    QMessageBox::Hide();
    // SetStatus turns this group off once the tier is no longer the next one, which is what stops
    // a second purchase.
    if (!groupBuyNextTier->isActiveSelf()) return;
    {
        // Its scope holds the payment and the tier together, and ends before the refresh.
        OneSave save;
        QSystem& system = *QSystem::instance();
        // Spending is adding a negative sum: a cost of 50 adds -50.
        system.money.AddPayMoney(-tier.tierCost, TradeFeature::BuyTier,
                                 {.itemId = std::to_string(tier.level), .contentIdLevel = User().GunLevel()});
        // The payment reports success through this flag, and without it no tier is given. Taking
        // it also resets it, so the next purchase cannot read an old success.
        if (!std::exchange(system.features.isSpentGoldSuccess, false)) return;
        PassSystem::BuyRaidPassTier(Screen().eventId);
    }
    Screen().RefreshData();
}

DESCRIBE(RaidPassRewardUI, PassRewardUI) {
    FIELDS(go_Highlight, groupBuyNextTier, txt_TextTier, txt_TierPrice);
    OPERATIONS(OnClickBuyNextTier, OnButtonDetail);
}

}  // namespace QProject
