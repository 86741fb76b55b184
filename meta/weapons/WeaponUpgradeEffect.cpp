/*
 * Carries out an upgrade through an event and then plays several effects at once. `seqUpgrade`
 * holds the timed steps for the numbers, the touch cover and the shop's `doneUpgrade`, while the
 * sparks and the star run in sequences of their own, which finishing `seqUpgrade` doesn't touch.
 * `created` stores the resting colour and positions first, because the effects change them and
 * later return to them.
 */
#include "meta/weapons/WeaponUpgradeEffect.h"

#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "meta/weapons/WeaponShopView.h"

namespace QProject {

namespace {

constexpr float kSeconds = 0.5f;
constexpr float kGrows = 0.15f;  // then the damage shrinks back for as long

// Inserting at 0 rather than appending lets all the punches start together.
void Punch(const Sequence& sequence, const Handle<Label>& text, float strength) {
    if (text) sequence.insert(0, kickScale(text->object(), Vector3::one() * strength, kSeconds, 0, 1));
}

Handle<Box> BoxOf(const Handle<SceneObject>& object) {
    return object->component<Box>();
}

}  // namespace

void WeaponUpgradeEffect::created() {
    _black->setActive(false);
    if (txt_Damage) usualColor = txt_Damage->color;
    if (_star) _startOriginalPosition = BoxOf(_star)->anchoredPosition();
    if (_upgradeProcess1) sparkStart = BoxOf(_upgradeProcess1)->anchoredPosition();
}

void WeaponUpgradeEffect::StartPlayEffectUpgrade(WeaponShopUIAction action) {
    _black->setActive(true);
    // Comes before the animation is built, so the labels already hold their new numbers when they
    // are punched.
    Upgrade(action);
    seqUpgrade.finish();  // the one before: it must not switch anything back later
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    // Has to follow `finish()`, since the earlier sequence has a callback that turns the flag on.
    if (shop) shop->doneUpgrade = false;

    // Touches come back after 0.15 seconds but `doneUpgrade` only after 0.5, so another call can
    // arrive while this sequence is still running.
    seqUpgrade = Sequence(this).callAt(kGrows, [this] { _black->setActive(false); });
    Punch(seqUpgrade, txt_UpgradeLevel, 0.75f);
    Punch(seqUpgrade, txt_GunPower, 0.5f);
    Punch(seqUpgrade, txt_Damage, 0.5f);
    if (txt_Damage) SwellDamage();
    seqUpgrade.callAt(kSeconds, [shop] {
        if (shop) shop->doneUpgrade = true;
    });
    if (_upgradeProcess1 && _upgradeProcess2) UpdateEffectProcessing();
    if (action == WeaponShopUIAction::UpgradeRank && _star) PlayStarEffect();
}

// Both sparks leave from the resting place of the first one.
void WeaponUpgradeEffect::UpdateEffectProcessing() {
    Run(_upgradeProcess1, sparkStart, _spline1);
    Run(_upgradeProcess2, sparkStart, _spline2);
}

/// At an even pace through all points.
void WeaponUpgradeEffect::Run(const Handle<SceneObject>& spark, const Vector2& start,
                              const Handle<SceneObject>& way) {
    // Each leg gets the share of the time that it has of the length. From (0, 0) through (30, 0)
    // to (30, 10) the total is 40, so with 2 seconds the legs take 1.5 and 0.5. A way without
    // children has no leg, so its total of 0 is never divided by.
    const auto distance = [](const Vector2& from, const Vector2& to) { return (to - from).length(); };
    List<Vector2> points{start};
    float total = 0;
    for (const Handle<SceneObject>& point : way->children()) {
        points.add(BoxOf(point)->anchoredPosition());
        total += distance(points[points.size() - 2], points.last());
    }
    // With the default of 2 seconds a spark can still be under way from the last upgrade, and its
    // old tweens would pull against the new ones.
    tweensOf(BoxOf(spark)).stop();
    BoxOf(spark)->setAnchoredPosition(start);
    spark->setActive(true);
    Sequence run(this);
    for (int i = 1; i < points.size(); ++i) {
        const float share = distance(points[i - 1], points[i]) / total;
        run.append(tweenAnchored(BoxOf(spark), points[i], share * _timeProcessUpgrade).ease(Easing::Linear));
    }
    run.call([spark] { spark->setActive(false); });
}

// The star shrinks from 25 times its size to 1 while it flies to its resting place, and is
// switched off after 0.675 seconds in all.
void WeaponUpgradeEffect::PlayStarEffect() {
    constexpr float StarEffectTime = 0.175f, kLarge = 25, kStays = 0.5f;
    _star->setActive(true);
    _star->setLocalScale(Vector3::one() * kLarge);
    BoxOf(_star)->setAnchoredPosition(_starStartUpgradePos);
    Sequence(this)
        .append(tweenScale(_star, 1, StarEffectTime).ease(Easing::Linear))
        .join(tweenAnchored(BoxOf(_star), _startOriginalPosition, StarEffectTime).ease(Easing::Linear))
        .wait(kStays)
        .call([this] { _star->setActive(false); });
}

// Grows until 0.15 seconds and shrinks until 0.3, when the colour returns as well. It starts from
// the current font size but ends at `damageFont`, so a swell that begins in the middle of another
// still ends at the right size.
void WeaponUpgradeEffect::SwellDamage() {
    const auto resize = [this](int size) { txt_Damage->setFontSize(size); };
    txt_Damage->color = txt_Damage_NewColor;
    seqUpgrade.insert(0, tweenBetween(this, txt_Damage->fontSize(), damageLargeFont, kGrows, resize));
    seqUpgrade.insert(kGrows, tweenBetween(this, damageLargeFont, damageFont, kGrows, resize));
    seqUpgrade.callAt(2 * kGrows, [this] { txt_Damage->color = usualColor; });
}

/// The shop spends the money and shows the new level within the event.
void WeaponUpgradeEffect::Upgrade(WeaponShopUIAction action) {
    constexpr float kMusicReturns = 0.75f;
    if (QSystem::instance()->userData.isEnableSoundEffect())
        SoundManager::SetBackSoundVolume(1, kMusicReturns);
    SoundManager::PlayAudio2D(EffectID::UpgradeSuccess);
    GameDirector::Events().HandleEvent(WeaponShopUIActionEvent(action));
}

DESCRIBE(WeaponUpgradeEffect, Component) {
    FIELDS(_black, txt_UpgradeLevel, txt_Damage, txt_GunPower, txt_Damage_NewColor, damageFont,
           damageLargeFont, _star, _upgradeProcess1, _upgradeProcess2, _spline1, _spline2,
           _timeProcessUpgrade, _starStartUpgradePos);
}

}  // namespace QProject
