/*
 * Sends spirits out from the gun in batches, spread over time by a routine. For each spirit a kind
 * of ammunition is drawn, which decides both its item and its settings. A spirit claims a zombie
 * in a list that all spirits of the session share, flies to it and bites, and goes back to idle to
 * look again when the target is lost. Its lifetime runs beside these states and ends them with an
 * explosion or a fade. Damage, debuffs and explosion effects go through the skill.
 */
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/SpecialBulletData.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "skills/frame/SkillItem.h"
#include "skills/frame/SpawnedTools.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

struct MuertosSkillSet {
    int amount = 0;  ///< batches, each of a fifth as many spirits
    float sizeMul = 0, lifeTime = 0;
    SpecialBulletType bulletType = SpecialBulletType::None;  ///< what its explosion leaves; drawn for each
    float damageMultiplier = 0, hitDelay = 0, moveSpeed = 0;
    bool isExplose = false;
    float exploseRange = 0;
};

class MuertosItem;

/// The spirit of one kind.
struct MuertosItemRef {
    SpecialBulletType bulletType = SpecialBulletType::None;
    Handle<MuertosItem> item;
};

static const SkillName kMuertos("Muertos");

/// Lets spirits out of the gun, each of a kind of special ammunition. The last row is that of the kind `All`.
class MuertosSkill : public SkillWithRows<MuertosSkillSet> {
public:
    // Authored. Explosions go back by themselves.
    List<Handle<SpecialBulletData>> _specialBulletDatas;  ///< from incendiary to electric
    Handle<SceneObject> exploseTemplate;                  ///< of a kind without its own
    List<MuertosItemRef> itemRefs;

    QProject::DamageType DamageType() const override { return kMuertos; }

    void OnBehitRovivu(const Handle<RovivuBase>& zombie, SpecialBulletType kind, float multiplier) {
        if (!IsAlive(zombie)) return;
        // Bites pass `None` and lay no debuff; an explosion passes its kind. The debuff comes
        // before the damage, while the zombie is still known to be alive.
        if (kind != SpecialBulletType::None) LayDebuff(zombie, kind);
        // The multiplier is a parameter because spirits carry their own settings, which may come
        // from another row than the current one.
        Spawned::HitAside(*this, zombie, damage * multiplier);
    }
    static SpecialBulletType GetRealSpecialBullet(SpecialBulletType kind) {
        return kind == SpecialBulletType::All ? DrawKindUpTo(SpecialBulletType::Electric) : kind;
    }
    void SpawnExplose(const Vector3& place, SpecialBulletType kind) const {
        gunController->PoolSpawn(GetExploseEfx(kind), place);
    }

private:
    static SpecialBulletType DrawKindUpTo(SpecialBulletType last) {
        // The upper bound is part of the draw, hence the added 1: the result lies between 0 and
        // `last`.
        return SpecialBulletType(gameRandom().below(int(last) + 1));
    }

    List<double> DescribedValues(const MuertosSkillSet& first) const override {
        return {first.damageMultiplier * 100, double(first.amount)};
    }

    void ActiveSkill(SkillManager&, const RovivuBehitEvent&, int) override {
        // The place is taken once, so later batches also leave from where the gun was when the
        // skill began.
        start(SpawnSkillDelay(currentSkillSet.amount, Spawned::GunPlaceOf(player)));
    }

    // `place` is taken by value because the routine goes on after the caller has returned, and a
    // reference could then point to nothing.
    Routine SpawnSkillDelay(int amount, Vector3 place) {
        constexpr int kBatchesForEachSpirit = 5;
        constexpr float kBetweenBatches = 0.2f;
        for (int batch = 0; batch < amount; ++batch) {
            // Whole division: an amount of 10 gives 10 batches of 2, so 20 spirits within about 2
            // seconds, while 7 gives 7 batches of 1. Below 5 the batches are empty.
            for (int i = 0; i < amount / kBatchesForEachSpirit; ++i) SpawnSkill(place);
            co_await seconds(kBetweenBatches);
        }
    }
    void SpawnSkill(const Vector3& place);

    Handle<SpecialBulletData> DataOf(SpecialBulletType kind) const {
        // The list starts with the kind of value 1, so value 0 gives -1 and has no data.
        const int index = int(kind) - 1;
        return index >= 0 && index < _specialBulletDatas.size() ? _specialBulletDatas[index] : nullptr;
    }

