/*
 * Opens a sphere around the player once a count-down has run out, and spends it to save the player
 * from one death. CreateSkill spawns a copy of the skill, and InitSkill hands one row of numbers
 * to the item, whose collider stays off for now. Update and OnRovivuDead both lower the count-down
 * kept in the item; when it is used up, a routine opens the sphere. From then on the item deals
 * with entering zombies by itself, while OnPlayerDead waits for its one chance and starts the
 * closing routine, which ends in Despawn.
 */
#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/scene/CutSceneManager.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/weapons/GunSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/frame/BaseSkill.h"
#include "zombies/RovivuBase.h"

namespace QProject {

struct SpaceControlSkillStat {
    float ActivateCountDown = 0;           ///< seconds until the sphere opens
    float SlowRate = 1, SlowDuration = 0;  ///< a duration below 0 has no end
    double Damage = 0;                     ///< in seconds of the player's fire
    float ImmortalDuration = 0;            ///< 0: it doesn't save the player
    float CountDownReduceOnKill = 0;
};

/// The sphere: it hurts and slows every zombie that enters.
class SpaceControlItem : public Component {
public:
    Handle<Collider> _sphereCollider;  ///< authored
    // The skill lowers this, not the item. Kills subtract without a floor, so it may fall below 0:
    // 0.5 left and a kill worth 2 give -1.5, which counts as run out.
    float ActivateCountDown = 0;       ///< seconds left
    SpaceControlSkillStat CurrentSpaceControlSkillStat;

    // Fills the count-down again and shuts the collider, so an item that was used before starts
    // afresh. The row is copied, and the skill reads its numbers back from that copy.
    void Setup(const SpaceControlSkillStat& currentSkillStats, const Handle<GunController>& gun) {
        CurrentSpaceControlSkillStat = currentSkillStats;
        ActivateCountDown = currentSkillStats.ActivateCountDown;
        _gunController = gun;
        ActivateSkill(false);
    }
    void ActivateSkill(bool isActiveSkill) { _sphereCollider->setEnabled(isActiveSkill); }

    void triggerEntered(Collider& other) override {
        // The collider may sit on a part of the zombie, so the component is sought upwards from
        // it.
        const Handle<RovivuBase> zombie = other.object().componentUpwards<RovivuBase>();
        if (!IsAlive(zombie) || !_gunController) return;
        const SpaceControlSkillStat& stat = CurrentSpaceControlSkillStat;
        // Fire power is asked at each entry, not at the opening, so a change in it counts at once.
        // The fraction is cut off below: 2.5 times a fire power of 101 is 252.5 and deals 252.
        const double damage = stat.Damage * GunSystem::Instance()->GetFirePower();
        BulletDamage hit = SkillHitOn(*zombie, _gunController->playerController, std::trunc(damage),
                                      DamageType::SpaceControl);
        hit.beHitPart = RovivuPart::BodyBelow;
        hit.dir = Vector3::down();
        DealSkillHit(*zombie, hit);
        // The hit may have killed it, so death is asked only now; the slow is for survivors.
        if (!zombie->isDead()) zombie->SlowNotChangeMoveType(stat.SlowRate, stat.SlowDuration);
    }

private:
    Handle<GunController> _gunController;
};

static const SkillName kSpaceControl("SpaceControl");

/// After a count-down that kills shorten, a sphere opens around the player. It stays until it has saved the
/// player from death once.
class SpaceControlSkill : public BaseSkill {
public:
    // Authored.
    Handle<SpaceControlItem> _spaceControlItem;
    List<SpaceControlSkillStat> _spaceControlSkillStat_Potential;  ///< by level, 0 to 10
    Handle<SceneObject> _go_Effect_SpaceControl;

    QProject::DamageType DamageType() const override { return kSpaceControl; }
    ePopup PopupType() const override { return ePopup::None; }

    // This object serves as the template: the running skill is a separate copy at the player's
    // place. The player comes from the system state, not from the event, and level 0 selects the
    // first row.
    Handle<BaseSkill> CreateSkill(SkillManager&, const RovivuBehitEvent&) override {
        const Handle<PlayerController> main = QSystem::instance()->state.player;
        const Handle<SpaceControlSkill> copy = SpawnCopy<SpaceControlSkill>(main, main->object().position());
        copy->InitSkill(main, 0);
        return copy;
    }

