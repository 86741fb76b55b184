// The buttons of a pack's card, and what follows a purchase.

#include "battle/hud/Shown.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/offers/ConfigSKU.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Game.h"
#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/texts/BuyQuestion.h"
#include "core/texts/ResourceStringController.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "engine/math/Vector3.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/ScrollView.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/offers/PackGun.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/packs/ExclusiveDealSelection.h"
#include "meta/offers/packs/PopupPromotionPacks.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/offers/packs/PromotionPacksContentFormat.h"
#include "meta/offers/packs/PromotionPacksContentItem.h"
#include "meta/offers/piggy/PiggyBankEndBattle.h"
#include "meta/shop/PaymentController.h"
#include "meta/shop/ShopBankView.h"
#include "meta/weapons/skins/SkinPreviewButton.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/framework/ViewKinds.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupPromotionPacksData.h"
#include "ui/widgets/tooltips/ToolTip.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

void ReportOfferAction(const ConfigPromotionPacksRecord& pack, const std::string& action) {
    AppsflyerEventTracking::TrackActionLobbyOffer(pack.sku, toText(pack.priceDisplay), action);
}

void FlyPurchaseToTopBar() {
    // Without a top bar the reward is shown at the default Vector3.
    const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance();
    RewardReceivedManager::ShowLastPurchaseReward(bar ? bar->object().position() : Vector3());
}

}  // namespace

// --- Buying -----------------------------------------------------------------------------------------------

bool PromotionPacksContentFormat::IsGoldPriced(std::string_view sku) {
    // The prefix alone does not decide. A sku that starts with "gold" but has a row in ConfigSKU
    // is bought through PaymentController like the rest.
    return sku.starts_with("gold") && !Tables().configSKU()->HasSKU(sku);
}

void PromotionPacksContentFormat::BuyButtonClick() {
    constexpr int kTextConfirm = 3005;
    // The record is held for the callback, which compares it with the card's record then. The card
    // may have been given another pack while the payment ran.
    const Shared<ConfigPromotionPacksRecord> pack = current_PackRecord;
    const Handle<PromotionPacksContentFormat> card = this;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    ReportOfferAction(*pack, "CLICK");
    // The refusal comes after the click was reported, so refused clicks are tracked too.
    if (pack->packType() == PromotionPackType::PIGGYBANK && PiggyBankEndBattle::RefusesToSell()) return;
    if (IsGoldPriced(pack->sku)) {
        // The card can be gone by the time the player answers; then the question is just closed
        // and nothing is spent.
        const auto pay = [card] { card ? card->BuyPackByGold() : QMessageBox::Hide(); };
        return QMessageBox::Show(
            QMessageType::Question, QUtil::GetString(kTextConfirm),
            BuyQuestion(ResourceStringController::GetLocalizedString(pack->title, pack->title),
                        pack->priceDisplay, PriceType::PriceTypePay),
            pay, QMessageBox::Hide, {}, QMessageBox::kMiddleCenter, false, false);
    }
    PaymentController::Buy(pack->sku, [card, pack] {
        // Only a card that is still active and still shows the bought pack runs its own follow-up.
        // Otherwise the popup and shop are left alone, and just the reward and the icons are
        // updated.
        if (card && card->object().isActive() && card->current_PackRecord == pack)
            return card->OnPurchaseComplete();
        FlyPurchaseToTopBar();
        PromotionIconController::RefreshShown();
    });
}

/// The grant saves the game, and the price with it.
void PromotionPacksContentFormat::BuyPackByGold() {
    QMessageBox::Hide();
    QSystem& system = *QSystem::instance();
    const int price = toInt(roundEven(current_PackRecord->priceDisplay));
    // Too little gold leads to the gold shop before anything is deducted.
    if (User().payMoney < price) return ShopBankView::JumpToGold();
    system.money.AddPayMoney(-price, TradeFeature::WheelTicket);
    // The flag is read straight after the deduction, and the pack is applied only if it is set.
    // Keep the deduction ahead of the grant, because the grant's save is what also records the new
    // balance.
    if (!system.features.isSpentGoldSuccess) return;
    PaymentController::ApplyPromoPack_QV2(current_PackRecord->sku, false);
    ShopBankView::Refresh();
}

