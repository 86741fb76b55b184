/*
 * Swings two spears at the zombie that was hit, then sends out two ground impacts that do the
 * harm. Init fixes the target's place, the start points and the damage lines at once, so later
 * steps work from where the zombie stood. Swing queues the spears' motion, and the end of the left
 * one's calls StartImpacts. Each impact follows a path from SamplePath, and on arrival gathers
 * zombies in affectedZb through Collect and empties it in DealDamage.
 */
#include <limits>

#include "battle/player/BotController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "skills/flung/FlungTools.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"

namespace QProject {

/// Two spears rise before the player and swing down. Their impacts race over the ground, past the zombie that
/// was hit, and each hurts all on its line.
class Spear : public SkillObject {
public:
    // Authored.
    float appearAngle = 30, appearHeight = 0.4f, appearLen = 4;
    Handle<SceneObject> lSpear, rSpear, lImpact, rImpact;
    float step2Angle = 45;  ///< by which they swing back
    float moveImpactDur = 0.5f;
    float moveUpSpearOffset = 0.5f;
    float castRadius = 1;       ///< of a line of damage
    float widthGroundFx = 1;    ///< how far aside an impact starts
    float backCheckOffset = 2;  ///< and how far behind its spear

    void Init(const Handle<RovivuBase>& target, const Handle<PlayerController>& owner, double dmg);

private:
    static constexpr int NUM_IMPACT_POINT = 10;
    // IMPACT_LEN_RATE is a factor, but IMPACT_MIN_LEN_RATE is a length: the shortest that
    // EndOfLine gives, before it sets the height.
    static constexpr float IMPACT_LEN_RATE = 1.2f, IMPACT_MIN_LEN_RATE = 5;
    static constexpr float SPEAR_DEFAULT_SCALE = 1, SPEAR_BOT_SCALE = 2;

    void OnDespawn() override;
    Vector3 EndOfLine(const Vector3& from) const;
    Tween Swing(const Handle<SceneObject>& spear, const Vector3& from,
                float scale);  ///< answers its last turn
    void StartImpacts();
    List<Vector3> SamplePath(const Vector3& from, const Vector3& lineEnd, const Vector3& axis,
                             const Vector3& to) const;
    void RunImpact(const Handle<SceneObject>& impact, const List<Vector3>& path, const Vector3& from,
                   const Vector3& to);
    void Collect(const Vector3& from, const Vector3& to);
    void DealDamage();
    void OnRovivuDead(const Handle<RovivuBase>& zombie) override {
        if (zombie == targetZb) targetZb = nullptr;  // its object may soon be another zombie
    }

