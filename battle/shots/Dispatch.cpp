/*
 * Turns one pull of the trigger into its effects. FireDoneEvent builds a Shot, books it in the
 * counters, draws its spread and lets the mission's rule and the gun's techs look at it, then
 * passes it by reference to Resolve, which picks a handler by gun type. Handlers that settle hits
 * themselves go through Meet, which finds the things along the ray and then their body parts;
 * others leave the flight to the gun. The order counts: the end point must stand before hits are
 * sought, and the hit lists must be emptied before Resolve.
 */
#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "battle/Gameplay.h"
#include "battle/drones/BaseDrone.h"
#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/TechHudActionEvent.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/special/GunBase.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/DamageType.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/weapons/DamageLog.h"
#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "flow/battle/ControlResult.h"
#include "tools/FastPlay.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

// --- The shot that the gun has just fired -----------------------------------------------------------------

namespace {

// `iceBulletPercent` is a fraction: 0.25 becomes a chance of 25, which has to exceed a whole
// number drawn below 100. The comparison is strict, so a chance of 0 loses even to a roll of 0.
// The gun's boost is asked for only when the roll has failed.
bool FreezesBySkin(const GunController& gun) {
    constexpr float kPercent = 100;
    // The cheat replaces the chance of a gun that can already freeze; with `iceBulletPercent` at 0
    // it gives nothing.
    const bool isCheat =
        QSystem::instance()->state.isUseCheat && FastPlay::IsCheatSkin() && gun.iceBulletPercent > 0;
    const float chance = isCheat ? FastPlay::CheatSkinPercent() : gun.iceBulletPercent * kPercent;
    return chance > float(sharedRandom().below(int(kPercent))) || gun.HasBoostDamageOnFreezedRovivu();
}

}  // namespace

void MainUIEvent::FireDoneEvent(const Handle<PlayerController>& player) {
    constexpr float kAimDepth = 100;  ///< metres ahead at which the spread is measured
    const Handle<Gameplay> battle = Gameplay::instance();
    const Shared<AutoAimManager> aim = player ? player->autoAimManager : nullptr;
    const Shared<UpgradeWeaponRecord> record = aim ? aim->gunConfigCur() : nullptr;
    // A null player leaves `aim` null, and that leaves `record` null, so this test covers the
    // player too, who is dereferenced from here on. Nothing has been counted or changed yet.
    if (!battle || !record) return;
    GunController& gun = *player->gun;

    Shot shot;
    shot.player = player;
    shot.gunType = GunType(record->gunType);
    // A shot in frame 500 sets the check to frame 502 and starts both kill counts from zero.
    // ShockWave and Blaster leave all three as the shot before them did.
    if (shot.gunType != GunType::ShockWave && shot.gunType != GunType::Blaster) {
        countFrameCheckShot = clock().frameNumber() + 2;
        battle->CountZBDeadAtOneShot = battle->CountZBHeadShotAtOneShot = 0;
    }
    shot.powerFirstBullet = gun.BeginPowerFirstBullet();
    gun.SetTT();
    // Those of the lightning gun are the jumps of one bolt.
    CountShot(gun, shot.gunType == GunType::Lightning ? 1 : record->bulletCount);

    // Drawn once and kept, because Spread raises its own lower bound at each call: asking again
    // would give another offset and widen the next shots.
    const Vector2 offset = cacheRandomAimPos = Spread(gun, shot.gunType);
    // The offset is measured at a depth of 100, so a radius of 2 tilts the direction by about 1.1
    // degrees, whatever the distance of the target.
    const QUtil::AnimInfo way =
        QUtil::GetAnimInfo(player, Vector3(offset.x, offset.y, kAimDepth).normalized());
    shot.fromPoint = way.fromPoint;
    // Also the limit of the shot's range, as the searches for hits cover just the segment between
    // these two points.
    shot.toPoint = way.fromPoint + way.tranDir * aim->lenghtTest;
    gun.lastTargetPoint = shot.toPoint;
    if (player->IsMain()) UpdateFireRateByTechs(shot);

    ForgetHits();
    if (const auto pool = QSystem::instance()->state.zombilePool) pool->RovivuHearShot();
    if (player->IsRelatingToMain() && gun.ActiveSNSkill()) {
        ShotPopupByDamageType(DamageType::SNSkill, ePopup::None);
    }
    // Rolled once for the whole shot. FireDoneShotgun copies the shot for its pellets, so either
    // all of them freeze or none does.
    shot.freezeBySkin = FreezesBySkin(gun);
    Resolve(shot, way.offset);

    gun.BulletBurstEffect(shot.toPoint);
    gun.BubbleBulletActive(shot.toPoint);
    gun.CheckAvailableSkills();
    // Read after Resolve, which may change the shot. It adds one per shot, however many bodies
    // were met, and sees only what was set by the time Resolve returned.
    if (shot.isHitFastCollider) battle->numberOfShootedAmmoOnRovivu += 1;
    battle->IsShoted = true;
    QSystem::instance()->damageLog.LogShotTaken();
}

