/*
 * Shows one reward of the fund and pays it out. Setup keeps the data and writes the parts that
 * stay the same, while CheckItemStatus asks GrowthFundSystem how the reward stands and switches
 * buttons and backgrounds to match. Setup doesn't show that state itself, so its caller has to
 * follow it with CheckItemStatus.
 */
#include "meta/shop/cells/ShopBankItemFundContent.h"

#include <utility>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/offers/GrowthFundSystem.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

void ShopBankItemFundContent::Setup(ShopBankItemFundContentData data) {
    currentData = std::move(data);
    txt_RewardAmount->setText(QUtil::FormatNumberWithComma(currentData.rewardAmount));
    img_Reward->box().setAnchoredY(currentData.imgPosY);
    redNoti->SetNotiContext<DefaultNotifier>();  // it stands on the claim button
    // Called by hand because the object may have been enabled before it had data, when there was
    // no picture name to load.
    enabled();
}

void ShopBankItemFundContent::enabled() {
    if (!currentData.imgReward.empty())
        img_Reward->setSprite(GUIManager::GetSpriteRGBA(currentData.imgReward));
}

void ShopBankItemFundContent::CheckItemStatus() {
    constexpr int kTextMission = 101681;
    const bool isBought = GrowthFundSystem::purchased_growthfund;
    const bool isClaimed = isBought && GrowthFundSystem::HasClaimThisId(currentData.id);
    // Without the purchase both flags are false, so the reward looks locked however far the player
    // is. Once bought, a reached mission is due until it is claimed, and so just one of the three
    // states holds.
    const bool isDue = isBought && !isClaimed && GrowthFundSystem::HasReachedThisMission(currentData.mission);
    txt_MissionLocked->setText(currentData.desc.empty()
                                   ? format("{0} {1}", QUtil::GetString(kTextMission), currentData.mission)
                                   : QUtil::GetString(parseOr(currentData.desc, 0)));
    go_Btn_Lock->setActive(!isClaimed && !isDue);
    go_Btn_Claim->setActive(isDue);
    go_Btn_Claim_Secondary->setActive(isDue);
    go_Btn_Claimed->setActive(isClaimed);
    go_imgBG_Claimed->setActive(isClaimed);
    go_imgBG_Normal->setActive(!isClaimed);
}

void ShopBankItemFundContent::OnClaimReward() {
    // A refusal leaves before the sound and the gold, so a second click on a claimed reward pays
    // nothing if the fund turns it down.
    if (!GrowthFundSystem::OnClaimReward(currentData.id)) return;
    SoundManager::PlayAudio2D(EffectID::N_Claim_Quest);
    CheckItemStatus();
    RewardReceivedManager::AddGold(currentData.rewardAmount, object().position(), true);
}

DESCRIBE(ShopBankItemFundContent, Component) {
    FIELDS(go_Btn_Lock, go_Btn_Claim, go_Btn_Claim_Secondary, go_Btn_Claimed, go_imgBG_Normal,
           go_imgBG_Claimed, txt_MissionLocked, txt_RewardAmount, img_Reward, redNoti);
    OPERATIONS(OnClaimReward);
}

}  // namespace QProject
