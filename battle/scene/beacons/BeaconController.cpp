/*
 * Runs a beacon through its states. Once StartCharging has been called, frame adds time to the
 * charge; a hit through BeHit puts it into Behit, and frame returns it to Charging after a pause
 * without hits. A full charge and the second loss of health are reported through ChangeStatus. The
 * shield, the effects and the HUD bars are fed from here, and the effects and the HUD may be
 * absent.
 */
#include "battle/scene/beacons/BeaconController.h"

#include <utility>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/gauges/BeaconHpBar.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/BeaconManager.h"
#include "config/positions/ConfigMissionBeacon.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "tutorial/nodes/SimpleTutorial.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/body/Protector.h"

namespace QProject {

void BeaconController::created() {
    showDmgTran = object().findDeep("HEAD");
}

// Must run before the beacon does anything, as frame waits for the shield made here. The row gives
// the charge time and the shield's strength, while health comes from FixedHp in the template. The
// beacon also enters itself as a target for zombies and as the system's BigTargetHp.
void BeaconController::Init(const Shared<ConfigMissionBeaconRecord>& row,
                            std::function<void(BeaconController&)> onStatus) {
    config = row;
    ChangeStatus = std::move(onStatus);
    ChargeTime = row->ChargeTime;
    TotalHp = CurrentHp = OldHp = FixedHp;
    isRevive = false;
    oldCountingCharge = countingCharge = countingBehitDelay = chargeRatio = 0;
    ShieldHp = row->HP;
    shield = Shared<Protector>::make(Handle<Object>(this), ShieldHp, ShieldRegenTime, false);
    shield->OnStateChangeHandler = [this](StateMachine& machine) { OnShieldChangeState(machine); };
    if (fXController) fXController->Init(ChargeTime);
    Gameplay::instance()->AddZbTarget(this);
    QSystem::instance()->state.BigTargetHp = this;
}

Handle<Camera> BeaconController::GetMainCamera() const {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    return player ? player->mainCamera : nullptr;
}

float BeaconController::behitRadius() const {
    return BeaconManager::ROVIVU_ATTACK_RANGE;
}

// --- Its charge -------------------------------------------------------------------------------------------

void BeaconController::StartCharging() {
    Status = BEACON_STATUS::Charging;
    ShowHealth(true);
    ShowCharge(true);
}

void BeaconController::frame() {
    if (!shield) return;
    if (SimpleTutorialNode::isShow()) return;  // a hint holds the battle
    // Called in each state and even after the game has ended, so that effects can finish. The
    // effects compare this status with the one from the call before, and a change made further
    // down reaches them in the next frame.
    if (fXController) fXController->UpdateTime(chargeRatio, Status);
    if (QSystem::instance()->IsGameEnd()) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    shield->sm.Update(delta);
    ShowArmor();
    if (Status == BEACON_STATUS::Charging) return Charge(delta);
    if (Status != BEACON_STATUS::Behit) return;
    // Each hit sets this count back to zero, so the pause starts anew. The charge itself is kept:
    // hit at 12 s of 30, it goes on from 12 s once the delay is over.
    countingBehitDelay += delta;
    if (countingBehitDelay < DelayChargeAfterBehit) return;
    countingBehitDelay = 0;
    Status = BEACON_STATUS::Charging;
}

void BeaconController::Charge(float delta) {
    oldCountingCharge = countingCharge;
    countingCharge += delta;
    // 6 s of 30 gives 0.2. Without a charge time the ratio is 1 and the beacon is full in its
    // first charging frame. The ratio isn't clamped, so the last step may pass 1 slightly.
    chargeRatio = ChargeTime > 0 ? countingCharge / ChargeTime : 1;
    ShowCharge(false);
    if (countingCharge >= ChargeTime) OnFullCharge();
}

void BeaconController::OnFullCharge() {
    // Only starts the routine: the status turns Full at once, and the blast follows a second
    // later.
    DoExplodeFx();
    SetOutcome(BEACON_STATUS::Full);
}

void BeaconController::DoExplodeFx() {
    start(Delay(1));
}

Routine BeaconController::Delay(float time) {
    co_await seconds(time);
    // The player is looked up after the wait, since the one from before may be gone by then.
    if (const auto player = QSystem::instance()->state.player) player->UseFireSpecial(object().position());
}

void BeaconController::SetOutcome(BEACON_STATUS status) {
    Status = status;
    if (ChangeStatus) ChangeStatus(*this);
}

// --- Its health -------------------------------------------------------------------------------------------

void BeaconController::BeHit(double dame, RovivuModel, const Handle<RovivuBase>&, bool) {
    // Hits don't count once the game has ended or while the player's pow is set; they don't
    // interrupt the charge either.
    QSystem& system = *QSystem::instance();
    if (system.IsGameEnd() || (system.state.player && system.state.player->pow)) return;
    countingBehitDelay = 0;
    Status = BEACON_STATUS::Behit;
    // Read before Take changes it, as the damage number needs the shield's value from before the
    // hit.
    const double oldShieldHp = shield->GetCurHP();
    // A result of at least 1 costs one point of health, however large it is, so 10 health lasts
    // for ten such hits.
    const bool hurts = shield->Take(dame, RovivuPart::None, false) >= 1;
    OldHp = CurrentHp;
    if (hurts) CurrentHp -= 1;

    // Filled in before ShowDamage, which gets this beacon as its target and can read the values
    // through the overrides in the header. They describe health if the hit hurt, and the shield
    // otherwise.
    shown = hurts ? Loss{OldHp, TotalHp, CurrentHp, HpShowScaleRate, showDmgTran}
                  : Loss{oldShieldHp, ShieldHp, shield->GetCurHP(), ApShowScaleRate, showDmgTran};
    if (const auto hud = MainUIEvent::instance(); hud && hud->beaconHpBar)
        shown.gauge = &(hurts ? hud->beaconHpBar->hp : hud->beaconHpBar->ap)->object();
    const Vector3 place = shown.gauge ? shown.gauge->position() : object().position();
    GuiManager::ShowDamage(1, DamageType::Normal, place, false, false, this, true);
    ShowHealth(false);
    if (fXController) fXController->PlayImpact();

    if (!isDead()) return;
    // The second time is final and is reported. The first time the status becomes None, which
    // frame doesn't charge in, until Rivive sets Charging again.
    if (isRevive) return SetOutcome(BEACON_STATUS::Dead);
    Status = BEACON_STATUS::None;
    isRevive = true;
}

void BeaconController::Rivive() {
    Status = BEACON_STATUS::Charging;
    // OldHp takes the health from before, so the bar can show the rise, for example from 0 to 10.
    // isRevive stays set, so the next loss of health is the last, and the charge goes on from
    // where it stood.
    OldHp = std::exchange(CurrentHp, TotalHp);
    shield->RegenImmediate();
    ShowHealth(false);
    ShowArmor();
}

void BeaconController::OnShieldChangeState(StateMachine& machine) {
    // Regeneration changes nothing in the effect. In other states the shield is shown just when
    // the machine is in STATE_PROTECT.
    if (fXController && !machine.IsCurrentState(Protector::STATE_REGEN))
        fXController->ActiveShield(machine.IsCurrentState(Protector::STATE_PROTECT));
}

// --- Its bars ---------------------------------------------------------------------------------------------

void BeaconController::ShowHealth(bool isStart) const {
    if (const auto hud = MainUIEvent::instance()) hud->UpdateBeaconHpBar(CurrentHp, TotalHp, OldHp, isStart);
}

void BeaconController::ShowArmor() const {
    if (const auto hud = MainUIEvent::instance()) hud->UpdateBeaconArmorBar(shield);
}

void BeaconController::ShowCharge(bool isStart) const {
    if (const auto hud = MainUIEvent::instance())
        hud->UpdateBeaconProgress(countingCharge, ChargeTime, oldCountingCharge, isStart);
}

DESCRIBE(BeaconController, Component) {
    FIELDS(HpShowScaleRate, ApShowScaleRate, DelayChargeAfterBehit, FixedHp, ShieldRegenTime, fXController);
}

}  // namespace QProject
