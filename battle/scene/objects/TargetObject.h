#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Camera;
class ParticleSystem;
}  // namespace engine

namespace QProject {

/// A target that comes up, moves to and fro, and is shot at until its time is over. `Gameplay` starts it.
class TargetObject : public Component {
public:
    enum class AppearType : std::int32_t { None = 0, Rotate = 1 };  ///< at once, or it stands up
    enum class DestroyState : std::int32_t { None = 0, Rotate = 1, Physic = 2 };  ///< gone, stays, topples
    enum class ObjectState : std::int32_t {
        InActive = 0,
        Appear = 1,
        Active = 2,
        Hit = 3,
        Hide = 4,
        Done = 5
    };

    static constexpr float fixedwarningtime = 0.3f;  ///< seconds from blink to blink

    // Set in the scene.
    Handle<SceneObject> goObject;  ///< blinks before it hides
    AppearType appeartype = AppearType::None;
    DestroyState destroytype = DestroyState::Physic;
    Handle<SceneObject> hitEffect;
    Handle<ParticleSystem> hitEffect_Particle;
    Vector3 pos, target;  ///< the ends of its way
    Vector3 rot;          ///< how it stands, in degrees
    float startfrom = 0;  ///< seconds until it comes up
    float duration = 0;   ///< seconds that it stays; once destroyed, that it lies about
    float speed = 0;
    int hp = 0;  ///< hits that it takes
    int Id = 0;  ///< under which its destruction is counted
    ObjectState status = ObjectState::InActive;

    bool IsOnShow() const { return status == ObjectState::Appear || status == ObjectState::Active; }
    void Active();
    void Behit(const Vector3& point);
    void BeDestroy(const Vector3& point);
    void ForceHide();

    /// How many targets of each id have been destroyed since the score was reset.
    static OrderedMap<int, int>& destroyobject();
    static void AddToDestroyList(int id);
    static int GetNumofObjectDestroyed(int id);

    void frame() override;

private:
    static constexpr float kFlat = -90;  ///< its tilt when it lies

    void Appear(float delta);
    void Move(float delta);
    void LieAbout(float delta);
    void Hide(float delta);
    void BeginToMove();
    void End();
    float Tilt(float by);  ///< answers the new tilt

    bool movetotarget = false;
    float nexttimecheckshowhide = 0;
};

}  // namespace QProject
