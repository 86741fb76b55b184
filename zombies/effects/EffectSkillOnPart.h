#pragma once

#include "core/Game.h"
#include "core/definitions/Skill_Type.h"
#include "engine/object/Component.h"

namespace QProject {

/// A place on a zombie's body where lasting effects of abilities are shown.
class EffectSkillOnPart : public Component {
public:
    bool isCanEffIce = false;  ///< the middle of the body, which shows fire, ice and poison for all of it

    void started() override;
    bool IsBoss() const;  ///< its zombie
    /// `force`: on bosses and on any part.
    void PlayEffect(Skill_Type skill, float size, float rootSize, bool force);
    void StopEffect(Skill_Type skill);
    void StopEffect();  ///< all of them

private:
    static bool IsShownInTheMiddle(Skill_Type skill);

    OrderedMap<Skill_Type, Handle<SceneObject>> dicGOEff;  ///< kept for the next time
};

}  // namespace QProject