    Handle<SceneObject> GetExploseEfx(SpecialBulletType kind) const {
        const Handle<SpecialBulletData> data = DataOf(kind);
        // The second effect in the list is the one for the explosion; a shorter list falls back to
        // the template.
        return data && data->fxList.size() > 1 ? data->fxList[1] : exploseTemplate;
    }

    void LayDebuff(const Handle<RovivuBase>& zombie, SpecialBulletType kind) {
        constexpr int kLevel = 1;
        const Handle<SpecialBulletData> data = DataOf(kind);
        // A missing kind costs the zombie only the debuff: the caller still deals the damage.
        if (!data) return log::error(format("Muertos has no special ammunition of kind {0}", int(kind)));
        // One `SpecialBullet` serves all hits, so it has to be set to the kind at hand before it
        // is applied to the zombie.
        specialBullet.Refresh(kind, kLevel, data->fxList, data->zbSkinMat);
        specialBullet.SetActive(true);
        specialBullet.CheckDebuff(zombie);
    }

    SpecialBullet specialBullet;
};

/// Flies to a zombie that no other has claimed and hits it in a rhythm. At its end it explodes or fades.
class MuertosItem : public SkillItem<MuertosSkill, MuertosSkillSet> {
public:
    Handle<SoundSource> _spawnSound, _exploseSound;  ///< authored

private:
    // The order matters: `FixedUpdate` takes everything before `Explose` as a state that the
    // lifetime may end, so a new living state belongs above it.
    enum class MuertosState { Spawn, Idle, Patrol, Move, Attack, Explose, End };
    static constexpr float kReach = 0.5f;

    /// Of all spirits; each new one forgets them.
    struct Claims {
        RovivuList zombies;
    };
    static RovivuList& _beHitRovivus() { return sessionState<Claims>().zombies; }

    void RegisterStates() override {
        using enum MuertosState;
        Register(Spawn, [this] { Appear(); });
        Register(Idle, {}, [this](float) { LookAround(); });
        Register(Patrol, {}, [this](float step) { Wander(step); });
        Register(Move, {}, [this](float step) { Hunt(step); });
        // Ending the cooldown on entry lets the first bite come without a delay left over from an
        // earlier target.
        Register(
            Attack, [this] { _hitCooldown.End(); }, [this](float step) { Bite(step); });
        Register(
            Explose, [this] { Explode(); }, [this](float) { SwitchTo(End); });
        Register(
            End, [this] { Fade(); },
            [this](float step) {
                if (_endCooldown.RunsOut(step)) Despawn();
            });
    }

    void FixedUpdate(float step) override {
        SkillItem::FixedUpdate(step);
        // The state is tested first, so the lifetime is no longer stepped once the spirit explodes
        // or fades and cannot start its end a second time.
        if (_sm->cur_state < int(MuertosState::Explose) && _lifeTime.RunsOut(step))
            SwitchTo(_skillSet.isExplose ? MuertosState::Explose : MuertosState::End);
    }

    void Appear() {
        constexpr int kWobbles = 1000;
        _lifeTime.Restart(_skillSet.lifeTime);
        object().setLocalScale(Vector3::one() * _skillSet.sizeMul);
        // Spirits already on their way keep their `_target`, but their zombies may now be claimed
        // again.
        _beHitRovivus().clear();
        _target = nullptr;
        // A seed for each spirit keeps those of one batch from wobbling in step.
        wobbleSeed = gameRandom().below(kWobbles);
        Spawned::PlayOnce(_spawnSound);
        SwitchTo(MuertosState::Idle);
    }

    void LookAround() {
        constexpr float kWandersWithin = 5;
        RovivuList& claimed = _beHitRovivus();
        // A spirit that comes back from a hunt usually finds its old target claimed, by itself,
        // and therefore asks for another.
        if (!IsAlive(_target) || claimed.contains(_target))
            _target = Spawned::ChooseFresh(Spawned::Living(), claimed);
        if (IsAlive(_target)) {
            // The check keeps a zombie from being listed twice if the choice fell on one already
            // claimed.
            if (!claimed.contains(_target)) claimed.add(_target);
            return SwitchTo(MuertosState::Move);
        }
        _targetPosition = object().position() + gameRandom().insideUnitSphere() * kWandersWithin;
        SwitchTo(MuertosState::Patrol);
    }

