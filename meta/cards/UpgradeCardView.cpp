/*
 * Switches one view between the panel for a single card and the panel for many, and guards the way
 * out. While enabled, it blocks the back action. OnCloseClick() does nothing until
 * SetBlockClose(false) has lifted the close block; then it leaves the view and runs OnNext.
 */
#include "meta/cards/UpgradeCardView.h"

#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "meta/cards/screens/CardUI.h"
#include "meta/cards/screens/Upgrade1CardPanel.h"
#include "meta/cards/screens/UpgradeAllCardPanel.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

Handle<UpgradeCardView> UpgradeCardView::Instance() {
    return world().first<UpgradeCardView>();
}

void UpgradeCardView::enabled() {
    GUIManager::BlockBack() = true;
}

void UpgradeCardView::disabled() {
    GUIManager::BlockBack() = false;
}

void UpgradeCardView::SetBlockClose(bool isBlocked) {
    isCloseBlocked = isBlocked;
    btnExit->object().setActive(!isBlocked);
}

void UpgradeCardView::SetUpgrade(const Shared<ConfigCardRecord>& card) {
    SetBlockClose(true);
    // The other panel gets an empty list, so only the panel for one card has something to raise.
    upgradeAllCards->SetUpgrade({});
    upgrade1Card->object().setActive(true);
    upgrade1Card->Card->UpdateInfo(card);
    upgrade1Card->UpdateStats();
}

void UpgradeCardView::SetUpgrade(const List<Shared<ConfigCardRecord>>& cards) {
    // An empty list leaves nothing to wait for, so the exit is open at once.
    SetBlockClose(!cards.empty());
    upgrade1Card->object().setActive(false);
    upgradeAllCards->SetUpgrade(cards);
}

void UpgradeCardView::OnCloseClick() {
    if (isCloseBlocked) return;
    SetBlockClose(true);  // against a second touch
    const std::function<void()> next = std::exchange(OnNext, nullptr);
    // Cleared before BackHandle() and not left to disabled(), so the back step runs with the block
    // already off.
    GUIManager::BlockBack() = false;
    GUIManager::BackHandle(ViewLayerType::Topmost);
    if (next) next();
}

DESCRIBE(UpgradeCardView, View) {
    FIELDS(upgrade1Card, upgradeAllCards, btnExit);
    OPERATIONS(OnCloseClick);
}

}  // namespace QProject
