/*
 * Moves a card through three stages, each a small state machine that counts seconds in frame().
 * The big card shows, hides, gives back its slot and reports to CardSystemIngame. A trail then
 * flies from the big card to a small one, which is reserved at the trail's start and becomes
 * visible on its arrival. The small card holds a handle to its big card and frees it on leaving,
 * so a big card stays taken for that whole time. A wish to hide that comes early is kept in
 * `willHide` and handed on.
 */
#include "meta/cards/hud/ShownCards.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Random.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "meta/cards/CardSystemIngame.h"
#include "meta/cards/hud/CardImage.h"

namespace QProject {

void ShownCard::Take(CardStat stat, bool awaken, bool replace) {
    cardStat = stat;
    isAwaken = awaken;
    isReplace = replace;
    // Clears what the last use left behind; an old `willHide` would make the new card leave as
    // soon as it shows.
    willHide = false;
    counter = 0;
    object().setActive(true);
}

// --- Big --------------------------------------------------------------------------------------------------

void CardBigSlotIngame::SetUse(bool isUsed) {
    Used = isUsed;
    timeLive = 0;
}

void CardBigSlotIngame::frame() {
    timeLive += clock().deltaTime();
}

void CardBigIngame::OnShow(const Handle<CardBigSlotIngame>& slot, CardStat stat, bool awaken, bool replace) {
    Take(stat, awaken, replace);
    cardImage->Init(stat, awaken);
    cardBigSlotIngame = slot;
    slot->SetUse(true);
    // The local position is copied, so card and slot meet on the screen only if their parents are
    // placed alike.
    object().setLocalPosition(slot->object().localPosition());
    anim->play("CardBigIngameShow");
    myState = MyState::Showing;
}

void CardBigIngame::frame() {
    constexpr float kHiding = 0.2f;  // seconds
    counter += clock().deltaTime();
    if (myState == MyState::Showing && counter >= timeShow) {
        anim->play("CardBigIngameHide");
        counter = 0;
        myState = MyState::Hiding;
    } else if (myState == MyState::Hiding && counter >= kHiding) {
        OnHide();
    }
}

void CardBigIngame::WillHide(bool immediate) {
    // Without `immediate` this just leaves a mark; the running clip and its timing go on.
    immediate ? OnHide() : void(willHide = true);
}

void CardBigIngame::OnHide() {
    // The slot is unused again before CardSystemIngame hears of it. `myState` is left alone, so
    // IsFree() stays false until the small card calls Free().
    cardBigSlotIngame->SetUse(false);
    CardSystemIngame::Instance()->OnHideCardBig(this);
    object().setActive(false);
}

// --- Small ------------------------------------------------------------------------------------------------

void CardSmallIngame::OnUse(const Handle<CardBigIngame>& big) {
    cardBigIngame = big;
    Take(big->cardStat, big->isAwaken, big->isReplace);
    cardImage->Init(cardStat, isAwaken);
    for (const Handle<Image>& image : {cardImage->Icon, cardImage->Border, cardImage->Frame})
        image->setAlpha(0);
    object().setLocalScale(Vector3::one());
    myState = MyState::Used;
}

void CardSmallIngame::OnShow() {
    anim->play("CardSmallIngameShow");
    counter = 0;
    myState = MyState::Showing;
}

void CardSmallIngame::Hide(bool immediate) {
    if (immediate) return OnHide();
    anim->play("CardSmallIngameHide");
    counter = 0;
    myState = MyState::Hiding;
}

void CardSmallIngame::OnHide() {
    myState = MyState::None;
    object().setActive(false);
    // The link is cleared before Free(), so hiding twice can't free a big card that has since been
    // taken for another use.
    if (cardBigIngame) std::exchange(cardBigIngame, nullptr)->Free();
}

void CardSmallIngame::frame() {
    constexpr float kHiding = 0.5f;  // seconds
    counter += clock().deltaTime();
    if (myState == MyState::Hiding && counter >= kHiding) OnHide();
    // Looks at Showing alone: a wish that comes in Used waits for the trail, and Hiding doesn't
    // restart its clip.
    if (myState == MyState::Showing && willHide) Hide(false);
}

// --- The trail --------------------------------------------------------------------------------------------

void CardTrailIngame::OnShow(const Handle<CardBigIngame>& big, const Handle<CardSmallIngame>& small) {
    if (!big || !small) return;
    cardSmallIngame = small;
    // Reserves the small card now, so that it is no longer free while the trail is under way.
    small->OnUse(big);
    Take(big->cardStat, big->isAwaken, big->isReplace);
    trail->setAlpha(1);
    object().setPosition(big->object().position());
    const Vector3 way = small->object().position() - object().position();
    const float aside = float(sharedRandom().range(45, 90));
    const float side = sharedRandom().range(0.0f, 1.0f) > 0.5f ? -1 : 1;
    // A turn by z points `up` at (-sin z, cos z), hence atan2(-x, y): a way of (1, 0) gives -90
    // degrees, which is to the right. The random 45 to 90 degrees to either side make the flight
    // start as a curve.
    object().setEulerAngles({0, 0, std::atan2(-way.x, way.y) / kRadiansPerDegree + side * aside});
    deltaSpeed = deltaRotationSpeed = 0;
    myState = MyState::Waiting;
}

void CardTrailIngame::frame() {
    constexpr float kWaiting = 0.25f, kFading = 0.5f;  // seconds
    counter += clock().deltaTime();
    if (myState == MyState::Waiting) {
        if (counter >= kWaiting) myState = MyState::Moving;
    } else if (myState == MyState::Moving) {
        NewUpdateMove(clock().deltaTime());
    } else if (myState == MyState::Hiding) {
        object().setPosition(cardSmallIngame->object().position());
        trail->setAlpha(1 - counter / kFading);
        if (counter >= kFading) WillHide(true);
    }
}

void CardTrailIngame::NewUpdateMove(float seconds) {
    Vector3 way = cardSmallIngame->object().position() - object().position();
    way.z = 0;
    deltaSpeed += AlphaSpeed * seconds;
    deltaRotationSpeed += AlphaRotationSpeed * seconds;
    const float step = std::max(MinSpeed, deltaSpeed + Speed) * seconds;
    // Arrival is tested before moving, and with the step if that is longer than `Distance`. With a
    // distance of 0.1 and a step of 0.5, a trail 0.4 away has arrived.
    if (way.length() < std::max(Distance, step)) return OnHide();  // a long frame must not leap over it
    const Vector3 towards = way.normalized(), up = object().up();
    // The cross product of two unit vectors: the sine of the angle to the target, positive if it
    // lies to the left.
    const float off = up.x * towards.y - up.y * towards.x;
    // The factor is capped at 57.3 degrees, one radian. As a sine is never larger than its angle
    // in radians, a turn can't overshoot: 30 degrees off gives at most 57.3 * 0.5 = 28.6.
    object().turn(
        {0, 0, std::min((deltaRotationSpeed + RotationSpeed) * seconds, 1 / kRadiansPerDegree) * off});
    object().setPosition(object().position() + object().up() * step);
}

void CardTrailIngame::OnHide() {
    if (cardSmallIngame->Shows(cardStat)) {  // it may have left meanwhile
        cardSmallIngame->OnShow();
        // Comes after OnShow() so that the small card, now Showing, acts on the wish in its own
        // frame().
        cardSmallIngame->willHide |= willHide;
    }
    counter = 0;
    myState = MyState::Hiding;
}

void CardTrailIngame::WillHide(bool immediate) {
    // The mark reaches the small card on arrival. An immediate end skips that, and the small
    // card's OnShow() is not called from here.
    willHide = true;
    if (!immediate) return;
    myState = MyState::None;
    object().setActive(false);
}

DESCRIBE(CardImage, Component) {
    FIELDS(Icon, Border, Frame);
}
DESCRIBE(CardBigSlotIngame, Component) {}
DESCRIBE(CardBigIngame, Component) {
    FIELDS(anim, cardImage, timeShow);
}
DESCRIBE(CardSmallIngame, Component) {
    FIELDS(anim, cardImage);
}
DESCRIBE(CardTrailIngame, Component) {
    FIELDS(trail, Speed, MinSpeed, AlphaSpeed, RotationSpeed, AlphaRotationSpeed, Distance);
}

}  // namespace QProject