// Shotguns empty `listPlayEff` again before each pellet, while `listZBOBHitted` lasts for the
// whole shot.
void MainUIEvent::ForgetHits() {
    listZBOBHitted.clear();
    listPlayEff.clear();
}

// Books the shot before anything is known about hits, so `dam` sums the damage that was fired, not
// what was dealt. `bullets` goes into the bullet count alone.
void MainUIEvent::CountShot(const GunController& gun, int bullets) {
    constexpr float kSteadyFire = 2;  ///< seconds between two shots at most
    Gameplay& battle = *Gameplay::instance();
    dam += gun.damage;
    ControlResult::shotCount() += 1;
    ControlResult::shotBulletCount() += bullets;
    const float now = TimeScaleManager::ScaledTime();
    // Sums the time spent in steady fire. Shots at 10, 10.5 and 13 seconds add 0.5 for the second
    // and nothing for the third, whose gap of 2.5 counts as a pause.
    if (now - lasttimedealdamage < kSteadyFire) ControlResult::timedealdamage() += now - lasttimedealdamage;
    lasttimedealdamage = now;
    if (!battle.listGunFireInBattle.contains(gun.gunID)) battle.listGunFireInBattle.add(gun.gunID);
    battle.numberOfShootedAmmo += 1;
}

/// How far the shot goes beside the aim. Quick shots don't come back to the middle.
Vector2 MainUIEvent::Spread(const GunController& gun, GunType kind) {
    constexpr float kSecondsToMiddle = 0.1f;
    // The last shot's radius, still fading, is the lower bound for this one. After a radius of 2,
    // a shot 0.05 seconds later draws from about 1 upwards; after 0.1 seconds it draws from 0
    // again.
    const float least = kind == GunType::Vulcan ? 0 : minRandRadius;
    randomRadius = sharedRandom().range(least, gun.curRadius);
    const float angle = sharedRandom().range(0.0f, 2 * std::numbers::pi_v<float>);
    // The fade of the previous shot has to stop first, or it would go on writing `minRandRadius`
    // over the value set below.
    spreadFades.stop();
    minRandRadius = randomRadius;
    spreadFades = tweenValue(Handle<MainUIEvent>(this), &MainUIEvent::minRandRadius, 0, kSecondsToMiddle)
                      .ease(Easing::Linear);
    // These two fly straight along the aim, but only after the draw, so `randomRadius` and the
    // fade are updated for them as well.
    if (kind == GunType::BrokenThor || kind == GunType::Blaster) return {};
    return {randomRadius * std::sin(angle), randomRadius * std::cos(angle)};
}

