#pragma once

#include "core/Game.h"
#include "data/BoosterManager.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace QProject {

struct ConfigSupplyBoxRecord;

/// One booster in the supply box.
class BoosterUI : public Component {
public:
    // Set in the template.
    BoosterType boosterType = BoosterType::None;
    Handle<Image> imgBG;
    List<std::string> sprBG;  ///< its shapes: while the booster is off, and while it works
    Handle<Label> txtLevel, txtDesc, txtValue, txtStatus;
    Handle<Image> imgProgress;
    Handle<Label> txtUpgradeProgress;
    Handle<SceneObject> remainTime, goNoServerTime;
    Handle<Label> txtRemainTime, txtRemainAds;
    Handle<Button> btnWatchAds;
    Handle<Image> imgButton;
    Handle<SceneObject> imgIconAds, btnOutOfBooster;
    Handle<Label> txtOutOfBooster;
    Handle<ParticleSystem> particle;

    void UpdateData();
    Tween PlayUpgradeAnim(bool maxLevel);
    void OnButtonWatchAdsClick();

    void frame() override;

private:
    const Booster& Mine() const;
    Shared<ConfigSupplyBoxRecord> Level() const;
    void ShowProgress();
    void ShowButton();
};

}  // namespace QProject
