/*
 * Fills one popup in two ways: after a win it offers to multiply the reward, after a loss it lists
 * gold and cash. Both ways share the title, the description and the button's label, and each turns
 * the other's group off. A click on the button closes the popup and passes the request on to
 * ControlResult.
 */
#include "flow/battle/extras/EndBattleVideoAdsPopup.h"

#include "core/system/AdFreeOffer.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"

namespace QProject {

void EndBattleVideoAdsPopup::ShowWinVideoAdsPopup(int factor, MissionType crtType, bool isInteractable) {
    constexpr int kTextTitle = 5643, kTextWithoutAd = 8060;
    constexpr auto kFrankenstein = MissionType(6);  // a mode that is gone
    constexpr struct {
        int factor;
        const char* cheer;
        int text;
    } kOffers[] = {{2, "YEAH!", 5644}, {3, "WOW!", 5645}, {4, "AWESOME!", 5646}};
    grouplose->setActive(false);
    groupwin->setActive(true);
    title->setText(toUpper(format(QUtil::GetString(kTextTitle), factor)));
    des->setText("");
    // A factor outside 2 to 4 matches no entry: the description stays empty and the button keeps
    // the text it had.
    for (const auto& offer : kOffers) {
        if (offer.factor != factor) continue;
        lbtextbutton->setText(offer.cheer);
        des->setText(QUtil::GetString(offer.text));
    }
    // Has to follow the loop, since it replaces the description that the loop has just written.
    if (QSystem::instance()->adFree.IsSubscriptionAdsOffer()) des->setText(QUtil::GetString(kTextWithoutAd));
    // The button is disabled only when isInteractable is false and the mission is of that one
    // type; for other types the flag has no effect.
    const bool isEnabled = isInteractable || crtType != kFrankenstein;
    btnWatchAd->setState(isEnabled ? ButtonState::Normal : ButtonState::Disabled);
    btnWatchAd->interactable = isEnabled;
}

void EndBattleVideoAdsPopup::ShowLostVideoAdsPopup(int gold, int cash) {
    constexpr int kTextOffer = 5640;
    constexpr float kGoldX = -25, kCashX = 75, kCashAloneX = 25;
    const auto show = [](Label& label, int amount, float x, bool isShown) {
        label.setText(toText(amount));
        // Moving and hiding the parent takes the icon along with the amount.
        SceneObject& block = *label.object().parent();
        block.setLocalPosition({x, block.localPosition().y, 0});
        block.setActive(isShown);
    };
    object().setActive(true);
    grouplose->setActive(true);
    groupwin->setActive(false);
    show(*lbgold, gold, kGoldX, gold != 0);
    // With gold the blocks lie at -25 and 75; with gold 0 that block is hidden and cash moves to
    // 25. Cash is shown even when it is 0.
    show(*lbcash, cash, gold != 0 ? kCashX : kCashAloneX, true);
    lbtextbutton->setText("YEAH!");
    des->setText(QUtil::GetString(kTextOffer));
    title->setText(toUpper(QUtil::GetString("Bonus")) + "!");
}

void EndBattleVideoAdsPopup::OnCloseClick() {
    object().setActive(false);
}

void EndBattleVideoAdsPopup::OnWatchVideoClick() {
    // The popup closes in any case, also when there is no ControlResult to ask.
    OnCloseClick();
    if (const Handle<ControlResult> result = ControlResult::Instance()) result->GetWatchVideoRewardClick();
}

DESCRIBE(EndBattleVideoAdsPopup, Component) {
    FIELDS(title, des, lbgold, lbcash, lbtextbutton, groupwin, grouplose, btnWatchAd);
    OPERATIONS(OnCloseClick, OnWatchVideoClick);
}

}  // namespace QProject
