/*
 * Rolls a barrel that bursts at a touch or when its time is up, hurts the zombies around it, and
 * keeps hurting the survivors as drunk for a while. The skill spawns the item, which passes
 * through its states in the order Moving, Drunk, End. A burst can call the skill's SpawnSkill()
 * again for smaller barrels, with rows that ForChild() derives, so all generations run the same
 * code. The list of the drunk links the burst, the repeated hits and the markers on the heads.
 */
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ControlEffectObject.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/frame/SkillItem.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

struct BeerRushReworkSkillSet {
    // Idle stays where it is, Direction keeps to the way it was sent, and FindTarget steers
    // towards a zombie at each step.
    enum class MoveType : std::int32_t { Idle, Direction, FindTarget };

    int level = 0;  ///< the barrel's generation
    MoveType moveType = MoveType::Idle;
    int childAmount = 0;
    MoveType childMoveType = MoveType::Idle;
    float size = 0;
    float behitDamageMultiplier = 0;
    float drunkTime = 0, drunkDamageMultiplier = 0;

    /// Of the smaller barrels that its burst throws.
    BeerRushReworkSkillSet ForChild() const {
        constexpr int kGrandchildren = 2;
        // Only the first generation passes on the power to split. A level 1 row of size 1 with
        // FindTarget children gives level 2 barrels of size 0.5 that throw two each; those are
        // level 3, of size 0.25, and throw none.
        const bool splitsAgain = childMoveType == MoveType::FindTarget && level == 1;
        // The drunk values are not passed on and stay 0, so a child hurts by its burst alone.
        return {.level = level + 1,
                .moveType = childMoveType,
                .childAmount = splitsAgain ? kGrandchildren : 0,
                .childMoveType = splitsAgain ? MoveType::FindTarget : MoveType::Idle,
                .size = size / 2,
                .behitDamageMultiplier = behitDamageMultiplier / 2};
    }
};

class BeerRushReworkItem;

static const SkillName kBeerRushRework("BeerRushRework");

/// Rolls a barrel of beer out of the gun.
class BeerRushReworkSkill : public SkillWithRows<BeerRushReworkSkillSet> {
public:
    Handle<BeerRushReworkItem> _skillItem;  ///< authored

    QProject::DamageType DamageType() const override { return kBeerRushRework; }
    void SpawnSkill(const Vector3& place, const Vector3& direction, const BeerRushReworkSkillSet& row);
    void OnBehitRovivu(const Handle<RovivuBase>& zombie, float multiplier) const {
        Spawned::HitAside(*this, zombie, damage * multiplier);
    }

private:
    void ActiveSkill(SkillManager&, const RovivuBehitEvent&, int) override {
        SpawnSkill(Spawned::GunPlaceOf(player), player->object().forward(), currentSkillSet);
    }
    List<double> DescribedValues(const BeerRushReworkSkillSet& first) const override {
        // As a percentage: 1.5 becomes 150.
        return {first.behitDamageMultiplier * 100};
    }
};

/// Bursts at the first thing that it touches, and goes on hurting those that it has made drunk.
class BeerRushReworkItem : public SkillItem<BeerRushReworkSkill, BeerRushReworkSkillSet> {
public:
    // Authored.
    Handle<SceneObject> _exfDrunkTemplate;  ///< shown on a drunk head
    Handle<SceneObject> _goEfx;             ///< the barrel, while it rolls
    float _speed = 5;

    Vector3 _direction;  ///< set before `Init`

    void triggerEntered(Collider& other) override {
        // A barrel that has burst stays active while it hurts the drunk, and further touches must
        // not set it off again.
        if (!IsActive || !_sm->IsCurrentState(int(BeerRushReworkState::Moving))) return;
        if (other.object().component<RovivuBase>() || other.object().component<ControlEffectObject>())
            SwitchTo(BeerRushReworkState::Drunk);
    }

private:
    enum class BeerRushReworkState { Moving, Drunk, End };
    using MoveType = BeerRushReworkSkillSet::MoveType;

    struct Drunkard {
        Handle<RovivuBase> zombie;
        // Null for a zombie without a head part, which is drunk all the same.
        Handle<SceneObject> marker;
    };

    // Each state gets what is done on entry, then what is done at each step: either the switch to
    // the next state or the work of this one.
    void RegisterStates() override {
        using enum BeerRushReworkState;
        Register(
            Moving, [this] { SetOff(); },
            [this](float step) { _skillTime.RunsOut(step) ? SwitchTo(Drunk) : Roll(step); });
        Register(
            Drunk, [this] { Burst(); },
            [this](float step) { _skillAttackCooldown.RunsOut(step) ? SwitchTo(End) : HurtTheDrunk(step); });
        Register(
            End, [this] { UnDrunkAll(); }, [this](float) { Despawn(); });
    }

    void SetOff() {
        _goEfx->setActive(true);
        object().setLocalScale(Vector3::one() * _skillSet.size);
        // Set on entry, so that an item that runs again doesn't chase the target of its last run.
        _target = nullptr;
        _skillTime.Restart();
    }

