/*
 * Builds the row of tiers, draws the player's progress along it and scrolls to the tier that
 * matters. SetTiers comes first, since progress is measured by the first tier's width and the
 * target is sought among the tiers made there.
 */
#include "meta/passes/screens/PassTrack.h"

#include <algorithm>

#include "core/components/IntroductoryScroll.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "meta/passes/screens/PassRewardUI.h"

namespace QProject {

void PassTrack::SetTiers(const List<PassTier>& tiers) {
    for (const Handle<PassRewardUI>& old : rewards) destroy(old->object());
    rewards.clear();
    scrollTutorial->ListItem.clear();
    // Tiers go right behind the bar: with the bar at 2 they get 3, 4 and so on, ahead of what
    // follows it.
    const int first = progressBar->object().siblingIndex() + 1;
    for (int i = 0; i < tiers.size(); ++i) {
        const Handle<SceneObject> made = world().copy(rewardPrefab, scrollView->content->object());
        made->setSiblingIndex(first + i);
        const auto tier = rewards.add(made->component<PassRewardUI>());
        tier->SetData(tiers[i], i == 0 || i == tiers.size() - 1);
        scrollTutorial->ListItem.add(made);
    }
    scrollTutorial->ScrollRectRef = scrollView;
    // ShowProgress and the scrolling read widths and positions, which must be settled by then.
    scrollView->content->layOutNow();
}

void PassTrack::ShowProgress(float tiers) {
    const float width = rewards.first()->object().box()->width();
    // With tiers 200 wide, 1 gives 100 and 2.5 gives 400; 0.2 would be negative and becomes 0.
    progressBar->setWidth(std::clamp((tiers - 0.5f) * width, 0.0f, dash->width()));
}

Handle<PassRewardUI> PassTrack::Target(int currentLevel) const {
    const auto canClaim = [](const auto& tier) { return tier->CanClaimOneOfRewards(); };
    if (const auto* claimable = rewards.find(canClaim)) return *claimable;
    const auto* own = rewards.find([=](const auto& tier) { return tier->GetLevel() == currentLevel; });
    return own ? *own : nullptr;
}

void PassTrack::ScrollToClaimableOrCurrentReward(int currentLevel) {
    constexpr float kSeconds = 0.2f;
    if (std::exchange(forceNoScroll, false)) return;
    const Handle<PassRewardUI> target = Target(currentLevel);
    const Handle<Box> content = scrollView->content;
    const float window = scrollView->viewport->width();
    const float place = target ? target->object().localPosition().x : content->width();
    // Centres the target without going past the ends: window 1000, content 3000 and place 1200
    // give -700, while place 100 would give 400 and stays at 0. The inner min keeps the bounds in
    // order when the content is narrower than the window.
    const float x = std::clamp(window / 2 - place, std::min(window - content->width(), 0.0f), 0.0f);
    scrollView->stopMovement();
    scrolling.stop();
    if (std::exchange(wasPlaced, true)) {
        scrolling = tweenAnchored(content, {x, kSame}, kSeconds);
    } else {
        content->setAnchoredX(x);
    }
}

DESCRIBE(PassTrack, Component) {
    FIELDS(rewardPrefab, scrollView, dash, progressBar, scrollTutorial);
}

}  // namespace QProject
