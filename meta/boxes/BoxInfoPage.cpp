/*
 * Fills the page that presents a box before it is opened. Show() sets the name, the level, the
 * contents and one line of odds for each rarity, then the cost and the picture, and ends on the
 * first tab. The cost decides which of the three groups is visible and whether the open button can
 * be pressed.
 */
#include "meta/boxes/BoxInfoPage.h"

#include <algorithm>

#include "config/boxes/ConfigBoxDetail.h"
#include "core/GameDirector.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/UiTweens.h"
#include "meta/cards/CardSystemController.h"
#include "meta/gifts/BoxGachaManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"

namespace QProject {

void BoxInfoPage::started() {
    notificationDot->SetNotiContext<DefaultNotifier>();
}

void BoxInfoPage::Show(const BoxItemData& box) {
    constexpr int kTextLevel = 102207;
    const int level = BoxGachaManager::PlayerGachaLevel();
    txtName->setText(toUpper(box.boxName));
    txtLevel->setText(format("{0} {1}", Capitals(kTextLevel), level));
    contents->Show(box, level);
    for (const CardRarity rarity : BoxItemData::kRarities) {
        // The list is indexed by the rarity's value, so the template has to hold its lines in that
        // order, with one for every rarity in kRarities.
        ItemCardPercent& line = *lst_ItemCardPercent[int(rarity)];
        line.Init(rarity, box.Rate(rarity));
        line.object().setActive(box.Rate(rarity) > 0);
    }
    ShowCost(box);
    ShowPicture(box);
    GoToBoxInfoPage1();
}

void BoxInfoPage::ShowCost(const BoxItemData& box) {
    constexpr int kTextFree = 8044;
    const int ads = std::max(BoxGachaManager::CurrentAdsBox(), 0);
    // Just one of the three groups is shown. A box of the free kind with no free opening left and
    // 2 ads left shows the ad group and a yellow button. With no ads left the button is gray and
    // dead.
    const bool isFree = box.IsFreeKind() && BoxGachaManager::CurrentFreeBox() > 0;
    const bool isForAd = box.IsFreeKind() && !isFree;
    groupPrice->setActive(!box.IsFreeKind());
    groupFree->setActive(isFree);
    groupAds->setActive(isForAd);
    txtPrice->setText(toText(box.boxPrice));
    txtFree->setText(QUtil::GetString(kTextFree));
    txtAds->setText(format("{0} {1}/{2}", QUtil::GetString(kTextFree), ads, BoxGachaManager::kMostAdsBoxes));
    // Too little gold does not disable the button. That is checked when it is pressed, in
    // PopUpBoxGacha::OpenForGold().
    btnOpen->interactable = !isForAd || ads > 0;
    imgOpen->setSprite(GUIManager::GetSpriteBase(!isForAd  ? "btn_green"
                                                 : ads > 0 ? "btn_yellow"
                                                           : "btn_gray"));
}

void BoxInfoPage::ShowPicture(const BoxItemData& box) {
    constexpr float kGlowSeconds = 0.3f;
    const bool glows = box.boxType == BoxType::ULTRA;
    imgBox->object().setActive(!glows);
    imgBoxEffect->object().setActive(glows);
    imgGlow->object().setActive(glows);
    (glows ? imgBoxEffect : imgBox)->setSprite(CardSystemController::GetSpriteRGBA(box.boxImage));
    // Starts from nothing each time, so the glow fades in again when the page is shown anew.
    imgGlow->setAlpha(0);
    tweenAlpha(imgGlow, 1, kGlowSeconds).ease(Easing::InQuart);
}

void BoxInfoPage::TurnTo(int page) {
    GameDirector::PlayBtnSound();
    // Goes by the number of pages, so there must be at least as many tab marks. Show() ends here
    // too, so the button sound also plays when a box is shown.
    for (int i = 0; i < pages.size(); ++i) {
        pages[i]->setActive(i == page);
        tabMarks[i]->setActive(i == page);
    }
}

DESCRIBE(BoxInfoPage, Component) {
    FIELDS(pages, tabMarks, txtName, txtLevel, imgBox, imgBoxEffect, imgGlow, contents, lst_ItemCardPercent);
    FIELDS(btnOpen, imgOpen, groupPrice, groupFree, groupAds, txtPrice, txtFree, txtAds, notificationDot);
    OPERATIONS(GoToBoxInfoPage1, GoToBoxInfoPage2);
}

}  // namespace QProject
