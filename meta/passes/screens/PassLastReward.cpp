/*
 * Shows the reward that can be earned again after the last tier, and claims it. Setup keeps the
 * ladder's loop reward and top level, writes the fixed texts and calls UpdateInfo, which fills in
 * progress and claim state. A claim changes the raid pass data and saves the game locally; after
 * that the PassView above is told to refresh.
 */
#include "meta/passes/screens/PassLastReward.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/passes/ConfigRaidPass.h"
#include "core/system/QSystem.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/screens/PassView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/rewards/ItemDisplay.h"

namespace QProject {

namespace {

constexpr const char* BUTTON_CLAIM_GREEN = "btn_green";
constexpr const char* BUTTON_CLAIM_GRAY = "btn_gray";

/// As cells name it; the table's letter case is free.
std::string KindOf(const ConfigPassLoopRewardRecord& reward) {
    // Returns the spelling of this list, so that Setup can compare with ==: "BOX" in the table
    // gives "Box", and a word that isn't listed gives an empty string.
    for (const char* kind : {"Cash", "Gold", "Box"}) {
        if (equalsIgnoringCase(reward.Reward, kind)) return kind;
    }
    return {};
}

}  // namespace

void PassLastReward::Setup(const PassLadder& ladder, EventID eventId) {
    constexpr int kTextRule = 102268;
    eventID = eventId;
    lastTier = ladder.top;
    configLastReward = ladder.loopReward;
    // The ladder must carry a loopReward, as it is dereferenced from here on.
    const ConfigPassLoopRewardRecord& reward = *configLastReward;
    const std::string kind = KindOf(reward);
    std::string name = kind;
    if (kind == "Box") {
        const auto box = Tables().configBoxDetail()->GetRecordById(reward.ItemID);
        name = box ? ResourceStringController::GetLocalizedString(box->boxName, box->boxName) : "";
    }
    img_RewardItem->SetItem(kind, reward.Value, kind == "Box" ? std::to_string(reward.ItemID) : "");
    txt_Description->setText(
        format(QUtil::GetString(kTextRule), lastTier, name, reward.rewardLimit, reward.exp));
    UpdateInfo();
}

bool PassLastReward::IsRunning() const {
    // configLastReward is tested first, which lets CanClaim dereference it once IsRunning is true.
    return configLastReward && eventID == EventID::BATTLEPASS_RAIDBOSS &&
           PassSystem::RaidPassData().passTier >= lastTier;
}

bool PassLastReward::CanClaim() const {
    return IsRunning() && PassSystem::RaidPassData().DueLoopRewards(*configLastReward) > 0;
}

void PassLastReward::UpdateInfo() {
    if (!configLastReward) return;
    const UserPassData& pass = PassSystem::RaidPassData();
    // Until the loop reward runs, both counts show as 0, whatever the raid pass holds.
    const int exp = IsRunning() ? pass.currentEXP : 0,
              claimed = IsRunning() ? pass.lastRewardClaimedCount : 0;
    btn_Claim->interactable = CanClaim();
    img_BtnClaim->setSprite(GUIManager::GetSpriteBase(CanClaim() ? BUTTON_CLAIM_GREEN : BUTTON_CLAIM_GRAY));
    txt_CurrentEXP->setText(format("{0}/{1}", exp, configLastReward->exp));
    // With 50 EXP and a reward that takes 200, the bar is filled to 0.25.
    rect_Img_ProgressValue->setFillAmount(float(exp) / float(configLastReward->exp));
    txt_LimitReward->setText(format("{0}/{1}", claimed, configLastReward->rewardLimit));
    go_HighLight->setActive(IsRunning());
}

void PassLastReward::OnClaimReward() {
    // Asked again at the press, because the button's state dates from the last UpdateInfo.
    if (CanClaim()) {
        OneSave save;
        const ConfigPassLoopRewardRecord& reward = *configLastReward;
        PassSystem::RaidPassData().ClaimLoopReward(reward.Reward, reward.Value, reward.ItemID, reward.exp);
        QSystem::instance()->SaveGameLocal();
    }
    // Runs even when nothing was claimed, and needs a PassView above this object.
    object().componentUpwards<PassView>()->RefreshData();
}

DESCRIBE(PassLastReward, Component) {
    FIELDS(btn_Claim, img_BtnClaim, img_RewardItem, rect_Img_ProgressValue, txt_CurrentEXP, txt_LimitReward,
           txt_Description, go_HighLight);
    OPERATIONS(OnClaimReward);
}

}  // namespace QProject