/// A rule of the mission, or a tech of the gun, looks at what the shot will meet.
void MainUIEvent::UpdateFireRateByTechs(const Shot& shot) {
    GunController& gun = *shot.player->gun;
    // Takes the first entry of the list as the nearest. It is a lambda so that the search runs
    // only when a rule or a tech needs it; with both present it runs twice.
    const auto nearest = [&]() -> std::optional<RayHit> {
        const List<RayHit> hits =
            QUtil::GetRovivuColForGun(shot.fromPoint, shot.toPoint, gun.gunConfig->radiusCast);
        return hits.empty() ? std::nullopt : std::optional(hits.first());
    };
    if (Gameplay::instance()->specialMissionType == SpecialMissionType::ACCELERATED_BULLETS) {
        constexpr float kSlowest = 20;  ///< metres
        const std::optional<RayHit> hit = nearest();
        if (hit) {
            // Smaller values mean quicker fire. Hits at 0, 10 and 20 metres give 0.5, 0.8 and 2,
            // and the clamp keeps 2 for what lies further. Without a hit the rate stays as it was.
            gun.UpdateFireRate(1 / (2 - 1.5f * std::clamp(hit->distance / kSlowest, 0.0f, 1.0f)));
            Happening::Tell(HappeningKind::Rule, enumName(SpecialMissionType::ACCELERATED_BULLETS));
        }
    }

    const auto afterKill = gun.techEffects.get(TechEffectType::BOOST_FIRERATE_AFTER_KILL_ROVIVU);
    // This branch only tells the HUD; it does not set the rate.
    if (afterKill && afterKill->isActive) {
        GameDirector::Events().HandleEvent(TechHudActionEvent(
            Query::Create("FlashTechEffect", {"efftype=BOOST_FIRERATE_AFTER_KILL_ROVIVU"})));
    }

    const auto onLowHealth = gun.techEffects.get(TechEffectType::BOOST_FIRERATE_ON_LOW_HEALTH_ROVIVU);
    const std::optional<RayHit> hit = onLowHealth ? nearest() : std::nullopt;
    const auto zombie = hit && hit->object ? hit->object->component<RovivuBase>() : nullptr;
    // With `secondParam` at 30, a zombie left with 50 of 200 HP is weak. A found zombie implies
    // that the tech exists, so `onLowHealth` is not null where it is read.
    const bool isWeak = zombie && zombie->curTotalHP() / zombie->totalHP <= onLowHealth->secondParam / 100;
    // The boost starts only from the neutral rate of 1, and is taken back only while the gun still
    // has the rate remembered here, so that other rates are not overwritten. A `firstParam` of 25
    // gives 1 / 1.25 = 0.8. Meeting nothing counts as not weak and ends the boost.
    if (isWeak && gun.lastFirerate == 1) {
        lastfirerate = 1 / (onLowHealth->firstParam / 100 + 1);
        gun.UpdateFireRate(lastfirerate);
    } else if (!isWeak && gun.lastFirerate == lastfirerate) {
        gun.UpdateFireRate(1);
    }
}

void MainUIEvent::Resolve(Shot& shot, const Vector3& beamOffset) {
    GunController& gun = *shot.player->gun;
    // The end point of this shot is fixed by now, so a loss of accuracy here cannot move it.
    if (shot.gunType != GunType::AutoAim && shot.gunType != GunType::RocketLauncher) gun.DescreaseAccuracy();
    switch (shot.gunType) {
        case GunType::AutoAim:
            return FireDoneAutoAim(shot);
        case GunType::RocketLauncher:
            return FireDoneRocketLauncher(shot);
        case GunType::MultiRayLaser:
            return FireDoneMultiRayLaserStart(shot);
        case GunType::ChainSaw:
            return FireDoneChainSawStart(shot);
        case GunType::ShotGun:
            FireDoneShotgun(shot);
            // Has to follow the last pellet, since `hasHitRovivu` may be set by any of them.
            return gun.FireDoneEnd();
        case GunType::MiniGrenades:
            return FireDoneMiniGrenades(shot);
        case GunType::Lightning:
            return FireDoneLighting(shot);
        case GunType::ShockWave:
            return FireDoneShockWave(shot);
        case GunType::Flame:
            return FireDoneFlame(shot);
        case GunType::Crossbow:
            return FireDoneArrow(shot);
        case GunType::BrokenThor:
            return FireDoneBrokenThor(shot, beamOffset);
        case GunType::Blaster:
            return FireDoneBlaster(shot);
        default:
            // A gun type without a case of its own ends up here, a newly added one included.
            if (gun.CurrentGun && gun.CurrentGun->IsMainWeapon()) return gun.CurrentGun->Fire(shot);
            return FireDoneNormal(shot);
    }
}

// --- What a ray meets -------------------------------------------------------------------------------------

namespace {

/// `thickness` is that of the ray, `radius` how far beside it a body part may lie.
List<BulletHit> Meet(const Shot& shot, float thickness, float radius, int limit, bool isPiercing) {
    // Only what this first search finds is tested for parts. A body that the ray of this
    // `thickness` misses is therefore never hit, even if one of its parts lies within `radius`.
    const List<RayHit> things = QUtil::GetRovivuColForGun(shot.fromPoint, shot.toPoint, thickness);
    if (things.empty()) return {};
    return QUtil::GetRovivuPartColForGun(shot.fromPoint, shot.toPoint, things, radius, limit, isPiercing,
                                         false);
}

}  // namespace

