/*
 * Builds the last part of a pass tutorial as steps: wait for the screen, scroll through the tiers,
 * point at the first reward and then at the way back. The tiers come from a function that is asked
 * anew at each step, because the screen doesn't exist yet when the chain is built. Both helpers
 * lock something while they run and release it at their end.
 */
#include "flow/unlock/PassIntroduction.h"

#include "core/components/IntroductoryScroll.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "meta/passes/RewardPassElement.h"
#include "meta/passes/screens/PassRewardUI.h"
#include "meta/passes/screens/PassTrack.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/navigation/View.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

/// Nobody touches the screen while it moves by itself.
Task<> ShowAllTiers(Handle<PassTrack> tiers, float untilScroll) {
    constexpr float kAfterScroll = 0.5f;
    // Locks the whole view that holds the list, not just the list.
    const Handle<CanvasGroup> screen = tiers->object().componentUpwards<View>()->CanvasGroup();
    screen->interactable = false;
    co_await seconds(untilScroll);
    const Handle<IntroductoryScroll> scroll = tiers->scrollTutorial;
    scroll->SetScrollTutorial();
    while (scroll->Moving) co_await nextFrame();
    screen->interactable = true;
    BlockRayCast::Block(kAfterScroll);
}

/// The list is held still meanwhile.
Task<> PointAtFirstReward(Handle<PassTrack> tiers) {
    const Handle<RewardPassElement> reward = tiers->rewards.first()->rewards.first();
    // With nothing to claim the hand is skipped, and the chain goes on with its tracking and the
    // way back.
    if (!reward->CanClaim()) co_return;
    const Handle<QV2TutorialNode> node = QV2TutorialNode::On(reward->BtnClaim->object());
    node->offsetMaskSize = {130, 30};
    node->offsetBorder = {20, 20};
    node->offsetRectHandPosition = {0, -10, 0};
    // A scrolling list would carry the button away from under its mask.
    tiers->scrollView->setEnabled(false);
    const Steps pointing = QuickTutorial::ShowNode(node, Anchor::Bottom, 0, 0, false);
    co_await pointing.play();
    // The screen may have closed while the hand was waiting for the player, so the handle is
    // tested again.
    if (tiers) tiers->scrollView->setEnabled(true);
}

}  // namespace

Steps IntroducePassRewards(std::function<Handle<PassTrack>()> tiers, const std::string& location,
                           float untilScroll) {
    constexpr float kWhileItOpens = 1.5f;
    // Also waits for the rewards to be filled in, because PointAtFirstReward takes the first one
    // without a test.
    const auto isOpen = [tiers] { return tiers() && !tiers()->rewards.empty(); };
    Steps chain;
    chain.call([] { BlockRayCast::Block(kWhileItOpens); }).wait(until(isOpen));
    chain.run([tiers, untilScroll] { return ShowAllTiers(tiers(), untilScroll); });
    chain.run([tiers] { return PointAtFirstReward(tiers()); }).add(QuickTutorial::TrackData(5, location));
    return chain.call([] {
        if (const auto bar = TopPersistentHUD::Instance()) bar->TriggerTutorialBackWM();
    });
}

}  // namespace QProject
