#include "battle/hud/feedback/ShotPopup.h"

#include <algorithm>

#include "battle/hud/Shown.h"
#include "core/TimeScaleManager.h"
#include "engine/assets/Assets.h"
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

void ShotPopup::ClearParticles() {
    const Handle<ShotPopup> screen = world().first<ShotPopup>();
    if (!screen) return;
    for (const Kind& kind : screen->kinds) {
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
    constexpr int kMostHeadShots = 5;
    const Handle<ShotPopup> screen = world().first<ShotPopup>();
    if (!screen) return;
    const bool isHeadShot = popup == ePopup::HeadShort10 || popup == ePopup::HeadShort20;
    int& waiting = screen->kinds[std::size_t(popup)].waiting;
    if (!isHeadShot || waiting < kMostHeadShots) ++waiting;
}

void ShotPopup::CreateParticleForSkill(ePopup popup, const Handle<ParticleSystem>& burst, float localPosY) {
    const Handle<ShotPopup> screen = world().first<ShotPopup>();
    if (!screen || !burst || screen->kinds[std::size_t(popup)].burst) return;
    const Handle<SceneObject> copy = world().copy(&burst->object(), screen->rootParticle);
    copy->setLocalPosition({0, localPosY, 0});
    copy->setLocalRotation({});
    copy->setLocalScale(Vector3::one());
    screen->kinds[std::size_t(popup)].burst = copy->component<ParticleSystem>();
}

void ShotPopup::frame() {
    constexpr float kBetweenTwo = 0.04f;
    for (int i = 0; i < kKinds; ++i) {
        Kind& kind = kinds[std::size_t(i)];
        kind.sinceShown += TimeScaleManager::ScaleDeltaTime();
        if (kind.waiting > 0 && kind.sinceShown > kBetweenTwo) {
            --kind.waiting;
            CreateShotEffect2(ePopup(i));
        } else if (kind.word && kind.sinceShown > wordTime) {
            SetShown(kind.word, false);
        }
    }
    if (remainTime > 0) CountDown();
}

void ShotPopup::CreateShotEffect2(ePopup popup) {
    Kind& kind = kinds[std::size_t(popup)];
    kind.sinceShown = 0;
    if (kind.burst) return kind.burst->emit(1);
    if (!kind.word) kind.word = MakeWord(popup);
    if (!kind.word) return;
    kind.word->setActive(true);
    playTweens(*kind.word);
}

Handle<SceneObject> ShotPopup::MakeWord(ePopup popup) const {
    const auto shown = std::ranges::find(words, popup, &ShotWord::popup);
    if (shown == words.end()) return nullptr;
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
    screen->cooldownTime = screen->remainTime = seconds;
    SetShown(screen->progressBar, true);
    screen->txtCooldown->setText(std::to_string(int(seconds) + 1));
}

void ShotPopup::CountDown() {
    remainTime = std::max(remainTime - TimeScaleManager::ScaleDeltaTime(), 0.0f);
    if (remainTime == 0) return SetShown(progressBar, false);
    progressBar->setValue(remainTime / cooldownTime);
    txtCooldown->setText(std::to_string(int(remainTime) + 1));
}

DESCRIBE(ShotWord) {
    FIELDS(popup, text, color);
}
DESCRIBE(ShotPopup, Component) {
    FIELDS(rootParticle, word, wordTime, words, progressBar, txtCooldown, behitPool, listParticleSystem);
}

}  // namespace QProject