List<BulletHit> MainUIEvent::HitsOf(const Shot& shot) {
    constexpr float kOtherShooter = 0.2f;
    const GunController& gun = *shot.player->gun;
    const UpgradeWeaponRecord& record = *gun.gunConfig;
    // Shots that don't come from the gun must not take its radius, although the player's gun is
    // still the one that is read for the rest.
    const float radius = shot.fromGun ? record.radiusCast : kOtherShooter;
    // `pow` lifts the limit on how many hits one ray may have.
    const int limit = shot.player->pow ? std::numeric_limits<int>::max() : gun.penetrateLimit;
    // Pellets look for bodies along a bare line, but still choose among the parts with the full
    // radius.
    return Meet(shot, shot.gunType == GunType::ShotGun ? 0 : radius, radius, limit, record.armorPiercing);
}

// Stops at one hit and ignores `pow`, `penetrateLimit` and armour piercing, unlike HitsOf.
List<BulletHit> MainUIEvent::FirstHitOf(const Shot& shot) {
    const float radius = shot.player->gun->gunConfig->radiusCast;
    return Meet(shot, radius, radius, 1, false);
}

/// For projectiles that cut through all on their way. False when there is nothing.
bool MainUIEvent::HitAll(const Shot& shot, const std::function<void(const BulletHit& hit)>& each) {
    const float trailSize = shot.player->gun->gunConfig->trailSize;
    // The gun's `penetrateLimit` holds here too, unless the player has `pow`.
    const List<BulletHit> hits = HitsOf(shot);
    for (const BulletHit& hit : hits) {
        const auto part = hit.hitObject->component<RovivuPartDetectOnHit>();
        // A part whose component is switched off is treated like scenery.
        if (part && part->isEnabled()) {
            BulletHitRovivu(shot, part, hit.hitPosition, trailSize, 0);
        } else {
            BulletFreeHit(shot, hit, trailSize, distance(shot.fromPoint, shot.toPoint), 0);
        }
        // Called after the hit was dealt with, so the callback sees the state that the blow left
        // behind.
        each(hit);
    }
    return !hits.empty();
}

// --- Guns that choose their targets -----------------------------------------------------------------------

namespace {

/// What a shot at the locked `part` goes for. `tried` lasts as long as the shot.
Handle<RovivuPartDetectOnHit> PartToHit(const Handle<RovivuPartDetectOnHit>& part, const GunController& gun,
                                        List<int>& tried) {
    const Handle<RovivuBase>& zombie = part->rovivuBase;
    if (!zombie || part->part == RovivuPart::Stone) return part;
    const SpecialMissionType rule = Gameplay::instance()->specialMissionType;
    const bool isHealedElsewhere = rule == SpecialMissionType::PLEASURE_FROM_PAIN && zombie->HasBossBar();
    // Comes before the test for weak points: under this rule a boss is hit in the head even when a
    // weak point was locked.
    if (isHealedElsewhere && zombie->headPart) return zombie->headPart;
    if (zombie->GetWeakpointParts().contains(part->part)) return part;
    // `tried` is shared by all bullets of the shot, so this choice can take the earlier ones into
    // account.
    return zombie->GetRandomHitPart(tried, gun.ExtHeadshotRate);
}

/// Goes round the locked targets until there were as many as the gun has bullets; a round is always finished.
/// `shoot` gets the part to be hit, which may be none, the target, and how many there were before.
template <class Shoot>
void ForEachTarget(const Shot& shot, Shoot shoot) {
    const GunController& gun = *shot.player->gun;
    const List<Handle<FastCollider>> targets = shot.player->autoAimManager->listTarget;
    List<int> tried;
    // Three targets and a `bulletCount` of 4 make two rounds with `before` running from 0 to 5. An
    // empty list has to be ruled out, as the count would never rise.
    for (int count = 0; !targets.empty() && count < gun.gunConfig->bulletCount;) {
        for (const Handle<FastCollider>& target : targets) {
            // Counted even when the target is gone or has no part; otherwise a list of such
            // targets would loop forever.
            const int before = count++;
            const auto part = target ? target->object().component<RovivuPartDetectOnHit>() : nullptr;
            if (part) shoot(PartToHit(part, gun, tried), target, before);
        }
    }
}

}  // namespace