    void InitSkill(const Handle<PlayerController>& owner, int level) {
        const List<SpaceControlSkillStat>& stats = _spaceControlSkillStat_Potential;
        Begin(owner, 0);
        _isSkillActivate = _doneSkill = false;
        // Zero is where the opening tween starts from.
        _go_Effect_SpaceControl->setLocalScale(Vector3::zero());
        _go_Effect_SpaceControl->setActive(false);
        // A level outside the list falls back to row 0: with 11 rows, level 3 takes row 3, but 11
        // or -1 takes row 0. The list must therefore hold at least one row.
        _spaceControlItem->Setup(stats[level > 0 && level < stats.size() ? level : 0], gunController);
    }

    // Returns true if the player was saved. It needs an open sphere, a row that grants immortality
    // and a rescue that is still unspent.
    bool OnPlayerDead() override {
        const float immortal = _spaceControlItem->CurrentSpaceControlSkillStat.ImmortalDuration;
        if (!_isSkillActivate || immortal <= 0 || _doneSkill) return false;
        player->SetCurHP(1);
        player->Immortal(immortal, -1);
        // Set before the routine starts, so another death while the sphere is still closing isn't
        // caught again.
        _doneSkill = true;
        start(OnSkillActivateImmortal(immortal));
        return true;
    }

private:
    static constexpr float kGrows = 2, kSlowMotion = 1;  // seconds

    void Update(float deltaTime) override {
        if (!QSystem::instance()->state.isGameStarted || CutSceneManager::isPlayingCutScene()) return;
        if (_isSkillActivate) return;
        // The opening comes one update after the count-down is used up: 0.01 less a step of 0.016
        // gives -0.006, and the next call opens. The flag goes up before the routine starts, so it
        // starts only once.
        if (_spaceControlItem->ActivateCountDown > 0) {
            _spaceControlItem->ActivateCountDown -= deltaTime;
        } else {
            _isSkillActivate = true;
            start(OnActivateSkill());
        }
    }

    void OnRovivuDead(const Handle<RovivuBase>&) override {
        if (_isSkillActivate) return;
        SpaceControlItem& item = *_spaceControlItem;
        item.ActivateCountDown -= item.CurrentSpaceControlSkillStat.CountDownReduceOnKill;
    }

    Routine OnActivateSkill() {
        constexpr float kLower = 0.3f;
        // The place is read at the opening because the player may have moved since the copy was
        // spawned.
        object().setPosition(player->object().position() + Vector3::down() * kLower);
        SlowTime();
        Init(player);
        _go_Effect_SpaceControl->setActive(true);
        Open(true);
        co_await seconds(kSlowMotion);
        RestoreTime();
    }

    // Waits out the immortality, then closes. It doesn't call RestoreTime, since OnDespawn does
    // so.
    Routine OnSkillActivateImmortal(float immortal) {
        co_await seconds(immortal);
        SlowTime();
        Open(false);
        co_await seconds(kSlowMotion);
        Despawn();
    }

    // The collider switches at once while the visible size follows by tween. The running tween is
    // stopped first, or two of them could pull the scale in different directions.
    void Open(bool isOpen) {
        _spaceControlItem->ActivateSkill(isOpen);
        growing.stop();
        growing = tweenScale(_go_Effect_SpaceControl, isOpen ? 1.0f : 0.0f, kGrows);
    }

    void SlowTime() {
        constexpr float kQuarter = 0.25f;
        hasSlowedTime = true;
        TimeScaleManager::SetTimeScale(kQuarter);
    }

    /// Only its own slow motion ends: the battle's end has one too.
    void RestoreTime() {
        // The exchange reads and clears the flag in one step, so a second call does nothing. Time
        // returns to the battle's own scale, which need not be 1.
        if (std::exchange(hasSlowedTime, false))
            TimeScaleManager::SetTimeScale(QSystem::instance()->state.battleTimeScale);
    }

    // May come at any stage, even in the middle of a routine's wait, so it undoes slow motion,
    // tween and collider without asking how far things got.
    void OnDespawn() override {
        RestoreTime();
        growing.stop();
        _spaceControlItem->ActivateSkill(false);
    }

    bool _isSkillActivate = false;  ///< the sphere has opened
    bool _doneSkill = false;        ///< it has saved the player
    bool hasSlowedTime = false;
    Tween growing;
};

DESCRIBE(SpaceControlSkillStat) {
    FIELDS(ActivateCountDown, SlowRate, SlowDuration, Damage, ImmortalDuration, CountDownReduceOnKill);
}

DESCRIBE(SpaceControlItem, Component) {
    FIELDS(_sphereCollider);
}

DESCRIBE(SpaceControlSkill, BaseSkill) {
    FIELDS(_spaceControlItem, _spaceControlSkillStat_Potential, _go_Effect_SpaceControl);
}

}  // namespace QProject
