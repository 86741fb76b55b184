/*
 * Fills and shows a dialog that names a gold and cash reward, and switches the social icons. Show
 * keeps the amounts and flags in public fields but pays nothing out; Hide closes the dialog and
 * pops it from PopupController.
 */
#include "services/social/GuiFreeGoldFB.h"

#include "engine/base/Text.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

void GuiFreeGoldFB::started() {
    LabelYesOnly->setText("Ok");
}

void GuiFreeGoldFB::Show(bool isMesgYesNo, bool isLikeFB, const std::string& s_Title,
                         const std::string& s_Desc, int NumOfGold, int NumOfCash, bool GiveGift) {
    constexpr Vector3 kGoldBesideCash{150, 30, 0}, kCashBesideGold{-55, 30, 0};
    groupButton[GROUPYESNO]->setActive(isMesgYesNo);
    groupButton[GROUPYESONLY]->setActive(!isMesgYesNo);
    _BaseDialog->setActive(true);
    GiveGiftWhenPressOK = GiveGift;
    // Without a gift the stored amounts are 0, while the labels below still show the numbers
    // passed in.
    Gold = GiveGift ? NumOfGold : 0;
    Cash = GiveGift ? NumOfCash : 0;
    m_isLikeFB = isLikeFB;
    LabelTittle->setText(toUpper(s_Title));
    LabelDesc->setText(s_Desc);
    LabelNumGold->setText(std::to_string(NumOfGold));
    LabelNumCash->setText(std::to_string(NumOfCash));

    // True when both amounts are set or both are 0. With 100 gold and 0 cash it is false, so gold
    // stands alone at its parent's origin; with 0 and 0 both appear side by side. A like request
    // hides both, whatever the amounts.
    const bool showsBoth = (NumOfGold != 0) == (NumOfCash != 0);
    GoldReward->setActive(!isLikeFB && (showsBoth || NumOfGold != 0));
    CashReward->setActive(!isLikeFB && (showsBoth || NumOfCash != 0));
    GoldReward->setLocalPosition(showsBoth ? kGoldBesideCash : Vector3());
    CashReward->setLocalPosition(showsBoth ? kCashBesideGold : Vector3());
}

void GuiFreeGoldFB::Hide() {
    _BaseDialog->setActive(false);
    PopupController::Instance()->Pop();
}

void GuiFreeGoldFB::ShowIcon(SceneObject& icon, bool isShow) {
    // A hidden icon is left turned edge on, so showing it has to set the angle back to 0 as well.
    icon.setLocalEulerAngles({0, isShow ? 0.0f : 90.0f, 0});
    icon.setActive(isShow);
}

void GuiFreeGoldFB::ShowIconAchivement(bool isShow) {
    ControlMapHelper::ShowIconAchivement(isShow);
}

DESCRIBE(GuiFreeGoldFB, Component) {
    FIELDS(_BaseDialog, groupButton, iconLikeFB, iconInviteFB, iconActivities, iconNotifications);
    FIELDS(LabelYesOnly, LabelTittle, LabelDesc, LabelNumGold, LabelNumCash, GoldReward, CashReward);
    OPERATIONS(Hide);
}

}  // namespace QProject
