/*
 * Runs a pooled marker from Init to its return to the pool, and places a pair of progress rings in
 * front of the camera. Init chooses whether the stages follow time or hit points. By time, frame
 * advances the stage and ends the marker; by hit points, callers report the damage through
 * SetStartColor and SetBreak. Break and Disappear start a short countdown that frame finishes.
 * Init must run for every use, since it resets what the last one left.
 */
#include "zombies/body/WeakpointUI.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/QShaderParam.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Numbers.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakPoints.h"

namespace QProject {

void WeakpointUI::created() {
    // The authored curves are saved because SetParticleDur overwrites them on the systems, and a
    // marker used again may need them.
    List<Handle<ParticleSystem>> all = _sub;
    all.add(_main);
    for (const Handle<ParticleSystem>& glow : all)
        glows_.add({glow, glow->colorOverLife, glow->sizeOverLife});
}

void WeakpointUI::Init(float effectDur, float actualDur, const Handle<RovivuBase>& zb, RovivuPart part,
                       const Handle<Pool>& pool) {
    // A routine left from an earlier use would otherwise still switch the marker on.
    stopRoutines();
    start(ShowWhenPlaced());
    _cacheProp = _defautlProp;
    // Chosen before SetParticleDur and SetStartColor, which both read it. One endless duration is
    // enough to follow hit points.
    _colorStype = effectDur < kForEver && actualDur < kForEver ? ColorStype::Time : ColorStype::Hp;
    _state = State::Green;
    SetParticleDur(effectDur);
    SetStartColor(0);
    _delayTimer = _timer = 0;
    _timerSection = effectDur / WeakPointsV2::HpSection;
    _timerDur = actualDur;
    // Called directly, because _state was set without SetState and the impacts may still show the
    // last use's stage.
    EnableWaitingImpact();
    SetBreak(1);

    _isActive = true;
    _isDespawned = false;
    _pool = pool;
    zombie_ = zb;
    part_ = part;
    if (!_partHit) return;
    _partHit->rovivuBase = zb;
    _partHit->part = part;
    _partHit->EnableDetect();
}

Routine WeakpointUI::ShowWhenPlaced() {
    _root->setActive(false);
    // The wait leaves time to move the marker before it is seen; one that ended meanwhile keeps
    // its glow off.
    co_await nextFrame();
    co_await endOfFrame();
    _root->setActive(true);
    _main->object().setActive(_isActive);
    if (_isActive) _main->play();
}

bool WeakpointUI::Marks(const Handle<RovivuBase>& zombie, RovivuPart part) const {
    return _isActive && zombie_ == zombie && part_ == part;
}

void WeakpointUI::SetParticleDur(float dur) {
    const bool changesWithTime = _colorStype == ColorStype::Time;
    for (const Glow& glow : glows_) {
        glow.system->lifetime = dur;
        glow.system->colorOverLife = changesWithTime ? glow.colors : Gradient();
        glow.system->sizeOverLife = changesWithTime ? glow.sizes : Curve();
        glow.system->color = glow.system->color2 = Color::white();
    }
}

void WeakpointUI::SetStartColor(float time) {
    if (_colorStype != ColorStype::Hp) return;
    const float share = std::min(time, 1.0f);
    // Cleared first, so that no particle in the old colour remains.
    _main->stop();
    _main->clear();
    for (const Glow& glow : glows_) glow.system->color = glow.system->color2 = _colorOverTime.evaluate(share);
    for (const Handle<ParticleSystem>& glow : _sub) glow->object().setActive(true);
    // A share of 0.5 gives stage 1, Yellow, and 1 gives Red; anything above 1 was capped.
    SetState(State(toInt(share * float(State::Red))));
    _main->play();
}

void WeakpointUI::SetState(State state) {
    if (std::exchange(_state, state) != state) EnableWaitingImpact();
}

void WeakpointUI::EnableWaitingImpact() {
    // Stays empty when the stage has no impact, and Break then plays none.
    _waitingImpact = nullptr;
    for (int stage = 0; stage < _impacts.size(); ++stage) {
        _impacts[stage]->object().setActive(stage == int(_state));
        if (stage == int(_state)) _waitingImpact = _impacts[stage];
    }
}

/// A crack without a sheet of pictures shows its stage by its size.
void WeakpointUI::SetBreak(int index) {
    _cacheProp.z = float(index);
    if (_breakRen) {
        QUtil::SetMatPropertyValueVector(List<Handle<Renderer>>{_breakRen}, BreakRenderProp, _cacheProp);
        // Index 1 gives size 0, 2 a third and 4 the full size.
        _breakRen->object().setLocalScale(Vector3::one() * (float(index - 1) / WeakPointsV2::HpSection));
    }
    Behit();
}

void WeakpointUI::Behit() {
    constexpr float kShakeTime = 0.1f;
    // A shake cut short would leave the root off centre, so it goes back before the next one
    // starts.
    tweensOf(_root).stop();
    _root->setLocalPosition({});
    shakePosition(_root, Vector3::one() * _shakeStrengh, kShakeTime);
}

void WeakpointUI::Break() {
    if (_isActive && _waitingImpact) _waitingImpact->play();
    Disappear();
}

void WeakpointUI::Disappear() {
    // A second call changes nothing, so it can't restart the countdown.
    if (!_isActive) return;
    _isActive = false;
    _main->object().setActive(false);
    if (_partHit) _partHit->DisableDetect();
    Despawn();
}

void WeakpointUI::Despawn() {
    _delayTimer = 1;
}

void WeakpointUI::DoDespawn() {
    // Both countdowns in frame may run out together; the object still goes back to the pool once.
    if (std::exchange(_isDespawned, true)) return;
    _isActive = false;
    _delayTimer = 0;
    QUtil::Despawn(_pool, object(), true);
}

void WeakpointUI::frame() {
    if (_isDespawned || QSystem::instance()->state.isGamePaused) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    const bool goesByTime = _colorStype == ColorStype::Time;
    if (_isActive && goesByTime) {
        _timer += delta;
        // With stages of 2 seconds, 4 seconds give Red, and later times stay there.
        SetState(_timerSection > 0 ? std::min(State(toInt(_timer / _timerSection)), State::Red) : State::Red);
    }
    if (_delayTimer > 0 && (_delayTimer -= delta) <= 0) DoDespawn();
    if (goesByTime && (_timerDur -= delta) <= 0) DoDespawn();
}

DESCRIBE(WeakpointUI, Component) {
    FIELDS(_root, _breakRen, _main, _sub, _impacts, _partHit, _shakeStrengh, _colorOverTime);
}

// --- The rings --------------------------------------------------------------------------------------------

void RovivuWeaknessIndicator::Init(const Handle<SceneObject>& followed) {
    root = followed;
    Reset();
}

void RovivuWeaknessIndicator::UpdateProgress(float innerValue, float outterValue) {
    SetInnerRing(innerValue);
    SetOutterRing(outterValue);
}

void RovivuWeaknessIndicator::SetInnerRing(float value) {
    QUtil::SetMatPropertyValueFloat(List<Handle<Renderer>>{innerRing}, QShaderParam::Fill, value);
}

void RovivuWeaknessIndicator::SetOutterRing(float value) {
    QUtil::SetMatPropertyValueFloat(List<Handle<Renderer>>{outerRing}, QShaderParam::Fill, value);
}

void RovivuWeaknessIndicator::frame() {
    constexpr float kInFront = 0.8f;  // metres, so that the part doesn't hide it
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!root || !player || !player->mainCamera) return;
    const SceneObject& eye = player->mainCamera->object();
    // A part 5 metres from the eye gets its rings at 4.2 metres, turned as the camera is.
    object().place(moveTowards(root->position(), eye.position(), kInFront), eye.rotation());
}

DESCRIBE(RovivuWeaknessIndicator, Component) {
    FIELDS(outerRing, innerRing, root);
}

DESCRIBE(ToolTipParent, Component) {}

}  // namespace QProject