    Handle<RovivuBase> targetZb;
    OrderedSet<HandleKey<RovivuBase>> affectedZb;
    List<Vector3> appearPos;  ///< left, right
    Vector3 lEndDmgFx, rEndDmgFx, cachePosZb;
};

// Needs a target that exists: EndOfLine reads its kind through targetZb, so targetZb and
// cachePosZb are set before the two calls.
void Spear::Init(const Handle<RovivuBase>& target, const Handle<PlayerController>& owner, double dmg) {
    constexpr float kBotsHigher = 1;
    Begin(owner, owner->gun->skin.SpearDamageRate * dmg);
    lImpact->setActive(false);
    rImpact->setActive(false);
    targetZb = target;
    cachePosZb = target->object().position();
    const Vector3 eye = player->object().position();
    object().setForward((cachePosZb - eye).withY(0));

    const bool isBot = bool(player.as<BotController>());
    appearPos = QUtil::TwoPosAppearInfrontPlayer(eye, ViewOf(*player).withY(0), appearLen, appearAngle,
                                                 appearHeight + (isBot ? kBotsHigher : 0));
    lEndDmgFx = EndOfLine(appearPos[0]);
    rEndDmgFx = EndOfLine(appearPos[1]);
    const float scale = isBot ? SPEAR_BOT_SCALE : SPEAR_DEFAULT_SCALE;
    Swing(lSpear, appearPos[0], scale).onComplete([this] { StartImpacts(); });
    Swing(rSpear, appearPos[1], scale);
}

Vector3 Spear::EndOfLine(const Vector3& from) const {
    constexpr float kOverFeet = 2;
    const RovivuModel kind = targetZb->ROVIVU_TYPE();
    const bool isAloft = kind == RovivuModel::CrawlCeiling || kind == RovivuModel::Troll ||
                         kind == RovivuModel::Queen || kind == RovivuModel::Desmodus;
    const float offsetSample = isAloft ? cachePosZb.y - kOverFeet : 0;
    const Vector3 way = cachePosZb - from;
    // Runs past the zombie by a fifth, and at least 5 from the start: 10 away gives 12, while 3
    // away gives 3.6 and so 5.
    const Vector3 end =
        from + way.normalized() * std::max(IMPACT_LEN_RATE * way.length(), IMPACT_MIN_LEN_RATE);
    return end.withY(offsetSample != 0 ? offsetSample : cachePosZb.y + kOverFeet);
}

Tween Spear::Swing(const Handle<SceneObject>& spear, const Vector3& from, float scale) {
    constexpr float kUpright = 90;
    constexpr float kRisesAt = 0.1f, kRises = 0.2f, kDrawsAt = 1, kDraws = 1.25f, kStrikesAt = 2.5f,
                    kStrikes = 0.2f;
    spear->setActive(true);
    spear->setLocalScale(Vector3::one() * scale);
    spear->setForward((cachePosZb - from).withY(appearHeight));
    // Read after setForward, so that the angles are those of an aimed spear. The pitch counts from
    // them: an aimed.x of 0 starts at -90 and draws back to -135 with the default step2Angle.
    const Vector3 aimed = spear->localEulerAngles();
    spear->setPosition(from + Vector3::down() * moveUpSpearOffset);
    spear->setLocalEulerAngles(aimed.withX(aimed.x - kUpright));
    tweenPosition(spear, from, kRises).delay(kRisesAt);
    tweenLocalRotation(spear, {aimed.x - kUpright - step2Angle, 0, 0}, kDraws)
        .delay(kDrawsAt)
        .ease(Easing::OutQuint);
    return tweenLocalRotation(spear, {180, 180, 180}, kStrikes).delay(kStrikesAt).ease(Easing::InQuint);
}

void Spear::StartImpacts() {
    constexpr float kFades = 0.8f;
    // The two paths cross.
    RunImpact(lImpact, SamplePath(appearPos[0], lEndDmgFx, Vector3::up(), rEndDmgFx), appearPos[0],
              lEndDmgFx);
    RunImpact(rImpact, SamplePath(appearPos[1], rEndDmgFx, Vector3::down(), lEndDmgFx), appearPos[1],
              rEndDmgFx);
    lSpear->setActive(false);
    rSpear->setActive(false);
    SoundManager::PlayAudio2D(EffectID::Grenades_Explose);
    player->CameraGrenadesExplose();
    // Damage falls when the impacts arrive, after moveImpactDur, so the despawn must come later;
    // with the defaults it comes 1.3 seconds from here.
    After(moveImpactDur + kFades, [this] { Despawn(); });
}

List<Vector3> Spear::SamplePath(const Vector3& from, const Vector3& lineEnd, const Vector3& axis,
                                const Vector3& to) const {
    constexpr float kShortPath = 8, kShortRunsOn = 10, kLongRunsOn = 5;
    const Vector3 behind = from - (lineEnd - from).normalized() * backCheckOffset;
    // The axis picks the side: up for the left path and down for the right one turn the cross
    // product opposite ways, so the impacts start apart.
    const Vector3 first = behind + cross(axis, lineEnd - behind).normalized() * widthGroundFx;
    const Vector3 stride = (to + Vector3::up() - first) / NUM_IMPACT_POINT;
    List<Vector3> path;
    // The last sample, at i = 9, lies one stride short of the end. A sample that finds no ground
    // is left out, so the path may have fewer points or none.
    for (int i = 0; i < NUM_IMPACT_POINT; ++i) {
        if (const auto ground = CastGround(first + stride * float(i), 0)) path.add(*ground);
    }
    if (path.size() < 3) return path;
    const Vector3 way = path.last() - path.first();
    // Carries the last point on, by the straight length from first to last: 6 becomes 16, and 9
    // becomes 14.
    path.last() += way.normalized() * (way.length() <= kShortPath ? kShortRunsOn : kLongRunsOn);
    return path;
}

void Spear::RunImpact(const Handle<SceneObject>& impact, const List<Vector3>& path, const Vector3& from,
                      const Vector3& to) {
    if (path.empty()) return;
    impact->setPosition(path.first());
    impact->setActive(true);
    // The last point is copied, since the list behind path is gone when the tween ends. Each
    // impact gathers and deals for itself, so a zombie in reach of both can be hit twice; the
    // target is added even off the lines, as long as targetZb still holds it.
    tweenPath(impact, path, moveImpactDur, false).onComplete([this, from, to, last = path.last()] {
        if (targetZb) affectedZb.add(targetZb);
        Collect(from, to);
        Collect(from, last);
        Collect(from, cachePosZb);
        DealDamage();
    });
}

// Several parts of one zombie lead to the same set entry, so it is hurt once per impact however
// many were struck.
void Spear::Collect(const Vector3& from, const Vector3& to) {
    const List<RayHit> along = QUtil::GetRovivuColForGun(from, to, castRadius);
    for (const BulletHit& hit : QUtil::GetRovivuPartColForGun(
             from, to, along, castRadius, std::numeric_limits<int>::max(), true, true, false)) {
        if (const auto zombie = hit.hitObject ? hit.hitObject->componentUpwards<RovivuBase>() : nullptr)
            affectedZb.add(zombie);
    }
}

void Spear::DealDamage() {
    constexpr float kUpwards = 3;
    // The set is emptied before the first hit, so the other impact starts from none and the list
    // being walked can't change.
    for (const Handle<RovivuBase>& zombie : std::exchange(affectedZb, {})) {
        if (!IsAlive(zombie)) continue;
        BulletDamage hit = SkillHitOn(*zombie, player, damage, DamageType::Spear);
        hit.dir = Vector3::up() * kUpwards;
        DealSkillHit(*zombie, hit);
    }
}

void Spear::OnDespawn() {
    for (const auto& part : {lSpear, rSpear, lImpact, rImpact}) tweensOf(part).stop();
}

void InitSpearSkill(const SkinTrigger& hit) {
    // The root can spawn at zero, because Swing and RunImpact set their parts' positions in the
    // world.
    const auto copy = hit.target ? hit.Spawn("Spear", "FX_Spear", Vector3::zero()) : nullptr;
    if (!copy) return;
    copy->component<Spear>()->Init(hit.target, hit.player, hit.damage);
    SkinShots::ShowName(DamageType::Spear);
}

const SkinSkill kSpearSkill(DamageType::Spear,
                            SkinSkill::Timed(&SkinSkills::SpearRate, &SkinSkills::SpearDelayMin),
                            InitSpearSkill);

DESCRIBE(Spear, SkillObject) {
    FIELDS(appearAngle, appearHeight, appearLen, lSpear, rSpear, lImpact, rImpact, step2Angle, moveImpactDur);
    FIELDS(moveUpSpearOffset, castRadius, widthGroundFx, backCheckOffset);
}

}  // namespace QProject
