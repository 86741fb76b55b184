#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Animator;
class ParticleSystem;
}  // namespace engine

namespace QProject {

class ChildAnimEventListener;

enum class PortalState : std::int32_t { None = 0, Begin = 1, Bite = 2, Hide = 3, Release = 4 };

/// One end of a portal: a maw that comes out of the ground.
class PortalBase : public Component {
public:
    // Set in the template.
    Handle<ChildAnimEventListener> animListener;
    Handle<Animator> anim;
    Handle<SceneObject> showPos, hidePos;  ///< where the model stands, open and closed
    float moveDur = 0.2f;
    Handle<SceneObject> model;
    Handle<ParticleSystem> idleFx;  ///< shown while it waits for zombies

    PortalState State = PortalState::None;  ///< of its group

    virtual void ChildTrigger(const std::string& /*event*/) {}  ///< from the model's clips
    virtual void SetState(PortalState state) { State = state; }
    void MovePortal(const Vector3& position);
    void ShowPortal() { MovePortal(showPos->position()); }
    void HidePortal() { MovePortal(hidePos->position()); }

    void created() override;
};

}  // namespace QProject
