#pragma once

#include "battle/Gameplay.h"
#include "battle/IEnemyTarget.h"
#include "battle/effects/SoundPalette.h"
#include "battle/hud/MainUIEvent.h"
#include "config/zombies/ConfigBossAction.h"
#include "core/CDebug.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/drawing/Renderer.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "zombies/body/Materials.h"
#include "zombies/bosses/phased/ActionScript.h"
#include "zombies/bosses/phased/RovivuBossBase.h"
#include "zombies/bosses/phased/WeakPointWindow.h"

namespace QProject {

/// The names of a boss's phases; it counts them in `_curMainPhase`.
enum class ActionMainState : std::int32_t { Phase1 = 0, Phase2 = 1, Phase3 = 2 };

/// What the three giants share: they rest, take the next action of a script, announce their heavy blows, and
/// go on to the script's next block as their hit points fall. `T` has the values `None`, `Idle`, `BeginLoop`,
/// `EndPhase` and `SpawnRovivus`.
template <class T>
class ScriptedBoss : public RovivuBossBase<T> {
public:
    ScriptedBoss() { this->materials.canBeChangeTexture = false; }

    // Authored.
    Handle<Renderer> _bodyMat;
    Handle<Material> _defaultBodyMat;
    Handle<Material> _dangerBodyMat;  ///< warns that shots do nothing

    int _curMainPhase = 0, _lastMainPhase = 0;
    WeakPointWindow window{*this};

    float GetRadius() const override { return 3.5f; }
    RagdollBoneType GetRagDollBoneType() const override { return RagdollBoneType::None; }
    virtual void Trigger(T state) = 0;  ///< begins an action, in the animator too
    virtual T GetNextAction() = 0;

    // Events of its clips.
    void AttackDone() override { this->start(DeliverBlow(true)); }
    void MiniAttackDone() { this->start(DeliverBlow(false)); }
    void PlaySoundFormAnimation(const std::string& name) { Sound(name); }
    virtual void DoShieldMat(int isTrigger) { WearMaterial(isTrigger == 1 ? _dangerBodyMat : cacheBodyMat); }
    void DoTriggerShieldMat(int isTrigger) { DoShieldMat(isTrigger); }

    void DoDespawn() override {
        window.Cancel();
        RovivuBossBase<T>::DoDespawn();
    }

protected:
    // --- The script ---------------------------------------------------------------------------------------

    /// The one that the battle names; -1 names any.
    template <class Data>
    void ChooseScript(const Data& data, ActionScript::Rules rules) {
        const int id = this->BossStringValue(BossStr::ActionId);
        const auto& chosen =
            id < 0 ? gameRandom().pick(data.Actions) : data.Actions[id < data.Actions.size() ? id : 0];
        CDebug::Log(format("0000 _actionPhase {0}", data.name()));
        rules.BeginLoop = int(T::BeginLoop);
        rules.EndPhase = int(T::EndPhase);
        script = ActionScript(rules, chosen.ActionPhases);
        PhaseHp = chosen.PhaseHp;
        _curMainPhase = _lastMainPhase = 0;
        _canceledState = _conditionAction = T::None;
    }

    /// What comes before the script's next step; `None` when nothing waits.
    T TakeQueuedAction() {
        return std::exchange(_mustDoState.contains(_canceledState) ? _canceledState : _conditionAction,
                             T::None);
    }

    void BeginRest() { _countDelayAction = this->_idleTime; }
    bool HasRested() { return (_countDelayAction -= this->_sm->deltaTime) <= 0; }
    bool ShowsIdleClip() const { return this->_animator->state().is("Idle"); }

    void StateSpawnRovivus(Phase phase) {
        if (phase == Phase::Enter) Gameplay::instance()->Summon(script.CountSoFar(int(T::SpawnRovivus)) - 1);
    }

    void LeaveStuckAction() override {
        window.Cancel();
        this->_animator->play("Idle");
        Trigger(T::Idle);
    }

    // --- Phases -------------------------------------------------------------------------------------------

    void OnZbBehit(const RovivuBehitEvent&) override {
        if (this->isStartedAction && (!this->IsInRaid() || RaidBossManager_QV2::CanCheckNextPhaseBoss()))
            CheckPhaseHp();
    }

    /// One phase at a time. In the raid the clock counts, and not its hit points.
    virtual void CheckPhaseHp() {
        if (_mustDoState.contains(_canceledState) || _curMainPhase + 1 >= PhaseHp.size()) return;
        const float ratio = this->IsInRaid() ? RaidBossManager_QV2::RaidbossRatio()
                                             : float(this->curTotalHP() / this->totalHP);
        if (PhaseHp[_curMainPhase + 1] <= ratio) return;
        _lastMainPhase = _curMainPhase++;
        script.FindExpectedNextPhaseAction(_curMainPhase);
        Gameplay::instance()->forceStop_Spawn = true;
    }

    // --- Blows --------------------------------------------------------------------------------------------

    virtual void LandBlow(bool isFull) = 0;  ///< once the window lets it

    Shared<BossActionRecord> RowOf(T action) { return this->ActionRow(int(action)); }
    double DamageOf(const Shared<BossActionRecord>& row) const {
        return row ? row->DmgToPlayer : this->damage;
    }
    /// Weak points and stones are made for the power that the battle expects.
    static double WeakpointHp(const Shared<BossActionRecord>& row, float withoutRow) {
        return QSystem::instance()->missions.GetBossWeapointHpRate() * (row ? row->WeakpointHp : withoutRow);
    }
    double WeakpointHp(const Shared<BossActionRecord>& row) const {
        return WeakpointHp(row, window._cancelChargeSkillThreshold);
    }
    void HurtTarget(double amount) {
        if (this->targetPlayer) this->targetPlayer->BeHit(amount, this->ROVIVU_TYPE(), this, false);
    }

    // --- Looks and sounds ---------------------------------------------------------------------------------

    virtual void WearMaterial(const Handle<Material>& material) { _bodyMat->setMaterial(material); }
    void SetDefaultMat() override { WearMaterial(cacheBodyMat = _defaultBodyMat); }
    void SetWarningMat(bool dangerActive) override { DoShieldMat(dangerActive); }
    void Sound(std::string_view name, float delay = 0) { this->PlaySound(name, {.delay = delay}); }

    /// The player only watches while they are hidden; for an entrance the view also steps back.
    static void HideControls(bool isHidden, const Handle<SceneObject>& lookAt = nullptr) {
        if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->ToggleDead(isHidden, true, lookAt);
    }
    void EndEntrance() {
        if (this->IsInRaid()) RaidBossManager_QV2::startCountDown() = true;
        DoShieldMat(0);
    }
    void FaceTowards(const Vector3& point) {
        this->object().setForward((point - this->object().position()).withY(0));
    }

    ActionScript script;
    List<float> PhaseHp;           ///< entry k: the share below which phase k begins
    List<T> _mustDoState;          ///< cut short, these are done again
    T _canceledState = T::None;    ///< what the last stun cut short
    T _conditionAction = T::None;  ///< comes next, whatever the script says
    Handle<Material> cacheBodyMat;

private:
    Routine DeliverBlow(bool isFull) {
        while (window.IsCharging()) co_await nextFrame();
        if (!this->isDeadAlready) LandBlow(isFull);
    }

    float _countDelayAction = 0;
};

}  // namespace QProject