void MainUIEvent::FireDoneAutoAim(Shot& shot) {
    constexpr float kReach = 100;
    GunController& gun = *shot.player->gun;
    shot.player->lastAct = LastAction::FireAIM;
    if (!shot.player->autoAimManager->listTarget.empty()) {
        return ForEachTarget(shot, [&](const auto& part, const auto& target, int) {
            if (part) gun.AutoAimEffectMove(shot, part, part->object().position());
            // The target is not null here, because ForEachTarget calls back only after finding a
            // part on it. It is checked even when no part was chosen to be hit.
            CheckHitSkillItem(target->object(), 0, false);
        });
    }
    const List<RayHit> things =
        QUtil::GetRovivuColForGun(shot.fromPoint, shot.toPoint, gun.gunConfig->radiusCast);
    if (!things.empty() && things.first().object)
        HitScenery(*things.first().object, things.first().point, shot.gunType, shot.player->object());
    Shot blind = shot;
    // Without a locked target the bullets fly as a copy stripped of its bonuses, which leaves the
    // flags of the shot itself untouched.
    blind.freezeBySkin = blind.powerFirstBullet = false;
    // Drawn once before the loop, so all bullets go the same way, to a point 100 from the muzzle.
    const Vector3 way = RandomPoint(shot.fromPoint, shot.toPoint, gun.gunConfig->angle) - shot.fromPoint;
    for (int i = 0; i < gun.gunConfig->bulletCount; ++i) {
        gun.AutoAimEffectMove(blind, nullptr, shot.fromPoint + way.normalized() * kReach);
    }
}

void MainUIEvent::FireDoneRocketLauncher(Shot& shot) {
    constexpr float kSecondsBetween = 0.15f;
    GunController& gun = *shot.player->gun;
    shot.player->lastAct = LastAction::FireRocketLauncher;
    // Rockets leave one after another: index 0 at once, index 2 after 0.3 seconds. An index whose
    // target has no part to hit leaves a gap in the row.
    const auto launch = [&](const Handle<RovivuPartDetectOnHit>& part, const Vector3& goal, int index) {
        gun.RocketLauncherBulletMove(shot, part, goal, float(index) * kSecondsBetween, index);
    };
    if (!shot.player->autoAimManager->listTarget.empty()) {
        return ForEachTarget(shot, [&](const auto& part, const auto&, int index) {
            if (part) launch(part, part->object().position(), index);
        });
    }
    for (int i = 0; i < gun.gunConfig->bulletCount; ++i) launch(nullptr, shot.toPoint, i);
}

// --- Guns with projectiles --------------------------------------------------------------------------------

void MainUIEvent::FireDoneMultiRayLaserStart(Shot& shot) {
    GunController& gun = *shot.player->gun;
    shot.player->lastAct = LastAction::FireMultiRayLaser;
    const int rays = std::max<int>(gun.gunConfig->bulletCount, 1);
    for (int i = 1; i <= rays; ++i) {  // the middle, then one to each side, further out every time
        // The whole-number division pairs the rays: with an angle of 5, five rays go to 0, 5, -5,
        // 10 and -10. An even number leaves one side with a ray more.
        const int angle = gun.gunConfig->angle * (i / 2);
        gun.LaserBulletMove(shot, float(i % 2 == 0 ? angle : -angle));
    }
}

// True as soon as the ray met anything, even something that is no body part.
bool MainUIEvent::FireDoneMultiRayLaserEnd(Shot& shot) {
    const double damage = shot.player->gun->gunConfig->damage;
    return HitAll(
        shot, [&](const BulletHit& hit) { CheckHitSkillItem(hit.hitObject, damage, shot.powerFirstBullet); });
}

void MainUIEvent::FireDoneChainSawStart(Shot& shot) {
    shot.player->lastAct = LastAction::ChainSaw;
    shot.player->gun->SawMove(shot);
}

bool MainUIEvent::FireDoneChainSawEnd(Shot& shot, Handle<RovivuBase>& firstHitZB,
                                      Handle<RovivuPartDetectOnHit>& partHit) {
    return HitAll(shot, [&](const BulletHit& hit) {
        const auto part = hit.hitObject->component<RovivuPartDetectOnHit>();
        if (!part) return;
        partHit = part;
        // Keeps the first zombie, or the one the caller brought along, while `partHit` ends as the
        // last part met. The two may belong to different zombies.
        if (!firstHitZB) firstHitZB = part->rovivuBase;
    });
}

void MainUIEvent::FireDoneShockWave(Shot& shot) {
    shot.player->gun->ShockWaveEffectMove(shot);
}

void MainUIEvent::FireDoneFlame(Shot& shot) {
    shot.player->gun->FlameEffectMove(shot);
}

void MainUIEvent::FireDoneBlaster(Shot& shot) {
    shot.player->gun->BlasterFireDone(shot);
}

