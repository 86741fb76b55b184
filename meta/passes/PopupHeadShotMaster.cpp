/*
 * Shows how far the player has come in the head-shot master: the points towards the next tier, one
 * item per tier and a line along them. Show renews the next tier each time but makes the items
 * once, and FitToItems sizes and scrolls the list a frame later. While it is open, frame renews
 * the time left and closes the popup when none remains; the exit button closes it after its
 * animation.
 */
#include "meta/passes/PopupHeadShotMaster.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/passes/ConfigSeasonPass.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/screens/HeadShotMasterItem.h"
#include "meta/passes/screens/TimeLeft.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/PassShells.h"
#include "ui/widgets/scroll/SnapToClosestItem.h"

namespace QProject {

namespace {

constexpr EventID kHeadShots = EventID::BATTLEPASS_HEADSHOT_MASTER;
// The line's way to the first tier, and from each to the next.
constexpr float kFirstStep = 120, kStep = 250;

// Without an icon on the map the popup opens and closes at its own place.
Vector3 PlaceOfIcon(const SceneObject& panel) {
    const Handle<SceneObject> icon = PassSystem::GetEventIcon(kHeadShots);
    return icon ? icon->position() : panel.position();
}

}  // namespace

// --- Showing ----------------------------------------------------------------------------------------------

void PopupHeadShotMaster::Show() {
    // Read before View::Show, so that showing a popup that is already open doesn't play the
    // animation again.
    const bool isNew = !IsActive();
    View::Show();
    if (isNew) GUIManager::DoAnimShow(panel, PlaceOfIcon(*panel), {});
    ShowNextTier();
    if (!std::exchange(isInitItems, true)) InitItems();
}

/// After the last tier it stays, with all of its points.
void PopupHeadShotMaster::ShowNextTier() {
    constexpr float progressValue_Width_Max = 446;
    const auto tiers = Tables().configHeadShotMaster();
    const auto next = tiers->GetConfigNextTier(kHeadShots);
    const auto tier = next ? next : tiers->GetConfigHighestTier();
    // With no next tier the points are set to the highest tier's own exp, so the text reads like
    // 50/50 and the bar is full. Before that, 30 of 50 points fill 0.6 of the bar, a width of
    // 267.6.
    const int points = next ? PassSystem::HeadShotMasterData().currentEXP : tier->exp;
    imgTierBG->setSprite(GUIManager::GetSpriteRGBA(next ? spriteTier : spriteTierAchieve));
    txtTierProgress->setText(format("{0}/{1}", points, tier->exp));
    txtTier->setText(std::to_string(tier->level));
    imgTierProgress->setWidth(progressValue_Width_Max *
                              std::clamp(float(points) / float(tier->exp), 0.0f, 1.0f));
}

// --- The list ---------------------------------------------------------------------------------------------

void PopupHeadShotMaster::InitItems() {
    const auto tiers = Tables().configHeadShotMaster();
    const int reached = PassSystem::HeadShotMasterData().passTier;
    for (int i = 0; i < tiers->count(); ++i) {
        const ConfigSeasonPassRecord& tier = *tiers->records[i];
        // The template itself becomes the first item, and copies follow in the order of the table.
        // FitToItems relies on that order when it picks a child by tier.
        const Handle<HeadShotMasterItem> item =
            i == 0 ? itemTemplate
                   : world()
                         .copy(itemTemplate->object(), &transItemRoot->object())
                         ->component<HeadShotMasterItem>();
        item->SetData(tier, reached >= tier.level, i == 0 || i + 1 == tiers->count());
    }
    // FitToItems needs at least one child, as it clamps to childCount() - 1, which mustn't fall
    // below 0.
    if (tiers->count() > 0) start(FitToItems());
}

/// The items have their places a frame after they were made.
Routine PopupHeadShotMaster::FitToItems() {
    constexpr float kMargin = 30, kLineEnds = 90;
    co_await nextFrame();
    const float width = transItemRoot->size().x;
    transScrollViewContent->setWidth(width + kMargin);
    imgLine->setWidth(width - kLineEnds);
    imgLineProgress->setWidth(LineToPlayer());
    const int tier = PassSystem::HeadShotMasterData().passTier;
    // Children count from 0 and tiers from 1, so the index passTier is the item after the last one
    // reached: with 3 tiers done it is the fourth. After the last tier the clamp keeps to the last
    // item.
    const int item = std::clamp(tier, 0, transItemRoot->object().childCount() - 1);
    snapSrollRect->SnapToItem(transItemRoot->object().child(item)->box(), true);
}

// The points count within the tier under way. With 2 tiers done and 30 of 60 points, the line is
// 120 + 250 + 0.5 * 250 = 495 long; with none done, half of the points give 60. After the last
// tier only the full steps count.
float PopupHeadShotMaster::LineToPlayer() {
    const UserHeadShotMasterData& pass = PassSystem::HeadShotMasterData();
    const float reached = pass.passTier > 0 ? kFirstStep + kStep * float(pass.passTier - 1) : 0;
    const auto next = Tables().configHeadShotMaster()->GetConfigByTier(pass.passTier + 1);
    if (!next) return reached;
    return reached + float(pass.currentEXP) / float(next->exp) * (pass.passTier == 0 ? kFirstStep : kStep);
}

// --- Leaving ----------------------------------------------------------------------------------------------

void PopupHeadShotMaster::frame() {
    if (PassSystem::RemainTime_HeadShotMaster() >= 1) return ShowTimeLeft(*txtRemainingTime, kHeadShots);
    // BackHandle names a layer and not this popup, so it is called only while this one is active.
    if (IsActive()) GUIManager::BackHandle(ViewLayerType::Topmost);
}

void PopupHeadShotMaster::OnExitBtnClick() {
    if (!IsActive()) return;
    CanvasGroup()->interactable = false;  // it takes no second press
    GUIManager::DoAnimHide(panel, PlaceOfIcon(*panel),
                           [] { GUIManager::BackHandle(ViewLayerType::Topmost); });
}

void PopupHeadShotMaster::OnInfoClick() {
    // The view is shared by all events, so its type and event are set before it is shown.
    Popup_SeasonPassView::popupType() = PopupSeasonPassType::Info;
    Popup_SeasonPassView::eventType() = kHeadShots;
    GUIManager::ShowView("Popup_SeasonPassView");
}

DESCRIBE(PopupHeadShotMaster, View) {
    FIELDS(txtRemainingTime, txtTierProgress, txtTier, imgTierBG, spriteTier, spriteTierAchieve,
           imgTierProgress, imgLine, imgLineProgress, itemTemplate, transItemRoot, transScrollViewContent,
           snapSrollRect);
    OPERATIONS(OnExitBtnClick, OnInfoClick);
}

}  // namespace QProject
