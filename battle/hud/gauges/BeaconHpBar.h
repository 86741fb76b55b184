#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace QProject {

class Protector;

/// The bars of a beacon that has to be protected until it is charged.
class BeaconHpBar : public Component {
public:
    Handle<ProgressBar> hp, ap, progress;  ///< health, armour and charge
    Handle<Label> progressLbl;

    Handle<ProgressBar> TargetShowHp() const { return hp; }
    Handle<ProgressBar> TargetShowAp() const { return ap; }

    void UpdateBeaconArmorBar(const Shared<Protector>& protector);
    void UpdateBossHeathBarV2(double currentHp, double totalHp, double oldHp, bool isStart);
    void UpdateBeaconProgress(float current, float total, float old, bool isStart);

    void enabled() override;
};

}  // namespace QProject
