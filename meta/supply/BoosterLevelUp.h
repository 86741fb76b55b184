#pragma once

#include <functional>

#include "core/Game.h"
#include "data/BoosterManager.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

/// A booster's last level beside its new one.
class BoosterLevelUp : public Component {
public:
    // Set in the template. Of each pair the first is for the last level.
    Handle<CanvasGroup> groupPreLv, groupNextLv, btnOK;
    Handle<Label> txtHeader;
    List<Handle<Image>> imgBooster;
    List<Handle<Label>> txtLv, txtBoosterValue;
    Handle<SceneObject> imgGlow;
    List<Handle<SceneObject>> glowMotion;  ///< from where to where it sweeps
    float glowDeltaTime = 0.65f;           ///< seconds between two sweeps

    void Show(BoosterType boosterType, int lv, const std::function<void()>& onShow = {},
              std::function<void()> onHide = {});

    void enabled() override;
    void frame() override;
    void disabled() override;

private:
    void Appear();

    Tween tweenGlow;
    float glowTime = 0;  ///< real time at which the last sweep has ended
    std::function<void()> _onHide;
};

}  // namespace QProject
