/*
 * Runs a reel of boost icons that stops at a boost chosen beforehand. InitReward fills the strip
 * and puts the chosen boost last, StartSpin moves the strip until that icon shows, and the end of
 * the spin unlocks the button. The spin decides nothing: the result is in model from the start.
 */
#include "flow/older/endless/BoostEndless.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/ListExtensions.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Box.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "ui/widgets/QImage.h"

namespace QProject {

DESCRIBE_ENUM(BoostEndlessType, Undefined, NoReload, X2AllRewards, AddDamage100, AddFireRate60, TripleCrit,
              RefillHpAndArmor, AddDamage50, AddFireRate30, DoubleCrit, X2Cash, InfiniteBullet, Unbreakable,
              RefillHp, RefillArmor, RefillRage);

void BoostEndlessItem::Init(BoostEndlessType boost) {
    model = boost;
    UpdateUI();
}

void BoostEndlessItem::UpdateUI() {
    // The sprite is looked up by the enumerator's name, such as DoubleCrit, so renaming one means
    // renaming its icon.
    _imgIcon->SetSpriteName(std::string(enumName(model)));
}

// --- The reel ---------------------------------------------------------------------------------------------

void BoostEndlessElement::InitReward(BoostEndlessType boost) {
    // Counts from NoReload at 0 to RefillRage at 14, so 15; Undefined is -1 and stays out. A boost
    // added after RefillRage must be taken in here.
    constexpr int kBoosts = int(BoostEndlessType::RefillRage) + 1;
    _btnGet->interactable = false;
    _txtButtonGet->setText("GET");
    model = boost;
    List<BoostEndlessType> others;
    for (int kind = 0; kind < kBoosts; ++kind) others.add(BoostEndlessType(kind));
    ListExtensions::Shuffle(others);
    for (int i = 0; i < _spinBoosts.size(); ++i) {
        // The last slot doesn't read the shuffled list, so 15 boosts are enough for 16 slots. The
        // chosen boost is in the list as well and may also pass by earlier.
        const bool isLast = i == _spinBoosts.size() - 1;
        _spinBoosts[i]->Init(isLast ? model : others[i]);
    }
}

void BoostEndlessElement::StartSpin(bool isAdAvailable) {
    constexpr float kSeconds = 1, kOvershoot = 0.5f, kVolume = 0.2f;
    _btnGet->interactable = false;
    // A spin still under way would go on moving the strip after the reset below.
    spin.stop();
    _rtfSpin->setAnchoredPosition({});
    const float height = _rtfSpin->height();
    // The strip moves by its height less one icon: 8 icons on a height of 800 give 700, which
    // brings the last one to where the first stood.
    const float lastIcon = height - height / float(_spinBoosts.size());
    spin = tweenAnchored(_rtfSpin, {kSame, lastIcon}, kSeconds)
               .ease(Easing::InOutBack, kOvershoot)
               .onComplete([this, isAdAvailable] {
                   UpdateButtonStatus(isAdAvailable);
                   SoundManager::PlayAudio2D(EffectID::Spin, 0, kVolume);
               });
}

void BoostEndlessElement::UpdateButtonStatus(bool isAdAvailable) {
    constexpr int kTextNoAd = 5254;
    _btnGet->interactable = isAdAvailable;
    _txtButtonGet->setText(isAdAvailable ? "GET" : QUtil::GetString(kTextNoAd));
}

void BoostEndlessElement::OnBtnItem() {
    // A click on the icon obeys the state of the other button, so it does nothing during a spin or
    // without an ad. The callback is tested because calling an empty std::function throws.
    if (_btnGet->interactable && OnClickItem) OnClickItem(model, _btnItem->object().box());
}

DESCRIBE(BoostEndlessPopup, View) {}
DESCRIBE(BoostEndlessItem, Component) {
    FIELDS(_imgIcon);
}
DESCRIBE(BoostEndlessElement, Component) {
    FIELDS(_btnGet, _btnItem, _spinBoosts, _rtfSpin, _txtButtonGet);
    OPERATIONS(OnBtnItem);
}

}  // namespace QProject
