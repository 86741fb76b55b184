/*
 * Builds, turns and closes a row of offer pages. InitListPack fills the pages, their dots and the
 * panels of scrollSnap, and AddPage and RemovePage must change all three together, since one index
 * serves them all. From then on frame removes pages whose card is gone or inactive, and closes the
 * popup when none is left. The flag initListPromo allows this upkeep: InitListPack sets it, and
 * HoldStill and disabled clear it.
 */
#include "meta/offers/packs/PopupPromotionPacks.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "engine/math/Vector3.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiTweens.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/IconOfferPromotionPacks.h"
#include "meta/offers/packs/OptionalWidgets.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/offers/packs/PromotionPacksContentItem.h"
#include "meta/weapons/skins/PopupReceiveWeapon.h"
#include "services/platform/BackHWMine.h"
#include "ui/dialogs/PopupController.h"
#include "ui/framework/Parameters.h"
#include "ui/framework/ViewLayerType.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/View.h"
#include "ui/navigation/state/PopupPromotionPacksData.h"
#include "ui/widgets/scroll/Pager.h"

namespace QProject {

Handle<PopupPromotionPacks> PopupPromotionPacks::Instance() {
    return sessionState<Handle<PopupPromotionPacks>>();
}

void PopupPromotionPacks::created() {
    View::created();
    sessionState<Handle<PopupPromotionPacks>>() = this;
    // The side icons vanish while a page is dragged; OnPanelSelected fades them in again.
    scrollSnap->OnBeginDrag.add(this, [this] { LeftIcon->alpha = RightIcon->alpha = 0; });
    scrollSnap->OnPanelSelected.add(this, &PopupPromotionPacks::OnPanelSelected);
    scrollSnap->OnTransition.add(this, &PopupPromotionPacks::OnDragPromotion);
}

void PopupPromotionPacks::enabled() {
    noMoreForceAds->setActive(QSystem::instance()->segments.IsFreeUser());
}

// --- The pages --------------------------------------------------------------------------------------------

void PopupPromotionPacks::PreRender() {
    // Close lets one call through and then blocks the others, so each new showing has to open it
    // again.
    isClosed = false;
    // HoldStill may have left the pager switched off. It has to be on before InitListPack, which
    // lets the first page grow only in an enabled pager.
    scrollSnap->setEnabled(true);
    InitListPack();
    // A fade left from the last showing would work against the new one. The content stays
    // invisible for kSeconds and then fades in over another kSeconds.
    tweensOf(mainUI).stop();
    mainUI->alpha = 0;
    tweenAlpha(mainUI, 1, PopupMoves::kSeconds).delay(PopupMoves::kSeconds);
    // Gathered after InitListPack, so that keys within the new pages are found too.
    backHWMines = object().componentsBelow<BackHWMine>(Include::Inactive);
}

void PopupPromotionPacks::InitListPack() {
    const std::string* asked = Wrenkit::UI::ParameterAs<std::string>(GetData(), 0);
    const Vector3* place = Wrenkit::UI::ParameterAs<Vector3>(GetData(), 1);
    const std::optional<Vector3> collapseTarget = place ? std::optional(*place) : std::nullopt;
    // An empty product counts as none, and the others of the layer are then shown as well.
    const bool isAlone = asked && !asked->empty();
    // This is a reference into UIState, so an asked product is stored there, and a later opening
    // without one starts with it.
    std::string& sku = GUIManager::UIState()->popupPromotionPacksData->sku;
    if (isAlone) sku = *asked;

    while (!lstPromotionContentItems.empty()) RemovePage(lstPromotionContentItems.size() - 1);
    // Set before the check below, because an early return leaves the list empty, and it is the
    // upkeep in frame that then closes the popup.
    initListPromo = true;
    // It may come back from under another popup when the player has gone to the festival's city, or has left
    // it, and then its pack isn't sold any more: without a page it closes.
    if (!PromotionSystem::PackOf(sku)) return;
    AddPage(sku, collapseTarget);
    if (!isAlone) {
        for (const std::string& other : OthersOfLayer(sku)) AddPage(other, collapseTarget);
    }
    if (scrollSnap->isEnabled())
        tweenScale(lstPromotionContentItems.first()->object(), 1, PopupMoves::kSeconds).from(Vector3());
    SetSideIcon();
}

List<std::string> PopupPromotionPacks::OthersOfLayer(const std::string& sku) {
    const PromotionSystem::Pack main = PromotionSystem::PackOf(sku);
    PromotionSystem::Packs packs = PromotionSystem::GetListPromoInShop();
    // Lower numbers come first: packs with 3, 1 and 2 follow the main page as 1, 2 and 3.
    packs.sort([](const auto& a, const auto& b) { return a->priorityPopUp < b->priorityPopUp; });
    List<std::string> others;
    for (const PromotionSystem::Pack& pack : packs) {
        const bool isUseless = pack->packType() == PromotionPackType::REMOVE_ADS &&
                               QSystem::instance()->adFree.IsSubscriptionAdsOffer();
        // The main pack is left out because it already has the first page. If it can't be found,
        // the list stays empty. A pack that removes ads is skipped while IsSubscriptionAdsOffer
        // holds.
        if (main && pack->layer == main->layer && pack != main && !isUseless) others.add(pack->sku);
    }
    return others;
}

void PopupPromotionPacks::AddPage(const std::string& sku, std::optional<Vector3> collapseTarget) {
    dots.add(world().copy(toggleTemplate, groupPages->object())->component<Toggle>());
    const auto page = scrollSnap->Add(prefabContentItem)->component<PromotionPacksContentItem>();
    lstPromotionContentItems.add(page);
    page->Init(sku, true, collapseTarget);
}

void PopupPromotionPacks::RemovePage(int index) {
    // The last dot goes, whichever page leaves: the dots are copies of one template, so only their
    // number matters. SetSideIcon then lights the one for the middle page.
    dots.last()->object().setActive(false);
    destroy(Handle<SceneObject>(dots.last()->object()));
    dots.removeAt(dots.size() - 1);
    // The page gives its card back before the pager removes it.
    lstPromotionContentItems[index]->ReturnCard();
    lstPromotionContentItems.removeAt(index);
    scrollSnap->Remove(index);
}

void PopupPromotionPacks::frame() {
    HideUnderReceivedWeapon();
    if (initListPromo) RemoveInactivePromotion();
}

/// Without a page there is no close button: it closes by itself.
void PopupPromotionPacks::RemoveInactivePromotion() {
    const int before = lstPromotionContentItems.size();
    // Runs backwards, so that removing a page doesn't shift the ones still to be looked at.
    for (int i = before - 1; i >= 0; --i) {
        const Handle<PromotionPacksContentFormat> card = lstPromotionContentItems[i]->currentFormat;
        if (!card || !card->object().isActive()) RemovePage(i);
    }
    if (lstPromotionContentItems.empty()) return Close();
    // After a removal the neighbours and the dots no longer match the middle page.
    if (lstPromotionContentItems.size() < before) SetSideIcon();
}

void PopupPromotionPacks::HideUnderReceivedWeapon() {
    // While a received weapon is shown, this popup is scaled to nothing rather than deactivated.
    // So its frame still runs, and brings it back once the other popup is gone.
    const bool isCovered = bool(PopupReceiveWeapon::Instance());
    for (const Handle<BackHWMine>& key : backHWMines) SetShown(key, !isCovered);
    const Vector3 scale = isCovered ? Vector3() : Vector3::one();
    overlay->setLocalScale(scale);
    mainUI->object().setLocalScale(scale);
}

// --- Turning them -----------------------------------------------------------------------------------------

void PopupPromotionPacks::OnClickLeftIcon() {
    // Relies on SetSideIcon, which hides the left arrow on the first page and the right one on the
    // last.
    scrollSnap->GoToPanel(scrollSnap->CenteredPanel() - 1);
}

void PopupPromotionPacks::OnClickRightIcon() {
    scrollSnap->GoToPanel(scrollSnap->CenteredPanel() + 1);
}

void PopupPromotionPacks::OnDragPromotion(Handle<SceneObject> element, float distance) {
    constexpr float kOutOfSight = 600;
    // The distance counts alike to both sides: at 150 or -150 a page has 0.75 of its size and
    // opacity, at 300 half, and from 600 on nothing, as the lower bound keeps the share from going
    // negative.
    const float share = std::max(0.f, 1 - std::abs(distance) / kOutOfSight);
    tweensOf(element).stop();  // the first one may still grow
    element->getOrAdd<engine::CanvasGroup>()->alpha = share;
    element->setLocalScale(Vector3::one() * share);
}

void PopupPromotionPacks::OnPanelSelected() {
    constexpr float kAlpha = 0.6f, kSeconds = 0.15f;
    // Quick turns would otherwise leave two fades running on the same icons.
    tweenSideIcon.stop();
    tweenSideIcon = Sequence(this)
                        .append(tweenAlpha(LeftIcon, kAlpha, kSeconds))
                        .join(tweenAlpha(RightIcon, kAlpha, kSeconds));
    SetSideIcon();
}

void PopupPromotionPacks::SetSideIcon() {
    const auto& pages = lstPromotionContentItems;
    const int middle = scrollSnap->CenteredPanel();
    // A single page needs no dots. With three pages and the middle at 1, both arrows show, with
    // the icons of pages 0 and 2; with the middle at 0 only the right one shows, with page 1.
    groupPages->alpha = pages.size() < 2 ? 0 : 1;
    for (int i = 0; i < dots.size(); ++i) dots[i]->setOnSilently(i == middle);
    SetShown(LeftIcon, middle >= 1);
    SetShown(RightIcon, middle + 1 < pages.size());
    if (middle >= 1) iconLeft->SetIcon(pages[middle - 1]);
    if (middle + 1 < pages.size()) iconRight->SetIcon(pages[middle + 1]);
}

// --- Closing ----------------------------------------------------------------------------------------------

void PopupPromotionPacks::OnBackKey() {
    const auto page = InSlot(lstPromotionContentItems, scrollSnap->CenteredPanel());
    // Without a page or card in the middle, the key does nothing.
    if (page && page->currentFormat) page->currentFormat->CloseButtonClick();
}

void PopupPromotionPacks::HoldStill() {
    // The collapsing page may lose its card, and the upkeep in frame would then remove it in the
    // middle of its movement.
    initListPromo = false;
    scrollSnap->setEnabled(false);
}

void PopupPromotionPacks::Close() {
    // The order matters: a call made while another view is on top returns before it sets isClosed.
    // The popup can therefore still close later, and with no pages left frame asks again each
    // time.
    if (!GUIManager::IsLastestView(kShell) || std::exchange(isClosed, true)) return;
    PopupController::Instance()->Pop(0);
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(PopupPromotionPacks, View) {
    FIELDS(overlay, mainUI, scrollSnap, groupPages, prefabContentItem, toggleTemplate, LeftIcon, RightIcon,
           iconLeft, iconRight, noMoreForceAds);
    OPERATIONS(OnClickLeftIcon, OnClickRightIcon, OnBackKey);
}

}  // namespace QProject
