/*
 * Lets the player open two community pages and pays gold once for each. A press starts a routine
 * that opens the link at the end of the frame, and the payment follows at once without waiting for
 * that routine. The two flags in the user data decide both whether gold is still due and whether
 * the rewarded mark is shown. UpdateStatus brings the screen in line with them, when it is enabled
 * and after each payment.
 */
#include "meta/older/events/social/SocialInteractiveController.h"

#include "core/definitions/EffectID.h"
#include "core/definitions/QDefine.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/device/Device.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "net/NetworkInfos.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void SocialInteractiveController::enabled() {
    constexpr int kTextReward = 102492;
    const std::string reward =
        format(QUtil::GetString(kTextReward), QDefine::SOCIAL_INTERACTIVE_GOLD_REWARDS);
    lbFacebookReward->setText(reward);
    lbDiscordReward->setText(reward);
    UpdateStatus();
}

// A button stays usable after its reward is paid, so the page can be visited again; only an empty
// address disables it.
void SocialInteractiveController::UpdateStatus() {
    goFacebookRewarded->setActive(User().IsReceiveFacebookReward);
    goDiscordRewarded->setActive(User().IsReceiveDiscordReward);
    // A page that doesn't exist pays nothing.
    goFacebookBtn->interactable = !NetworkInfos::FACEBOOK_FANPAGE().empty();
    goDiscordBtn->interactable = !NetworkInfos::DISCORD_FANPAGE().empty();
}

void SocialInteractiveController::OpenFacebookFanpage() {
    Open(NetworkInfos::FACEBOOK_FANPAGE());
    OnOpenFacebookFanpageSuccess();
}

void SocialInteractiveController::OpenDiscordFanpage() {
    Open(NetworkInfos::DISCORD_FANPAGE());
    OpenDiscordFanpageSuccess();
}

void SocialInteractiveController::Open(const std::string& address) {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    start(OpenLinkWithWaitingABit(address));
}

// The address is taken by value because the routine outlives the call that started it; a reference
// could dangle after the wait. An empty address opens nothing.
Routine SocialInteractiveController::OpenLinkWithWaitingABit(std::string address) {
    co_await endOfFrame();
    if (!address.empty()) device().open(address);
}

void SocialInteractiveController::OnOpenFacebookFanpageSuccess() {
    PayOnce(&UserData::IsReceiveFacebookReward, *goFacebookBtn);
}
void SocialInteractiveController::OpenDiscordFanpageSuccess() {
    PayOnce(&UserData::IsReceiveDiscordReward, *goDiscordBtn);
}

// The member pointer picks which flag is checked and set, so both pages share this path. A page
// already paid for returns before anything is changed or saved.
void SocialInteractiveController::PayOnce(bool UserData::*isPaid, const Button& link) {
    if (User().*isPaid) return;
    constexpr int kGold = QDefine::SOCIAL_INTERACTIVE_GOLD_REWARDS;
    constexpr bool kShownAtOnce = true;
    const OneSave save;
    // The flag is set before the gold is added, and the save follows both, so the saved game holds
    // the gold together with the mark that it was paid.
    User().*isPaid = true;
    QSystem::instance()->money.AddPayMoney(kGold, TradeFeature::SocialInteractive);
    QSystem::instance()->SaveGameLocal();
    RewardReceivedManager::AddGold(kGold, link.object().position(), kShownAtOnce);
    UpdateStatus();
}

void SocialInteractiveController::Close() {
    GuiManager::Hide(OlderController<SocialLinksController>());
}

DESCRIBE(SocialInteractiveController, Component) {
    FIELDS(goFacebookBtn, goDiscordBtn, goFacebookRewarded, goDiscordRewarded, lbFacebookReward,
           lbDiscordReward);
    OPERATIONS(OpenFacebookFanpage, OpenDiscordFanpage, Close);
}
DESCRIBE(SocialLinksController, GuiController) {}

}  // namespace QProject
