/*
 * Shows the next tier of a pass with its rewards and progress, and gives those rewards out when a
 * step completes the tier. ShowTier falls back to the highest tier once no next one exists and
 * notes this in `isComplete`, which IsRunning reads. Take lets the base class carry out the step,
 * then claims the tier, gives its rewards and saves.
 */
#include <algorithm>

#include "config/ConfigManager.h"
#include "config/passes/ConfigSeasonPass.h"
#include "core/system/QSystem.h"
#include "data/OneSave.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/map/TierIcon.h"
#include "ui/widgets/rewards/ItemDisplay.h"

namespace QProject {

namespace {
Shared<ConfigSeasonPassRecord> NextTier() {
    return Tables().configHeadShotMaster()->GetConfigNextTier(EventID::BATTLEPASS_HEADSHOT_MASTER);
}
}  // namespace

UserTimedPassData& HeadShotMasterIcon::Pass() const {
    return PassSystem::HeadShotMasterData();
}

/// The last tier ends the season, too.
bool HeadShotMasterIcon::IsRunning() const {
    // After the last tier the icon still stays until the progress animation is over.
    return TierIcon::IsRunning() && (IsRunAnimExp() || !isComplete);
}

// --- Showing ----------------------------------------------------------------------------------------------

void HeadShotMasterIcon::ShowTier() {
    const auto next = NextTier();
    const auto tier = next ? next : Tables().configHeadShotMaster()->GetConfigHighestTier();
    isComplete = !next;
    goDone->setActive(false);
    txt_tier->setText(std::to_string(tier->level));
    itemDisplay->SetItems(tier->listFreeRewards, {}, false, nullptr);
    // Without a next tier both numbers are the tier's own, so the bar stands full, as in 500/500.
    ShowEXP(float(next ? Pass().currentEXP : tier->exp), tier->exp);
}

void HeadShotMasterIcon::ShowEXP(float exp, int needed) {
    txt_tier_progress->setText(format("{0}/{1}", int(exp), needed));
    // 30 of 120 gives a quarter of the full width, and anything above the need stays at full
    // width. `needed` must not be 0.
    img_tier_progress->setWidth(progressValue_Width_Max * std::clamp(exp / float(needed), 0.0f, 1.0f));
}

// --- Rewards ----------------------------------------------------------------------------------------------

void HeadShotMasterIcon::Take(const Step& step) {
    constexpr float kStampSize = 10, kSeconds = 0.4f;
    UserHeadShotMasterData& pass = PassSystem::HeadShotMasterData();
    // Read before the base class takes the step, since NextTier may name a later tier afterwards.
    // A partial step leaves it null and gives nothing.
    const auto tier = step.IsWhole() ? NextTier() : nullptr;
    const OneSave oneSave;
    TierIcon::Take(step);
    // The tier must really have been reached, and one already claimed isn't paid again.
    if (!tier || pass.passTier < tier->level || pass.IsClaimReward(tier->level)) return;
    pass.ClaimReward(tier->level);
    for (const RaidPassReward& reward : tier->listFreeRewards)
        PassSystem::GivePassReward(reward.reward, reward.value, reward.itemid,
                                   itemDisplay->object().position());
    // Saved after the rewards are given, so the claim and what it brought are stored together.
    pass.SaveDataPass();
    QSystem::instance()->SaveGameLocal();
    goDone->setActive(true);
    // The stamp starts at ten times its size and shrinks to 1 in 0.4 seconds.
    goDone->setLocalScale({kStampSize, kStampSize, kStampSize});
    tweenScale(goDone, 1, kSeconds);
}

DESCRIBE(HeadShotMasterIcon, TierIcon) {
    FIELDS(img_tier_progress, txt_tier_progress, txt_tier, itemDisplay, goDone, progressValue_Width_Max);
}

}  // namespace QProject
