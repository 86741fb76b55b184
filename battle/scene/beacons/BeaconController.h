#pragma once

#include <functional>

#include "battle/IEnemyTarget.h"
#include "battle/scene/beacons/BeaconFXController.h"
#include "engine/routine/Routine.h"
#include "ui/dialogs/IShowDmgTarget.h"

namespace QProject {

class Protector;
class StateMachine;
struct ConfigMissionBeaconRecord;

/// A beacon that charges as long as it is left alone. Once its shield is broken every hit takes one point of
/// its health. Without health it falls asleep the first time, and is destroyed the second.
class BeaconController : public Component, public IEnemyTarget, public IShowDmgTarget {
public:
    // Set in the template.
    float HpShowScaleRate = 0.7f, ApShowScaleRate = 0.35f;  ///< of the numbers, for health and for shield
    float DelayChargeAfterBehit = 2;
    int FixedHp = 10;
    float ShieldRegenTime = 3;
    Handle<BeaconFXController> fXController;

    Handle<SceneObject> showDmgTran;  ///< its "HEAD"
    Shared<ConfigMissionBeaconRecord> config;
    Shared<Protector> shield;
    std::function<void(BeaconController&)> ChangeStatus;  ///< it is full, or dead
    double ShieldHp = 0, TotalHp = 0, CurrentHp = 0, OldHp = 0;
    float ChargeTime = 0, countingCharge = 0;  ///< seconds
    bool isRevive = false;                     ///< it has been without health before
    BEACON_STATUS Status = BEACON_STATUS::None;

    void Init(const Shared<ConfigMissionBeaconRecord>& row, std::function<void(BeaconController&)> onStatus);
    void StartCharging();
    void Rivive();
    void OnFullCharge();
    void DoExplodeFx();
    Routine Delay(float time);  ///< then the blast
    bool IsNoHarm() const { return CurrentHp == TotalHp; }

    // For those who attack it.
    int Priority() const override { return 0; }
    bool IsMain() const override { return false; }
    float minimumX() const override { return -360; }
    float maximumX() const override { return 360; }
    Handle<SceneObject> gameObject() const override { return &object(); }
    Handle<SceneObject> GetTransform() const override { return &object(); }
    Handle<Camera> GetMainCamera() const override;
    float behitRadius() const override;
    bool isDead() const override { return CurrentHp <= 0; }
    void BeHit(double dame, RovivuModel myModel, const Handle<RovivuBase>& attacker,
               bool isIgnoreArmor) override;

    // For the number of the last hit.
    bool BigTarget() const override { return true; }
    double TotalHP() const override { return shown.total; }
    double CurTotalHP() const override { return shown.now; }
    double OldCurTotalHP() const override { return shown.before; }
    Handle<SceneObject> ShowDmgTrans() const override { return shown.gauge; }
    float ScaleRate() const override { return shown.scale; }

    void created() override;
    void frame() override;

private:
    /// The gauge that the last hit took from.
    struct Loss {
        double before = 0, total = 0, now = 0;
        float scale = 1;
        Handle<SceneObject> gauge;
    };

    void Charge(float delta);
    void OnShieldChangeState(StateMachine& machine);
    void ShowHealth(bool isStart) const;
    void ShowArmor() const;
    void ShowCharge(bool isStart) const;
    void SetOutcome(BEACON_STATUS status);

    Loss shown;
    float oldCountingCharge = 0, countingBehitDelay = 0, chargeRatio = 0;
};

}  // namespace QProject
