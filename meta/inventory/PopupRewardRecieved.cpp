/*
 * Shows a title over a row of reward cells that can be scrolled in steps. Render clears the old
 * cells and fades in; the new cells are put into _itemDisplay afterwards. Closing also sends a
 * season pass event.
 */
#include "meta/inventory/PopupRewardRecieved.h"

#include <algorithm>
#include <utility>

#include "core/GameDirector.h"
#include "core/Query.h"
#include "engine/base/Easing.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiTweens.h"
#include "meta/inventory/FadingPopup.h"
#include "meta/passes/PassActionEvents.h"
#include "meta/skins/ItemDisplayCtrl.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupRewardReceivedData.h"

namespace QProject {

void PopupRewardRecieved::Render(const Shared<UIState>& state) {
    _title->setText(state->popupRewardRecieveData->title);
    UpdateRewards();
    FadeIn();
}

void PopupRewardRecieved::UpdateRewards() {
    // The list is emptied before the cells despawn, so it does not keep handles to cells that have
    // gone back.
    for (const Handle<ItemDisplayCtrl>& cell : std::exchange(_itemDisplay, {})) cell->SelfDespawn();
}

void PopupRewardRecieved::Scroll(float cells) {
    constexpr float kSeconds = 0.5f;
    if (_itemDisplay.empty()) return;
    // Ends a running scroll before the position is read, so quick presses add up from its goal.
    scrolling.finish();
    // The position runs from 0 to 1: with 20 cells a step of 4 adds 0.2, and from 0.9 the goal of
    // 1.1 is cut to 1. An empty row has returned above, before the division.
    const float goal = _scrollRewards->horizontalPosition() + cells / float(_itemDisplay.size());
    scrolling =
        tweenScroll(_scrollRewards, {std::clamp(goal, 0.0f, 1.0f), kSame}, kSeconds).ease(Easing::InOutSine);
}

void PopupRewardRecieved::Close() {
    FadingPopup::Close();
    GameDirector::Events().HandleEvent(SeasonPassActionEvent(Query::Create("OpenAllModuleChest")));
}

DESCRIBE(PopupRewardRecieved, FadingPopup) {
    FIELDS(_title, _rewardsRoot, _scrollRewards);
    OPERATIONS(OnNext, OnPre);
}

}  // namespace QProject
