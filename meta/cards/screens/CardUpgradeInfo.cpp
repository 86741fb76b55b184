/*
 * Plays one card tile's rise from its old level to its new one. UpdateInfoStartUpgrade draws the
 * card at its stored level and schedules the flare, and the owner then calls Upgrade, which
 * changes the stored data at once, before anything moves. When the flare runs,
 * UpdateInfoEndUpgrade simply reads the stored level again and so finds the new one. UpgradeDone
 * closes the sequence and is what the owning panel polls.
 */
#include "meta/cards/screens/CardUpgradeInfo.h"

#include <algorithm>

#include "config/cards/ConfigCard.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/Material.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/screens/CardMoves.h"
#include "meta/cards/screens/CardUI.h"

namespace QProject {

Handle<SceneObject>& CardUpgradeInfo::FXFlarePrefab() {
    return sessionState<Loaded>().flash;
}

void CardUpgradeInfo::HideNewLevel() {
    // The flash is made once and kept, so a tile taken from the pool again reuses its own. The
    // second test allows for there being none.
    if (!fxFlare) fxFlare = CardMoves::NewFlash(FXFlarePrefab(), fxFlareParent);
    if (fxFlare) fxFlare->setActive(false);
    for (const Handle<Image>& flare : imgFlare) flare->color = {1, 1, 1, 0};
    imgArrow->setAlpha(0);
    txtToLv->setAlpha(0);
    object().setLocalScale(Vector3::one());
}

void CardUpgradeInfo::UpdateInfoStartUpgrade(const Shared<ConfigCardRecord>& card, bool anyAwakens,
                                             bool awakens, std::function<void()> onSlam) {
    object().setActive(true);
    HideNewLevel();
    Config = card;
    willBeAwaken = awakens;
    onSlamCard = std::move(onSlam);
    UpgradeDone = false;
    txtCardNames->setText(CardUI::NameOf(*card));
    imgBGCard->setSprite(CardSystemController::GetSpriteBGCard(card->CardRarity));
    shinyLineEffect->setSprite(imgBGCard->sprite());
    shinyLineEffect->object().setActive(false);
    imgCard->setSprite(CardSystemController::GetSpriteCard(card->Image));
    // Must come before the owner calls Upgrade, because it reads the stored level, which by then
    // would be the new one.
    ShowLevel(*txtFromLv);
    txtToLv->setText("");
    // The wait depends on whether any card of the batch awakens, not on this one, so that all
    // tiles start rising together.
    after(this, realSeconds(CardMoves::Suspense(anyAwakens)), [this] { PlayUpgradeAnim(); });
}

void CardUpgradeInfo::ShowLevel(Label& label) {
    constexpr int kLastFrame = 5;
    // A stored level of 0 is shown as 1. The frame is capped likewise: awaken level 7 would use
    // frame 5.
    label.setText(CardUI::LevelText(std::max(CardSystemController::GetCardInfoByID(Config->ID).Level, 1)));
    CardSystemController::ShowFrame(
        *imgFrame, std::min(CardSystemController::AwakenLevel(Config->ID), kLastFrame), matFrame);
}

void CardUpgradeInfo::Upgrade() {
    // The pointer leads into the dictionary itself, so the assignment changes the stored card.
    // Without a Config, or for a card that isn't in the dictionary, nothing happens.
    CardInfo* owned = Config ? CardSystemController::DicActiveCard().find(Config->ID) : nullptr;
    if (owned) *owned = CardSystemController::Upgraded(Config, true);
}

void CardUpgradeInfo::PlayUpgradeAnim() {
    CardMoves::Flare(object(), 1.12f, imgFlare, [this] { UpdateInfoEndUpgrade(); }, {imgArrow, txtToLv})
        .onComplete([this] { OnUpgradeShown(); });
}

void CardUpgradeInfo::UpdateInfoEndUpgrade() {
    ShowLevel(*txtToLv);
}

void CardUpgradeInfo::OnUpgradeShown() {
    SoundManager::PlayAudio2D(EffectID::N_Upgrade);
    CardMoves::PlayFlash(fxFlare);
    if (willBeAwaken) {
        SoundManager::PlayAudio2D(EffectID::Drop_Down);
        after(this, realSeconds(1), [this] { shinyLineEffect->object().setActive(true); });
        if (onSlamCard) onSlamCard();
    }
    // Set for every card, awakening or not, since the panel waits for it before it shows the new
    // power.
    UpgradeDone = true;
}

DESCRIBE(CardUpgradeInfo, Component) {
    FIELDS(txtCardNames, txtFromLv, txtToLv, imgCard, imgBGCard, imgArrow, imgFrame, shinyLineEffect,
           imgFlare, fxFlareParent, matFrame);
}

}  // namespace QProject
