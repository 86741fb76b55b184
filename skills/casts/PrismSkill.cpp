/*
 * Runs a crystal tower that strikes zombies and can itself be struck. InitByManager arms it,
 * registers it with Gameplay and looks for zombies already near; trigger events then keep
 * inRangeZb current, and AddZbTarget lets those that pass its tests into targetZb. Update damages
 * targetZb in ticks and fits one laser to each entry. Running out of time and running out of blows
 * both end in DoDead, which sets isDespawned so that nothing more is noticed, hit or updated while
 * the tower fades and waits for Despawn.
 */
#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/IEnemyTarget.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/animation/SequencePlayer.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "skills/EffectPoolManager.h"
#include "skills/SkillManager.h"
#include "skills/frame/BaseSkill.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuUtils.h"

namespace QProject {

/// A tower of crystal that keeps its beams on the zombies near it. Ten blows break it.
class PrismSkill : public BaseSkill, public IEnemyTarget {
public:
    // HP counts blows, not damage. It is a float so that the division in BeHit gives a fraction
    // for the bar.
    static constexpr float HP = 10, MAX_RADIUS = 7, INTERVAL_DO_DMG = 0.1f;
    static constexpr int ROVIVU_TARGET_PRIORITY = 0;

    // Authored.
    List<Handle<SceneObject>> lasers;  ///< their length is their scale along z
    Handle<SceneObject> topMuzzle, muzzleRotateObj, appearObj, disappearObj;
    Handle<SequencePlayer> appear, disappear, fireStart, fireEnd;
    List<Handle<Renderer>> matApear, matDisapear;
    float laserScaleRate = 0.5f;             ///< scale of a beam for each metre
    float RotateMuzzelAngle = 5;             ///< degrees a second
    float DelayDespawn = 2, DelayHitZb = 1;  ///< seconds of disappearing, and before the first damage

    QProject::DamageType DamageType() const override { return QProject::DamageType::Normal; }
    Handle<BaseSkill> CreateSkill(SkillManager&, const RovivuBehitEvent&) override { return nullptr; }
    void InitByManager(SkillManager& skillMng, const Handle<PlayerController>& owner, double dmg) override;
    // Until this holds, Update neither damages nor places beams nor turns the muzzle, so the
    // lasers stay off as InitByManager left them.
    bool CanHitZb() const { return countDelayHitZb <= 0; }
    void DoDead();  ///< it stops, fades, and goes back to the pool a little later

    void created() override;
    void triggerEntered(Collider& other) override { Notice(other.object().componentUpwards<RovivuBase>()); }
    void triggerLeft(Collider& other) override;

    int Priority() const override { return ROVIVU_TARGET_PRIORITY; }
    bool IsMain() const override { return false; }
    float minimumX() const override { return -360; }
    float maximumX() const override { return 360; }
    Handle<SceneObject> gameObject() const override { return object(); }
    Handle<SceneObject> GetTransform() const override { return object(); }
    Handle<Camera> GetMainCamera() const override { return nullptr; }
    float behitRadius() const override { return 1; }
    bool isDead() const override { return curHp <= 0; }
    void BeHit(double, RovivuModel, const Handle<RovivuBase>&, bool) override;

private:
    static void PlayTimelineAtspeed(SequencePlayer& timeline);
    static void SetControl(const List<Handle<Renderer>>& renderers, float value) {
        QUtil::SetMatPropertyValueFloat(renderers, "_Control", value);
    }
    void Notice(const Handle<RovivuBase>& zombie);
    bool AddZbTarget(const Handle<RovivuBase>& zombie);
    void SelectTarget();
    void OnRovivuDead(const Handle<RovivuBase>& zombie) override;
    void Update(float deltaTime) override;
    void DoDmg();
    void UpdateLaserPos();
    void StopBeingTarget();
    void OnDespawn() override;

