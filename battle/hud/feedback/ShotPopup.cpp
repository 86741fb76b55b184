/*
 * Queues short words for special hits, shows them one by one within each kind, and runs the bar
 * that counts down a skill. The static calls look up the live component and do nothing without
 * one. CreateShotEffect just raises a count; frame later takes from it and calls
 * CreateShotEffect2, which makes the kind's word when first needed and then reuses it. These steps
 * share the records in kinds, which enabled empties. For a skill, CreateParticleForSkill has to
 * come before its popup is shown, or WordOf finds no name unless one is authored.
 */
#include "battle/hud/feedback/ShotPopup.h"

#include <algorithm>

#include "battle/hud/Shown.h"
#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/TimeScaleManager.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/base/Text.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "flow/battle/PauseGameUI.h"

namespace QProject {

void ShotPopup::enabled() {
    PauseGameUI::OnShowUI().add(this, &ShotPopup::OnPause);
    kinds = {};
    remainTime = 0;
    SetShown(progressBar, false);
}

void ShotPopup::disabled() {
    PauseGameUI::OnShowUI().remove(this, &ShotPopup::OnPause);
}

/// Words that have popped up don't stand before the pause screen.
void ShotPopup::OnPause(bool isShown) {
    if (isShown) ClearParticles();
    SetShown(rootParticle, !isShown);
}

// What has been shown is hidden, but the waiting counts stay, so words still queued come up later.
void ShotPopup::ClearParticles() {
    const Handle<ShotPopup> screen = world().first<ShotPopup>();
    if (!screen) return;
    for (const auto& [popup, kind] : screen->kinds) {
        SetShown(kind.word, false);
        if (kind.burst) kind.burst->clear();
    }
}

Handle<SceneObject> ShotPopup::SpawnEffect(int index, const Vector3& position, const Quaternion& rotation) {
    return behitPool->take(listParticleSystem[index], position, rotation);
}

void ShotPopup::Despawn(const Handle<SceneObject>& thing) {
    if (const Handle<ShotPopup> screen = world().first<ShotPopup>()) screen->behitPool->giveBack(thing);
}

// --- What pops up -----------------------------------------------------------------------------------------

void ShotPopup::CreateShotEffect(ePopup popup, const Vector3& /*pos*/, int /*gold*/) {
    // Head shots can come faster than they are shown, so their queue is capped: of seven in one
    // frame, five wait and two are dropped. The two head shot kinds are counted apart, and other
    // kinds have no cap.
    constexpr int kMostHeadShots = 5;
    const Handle<ShotPopup> screen = world().first<ShotPopup>();
    if (!screen) return;
    const bool isHeadShot = popup == ePopup::HeadShort10 || popup == ePopup::HeadShort20;
    int& waiting = screen->kinds[popup].waiting;
    if (!isHeadShot || waiting < kMostHeadShots) ++waiting;
}

static std::optional<ShotWord> NameOfSkin(ePopup popup, const GunController& gun) {
    const Shared<WeaponSkinRecord> skin = Tables().configItemSkin()->GetSkinRecord(
        Tables().configItem()->GetPicNameFromID(gun.gunID), gun.skinIndex);
    if (!skin) return {};
    // The colour is read from the part of detailID before the first colon.
    ShotWord word{popup, toUpper(QUtil::GetString(skin->nameID))};
    Color::read(split(skin->detailID, ':').first(), word.color);
    return word;
}

void ShotPopup::CreateParticleForSkill(ePopup popup, const GunController& gun,
                                       const Handle<ParticleSystem>& burst, float localPosY) {
    const Handle<ShotPopup> screen = world().first<ShotPopup>();
    if (!screen) return;
    Kind& kind = screen->kinds[popup];
    // The name must be stored before the burst is made, since WordOf reads it below for the
    // colour. Without a burst the call still serves to set the name.
    if (!kind.ofSkin) kind.ofSkin = NameOfSkin(popup, gun);
    if (!burst || kind.burst) return;
    const Handle<SceneObject> copy = world().copy(&burst->object(), screen->rootParticle);
    copy->setLocalPosition({0, localPosY, 0});
    copy->setLocalRotation({});
    copy->setLocalScale(Vector3::one());
    const Handle<ParticleSystem> flash = kind.burst = copy->component<ParticleSystem>();
    if (const std::optional<ShotWord> word = screen->WordOf(popup))
        flash->color = flash->color2 = word->color;
}

void ShotPopup::frame() {
    constexpr float kBetweenTwo = 0.04f;
    // CreateShotEffect2 looks its kind up in this same map. The key is already there, so nothing
    // is inserted during the loop.
    for (auto& [popup, kind] : kinds) {
        kind.sinceShown += TimeScaleManager::ScaleDeltaTime();
        // At 60 frames a second a kind shows its next word on every third frame, as 0.05 is the
        // first sum above 0.04. A new record starts at 1000 seconds, so its first word needn't
        // wait.
        if (kind.waiting > 0 && kind.sinceShown > kBetweenTwo) {
            --kind.waiting;
            CreateShotEffect2(popup);
        } else if (kind.word && kind.sinceShown > wordTime) {
            SetShown(kind.word, false);
        }
    }
    if (remainTime > 0) CountDown();
}

void ShotPopup::CreateShotEffect2(ePopup popup) {
    Kind& kind = kinds[popup];
    kind.sinceShown = 0;
    if (kind.burst) kind.burst->emit(1);
    // Without a text or a usable template this stays null, and the next hit of the kind tries
    // again.
    if (!kind.word) kind.word = MakeWord(popup);
    if (!kind.word) return;
    kind.word->setActive(true);
    // The word may still be up from the last hit; playing its tweens again makes the new hit
    // visible.
    playTweens(*kind.word);
}

std::optional<ShotWord> ShotPopup::WordOf(ePopup popup) const {
    // An authored word wins over the name of a skin, in the text as well as in the colour of the
    // burst.
    const auto authored = std::ranges::find(words, popup, &ShotWord::popup);
    if (authored != words.end()) return *authored;
    const auto kind = kinds.find(popup);
    return kind == kinds.end() ? std::nullopt : kind->second.ofSkin;
}

Handle<SceneObject> ShotPopup::MakeWord(ePopup popup) const {
    const std::optional<ShotWord> shown = WordOf(popup);
    if (!shown) return nullptr;
    const Handle<SceneObject> copy = world().copy(load<SceneObject>(word), rootParticle);
    const Handle<Label> label = copy ? copy->component<Label>() : nullptr;
    if (!label) return nullptr;
    label->setText(shown->text);
    label->color = shown->color;
    return copy;
}

// --- A skill that runs ------------------------------------------------------------------------------------

void ShotPopup::CreateEffectTimer(float seconds) {
    const Handle<ShotPopup> screen = world().first<ShotPopup>();
    if (!screen || seconds <= 0) return;
    // Both are set together and above zero, so CountDown can divide by cooldownTime. A new skill
    // replaces the countdown that is running.
    screen->cooldownTime = screen->remainTime = seconds;
    SetShown(screen->progressBar, true);
    screen->txtCooldown->setText(std::to_string(int(seconds) + 1));
}

void ShotPopup::CountDown() {
    // Clamping to exactly zero is what lets the next line compare with ==, and it also stops frame
    // from calling this again.
    remainTime = std::max(remainTime - TimeScaleManager::ScaleDeltaTime(), 0.0f);
    if (remainTime == 0) return SetShown(progressBar, false);
    progressBar->setValue(remainTime / cooldownTime);
    // Rounded down and raised by one, so with 2.4 of 8 seconds left the bar stands at 0.3 and the
    // text reads 3. The last second reads 1, and the bar is hidden before a 0 could show.
    txtCooldown->setText(std::to_string(int(remainTime) + 1));
}

DESCRIBE(ShotWord) {
    FIELDS(popup, text, color);
}
DESCRIBE(ShotPopup, Component) {
    FIELDS(rootParticle, word, wordTime, words, progressBar, txtCooldown, behitPool, listParticleSystem);
}

}  // namespace QProject
