/*
 * Runs the short life of an object that hovers over a target, turning and following it until it
 * fades out. Init starts a run; before that frame does nothing, since the object begins as
 * disposed. After Init, frame drives the rest and ends the run through Dispose, which may also be
 * called from outside to end it early.
 */
#include "meta/shorttime/map/EventShortTimeHiddenObject.h"

#include "battle/player/PlayerController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"

namespace QProject {

void EventShortTimeHiddenObject::Init(const Handle<SceneObject>& target, float lifeTime, float warningTime,
                                      const std::function<void()>& onDispose) {
    _target = target;
    _lifeTime = lifeTime;
    _warningTime = warningTime;
    _onDispose = onDispose;
    _timer = 0;
    _isDisposed = false;
    SetAlpha(1);
    FollowTarget();
}

void EventShortTimeHiddenObject::Dispose() {
    SetAlpha(0);
    _isDisposed = true;
    // The callback is taken out before it runs, so it fires at most once per Init. It comes last,
    // so a callback that calls Init starts a new run that nothing here undoes.
    if (const auto onDispose = std::exchange(_onDispose, {})) onDispose();
}

void EventShortTimeHiddenObject::created() {
    if (!_renderer) _renderer = object().componentBelow<MeshRenderer>();
}

/// A body of a stuff that can't be seen through is at least gone in the end.
void EventShortTimeHiddenObject::SetAlpha(float value) {
    const Handle<Material> material = _renderer->ownMaterial();
    material->setColor(material->color().withAlpha(value));
    _renderer->setEnabled(value > 0);
    if (!_spriteRenderer) return;
    _spriteRenderer->color = material->color();
    _spriteRenderer->setEnabled(value > 0);
}

void EventShortTimeHiddenObject::FollowTarget() {
    constexpr float kAbove = 0.5f;
    if (_target) object().setPosition(_target->position() + Vector3::up() * kAbove);
}

void EventShortTimeHiddenObject::FacePlayer() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && _spriteRenderer) _spriteRenderer->object().lookAt(player->object().position());
}

void EventShortTimeHiddenObject::frame() {
    if (_isDisposed) return;
    // Past this check _timer is below _lifeTime, so the division further down can't be by zero.
    if (_timer >= _lifeTime) return Dispose();
    const float seconds = clock().deltaTime();
    object().turn({0, _rotateSpeed * seconds, 0}, Axes::World);
    FacePlayer();
    FollowTarget();
    // With a lifetime of 10 and a warning at 7, a timer of 8.5 gives 1.5 / 3 = 0.5, which is alpha
    // 0.5 on the default curve.
    if (_timer > _warningTime)
        SetAlpha(_alphaCurve.evaluate((_timer - _warningTime) / (_lifeTime - _warningTime)));
    _timer += seconds;
}

DESCRIBE(EventShortTimeHiddenObject, Component) {
    FIELDS(_rotateSpeed, _renderer, _spriteRenderer, _alphaCurve);
}

}  // namespace QProject
