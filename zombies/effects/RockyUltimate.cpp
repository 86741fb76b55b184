/*
 * Sends a visible blow along the ground and deals its damage when the run ends. Init stores the
 * two ends and the target, rays cast downwards turn the line between them into ground points, and
 * a tween moves the impact object through these. Its completion calls DoDmg, which hits the stored
 * target wherever it then stands.
 */
#include "zombies/effects/RockyUltimate.h"

#include "battle/IEnemyTarget.h"
#include "core/definitions/QDefine.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "zombies/RovivuBase.h"

namespace QProject {

void RockyUltimate::Init(const Handle<IEnemyTarget>& player, const Handle<RovivuBase>& owner, double dmg,
                         const Vector3& beginPos, const Vector3& endPos) {
    _impact->setActive(false);
    _target = player;
    _owner = owner;
    _beginPos = beginPos;
    _endPos = endPos;
    if (!player) return;
    damage = dmg;
    object().setRotation(Quaternion::lookRotation((endPos - beginPos).withY(0)));
    DoFxDmg();
}

void RockyUltimate::DoFxDmg() {
    const List<Vector3> points = GetImpactPoints(_beginPos, _endPos);
    if (!points.empty()) DoMoveImpact(_impact, points);
}

List<Vector3> RockyUltimate::GetImpactPoints(const Vector3& from, const Vector3& to) {
    constexpr float kLooksDown = 15, kShortRun = 8;
    // The line rises to one metre above the end, and i stops at 9, so the last ray starts nine
    // tenths of the way along.
    const Vector3 step = (to + Vector3::up() - from) / float(NUM_IMPACT_POINT);
    List<Vector3> points;
    for (int i = 0; i < NUM_IMPACT_POINT; ++i) {
        const auto hit =
            physics().ray(from + step * float(i), Vector3::down(), kLooksDown, QDefine::WallLayerMask);
        if (hit) points.add(hit->point);
    }
    // Too few points give no dependable direction, so they are returned without the extension.
    if (points.size() < 3) return points;
    const Vector3 run = points.last() - points.first();
    // A run of 6 m goes on for 10 m more, one of 12 m for 5 m more.
    points.last() +=
        run.normalized() * (run.length() <= kShortRun ? IMPACT_MAX_LEN_RATE : IMPACT_MIN_LEN_RATE);
    return points;
}

void RockyUltimate::DoMoveImpact(const Handle<SceneObject>& target, const List<Vector3>& points) {
    target->setPosition(points.first());
    target->setActive(true);
    // The handle is tested because this component may be gone before the tween completes.
    tweenPath(target, points, moveImpactDur, false).ease(Easing::OutQuad).onComplete([self = Handle(this)] {
        if (self) self->DoDmg();
    });
}

void RockyUltimate::DoDmg() {
    if (_target) _target->BeHit(damage, _owner ? _owner->ROVIVU_TYPE() : RovivuModel::None, _owner, false);
}

void RockyUltimate::disabled() {
    if (_impact) _impact->setLocalPosition({});
}

DESCRIBE(RockyUltimate, Component) {
    FIELDS(_impact, moveImpactDur);
}

}  // namespace QProject
