/*
 * Draws one card, either as a cell of the collection or as its large picture. UpdateInfo takes the
 * card and sorts it into owned, open or locked, and ShowOwned adds what depends on the player's
 * copy. A touch goes back to the collection screen, which moves the highlight.
 */
#include "meta/cards/screens/CardUI.h"

#include "config/cards/ConfigCard.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/texts/ResourceStringController.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/screens/CardInfoView.h"

namespace QProject {

std::string CardUI::NameOf(const ConfigCardRecord& card) {
    // The name serves as the key of the text and also as the fallback.
    return ResourceStringController::GetLocalizedString(card.Name, card.Name);
}

std::string CardUI::LevelText(int level) {
    return format("Lv{0:00}", level);
}

std::string CardUI::PercentText(double percent) {
    // Rounded to two decimals, with halves going to the even digit: 12.346 becomes 12.35%.
    return format("{0}%", float(roundEven(percent, 2)));
}

void CardUI::created() {
    imgSelected->object().setActive(false);
}

void CardUI::UpdateInfo(const Shared<ConfigCardRecord>& card) {
    // Without a card the whole object is hidden, and CardConfig keeps the earlier card.
    object().setActive(bool(card));
    if (!card) return;
    CardConfig = card;
    HideTagNew();
    txtCardName->setText(NameOf(*card));
    imgBG->setSprite(CardSystemController::GetSpriteBGCard(card->CardRarity));
    // The shine takes the background's shape, so the background must be set first.
    shinyLineEffect->setSprite(imgBG->sprite());
    imgCard->setSprite(CardSystemController::GetSpriteCard(card->Image));

    const bool isOwned = CardSystemController::DicActiveCard().contains(card->ID);
    // An empty text means no lock. Owned cards skip the question, so they can't appear locked.
    const std::string lock = isOwned ? "" : CardSystemController::IsUnlocked(card);
    imgLock->object().setActive(!lock.empty());
    txtMissionUnlock->setText(lock);
    // The progress bar and the lock exclude each other.
    progressHolder->setActive(lock.empty());
    if (isOwned) return ShowOwned();
    txtLevel->setText("");
    txtPowerIncreaseValue->setText("");
    // An open card that isn't owned yet shows 0/1, as a single copy is enough to own it.
    txtQuantity->setText(lock.empty() ? "0/1" : "");
    imgProgress->setFillAmount(0);
    imgFrame->object().setActive(false);
    imgIconUpgrade->object().setActive(false);
}

void CardUI::ShowOwned() {
    const CardInfo info = CardSystemController::GetCardInfoByID(CardConfig->ID);
    // The price depends on the level reached, so the level is read first.
    const int cost = CardConfig->GetCardUpgrade(info.Level);
    ShowTagNew(info.NewSelect);
    txtLevel->setText(format("Lv<size=40>{0:00}</size>", info.Level));
    txtQuantity->setText(format("{0}/{1}", info.Quantity, cost));
    txtPowerIncreaseValue->setText(PercentText(CardConfig->GetPowerIncrease(info.Level)));
    // With 3 copies and a price of 10 the bar is filled to 0.3. A price of zero leaves it empty
    // and avoids the division.
    imgProgress->setFillAmount(cost > 0 ? float(info.Quantity) / float(cost) : 0);
    imgIconUpgrade->object().setActive(CardSystemController::CanUpgrade(CardConfig->ID));
    CardSystemController::ShowFrame(*imgFrame, CardSystemController::AwakenLevel(CardConfig->ID), matFrame);
}

void CardUI::ShowTagNew(bool isShown) {
    imgTagNew->object().setActive(isShown);
    shinyLineEffect->object().setActive(isShown);
}

void CardUI::OnClickCard() {
    // The lock picture itself is the state that is tested: while it is active, touches do nothing.
    if (imgLock->object().isActiveSelf()) return;
    SoundManager::PlayAudio2D(EffectID::N_Select_UpgradeBTN);
    if (const Handle<CardInfoView> screen = CardInfoView::Instance()) screen->SelectCard(this);
}

void CardUI::PlayFade(float delay) {
    // Set at once, so that the card stays invisible during its delay.
    canvasGroup->alpha = 0;
    tweenAlpha(canvasGroup, 1, 0.25f).delay(delay);
}

// Must come after UpdateInfo, which sets these parts again from the card.
void CardUI::HideProgress() {
    progressHolder->setActive(false);
    imgIconUpgrade->object().setActive(false);
    imgLock->object().setActive(false);
}

DESCRIBE(CardUI, Component) {
    FIELDS(txtCardName, txtLevel, txtQuantity, txtPowerIncreaseValue, txtMissionUnlock, progressHolder,
           imgProgress, imgBG, imgCard, imgFrame, imgIconUpgrade, imgTagNew, imgLock, shinyLineEffect,
           imgSelected, matFrame, canvasGroup);
    OPERATIONS(OnClickCard);
}

}  // namespace QProject
