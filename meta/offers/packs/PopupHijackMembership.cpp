/*
 * Runs the popup that sells a timed farm membership. MembershipRemainTime decides what it shows:
 * an empty result means that none runs, so the button sells, while a value means that one runs, so
 * the button turns grey and the label counts down. The label is rewritten in frame, but the button
 * and its price change only through SetStatusMembership, which PreRender and a completed purchase
 * call.
 */
#include "meta/offers/packs/PopupHijackMembership.h"

#include <optional>

#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/shop/PaymentController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"

namespace QProject {

Shared<ConfigPromotionPacksRecord> PopupHijackMembership::ConfigHijackMembership() {
    return PromotionSystem::PackOf(SKU_MEMBERSHIP_HIJACK);
}

void PopupHijackMembership::SetStatusMembership() {
    constexpr int kTextActive = 10711;
    const bool isMember = FarmModeManager::MembershipRemainTime().has_value();
    btnPurchase->object().component<Image>()->setSprite(
        GUIManager::GetSpriteBase(isMember ? "btn_gray" : "btn_green"));
    btnPurchase->interactable = !isMember;
    txtPrice->setText(isMember ? QUtil::GetString(kTextActive)
                               : PaymentController::GetLocalizedPricing_SymbolAfter(
                                     SKU_MEMBERSHIP_HIJACK, toText(ConfigHijackMembership()->priceDisplay)));
}

void PopupHijackMembership::frame() {
    constexpr int kTextEndsIn = 102364, kTextLasts = 104500;
    const std::optional<Span> left = FarmModeManager::MembershipRemainTime();
    // With no membership running, the label tells how many days a purchase would give.
    if (!left) return txtExpire->setText(QUtil::ParseString(kTextLasts, FarmModeManager::MEMBERSHIP_DAYS));
    txtExpire->setText(QUtil::GetString(kTextEndsIn) + format(" <color=#78FF62>{0}d {1}:{2}:{3}</color>",
                                                              left->days(), left->hours(), left->minutes(),
                                                              left->seconds()));
}

void PopupHijackMembership::OnEnrollMembershipClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Asked again here, because the button's look is only as fresh as the last
    // SetStatusMembership. A member's click plays the sound and does nothing else.
    if (FarmModeManager::MembershipRemainTime()) return;
    // The popup may be gone when the purchase completes, so the callback holds a handle and tests
    // it. The mission view is looked up at that moment too, and is redrawn only if it is the
    // current view then.
    PaymentController::Buy(std::string(SKU_MEMBERSHIP_HIJACK), [popup = Handle<PopupHijackMembership>(this)] {
        if (popup) popup->SetStatusMembership();
        if (const auto mission = GUIManager::GetCurrentView().as<MissionInfoView>()) mission->PreRender();
    });
}

void PopupHijackMembership::OnExitClick() {
    PopupMoves::Close("Popup_BuyHijackMembershipView");
}

DESCRIBE(PopupHijackMembership, View) {
    FIELDS(txtExpire, btnPurchase, txtPrice);
    OPERATIONS(OnEnrollMembershipClick, OnExitClick);
}

}  // namespace QProject
