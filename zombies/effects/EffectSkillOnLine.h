#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// An arc of lightning between two things that move. Its object lives as long as the arc.
class EffectSkillOnLine : public Component {
public:
    void PlayEffect(const Handle<SceneObject>& start, const Handle<SceneObject>& end, float timeAlive);
    void StopEffect();
    void late() override;
    void destroyed() override { StopEffect(); }

private:
    Handle<SceneObject> effect, goNode1, goNode2;
};

}  // namespace QProject
