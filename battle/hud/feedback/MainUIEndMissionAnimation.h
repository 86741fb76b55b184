#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The end of a battle on its screen: a slow motion after a win, and a banner with the outcome.
class MainUIEndMissionAnimation : public Component {
public:
    // Authored.
    Handle<Image> img_BGEndMission;
    Handle<Label> txt_EndMissionText;
    Color colorCompleteMission = Color::white(), colorFailMission = Color::red();
    Handle<SceneObject> img_OverLay;
    List<Handle<SceneObject>> lst_DisableGO;  ///< not shown meanwhile
    Handle<SceneObject> crosshair;
    Handle<SceneObject> btnSpeedUp;  ///< straight to the result

    bool isEndSlowMotion = false;  ///< it runs; the result waits for its end

    void SetDefault();
    void SlowMotionEndMission();
    void PlayAnimEndMission();
    void OnSpeedUpAnimation();

    void disabled() override;

private:
    Routine RunSlowMotion();
    void EndSlowMotion();
    bool isSlow = false;                  ///< the clock, by this screen
    int TextOfOutcome(bool isWin) const;  ///< its number; 0 keeps the authored one
    Tween banner;
};

}  // namespace QProject