    int maxRovivuTarget = 5;
    // The order of targetZb matters: entry i is served by laser i. A zombie can be in both lists,
    // since being beamed does not take it out of inRangeZb.
    RovivuList targetZb, inRangeZb;  ///< those in its beams, and those that may be next
    float curHp = 0;
    float timer = 0, existTimer = 0, countDelayHitZb = 0;  ///< seconds to the next damage, the end, the first
    bool isFiring = false;
    bool isDespawned = false;  ///< it is fading
};

void PrismSkill::created() {
    appear->stopped.add(this, [this](SequencePlayer&) { SetControl(matApear, 1); });
}

void PrismSkill::InitByManager(SkillManager& skillMng, const Handle<PlayerController>& owner, double dmg) {
    Init(owner, dmg);
    object().setActive(true);
    existTimer = skillMng.PrismExistDur;
    curHp = HP;
    // Capped by the number of lasers, so that each target AddZbTarget accepts has a beam to show:
    // a limit of 8 with 5 lasers gives 5.
    maxRovivuTarget = std::min(skillMng.PrismMaxTargetCount, lasers.size());
    countDelayHitZb = DelayHitZb;
    // Must be cleared before the search below, because Notice turns every zombie away while
    // isDespawned is set.
    isDespawned = isFiring = false;
    for (const Handle<SceneObject>& laser : lasers) laser->setActive(false);
    Gameplay::instance()->AddZbTarget(this);
    // The boss goes straight in, without the tests for range and line of sight that AddZbTarget
    // makes, and takes up one of the places.
    if (const Handle<RovivuBase> boss = QSystem::instance()->boss()) targetZb.add(boss);

    appearObj->setActive(true);
    disappearObj->setActive(false);
    PlayTimelineAtspeed(*appear);
    SetControl(matApear, 0);
    SetControl(matDisapear, 0);
    // Picks up zombies that already stand within the radius, rather than relying on a trigger
    // event for them.
    for (const Handle<Collider>& near :
         physics().overlapSphere(object().position(), MAX_RADIUS, kAllLayers)) {
        if (const auto zombie = near->object().component<RovivuBase>(); IsAlive(zombie)) Notice(zombie);
    }
}

void PrismSkill::PlayTimelineAtspeed(SequencePlayer& timeline) {
    timeline.rebuild();
    // Twice the normal speed, so a timeline of one second is over in half a second.
    timeline.speed = 2;
    timeline.play();
}

// --- Targets ----------------------------------------------------------------------------------------------

void PrismSkill::Notice(const Handle<RovivuBase>& zombie) {
    if (!zombie || !IsActive || isDespawned) return;
    // Remembered even if it can't be beamed now, for instance when ground hides it or all places
    // are taken, so that SelectTarget can try it later.
    if (!inRangeZb.contains(zombie)) inRangeZb.add(zombie);
    AddZbTarget(zombie);
    // The newcomer was tried first; this may fill one more place with a zombie that was refused
    // earlier.
    SelectTarget();
}

/// One that it already beams stays in the beam.
void PrismSkill::triggerLeft(Collider& other) {
    if (inRangeZb.remove(other.object().component<RovivuBase>())) SelectTarget();
}

// Takes the dead zombie out of both lists before choosing, so that its place is free for a
// successor. After DoDead the lists are empty and SelectTarget finds nothing to add.
void PrismSkill::OnRovivuDead(const Handle<RovivuBase>& zombie) {
    targetZb.remove(zombie);
    inRangeZb.remove(zombie);
    SelectTarget();
}

// Fails when the places are full, or when the zombie is already beamed, dead, without an aim
// collider, hidden by ground or too far off. Sight is tested to the aim collider, but distance to
// the zombie's own position, both from the top muzzle.
bool PrismSkill::AddZbTarget(const Handle<RovivuBase>& zombie) {
    if (targetZb.size() >= maxRovivuTarget || targetZb.contains(zombie) || !IsAlive(zombie)) return false;
    const Handle<FastCollider> aim = RovivuUtils::GetAimCollider(zombie);
    const Vector3 top = topMuzzle->position();
    if (!aim || physics().line(top, aim->object().position(), maskOf({kLayerGround}))) return false;
    if (distance(top, zombie->object().position()) > MAX_RADIUS) return false;
    targetZb.add(zombie);
    return true;
}

/// One more at most.
void PrismSkill::SelectTarget() {
    // Earlier arrivals come first. This runs when a zombie is noticed, leaves or dies, not each
    // frame, so one that was refused waits for the next such event.
    for (const Handle<RovivuBase>& zombie : inRangeZb) {
        if (AddZbTarget(zombie)) return;
    }
}

// --- Firing -----------------------------------------------------------------------------------------------

void PrismSkill::Update(float deltaTime) {
    if (QSystem::instance()->state.isGamePaused || isDespawned) return;
    countDelayHitZb -= deltaTime;
    // Runs down during the first delay as well, so with a delay of 1 second the first damage falls
    // in the very frame in which the delay ends.
    timer -= deltaTime;
    if (CanHitZb()) {
        // Damage comes before the beams are placed, so a zombie killed by this tick loses its beam
        // in the same frame.
        if (timer <= 0) DoDmg();
        UpdateLaserPos();
        muzzleRotateObj->turn({0, RotateMuzzelAngle * deltaTime, 0}, Axes::World);
    }
    if ((existTimer -= deltaTime) < 0) DoDead();
}

void PrismSkill::DoDmg() {
    constexpr float kRagdollForce = 1;
    // Walks a copy, because a death can reach OnRovivuDead, which changes targetZb. Each entry is
    // tested again for life, as an earlier hit in the loop may have had further effects.
    const RovivuList beamed = targetZb;
    for (int i = beamed.size() - 1; i >= 0; --i) {
        if (!IsAlive(beamed[i])) continue;
        RovivuBase& zombie = *beamed[i];
        GuiManager::ShowDamage(damage, QProject::DamageType::Prism, HeadOf(zombie), false, false, &zombie);
        zombie.BeHitWithoutAnim(player, damage, kRagdollForce);
    }
    // Set afresh rather than added to, so a long frame yields one tick and no catching up: after
    // 0.35 seconds there is one hit, not three.
    timer = INTERVAL_DO_DMG;
}

void PrismSkill::UpdateLaserPos() {
    // Dead zombies are dropped first, since the loop below pairs lasers with targets by index.
    // When one goes, those after it move down to the laser before.
    for (const Handle<RovivuBase>& zombie : List(targetZb)) {
        if (!IsAlive(zombie)) targetZb.remove(zombie), inRangeZb.remove(zombie);
    }
    for (int i = 0; i < lasers.size(); ++i) {
        lasers[i]->setActive(i < targetZb.size());
        if (i >= targetZb.size()) continue;
        const Handle<FastCollider> part = RovivuUtils::GetAimCollider(targetZb[i]);
        const Vector3 aim = (part ? part->object() : targetZb[i]->object()).position();
        // With the default rate of 0.5, a target 6 metres away gives a z scale of 3.
        lasers[i]->setLocalScale({1, 1, distance(topMuzzle->position(), aim) * laserScaleRate});
        lasers[i]->lookAt(aim);
    }
    const bool fires = !targetZb.empty();
    // The timelines play only when firing begins or ends; without this comparison they would start
    // over every frame.
    if (std::exchange(isFiring, fires) != fires) PlayTimelineAtspeed(fires ? *fireStart : *fireEnd);
}

// --- Its end ----------------------------------------------------------------------------------------------

void PrismSkill::BeHit(double, RovivuModel, const Handle<RovivuBase>&, bool) {
    if (isDespawned || !IsActive) return;
    // The strength of the blow is ignored and each takes one point: the first brings 10 down to 9
    // and shows 0.9 on the bar.
    EffectPoolManager::ShowHPBarZB(object(), --curHp / HP, ShowHPType::Total);
    if (curHp <= 0) DoDead();
}

void PrismSkill::DoDead() {
    constexpr float kFades = 1.1f;  // seconds
    // The exchange makes the end happen once, even if the last blow and the end of its time fall
    // together.
    if (!IsActive || std::exchange(isDespawned, true)) return;
    appear->stop();
    appearObj->setActive(false);
    disappearObj->setActive(true);
    PlayTimelineAtspeed(*disappear);
    SetControl(matDisapear, 1);
    // The lists must be empty before UpdateLaserPos, which then turns all lasers off and plays
    // fireEnd if the tower was firing.
    StopBeingTarget();
    UpdateLaserPos();
    EffectPoolManager::ShowHPBarZB(object(), 0, ShowHPType::Total);
    After(kFades, [this] {
        SetControl(matDisapear, 0);
        SetControl(matApear, 0);
        disappearObj->setActive(false);
    });
    After(DelayDespawn, [this] { Despawn(); });
}

// Called by DoDead and again by OnDespawn, so all it does must bear repeating. The second call
// covers a tower that is despawned without having gone through DoDead.
void PrismSkill::StopBeingTarget() {
    targetZb.clear();
    inRangeZb.clear();
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->RemoveZbTarget(this);
}

void PrismSkill::OnDespawn() {
    StopBeingTarget();
    EffectPoolManager::HideHPBarZB(object(), true);
}

DESCRIBE(PrismSkill, BaseSkill) {
    FIELDS(lasers, topMuzzle, muzzleRotateObj, appearObj, disappearObj, appear, disappear, fireStart, fireEnd,
           matApear, matDisapear, laserScaleRate, RotateMuzzelAngle, DelayDespawn, DelayHitZb);
}

}  // namespace QProject
