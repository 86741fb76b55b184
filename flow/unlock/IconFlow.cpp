/*
 * Holds the per-frame check that decides about an icon, and builds the step chains its tutorials
 * are made of. A flow hands its check to Watch, and the event's map can stop that check and later
 * start it again through UpdateActive. Introduce and FocusAfterDownload both begin their pointing
 * with WaitWorldMap, so nothing is pointed at before the map is free.
 */
#include "flow/unlock/IconFlow.h"

#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/routine/Timers.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void IconFlow::OnEventShortTimeChangeState(int curMyState) {
    constexpr int InNormalSpaceEvent = 4, InSpecialSpaceEvent = 6;
    // Stopping the check leaves the icon as it was last set. States other than these two change
    // nothing.
    if (curMyState == InSpecialSpaceEvent) disposables.dispose();
    if (curMyState == InNormalSpaceEvent) UpdateActive();
}

bool IconFlow::IsOnFreeMap() {
    return GuiManager::CheckOnWorldMap() && !TransitionManager::IsCovering() &&
           !EventShortTimeController::IsInSpecialSpace();
}

void IconFlow::Watch(std::function<void()> check) {
    // Dropping the old check first keeps a repeated UpdateActive from running two checks in each
    // frame.
    disposables.dispose();
    disposables.add(each(this, Moment::Frame, std::move(check)));
}

Handle<QV2TutorialNode> IconFlow::MapPointNode() const {
    const Handle<QV2TutorialNode> node = QV2TutorialNode::On(object());
    node->offsetMaskSize = node->offsetBorder = {30, 30};
    return node;
}

Steps IconFlow::WaitWorldMap() {
    constexpr float kWithoutTouch = 0.35f;
    // The flow's name is copied into the step, which may run much later. Touches are blocked only
    // once the map is free, so that a late tap doesn't hit what is shown next.
    return Steps()
        .call(
            [flow = std::string(info().name)] { QuickTutorial::Log() = format("{0} wait world map", flow); })
        .add(QuickTutorial::WaitForPlayer(IsOnFreeMap))
        .call([] { BlockRayCast::Block(kWithoutTouch); });
}

Steps IconFlow::Introduce(int text, const Handle<QV2TutorialNode>& node, const std::string& location) {
    Steps chain = WaitWorldMap();
    chain.add(QuickTutorial::ShowNPC(QUtil::GetString(text)));
    chain.add(QuickTutorial::TrackData(1, location));
    chain.add(QuickTutorial::ShowNode([node] { return node; }, true));  // earlier visits don't count
    chain.add(QuickTutorial::TrackData(2, location));
    return chain;
}

void IconFlow::FocusAfterDownload(Download download, const Handle<QV2TutorialNode>& node,
                                  const std::string& location, TutorialPriority priority) {
    constexpr float kWithoutTouch = 2.5f, kUntilFocus = 0.5f;
    Steps focus = WaitWorldMap();
    focus.add(QuickTutorial::ShowNode([node] { return node; }, true));
    focus.add(QuickTutorial::TrackData(3, location));
    if (download.endsFocus) focus.endWhen(download.isDropped);
    // Bound to QSystem and not to the icon, so a long download is still awaited when the icon's
    // object is gone. The steps therefore work on copies and never on this flow.
    Steps()
        .wait(nextFrame())
        .call([text = download.waitText] { QuickTutorial::Log() = text; })
        .wait(until(download.isDone))
        .call([] { BlockRayCast::Block(kWithoutTouch); })
        .wait(seconds(kUntilFocus))
        .call([=] {
            // Stored when the pointing is queued, not when the player has seen it.
            if (download.remember) download.remember();
            QuickTutorial::Push(focus, priority);
        })
        .endWhen(download.isDropped)
        .play()
        .boundTo(QSystem::instance());
}

DESCRIBE(IconFlow, Component) {}

}  // namespace QProject
