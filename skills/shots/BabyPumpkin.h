#pragma once

#include "skills/frame/SkillObject.h"

namespace engine {
class Material;
class Renderer;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// A mine before a zombie that counts down and explodes three times: red, yellow and green.
class BabyPumpkin : public SkillObject {
public:
    // Authored.
    Handle<SceneObject> eff_red, eff_yellow, eff_green;  ///< the glow of each stage
    List<Handle<Renderer>> countdown;                    ///< the figures 3, 2 and 1
    List<Handle<Material>> stageColors;                  ///< of the figures
    Handle<TweenComponent> tweenScale;

    static Handle<RovivuBase>& lastzombiebehit();
    static int ActivePumpkin();
    static Vector3 CorrectPosition(Vector3 oldpos);  ///< beside the pumpkins that lie there

    void Init(const Handle<PlayerController>& playerController, double dmg);

private:
    void Update(float) override;
    void EnterStage(int stage);
    void ShowFigure(int figure);  ///< any other place in `countdown`: none
    void Explode();

    int pumpkinstate = 1;       ///< the stage, 1 to 3
    bool will_explose = false;  ///< it counts down
    int explose_step = 0;
    float explose_update_time = 0, time_explose = 0;  ///< scaled times: of the next step; it waits no longer
};

}  // namespace QProject