void MainUIEvent::FireDoneMiniGrenades(Shot& shot) {
    PlayerController& player = *shot.player;
    const float trailSize = player.gun->gunConfig->trailSize;
    player.lastAct = LastAction::FireMGL;
    const List<BulletHit> hits = FirstHitOf(shot);
    // Without a hit there is no place for the grenade to go off, so only the miss is drawn and
    // UseMiniGrenades is not called.
    if (hits.empty()) return DrawMiss(shot, shot.toPoint, 0);

    const BulletHit& hit = hits.first();
    DrawBullet(shot.player, hit.hitPosition, trailSize, 0);
    if (const auto part = hit.hitObject->component<RovivuPartDetectOnHit>()) {
        BulletHitRovivu(shot, part, hit.hitPosition, trailSize, 0);
        CheckHitSkillItem(hit.hitObject, 0, false);
    } else {
        HitScenery(*hit.hitObject, hit.hitPosition, shot.gunType, player.object());
        if (const auto armour = hit.hitObject->component<EquipmentNew>()) armour->Behit(shot, hit, trailSize);
    }
    player.UseMiniGrenades(hit.hitPosition, shot.freezeBySkin, shot.powerFirstBullet);
}

// --- Shotguns ---------------------------------------------------------------------------------------------

void MainUIEvent::FireDoneShotgun(Shot& shot) {
    GunController& gun = *shot.player->gun;
    shot.player->lastAct = LastAction::FireShotGun;
    // Only the copy gets new end points. Each pellet scatters around the aim of `shot`; scattering
    // around the previous pellet would let the errors add up.
    Shot pellet = shot;
    for (int order = 0; order < gun.gunConfig->bulletCount; ++order) {
        listPlayEff.clear();
        pellet.toPoint = RandomPoint2(shot.fromPoint, shot.toPoint, gun.gunConfig->angle);
        const List<BulletHit> hits = HitsOf(pellet);
        // A powered first bullet draws no misses.
        if (hits.empty() && !shot.powerFirstBullet) DrawMiss(pellet, pellet.toPoint, order);
        for (const BulletHit& hit : hits) {
            if (hit.hitObject->component<RovivuPartDetectOnHit>()) gun.hasHitRovivu = true;
            Strike(pellet, hit, order);
        }
    }
}

void MainUIEvent::DroneFireDoneShotgun(Shot& shot) {
    constexpr float kAngle = 7, kRadius = 0.2f, kTrailSize = 0.06f;
    Shot pellet = shot;
    pellet.gunType = GunType::ShotGun;
    // With `fromGun` off and the bonuses cleared, the drone's pellets carry nothing over from the
    // player's shot. Radius, angle and trail are the constants above, not those of the gun.
    pellet.fromGun = pellet.freezeBySkin = pellet.powerFirstBullet = false;
    for (int order = 0; order < BaseDrone::kPellets; ++order) {
        listPlayEff.clear();
        pellet.toPoint = RandomPoint(shot.fromPoint, shot.toPoint, kAngle);
        // Each pellet stops at its first hit, and one that meets nothing draws no miss.
        for (const BulletHit& hit : Meet(pellet, 0, kRadius, 1, false)) {
            if (const auto part = hit.hitObject->component<RovivuPartDetectOnHit>()) {
                BulletHitRovivu(pellet, part, hit.hitPosition, kTrailSize, order);
            } else {
                BulletFreeHit(pellet, hit, kTrailSize, distance(pellet.fromPoint, pellet.toPoint), order);
            }
        }
    }
}

namespace {

// Radius of a cone with this half angle at the distance of `to`: 7 degrees over 10 metres give
// about 1.23. The angle must stay below 90, where the tangent has no bound.
float SpreadAt(const Vector3& from, const Vector3& to, float angle) {
    constexpr float kRadians = std::numbers::pi_v<float> / 180;
    return distance(from, to) * std::tan(angle * kRadians);
}

}  // namespace

// The sideways part goes into x and z alike, so a point can lie up to 1.41 times the drawn radius
// away from `to`.
Vector3 MainUIEvent::RandomPoint(const Vector3& from, const Vector3& to, float angle) {
    const float radius = sharedRandom().range(0.0f, SpreadAt(from, to, angle));
    const float turn = sharedRandom().range(0.0f, 2 * std::numbers::pi_v<float>);
    const float side = radius * std::cos(turn);
    return to +
           Vector3(side, radius * std::sin(turn), side);  // beside the aim whichever way the player faces
}

// Scatters within a ball, so the end point also moves nearer or further, not just sideways.
Vector3 MainUIEvent::RandomPoint2(const Vector3& from, const Vector3& to, float angle) {
    return to + sharedRandom().insideUnitSphere() * SpreadAt(from, to, angle);
}

}  // namespace QProject