void PromotionPacksContentFormat::OnPurchaseComplete() {
    // The position is taken first, since the steps below may hide the card before the reward is
    // shown from there.
    const Vector3 place = object().position();
    ShopBankView::TrackSubAction(TRACKING_SUB_ACTION_TYPE::BUY);
    if (showCloseBtn) {
        LeavePopupAfterPurchase();
    } else {
        // A bought piggy bank closes its page, while other packs stay and have their ownership
        // checked again.
        if (root)
            current_PackRecord->packType() == PromotionPackType::PIGGYBANK ? root->HidePopUp()
                                                                           : root->CheckOwnedItem();
        RewardReceivedManager::ShowLastPurchaseReward(place);
    }
    GameDirector::Events().HandleEvent(ShopBankActionUIEvent(ShopBankUIAction::RefreshView));
    PromotionIconController::RefreshShown();
}

/// The popup stays while it has another pack that can still be bought.
void PromotionPacksContentFormat::LeavePopupAfterPurchase() {
    // Goes through the popup's pages once, hiding starter packs where the filter asks for it and
    // noting the first page still active. If there is one, only the bought page is hidden and the
    // popup's data names the next sku; if not, the popup closes.
    const Handle<PopupPromotionPacks> popup = PopupPromotionPacks::Instance();
    if (!root || !popup) return FlyPurchaseToTopBar();
    std::string next;
    for (const Handle<PromotionPacksContentItem>& page : popup->lstPromotionContentItems) {
        if (page == root) continue;
        // Hiding comes before the activity test below, so a page hidden here cannot become the
        // next one. If the pages are the bought pack, a filtered starter pack and a third active
        // pack, the third is chosen.
        if (PromotionSystem::IsFilterStarterPack() && PromotionSystem::IsSKUStarterPack(page->Current_SKU()))
            SetShown(page, false);
        if (next.empty() && page->object().isActive()) next = page->Current_SKU();
    }
    // The reward is handed over as a callback here, whereas the path below shows it directly.
    if (next.empty()) return root->HidePopUp(FlyPurchaseToTopBar);
    SetShown(root, false);
    FlyPurchaseToTopBar();
    GUIManager::UIState()->popupPromotionPacksData->sku = next;
}

// --- The other buttons ------------------------------------------------------------------------------------

void PromotionPacksContentFormat::CloseButtonClick() {
    ReportOfferAction(*current_PackRecord, "CLOSE");
    if (root) root->HidePopUp();
}

void PromotionPacksContentFormat::VideoButtonClick() {
    // skinIdToPreview holds the last skin that ShowGun put on the card, so with several skins the
    // button plays the one in the highest slot. A name without a skin plays nothing.
    const PackGun gun(skinIdToPreview);
    if (gun.skin) SkinPreviewButton::Play(gun.picName, *gun.skin);
}

void PromotionPacksContentFormat::ChooseSkinClick() {
    // The panel keeps this card so that Confirm can set it up again with the new skin. The button
    // belongs only in layouts that have the panel, as the handle is used without a check.
    exclusiveDealSelection->Show(this);
}

/// A name without a skin means the plain gun.
void PromotionPacksContentFormat::OnToolTipBtnPointerDown(int imgGunIndex) {
    // Only the upper bound is checked, so the index set on the button must not be negative, and
    // btnToolTips needs an entry for each index that has a name.
    if (imgGunIndex >= imgGunsPicNames.size()) return;
    const PackGun gun(imgGunsPicNames[imgGunIndex]);
    if (!gun.GunRow()) return;
    // In the shop the tooltip hangs under the first child of the scroll view; in the popup, or
    // with another view on top, it hangs under the card.
    const bool isInShop = !showCloseBtn && GUIManager::IsLastestView("Screen_ShopBankView");
    const Handle<SceneObject> parent = isInShop
                                           ? ShopBankView::Instance()->Rect_ScrollView()->object().child(0)
                                           : Handle<SceneObject>(object());
    ToolTip::Instance()->ShowGunSkinToolTip(parent, btnToolTips[imgGunIndex], {}, gun.GunRow()->idItem,
                                            gun.skin.value_or(0));
}

}  // namespace QProject