    void Wander(float step) {
        constexpr float kThere = 0.1f;
        // Wandering is for an empty field: a single living zombie is enough to end it before the
        // goal is reached.
        if (distance(object().position(), _targetPosition) <= kThere || !Spawned::Living().empty())
            return SwitchTo(MuertosState::Idle);
        // Half the hunting speed: at a `moveSpeed` of 4 and a step of 0.02 it covers 0.04 instead
        // of 0.08.
        FlyTowards(_targetPosition, _skillSet.moveSpeed * step / 2);
    }

    void Hunt(float step) {
        if (!IsAlive(_target)) return SwitchTo(MuertosState::Idle);
        const Vector3 aim = Spawned::AimPointOf(_target);
        if (distance(object().position(), aim) < kReach) return SwitchTo(MuertosState::Attack);
        FlyTowards(aim, _skillSet.moveSpeed * step);
    }

    void FlyTowards(const Vector3& goal, float way) {
        constexpr float kFrequency = 3, kAmplitude = 0.1f;
        const Vector3 place = object().position();
        const Vector3 wobbled =
            moveTowards(place, goal, way) + QUtil::RandomPosition(wobbleSeed, kFrequency, kAmplitude);
        // The second `moveTowards` limits the whole step, wobble included, to `way`. With a way of
        // 0.08 a wobble of 0.1 can bend the path but not make the spirit faster.
        object().setPosition(moveTowards(place, wobbled, way));
        object().lookAt(goal);
    }

    void Bite(float step) {
        // Uses the same reach at which `Hunt` began the attack, so a zombie that moves further off
        // ends the biting.
        if (!IsAlive(_target) || distance(object().position(), Spawned::AimPointOf(_target)) > kReach)
            return SwitchTo(MuertosState::Idle);
        if (!_hitCooldown.RunsOut(step)) return;
        // Passes a handle of its own, so the argument stays valid even if `_target` changes during
        // the hit.
        _skillBase->OnBehitRovivu(Handle(_target), SpecialBulletType::None, _skillSet.damageMultiplier);
        _hitCooldown.Restart(_skillSet.hitDelay);
    }

    void Explode() {
        Spawned::PlayOnce(_exploseSound);
        // Resolved once before the loop, so that all zombies get the same debuff and the effect
        // matches it.
        const SpecialBulletType kind = MuertosSkill::GetRealSpecialBullet(_skillSet.bulletType);
        for (const Handle<RovivuBase>& zombie : RovivusAround(object().position(), _skillSet.exploseRange))
            _skillBase->OnBehitRovivu(zombie, kind, _skillSet.damageMultiplier);
        _skillBase->SpawnExplose(object().position(), kind);
        _skillBase->ShakeCamera();
    }

    void Fade() {
        _endCooldown.Restart();
        // The shrinking takes as long as the cooldown that leads to the despawn, so both end
        // together.
        tweenScale(object(), 0, _endCooldown.duration);
    }

    Cooldown _lifeTime, _hitCooldown, _endCooldown{0.5f};
    Handle<RovivuBase> _target;
    Vector3 _targetPosition;  ///< that it wanders to
    int wobbleSeed = 0;
};

/// A kind without a template is left out.
void MuertosSkill::SpawnSkill(const Vector3& place) {
    const SpecialBulletType kind = DrawKindUpTo(SpecialBulletType::All);
    // The kind `All` takes the whole last row, including the bullet type authored there; the
    // others take the current row with the drawn kind put in.
    MuertosSkillSet record = kind == SpecialBulletType::All ? _skillSets.last() : currentSkillSet;
    if (kind != SpecialBulletType::All) record.bulletType = kind;
    // Whether a spirit explodes is decided by the current row, even for one that uses the last.
    record.isExplose = currentSkillSet.isExplose;
    const MuertosItemRef* spirit =
        itemRefs.find([&](const MuertosItemRef& ref) { return ref.bulletType == record.bulletType; });
    // The range is 0 because a spirit measures with `kReach` and `exploseRange` instead.
    if (spirit) SpawnItem(spirit->item, place)->Init(*this, place, 0, record);
}

DESCRIBE(MuertosSkillSet) {
    FIELDS(amount, sizeMul, lifeTime, bulletType, damageMultiplier, hitDelay, moveSpeed, isExplose,
           exploseRange);
}
DESCRIBE(MuertosItemRef) {
    FIELDS(bulletType, item);
}
DESCRIBE(MuertosSkill, SpawnedSkill) {
    FIELDS(_specialBulletDatas, exploseTemplate, itemRefs);
}
DESCRIBE(MuertosItem, SkillObject) {
    FIELDS(_spawnSound, _exploseSound);
}

}  // namespace QProject