    void Roll(float step) {
        const Vector3 place = object().position();
        if (_skillSet.moveType == MoveType::Idle) _direction = Vector3::zero();
        if (_skillSet.moveType == MoveType::FindTarget) {
            if (!IsAlive(_target))
                _target = QSystem::instance()->RovivuPool()->FindRovivuNearThisPos(place, nullptr);
            // With no zombie to be found it rolls on in its last direction.
            if (_target) _direction = (Spawned::AimPointOf(_target) - place).normalized();
        }
        // The goal is one unit ahead at most, and none for Idle. At speed 5 a step of 0.02 seconds
        // moves it by 0.1.
        object().setPosition(moveTowards(place, place + _direction, _speed * step));
        // Facing the player also settles what `right()` is, and so to which sides ThrowChild()
        // throws.
        if (const Handle<PlayerController> main = QSystem::instance()->state.player)
            object().lookAt(main->object().position());
    }

    void Burst() {
        constexpr float kRange = 4;
        _goEfx->setActive(false);
        GunController::BubbleExplode(object().position());
        _skillAttackCooldown.Restart(_skillSet.drunkTime);
        // The first repeated hit thus comes 0.3 seconds after the burst, not together with it.
        _behitCooldown.Restart();
        for (const Handle<RovivuBase>& zombie : RovivusWithin(object().position(), kRange)) {
            _skillBase->OnBehitRovivu(zombie, _skillSet.behitDamageMultiplier);
            // The hit may have killed it, and a dead zombie should neither join the list nor get a
            // marker.
            if (IsAlive(zombie)) MakeDrunk(zombie);
        }
        _skillBase->ShakeCamera();
        // The sides alternate from the left: three children go left, right, left.
        for (int i = 0; i < _skillSet.childAmount; ++i) ThrowChild(i % 2 == 1);
    }

    void ThrowChild(bool toRight) {
        constexpr float kAside = 0.75f, kScatter = 0.3f;
        // The scatter of 0.3 is less than the 0.75 to the side, so the offset is never zero and
        // can be normalized. It serves as both the starting place and the direction.
        const Vector3 offset =
            object().right() * (toRight ? kAside : -kAside) + gameRandom().onUnitSphere() * kScatter;
        _skillBase->SpawnSkill(object().position() + offset, offset.normalized(), _skillSet.ForChild());
    }

    void MakeDrunk(const Handle<RovivuBase>& zombie) {
        const Handle<SceneObject> marker =
            zombie->headPart ? Borrow(_exfDrunkTemplate, HeadOf(*zombie)) : nullptr;
        _drunkRovivus.add({zombie, marker});
        if (!marker) return;
        // The marker follows the head from here on. Its place and scale are set afterwards, as
        // they are relative to the new parent.
        marker->setParent(zombie->headPart->object());
        marker->setLocalPosition(Vector3::zero());
        marker->setLocalScale(Vector3::one());
    }

    void HurtTheDrunk(float step) {
        if (!_behitCooldown.RunsOut(step)) return;
        // Goes through a copy, because a hit that kills can lead to OnRovivuDead(), which takes
        // the zombie out of the list.
        for (const Drunkard& drunk : List(_drunkRovivus))
            _skillBase->OnBehitRovivu(drunk.zombie, _skillSet.drunkDamageMultiplier);
        // With a drunk time of 1 second the hits come at about 0.3, 0.6 and 0.9.
        Spawned::Repeat(_behitCooldown, _behitCooldown.duration);
    }

    void UnDrunkAll() {
        // The list is emptied before the markers are given back. End and OnDespawn() both come
        // here, and the second call finds nothing to return twice.
        for (const Drunkard& drunk : std::exchange(_drunkRovivus, {})) GiveBack(drunk.marker);
    }

    void OnRovivuDead(const Handle<RovivuBase>& zombie) override {
        // Roll() then looks for another target at its next step.
        if (zombie == _target) _target = nullptr;
        const int index =
            _drunkRovivus.findIndex([&](const Drunkard& drunk) { return drunk.zombie == zombie; });
        if (index < 0) return;
        GiveBack(_drunkRovivus[index].marker);
        _drunkRovivus.removeAt(index);
    }
    // A despawn can also come before End is reached, with markers still on the heads.
    void OnDespawn() override { UnDrunkAll(); }

    Cooldown _skillTime{20};  ///< it rolls no longer
    Cooldown _skillAttackCooldown, _behitCooldown{0.3f};
    List<Drunkard> _drunkRovivus;
    Handle<RovivuBase> _target;
};

// Serves both the shot from the gun, with the current row, and the barrels that a burst throws,
// with the row from ForChild().
void BeerRushReworkSkill::SpawnSkill(const Vector3& place, const Vector3& direction,
                                     const BeerRushReworkSkillSet& row) {
    constexpr float kHitRange = 5;
    const Handle<BeerRushReworkItem> barrel = SpawnItem(_skillItem, place);
    barrel->_direction = direction;
    barrel->Init(*this, place, kHitRange, row);
}

DESCRIBE(BeerRushReworkSkillSet) {
    FIELDS(level, moveType, childAmount, childMoveType, size, behitDamageMultiplier, drunkTime,
           drunkDamageMultiplier);
}
DESCRIBE(BeerRushReworkSkill, SpawnedSkill) {
    FIELDS(_skillItem);
}
DESCRIBE(BeerRushReworkItem, SkillObject) {
    FIELDS(_exfDrunkTemplate, _goEfx, _speed);
}

}  // namespace QProject
