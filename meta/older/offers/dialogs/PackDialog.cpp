/*
 * Gives the offer dialogs their common parts: layout for narrow screens, titles, delayed cards,
 * and the entrance and exit. A subclass sets the titles from a config row and calls CallCards,
 * whose routine waits and then runs the subclass's InitPack, which adds the cards. All cards are
 * children of packsPos; the effects find them there, and ForgetCards clears them. The routine and
 * the shrinking tween are kept as members, so that a later call can stop the one before.
 */
#include "meta/older/offers/dialogs/PackDialog.h"

#include "battle/hud/Shown.h"
#include "config/offers/ConfigRecommend.h"
#include "core/util/QUtil.h"
#include "core/util/Utils.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "meta/older/NarrowScreen.h"
#include "meta/older/cards/CardRow.h"
#include "meta/older/cards/PromoPackObject.h"
#include "meta/older/offers/OfferTimes.h"

namespace QProject {

using GFramework::Utils;

void PackDialog::AutoScale34() {
    constexpr Vector3 kTitles = {0.8f, 0.8f, 1};
    constexpr float kLaterButtonX = -100;
    if (!IsNarrowScreen()) return;
    packsPos->setLocalScale({0.85f, 0.85f, 1});
    for (const Handle<Label>& title : {lblTile1, lblTile2, lblTile3, lblTile4})
        title->object().setLocalScale(kTitles);
    countDownTimeLbl->box().setSize({570, 50});
    // The tween sets the countdown's scale when it plays, so its end value is reduced like the
    // titles; otherwise it would grow back to full size.
    timeendtween->to = {kTitles.x, kTitles.y, kTitles.z, 0};
    if (btnlatertween) btnlatertween->object().box()->setAnchoredX(kLaterButtonX);
}

void PackDialog::ShowTitles(const RecommendRecord& offer) {
    // The entries only refer to the labels and to the texts of the offer, so the table must not
    // outlive this call.
    const struct {
        Label& label;
        const std::string &text, &color;
        float x, y;
        int size;
    } lines[] = {{*lblTile1, offer.title1, offer.color1, offer.posX1, offer.posY1, offer.size1},
                 {*lblTile2, offer.title2, offer.color2, offer.posX2, offer.posY2, offer.size2},
                 {*lblTile3, offer.title3, offer.color3, offer.posX3, offer.posY3, offer.size3},
                 {*lblTile4, offer.title4, offer.color4, offer.posX4, offer.posY4, offer.size4}};
    for (const auto& line : lines) {
        // Labels are switched on as well as off, because the dialog may have shown an offer with
        // fewer titles before. With only title1 and title2 filled, the last two go.
        line.label.object().setActive(!line.text.empty());
        if (line.text.empty()) continue;
        line.label.setText(line.text);
        line.label.object().setLocalPosition({line.x, line.y, 0});
        line.label.color = QUtil::HexToColor(line.color);
        line.label.setFontSize(line.size);
    }
}

// --- Cards ------------------------------------------------------------------------------------------------

void PackDialog::CallCards(bool waitsForPrices) {
    // The earlier wait is dropped, so two quick calls lead to one InitPack, that of the later
    // call.
    cardsToCome.stop();
    cardsToCome = start(BringCards(waitsForPrices));
}

Routine PackDialog::BringCards(bool waitsForPrices) {
    constexpr float kLongestWait = 1.5f;
    // Just one of the waits is taken: a dialog that doesn't wait for prices always takes the full
    // 1.5 seconds.
    if (waitsForPrices) {
        co_await WaitForPrices();
    } else {
        co_await realSeconds(kLongestWait);
    }
    // This has to stay the last step: InitPack may call ForgetCards, which stops this very
    // routine.
    InitPack();
}

void PackDialog::ForgetCards() {
    // Stopping comes first, or a routine that still waits would put new cards into the emptied
    // row.
    cardsToCome.stop();
    packsPos->destroyChildren();
}

Handle<PackCard> PackDialog::AddCard(const RecommendPackRecord& pack, const Vector3& place,
                                     TradeFeature location) {
    return MakeCard(PromoPackTemplate, packsPos, pack, place, location);
}

// --- Entrance and exit ------------------------------------------------------------------------------------

void PackDialog::DialogPromoEffect(bool isStaggered) {
    constexpr float kStart = 0.3f, kGap = 0.2f, kQuick = 0.1f;
    // Without stagger the title and the countdown still play, but in 0.1 seconds and without
    // delay. The cards' tweens are switched off, so the cards stay as they are.
    if (!isStaggered) {
        for (const Handle<TweenComponent>& tween : {promostitletween, timeendtween}) {
            tween->duration = kQuick;
            Utils::UpdateTweenerDelay(tween, 0, 0, false);
        }
        for (const Handle<SceneObject>& card : packsPos->children()) {
            for (const Handle<TweenComponent>& tween : card->components<TweenComponent>())
                tween->setEnabled(false);
        }
        return;
    }
    // Each call returns the delay for the next part, so the order of the calls is the order in
    // which things appear.
    float delay = Utils::UpdateTweenerDelay(promostitletween, kStart, kGap, true);
    for (const Handle<SceneObject>& card : packsPos->children()) {
        // The result is dropped on purpose: scale and rotation of a card get the same delay and
        // start together, and only the rotation moves the delay on.
        Utils::UpdateTweenerDelay(tweenComponent(*card, TweenedProperty::Scale), delay, kGap, false);
        delay =
            Utils::UpdateTweenerDelay(tweenComponent(*card, TweenedProperty::Rotation), delay, kGap, true);
        delay = card->component<PackCard>()->UpdateTweenDelay(delay, kGap);
    }
    delay = Utils::UpdateTweenerDelay(timeendtween, delay, kGap, true);
    // The button comes last, and dialogs without this tween end with the countdown.
    if (btnlatertween) Utils::UpdateTweenerDelay(btnlatertween, delay, kGap, true);
}

void PackDialog::ShrinkAway(float duration, std::function<void()> done) {
    // A shrink that still runs is stopped, so that two tweens don't pull at goScale. Each one
    // starts from full size, whatever the scale is now.
    tweenscale.stop();
    tweenscale = tweenScale(goScale, Vector3(), duration).from(Vector3::one()).onComplete(std::move(done));
}

DESCRIBE(PackDialog, Component) {
    FIELDS(goScale, lblTile1, lblTile2, lblTile3, lblTile4, countDownTimeLbl, packsPos, PromoPackTemplate,
           promostitletween, timeendtween, btnlatertween);
}

}  // namespace QProject
