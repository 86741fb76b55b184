#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

namespace QProject {

/// Plays the effects of a boss's death, each after its delay in seconds. What is not authored is left out.
/// When the boss goes back to its pool, the effects go, and what was hidden is there again.
class SC_EF_LoadEF_01 : public Component {
public:
    bool batAanim = false;  ///< set to begin

    Handle<SceneObject> DoiTuongPlayAnimation;  ///< plays the clip
    std::string TenAnimation;                   ///< the clip
    float DelayAnimation = 0;
    Handle<SceneObject> Effect1, PosEffect1;  ///< takes the place of this object, which shrinks to nothing
    Vector3 RandomPosEf;                      ///< how far off it may be, to either side
    float DelayEffect1 = 0;
    Handle<SceneObject> DoiTuongDeactive;  ///< is hidden
    float DelayDeactive = 0;
    Handle<SceneObject> Effect2, PosEffect2;
    float DelayEffect2 = 0;

    /// Begins that of a boss, if it has one that is switched on.
    static void BeginOn(const SceneObject& boss);

    void started() override { batAanim = false; }
    void frame() override;
    void disabled() override;

private:
    Routine PlayClip();
    Routine ShowFirstEffect();
    Routine Hide();
    Routine ShowSecondEffect();
    void Show(const Handle<SceneObject>& effect, const Handle<SceneObject>& parent, const Vector3& place);

    List<Handle<SceneObject>> shown_;
    Handle<SceneObject> hidden_;
};

}  // namespace QProject
