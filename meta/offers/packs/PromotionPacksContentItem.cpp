/*
 * Holds one pack at a time and decides whether its card stays on offer. Init gives back the
 * previous card, looks up the record, takes the template for its format from a shared pool and
 * lets the card fill itself, and only then checks ownership, which may hide it again.
 * showCloseButton splits the behaviour: a shop cell just goes inactive, while a popup page may ask
 * a question, collapses, closes the popup and then runs the caller's continuation. isRunning
 * guards that collapse from start to end.
 */
#include "meta/offers/packs/PromotionPacksContentItem.h"

#include <functional>
#include <optional>
#include <utility>

#include "config/offers/ConfigPiggyBankInfo.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/time/Clock.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/PopupPromotionPacks.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewKinds.h"
#include "ui/widgets/GraphicExtensions.h"

namespace QProject {

// The pool is made on first use and found by name afterwards. It is kept across scenes, so every
// holder shares it and its cards can be reused after a scene change.
Handle<Pool> PromotionPacksContentItem::promotionPool() {
    constexpr const char* kName = "Promotion";
    if (const Handle<Pool> pool = Pool::named(kName)) return pool;
    const Handle<SceneObject> home = create(kName);
    world().keepAcrossScenes(*home);
    return home->add<Pool>();
}

void PromotionPacksContentItem::Init(const std::string& sku, std::optional<bool> showButtonX,
                                     std::optional<Vector3> collapseTarget) {
    object().setName(format("Pack {0}", sku));
    // A holder that collapsed earlier still has this set, and OnHidePopUp would then ignore each
    // request to hide.
    isRunning = false;
    isInit = true;
    showCloseButton = showButtonX.value_or(showCloseButton);
    if (collapseTarget) collapsePoint = collapseTarget;
    current_Sku = sku;
    // Goes before the lookup, so a failure below leaves no card of the previous pack behind, and
    // currentFormat is null for the methods that test it.
    ReturnCard();
    cfPromotionPacksRecord = PromotionSystem::PackOf(sku);
    // The format is used as an index: with 18 templates, 17 is the last that fits and 18 is
    // reported as missing. A missing record is tested first, as the index is read from it.
    if (!cfPromotionPacksRecord || int(cfPromotionPacksRecord->packFormat) >= lst_ContentFormats.size()) {
        log::error(cfPromotionPacksRecord ? format("Missing format {0}", cfPromotionPacksRecord->packFormat)
                                          : format("Missing config sku {0}", sku));
        return HidePopUp();
    }
    const Handle<SceneObject> layout = lst_ContentFormats[int(cfPromotionPacksRecord->packFormat)];
    currentFormat = promotionPool()->take(layout, container)->component<PromotionPacksContentFormat>();
    currentFormat->Init(cfPromotionPacksRecord, this, showCloseButton);
    // Comes after the fill, because filling a limited pack shows the holder, and an owned one must
    // end up hidden.
    CheckOwnedItem();
}

void PromotionPacksContentItem::ReturnCard() {
    // The handle is cleared right after, so a second call can't give the same card back twice.
    if (currentFormat) promotionPool()->giveBack(currentFormat->object());
    currentFormat = nullptr;
}

bool PromotionPacksContentItem::IsPiggyBank() const {
    // Tolerates a missing record, since HidePopUp asks this after a failed lookup in Init.
    return cfPromotionPacksRecord && cfPromotionPacksRecord->packType() == PromotionPackType::PIGGYBANK;
}

void PromotionPacksContentItem::CheckOwnedItem() {
    if (!currentFormat) return;
    // In the shop the days without ads count down on their card, which then sells the next.
    const bool isRenewed =
        !showCloseButton && cfPromotionPacksRecord->packType() == PromotionPackType::REMOVE_ADS;
    // The exception for renewed days applies to this test alone; the one for packs bought for now
    // still covers them.
    if (PromotionSystem::OwnedThisPromo(current_Sku) && !isRenewed) {
        if (!showCloseButton || !PromotionSystem::HasCardItems(current_Sku))
            log::info(format("Promotion: {0} hide {1} because user have owned this pack", current_Sku,
                             showCloseButton ? "popup" : "object"));
        // This hides the holder as well as stopping the clock, since the card's root is this
        // object.
        currentFormat->StopCountDown();
    }
    if (PromotionSystem::IsBoughtForNow(current_Sku)) {
        currentFormat->StopCountDown();
        // A pack with card items keeps its popup open at this point, and the others close it.
        if (showCloseButton && !PromotionSystem::HasCardItems(current_Sku)) HidePopUp();
    }
    if (cfPromotionPacksRecord->packType() == PromotionPackType::REMOVE_ADS)
        currentFormat->SetupRemoveAdsPack_OwnedState();
    if (currentFormat->IsRestorePurchasePack()) currentFormat->SetupRestorePurchasePack();
}

void PromotionPacksContentItem::CheckOwnedItemContent() {
    // Refills the card from its record, whereas CheckOwnedItem just adjusts one that is already
    // filled.
    if (currentFormat) currentFormat->CheckOwnedItem();
}

void PromotionPacksContentItem::PlayAppearAnim(float delay) {
    constexpr float kFromX = 1500;
    // A slide still under way would pull against the new one, so it is stopped first. The card
    // then waits at the side through the delay and slides to x 0, with y and z unchanged.
    tweensOf(container).stop();
    TransformExtensions::SetLocalPositionX(*container, kFromX);
    tweenLocalPosition(container, {0, kSame, kSame}, PopupMoves::kSeconds).delay(delay);
}

// --- Hiding -----------------------------------------------------------------------------------------------

void PromotionPacksContentItem::HidePopUp(std::function<void()> onNext) {
    constexpr int kTextTitle = 102006, kTextLosesGold = 102007;
    // In the shop there is nothing to collapse, and onNext isn't called. A piggy bank's cell stays
    // visible.
    if (!showCloseButton) {
        if (!IsPiggyBank()) object().setActive(false);
        return;
    }
    const Handle<PopupPromotionPacks> popup = PopupPromotionPacks::Instance();
    // Any piggy bank page in the popup counts, not just this one. The question needs a bank that
    // is both full and out of time: with a limit of 1,000, it comes at 1,000 gold once the time is
    // over, but not at 900.
    const bool isLastChance =
        popup && popup->lstPromotionContentItems.find([](const auto& page) { return page->IsPiggyBank(); }) &&
        User().piggyBank_ExpirationTime <= clock().now().ticks() &&
        User().piggyBank_CurGoldAmount() >= PromotionSystem::CurrentPiggyBank()->GoldMax;
    if (!isLastChance) return OnHidePopUp(std::move(onNext));
    // The answer comes later, when this page may be gone, so the holder is kept as a handle and
    // tested. The progress is reset either way.
    const auto giveUp = [holder = Handle<PromotionPacksContentItem>(this), onNext] {
        PromotionSystem::ResetPiggyBank_Progress();
        PromotionIconController::RefreshShown();
        if (holder) holder->OnHidePopUp(onNext);
        QMessageBox::Hide();
    };
    // Giving up runs the reset above; the other answer closes the question and leaves the popup
    // open.
    QMessageBox::Show(QMessageType::Question, toUpper(QUtil::GetString(kTextTitle)),
                      QUtil::GetString(kTextLosesGold), giveUp, QMessageBox::Hide);
}

void PromotionPacksContentItem::OnHidePopUp(std::function<void()> onNext) {
    const Handle<PopupPromotionPacks> popup = PopupPromotionPacks::Instance();
    // The flag is set and tested in one step, so a second tap during the collapse does nothing.
    // With no popup the test ends early and the flag stays unset.
    if (!popup || std::exchange(isRunning, true)) return;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    popup->HoldStill();
    const Handle<ControlMapView> map = ControlMapView::instance();
    const Handle<ControlPointMap2DCtrl> shop = map ? map->GetShopBankPoint() : nullptr;
    const Sequence way = Sequence(this).append(tweenScale(object(), 0, PopupMoves::kSeconds));
    // The move runs alongside the shrinking. Without a shop point on the map the page shrinks
    // where it stands, even if a collapse point was given.
    if (shop && shop->pic)
        way.join(tweenPosition(object(), collapsePoint.value_or(shop->pic->object().position()),
                               PopupMoves::kSeconds));
    // The continuation comes after Close, and it still runs if the popup has gone in the meantime.
    way.onComplete([popup, onNext] {
        if (popup) popup->Close();
        if (onNext) onNext();
    });
}

/// A lesson goes before every offer.
void PromotionPacksContentItem::frame() {
    // Closes the popup directly, without the question about the piggy bank or the collapse. A page
    // already collapsing is left to finish, as that ends in Close too.
    if (isRunning || !showCloseButton || !QuickTutorial::HoldsBackKey()) return;
    if (const Handle<PopupPromotionPacks> popup = PopupPromotionPacks::Instance()) popup->Close();
}

DESCRIBE(PromotionPacksContentItem, Component) {
    // The order of lst_ContentFormats must match the values of PromotionPackFormat, because Init
    // uses the format as the index.
    FIELDS(container, lst_ContentFormats);
}

}  // namespace QProject
