#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

class IEnemyTarget;
class RovivuBase;

/// A boss's blow on the ground that runs along it to a player.
class RockyUltimate : public Component {
public:
    static constexpr int NUM_IMPACT_POINT = 10;
    /// Metres by which a short run and a long one go on past their end.
    static constexpr float IMPACT_MAX_LEN_RATE = 10, IMPACT_MIN_LEN_RATE = 5;

    Handle<SceneObject> _impact;  ///< authored: what runs
    float moveImpactDur = 1;      ///< authored: seconds
    double damage = 0;

    void Init(const Handle<IEnemyTarget>& player, const Handle<RovivuBase>& owner, double dmg,
              const Vector3& beginPos, const Vector3& endPos);
    void DoFxDmg();
    static List<Vector3> GetImpactPoints(const Vector3& from, const Vector3& to);  ///< on the ground
    void DoMoveImpact(const Handle<SceneObject>& target, const List<Vector3>& points);
    void DoDmg();
    void disabled() override;

private:
    Vector3 _beginPos, _endPos;
    Handle<IEnemyTarget> _target;
    Handle<RovivuBase> _owner;
};

}  // namespace QProject
