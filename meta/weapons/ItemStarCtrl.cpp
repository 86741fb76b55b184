/*
 * Shows a level as stars and animates each of them. SetupStar picks between the row and the lone
 * star and starts the chosen ones through Init. From there a star runs by itself: NewAnim lands
 * it, and its closing callback plays the particles and hands over to FlashingAnim, which repeats
 * until ResetTween stops it.
 */
#include "meta/weapons/ItemStarCtrl.h"

#include "engine/base/Format.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

void StarAnimCtrl::Init(float delay) {
    // Must come first: NewAnim and FlashingAnim return early while their own sequence is still
    // active.
    ResetTween();
    NewAnim(delay);
}

void StarAnimCtrl::ResetTween() {
    _newSq.stop();
    _flashingSq.stop();
    _icon->object().setLocalScale(Vector3::one());
    _icon->setAlpha(1);
    if (_fx) _fx->stop();
}

void StarAnimCtrl::NewAnim(float delay) {
    if (_newSq.isActive()) return;
    constexpr float kLands = 0.75f;
    _icon->object().setLocalScale(Vector3::one() * 2);
    _icon->setAlpha(0.5f);
    _newSq = Sequence(this)
                 .wait(delay)
                 .append(tweenScale(_icon->object(), 1, kLands).ease(Easing::OutBack))
                 .join(tweenAlpha(_icon, 1, kLands))
                 .call([this, delay] {
                     if (_fx) _fx->play();
                     FlashingAnim(delay);
                 });
}

void StarAnimCtrl::FlashingAnim(float delay) {
    if (_flashingSq.isActive()) return;
    constexpr float kFades = 1, kDark = 0.25f, kBright = 5;
    // Apart from the delay, one round takes 1 + 0.25 + 1 + 5 = 7.25 s.
    _flashingSq = Sequence(this)
                      .wait(delay)
                      .append(tweenAlpha(_icon, 0.5f, kFades))
                      .wait(kDark)
                      .append(tweenAlpha(_icon, 1, kFades))
                      .wait(kBright)
                      .call([this] {
                          if (_fx) _fx->play();
                      })
                      .loops(-1);
}

void ItemStarCtrl::SetupStar(int level) {
    object().setActive(level > 0);
    _starCount->setText(format("x{0}", level));
    // With three stars in the list, level 2 lights the first two at 0 and 0.1 s and hides the
    // third, while level 4 shows the lone star beside "x4".
    const bool isRow = level <= _lsStars.size();
    _starLayoutUnderThreeHolder->setActive(isRow);
    _starLayoutAboveThreeHolder->setActive(!isRow);
    if (!isRow) return _aloneStar->Init(0);
    constexpr float kBetween = 0.1f;
    for (int i = 0; i < _lsStars.size(); ++i) {
        _lsStars[i]->object().setActive(i < level);
        if (i < level) _lsStars[i]->Init(float(i) * kBetween);
    }
}

DESCRIBE(StarAnimCtrl, Component) {
    FIELDS(_icon, _fx);
}
DESCRIBE(ItemStarCtrl, Component) {
    FIELDS(_lsStars, _aloneStar, _starLayoutUnderThreeHolder, _starLayoutAboveThreeHolder, _starCount);
}

}  // namespace QProject
