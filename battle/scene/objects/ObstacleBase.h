#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class TweenComponent;
}

namespace QProject {

class RovivuBase;

enum class ObstacleState : std::int32_t { Normal = 0, Down = 1 };

/// What zombies have to knock down on their way: a fence, a door.
class ObstacleBase : public Component {
public:
    ObstacleState State = ObstacleState::Normal;
    int HitCountToDown = 1;                    ///< strikes that it still stands
    List<Handle<RovivuBase>> zombiestucklist;  ///< held up by it
    Handle<TweenComponent> shakeeffect;        ///< authored, with its style and duration
    float TimeShake = 0;                       ///< seconds that it shakes after a strike
    float timeEffect = 0;                      ///< scaled time at which the shake ends

    void AddToStuckList(const Handle<RovivuBase>& zombie) { zombiestucklist.add(zombie); }
    void RemoveFromStuckList(const Handle<RovivuBase>& zombie) { zombiestucklist.remove(zombie); }
    void AttackByRovivu(double damage);
    virtual void GetAttackEffect() {}  ///< of a strike that it stands
    virtual void Down();
    void InitLayer();  ///< so that zombies know it

    void started() override;
    void frame() override;

protected:
    void Shake(const Vector3& from, const Vector3& to);
    /// The shake's tween goes this way once, and nothing cuts it short.
    void Open(const Vector3& from, const Vector3& to, float seconds);
    /// Lets `thing` fall, pushed along the forward direction of `point`, at its place.
    static void Topple(SceneObject& thing, float mass, const SceneObject& point, float force);

private:
    void PlayTween(const Vector3& from, const Vector3& to);
};

}  // namespace QProject
