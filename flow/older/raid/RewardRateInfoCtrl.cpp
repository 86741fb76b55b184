/*
 * Fills one cell of the reward table, as a box with its chance or as a gift with its amount.
 */
#include "flow/older/raid/RewardRateInfoCtrl.h"

#include "config/raidboss/ConfigRaidboss.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/widgets/QImage.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

void RewardRateInfoCtrl::Show(const RaidbossRewardRecord& reward) {
    constexpr float kScale = 0.45f;
    object().setActive(true);
    // One of the two labels is always emptied, because a cell is used again for other bosses and
    // would keep its old text.
    const bool isBox = reward.boxType != RaidBossGachaBox::None;
    rateLb->setText(isBox ? format("{0}%", reward.rate) : std::string());
    giftLb->setText(isBox ? std::string() : format("{0} {1}", reward.amount, reward.gift));
    icon->SetSpriteName(isBox ? RaidBossController::GetBoxSpriteName(reward.boxType).boxclose : reward.gift);
    // Fitted to the new sprite first; the scale then shrinks that size to 0.45.
    icon->fitToPicture();
    icon->object().setLocalScale(Vector3::one() * kScale);
}

DESCRIBE(RewardRateInfoCtrl, Component) {
    FIELDS(rateLb, giftLb, icon);
}

}  // namespace QProject
