#include "meta/weapons/WeaponUpgradeEffect.h"

#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/weapons/WeaponShopView.h"

namespace QProject {

namespace {

constexpr float kSeconds = 0.5f;
constexpr float kGrows = 0.15f;  // then the damage shrinks back for as long

void Punch(const Sequence& sequence, const Handle<Label>& text, float strength) {
    if (text) sequence.insert(0, kickScale(text->object(), Vector3::one() * strength, kSeconds, 0, 1));
}

}  // namespace

void WeaponUpgradeEffect::created() {
    _black->setActive(false);
    if (txt_Damage) usualColor = txt_Damage->color;
}

void WeaponUpgradeEffect::StartPlayEffectUpgrade(WeaponShopUIAction action) {
    _black->setActive(true);
    Upgrade(action);
    seqUpgrade.finish();  // the one before: it must not switch anything back later
    const Handle<WeaponShopView> shop = WeaponShopView::Instance();
    if (shop) shop->doneUpgrade = false;

    seqUpgrade = Sequence(this).callAt(kGrows, [this] { _black->setActive(false); });
    Punch(seqUpgrade, txt_UpgradeLevel, 0.75f);
    Punch(seqUpgrade, txt_GunPower, 0.5f);
    Punch(seqUpgrade, txt_Damage, 0.5f);
    if (txt_Damage) SwellDamage();
    seqUpgrade.callAt(kSeconds, [shop] {
        if (shop) shop->doneUpgrade = true;
    });
}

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
           damageLargeFont);
}

}  // namespace QProject
