/*
 * Shows one card gaining a level, and makes the change in the middle of the show rather than
 * before it. UpdateStats resets the effects, writes both levels and schedules UpgradeAnim, which
 * hands the payment and raise to the flare as a callback. OnUpgradeShown then plays the closing
 * effects and lets the popup be closed again. Whether the card awakens is settled once at the
 * start and kept for the end.
 */
#include "meta/cards/screens/Upgrade1CardPanel.h"

#include <algorithm>

#include "config/cards/ConfigCard.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/UpgradeCardView.h"
#include "meta/cards/screens/CardMoves.h"
#include "meta/cards/screens/CardStatUI.h"
#include "meta/cards/screens/CardUI.h"

namespace QProject {

Handle<SceneObject>& Upgrade1CardPanel::FXPushAwayPrefab() {
    return sessionState<Loaded>().flash;
}

void Upgrade1CardPanel::HideNewLevel() {
    // Made on first use and kept for later upgrades; the next line allows for there being none.
    if (!fxPushAway) fxPushAway = CardMoves::NewFlash(FXPushAwayPrefab(), fxPushAwayParent);
    if (fxPushAway) fxPushAway->setActive(false);
    fxSlamCard->setActive(false);
    for (const Handle<Image>& flare : imgFlare) flare->color = {1, 1, 1, 0};
    for (const Handle<Graphic>& stat : nextLevelStats) stat->setAlpha(0);
    panelCard->setLocalScale(Vector3::one());
}

void Upgrade1CardPanel::UpdateStats() {
    HideNewLevel();
    const Shared<ConfigCardRecord> card = Card->CardConfig;
    const int level = std::max(CardSystemController::GetCardInfoByID(card->ID).Level, 1);
    txtCurLevel->setText(CardUI::LevelText(level));
    txtNextLevel->setText(CardUI::LevelText(level + 1));
    // Asked before the raise and remembered, because afterwards the same question would be about
    // the upgrade after this one.
    willCardChangeAwakenLevel = CardSystemController::WillChangeAwakenLevelNextUpgrade(card, false);
    cardStatUI->UpdateData(card, level);
    shinyLineEffect->object().setActive(false);
    if (willCardChangeAwakenLevel) StrikeLightning();
    after(this, realSeconds(CardMoves::Suspense(willCardChangeAwakenLevel)), [this] { UpgradeAnim(); });
}

void Upgrade1CardPanel::StrikeLightning() {
    constexpr float kFrom = 2500, kTo = -500;
    const Handle<SceneObject> bolt = world().copy(lightningEffectPrefab, lightningEffectParent);
    // The bolt falls straight down over the card: it keeps the card's x and goes from y 2500 to
    // -500 in half a second. It lingers 0.3 seconds and is then destroyed, 0.8 seconds after it
    // began.
    const float x = Card->object().position().x;
    bolt->setPosition({x, kFrom, 0});
    Sequence(bolt).append(tweenPosition(bolt, {x, kTo, 0}, 0.5f)).wait(0.3f).call([bolt] { destroy(bolt); });
}

void Upgrade1CardPanel::UpgradeAnim() {
    const auto change = [this] {
        // The raise comes before the redraw, so that the card is drawn from the new data.
        UpgradeCard();
        Card->UpdateInfo(Card->CardConfig);
    };
    CardMoves::Flare(panelCard, 1.3f, imgFlare, change, nextLevelStats).onComplete([this] {
        OnUpgradeShown();
    });
}

void Upgrade1CardPanel::UpgradeCard() {
    const ConfigCardRecord& card = *Card->CardConfig;
    // The cost goes by the stored level as it is, without the minimum of 1 that the labels use.
    const int cost = card.GetCardUpgrade(CardSystemController::GetCardInfoByID(card.ID).Level);
    // The order matters: copies are consumed after CanUpgrade agrees, and the level rises after
    // they were consumed. If either refuses, the level stays and the animation still runs to its
    // end.
    if (CardSystemController::CanUpgrade(card.ID) && CardSystemController::ConsumeCard(card.ID, cost))
        CardSystemController::UpgradeCard(card.ID);
}

void Upgrade1CardPanel::OnUpgradeShown() {
    SoundManager::PlayAudio2D(EffectID::N_Upgrade);
    // Stands before the early return, so that the popup can be closed again whether or not the
    // card awakened.
    object().componentUpwards<UpgradeCardView>()->SetBlockClose(false);
    if (!willCardChangeAwakenLevel) return CardMoves::PlayFlash(fxPushAway);
    SoundManager::PlayAudio2D(EffectID::Drop_Down);
    CardMoves::PlayFlash(fxSlamCard);
    // The shine waits for the end of the shake.
    CardMoves::Shake(object()).onComplete([this] { shinyLineEffect->object().setActive(true); });
}

DESCRIBE(Upgrade1CardPanel, Component) {
    FIELDS(panelCard, Card, txtCurLevel, txtNextLevel, cardStatUI, imgFlare, nextLevelStats, fxPushAwayParent,
           lightningEffectPrefab, lightningEffectParent, fxSlamCard, shinyLineEffect);
}

}  // namespace QProject
