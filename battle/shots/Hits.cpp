/*
 * Carries out what a shot has hit: harm, effects, marks at the aim, trails and words.
 * FireDoneNormal gets the hits from HitsOf and hands each to Strike, which sends it to a zombie
 * part, to armour or to free scenery by the components that it finds. Parts go on through HitThing
 * and HurtRovivu to ShowHit. The branches meet again in DrawBullet, which gathers trail ends in
 * listPointTrail for the next frame. listZBOBHitted, listPlayEff and bulletindex outlive a single
 * call and tie the hits of several calls together.
 */
#include "battle/Gameplay.h"
#include "battle/effects/Eff_BulletTrail.h"
#include "battle/effects/ParticleEffects.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/AutoAimPanel.h"
#include "battle/hud/aim/AutoTargetCrosshair.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ControlEffectObject.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GUNID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/ClassInfo.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/time/Clock.h"
#include "skills/HologramSkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

constexpr Color kRed = {1, 0, 0, 1};
constexpr float kMilliseconds = 1000;

// The cast keeps fractions if fireRate is an integer: 150 gives 0.15 seconds, not 0.
float FireInterval(const GunController& gun) {  // seconds
    return float(gun.fireRate) / kMilliseconds;
}

}  // namespace

// --- An ordinary shot -------------------------------------------------------------------------------------

void MainUIEvent::FireDoneNormal(Shot& shot) {
    GunController& gun = *shot.player->gun;
    shot.player->lastAct = LastAction::FireNormal;
    shot.isHitFastCollider = false;
    const List<BulletHit> hits = HitsOf(shot);
    if (hits.empty() && !shot.powerFirstBullet) DrawMiss(shot, shot.toPoint, 0);

    List<Handle<RovivuBase>> killed;
    Vector3 nearestKill;
    const Vector3 place = shot.player->object().position();
    for (const BulletHit& hit : hits) {
        const auto part = hit.hitObject->component<RovivuPartDetectOnHit>();
        const bool isKill = Strike(shot, hit, bulletindex);
        if (!part) continue;
        shot.isHitFastCollider = true;
        if (isKill) {
            // nearestKill means nothing before the first kill; the test for an empty list comes
            // first so that it isn't read. With kills at 8, 5 and 6 units from the player, the one
            // at 5 is kept.
            const bool isNearest =
                killed.empty() || distance(hit.hitPosition, place) < distance(nearestKill, place);
            if (isNearest) nearestKill = hit.hitPosition;
            killed.add(part->rovivuBase);
        }
        // Must follow Strike, which can renew hitImmune by way of NoteImmuneHit; FlashHit reads
        // it.
        if (shot.fromGun) FlashHit(gun, isKill);
    }
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!killed.empty() && battle && battle->ShouldActionLastShotSniper(killed.size(), killed, nearestKill)) {
        gun.SpawnSniperBullet(nearestKill, killed.last());
    }
    // Raised once for each shot, not for each hit, so all hits of this shot were passed on with
    // the same order.
    ++bulletindex;
}

// The first matching component decides, so an object that is both part and armour counts as a
// part. Only a part can yield a kill.
bool MainUIEvent::Strike(const Shot& shot, const BulletHit& hit, int order) {
    const float trailSize = shot.player->gun->gunConfig->trailSize;
    bool isKill = false;
    if (const auto part = hit.hitObject->component<RovivuPartDetectOnHit>()) {
        isKill = BulletHitRovivu(shot, part, hit.hitPosition, trailSize, order);
    } else if (const auto armour = hit.hitObject->component<EquipmentNew>()) {
        armour->Behit(shot, hit, trailSize);
    } else if (!shot.powerFirstBullet) {
        BulletFreeHit(shot, hit, trailSize, distance(shot.fromPoint, shot.toPoint), order);
    }
    CheckHitSkillItem(hit.hitObject, 0, false);
    return isKill;
}

void MainUIEvent::CheckHitSkillItem(const Handle<SceneObject>& thing, double damage, bool powerFirstBullet) {
    const auto hittable = thing ? thing->component<HittableObject>() : nullptr;
    if (!hittable) return;
    // Armour is tried first, as it alone is given the damage; other objects are told of the hit
    // and nothing more.
    if (const auto armour = hittable.as<EquipmentNew>()) return armour->BeHit(damage, powerFirstBullet);
    hittable->BeHit();
}

// --- Marks around the aim ---------------------------------------------------------------------------------

void MainUIEvent::FlashHit(const GunController& gun, bool isKill) {
    constexpr float kKillSeconds = 0.125f;
    if (isKill && killRovivuPanel) killRovivuPanel->Flash(kRed, kKillSeconds);
    // Half the interval lets the flash end before the next shot at full rate: with fireRate 200 it
    // lasts 0.1 seconds. hitImmune suppresses this mark but not the one for a kill.
    if (!hitImmune && hitRovivuPanel) hitRovivuPanel->Flash(kRed, FireInterval(gun) / 2);
}

void MainUIEvent::DrawCrosshairHitShield() {
    constexpr Color kOrange = {1, 0.45f, 0, 1};
    if (playerCtrl && playerCtrl->gun && hitRovivuPanel) {
        hitRovivuPanel->Flash(kOrange, FireInterval(*playerCtrl->gun) / 2);
    }
}

void MainUIEvent::AddTargetCrosshair(int uuid, const Handle<FastCollider>& collider) {
    // Each uuid owns one mark. The first call copies the template; later calls find the mark and
    // only give it a new collider.
    Handle<AutoTargetCrosshair> mark = rovivuListWithTargetCrosshair.get(uuid);
    if (!mark) {
        const auto copy = world().copy(targetCrosshairTemplate, targetCrosshairParent);
        mark = copy ? copy->component<AutoTargetCrosshair>() : nullptr;
        if (!mark) return;
        copy->setActive(true);
        rovivuListWithTargetCrosshair.set(uuid, mark);
    }
    mark->SetTarget(collider, 0);
}

// --- A hit on a body part ---------------------------------------------------------------------------------

namespace {

/// Their shots go through a zombie; each part that they meet is hurt.
bool HurtsEveryPart(GunType kind) {
    return kind == GunType::ShotGun || kind == GunType::MultiRayLaser || kind == GunType::ChainSaw;
}

bool HasOwnTrail(GunType kind) {
    return kind == GunType::AutoAim || kind == GunType::MultiRayLaser || kind == GunType::ChainSaw;
}

Handle<SceneObject> RootOf(const RovivuPartDetectOnHit& part) {
    // Parts without a zombie stand for themselves, so that the lists of struck and shown objects
    // have a key for them too.
    return part.rovivuBase ? part.rovivuBase->object() : part.object();
}

void ShowShield(const RovivuBase& zombie, const Vector3& pointHit) {
    if (const auto effects = ParticleEffects::instance()) {
        effects->HitProtectedRovivu(zombie.object(), pointHit);
    }
    SoundManager::PlayAudio2D(EffectID::TrollProtected);
}

}  // namespace

bool MainUIEvent::BulletHitRovivu(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                                  const Vector3& pointHit, float trailSize, int order) {
    if (!part || !part->isEnabled()) {
        DrawBullet(shot.player, pointHit, trailSize, order);
        return false;
    }
    if (HitThing(shot, *part, pointHit)) {
        const bool isScenery = part->part == RovivuPart::Enviroment;
        // On scenery parts a ChainSaw draws no trail; on a stone it does, since the exception
        // needs both conditions.
        const bool hasTrail = trailSize != 0 && !(isScenery && HasOwnTrail(shot.gunType));
        if (hasTrail) DrawBullet(shot.player, pointHit, trailSize, order);
        return false;
    }
    if (!HurtsEveryPart(shot.gunType)) {
        const Handle<SceneObject> root = RootOf(*part);
        // A bullet through head and chest arrives here twice for one zombie. The first part takes
        // the hit; the second returns false, so harm and a kill are counted once.
        if (listZBOBHitted.contains(root)) return false;
        listZBOBHitted.add(root);
    }
    const bool isKill = HurtRovivu(shot, part, pointHit);
    const bool hasTrail =
        trailSize != 0 && !shot.powerFirstBullet && shot.player->gun->gunConfig->idItem != GUNID::McMilanCS5;
    if (hasTrail) DrawBullet(shot.player, pointHit, trailSize, order);
    return isKill;
}

/// Some parts are no bodies: stones in their flight, and scenery.
bool MainUIEvent::HitThing(const Shot& shot, const RovivuPartDetectOnHit& part, const Vector3& pointHit) {
    // False sends the part back to BulletHitRovivu to be treated as a body. That happens to a
    // stone without OBThrowByRovivu above it, and to scenery that HitScenery declines.
    const Handle<SceneObject> parent = part.object().parent();
    if (part.part == RovivuPart::Stone && parent) {
        const auto thrown = parent->componentUpwards<OBThrowByRovivu>();
        if (!thrown) return false;
        DamageType kind = DamageType::Normal;
        const double damage = shot.player->gun->GetDamage(kind);
        thrown->Behit(pointHit, damage, kind, nullptr, shot.powerFirstBullet);
        return true;
    }
    if (part.part != RovivuPart::Enviroment) return false;
    return HitScenery(part.object(), pointHit, shot.gunType, shot.player->object());
}

/// True when the zombie is dead afterwards.
bool MainUIEvent::HurtRovivu(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                             const Vector3& pointHit) {
    const Handle<RovivuBase> zombie = part->rovivuBase;
    // A zombie that died earlier still shows the hit, but false keeps it from being counted as a
    // kill again.
    if (!zombie || zombie->isDeadAlready) {
        ShowHit(shot, part, pointHit);
        return false;
    }
    // The explosion of a small grenade does the harm, except to those whom it can't reach.
    const RovivuModel kind = zombie->GetRovivuType();
    const bool counts = shot.gunType != GunType::MiniGrenades || kind == RovivuModel::Troll ||
                        kind == RovivuModel::RipperBoss2023 ||
                        zombie->GetWeakPointColliers().contains(part->fastCollider);
    const char* effect = shot.gunType == GunType::MultiRayLaser ? "pushback" : "";
    // When counts is false, BeHit isn't called and the hit passes for taken: the sound and the
    // usual effect follow, though the hit itself did no harm.
    const bool isTaken = !counts || part->BeHit(shot, pointHit, shot.toPoint - shot.fromPoint, effect);
    const bool isKill = counts && zombie->isDead();
    // Three outcomes: a taken hit sounds and shows; one refused by an immune zombie shows the
    // shield instead; one refused by any other shows the hit without the sound.
    const bool isProtected = !isTaken && zombie->isImmune();
    if (isTaken) SoundManager::RovivuBeHit(part, kind);
    if (isProtected) ShowShield(*zombie, pointHit);
    if (shot.fromGun && !zombie->isDead()) NoteImmuneHit(shot, *part);
    if (!isProtected) ShowHit(shot, part, pointHit);
    return isKill;
}

void MainUIEvent::NoteImmuneHit(const Shot& shot, const RovivuPartDetectOnHit& part) {
    RovivuBase& zombie = *part.rovivuBase;
    const bool isArmour = part.part == RovivuPart::NonHit || part.object().tag() == "Environment";
    // What counts as immune depends on the model: three go by the struck part being armour,
    // Rocky2022 by the whole zombie, the others by the part and the end of the shot.
    switch (zombie.GetRovivuType()) {
        case RovivuModel::Hazmat:
        case RovivuModel::HazmatBurn:
        case RovivuModel::Snail:
            hitImmune = isArmour;
            break;
        case RovivuModel::Rocky2022:
            hitImmune = zombie.isImmune();
            break;
        default:
            hitImmune = zombie.IsImmuneAt(part.part, shot.toPoint);
    }
    if (hitImmune && hitShieldPanel) hitShieldPanel->Pulse(FireInterval(*shot.player->gun));
}

// --- What a hit looks like --------------------------------------------------------------------------------

void MainUIEvent::ShowHit(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                          const Vector3& pointHit) {
    GunController& gun = *shot.player->gun;
    // Comes first, since the aristocrat effect below is only a substitute for a hit that showed
    // nothing.
    const bool isPlayed = PlayHitEffect(shot, part, pointHit);
    const bool countsLater = shot.gunType == GunType::ShotGun || shot.gunType == GunType::MiniGrenades ||
                             shot.gunType == GunType::ShockWave || shot.gunType == GunType::Blaster;
    if (!countsLater) gun.BulletHitRovivu();
    const bool isAristocrat = gun.skin.hasAristocratDamage && !gun.damageTypeRecords.empty() &&
                              gun.damageTypeRecords.last() == DamageType::Aristocrat;
    if (!isPlayed && isAristocrat) {
        RovivuEffect::PlayAristocratEffectOnRovivu(shot.player, nullptr, part->rovivuBase, true);
    }
}

namespace {

bool HasEnergyShield(const RovivuBase& zombie) {
    const bool isQueen = zombie.GetRovivuType() == RovivuModel::Queen && zombie.protector;
    const bool isRaid = QSystem::instance()->missiontype() == MissionType::RaidBoss_QV2;
    // A queen's protector shields her while it has curHp left, except in RaidBoss_QV2; there, and
    // once it is used up, the flag of her equipment decides.
    if (isQueen && !isRaid && zombie.protector->curHp > 0) return true;
    return zombie.rovivuEquipment && zombie.rovivuEquipment->hasEnergyShield;
}

}  // namespace

/// A few for each zombie and shot: the first with the end of the frame, further ones at once.
bool MainUIEvent::PlayHitEffect(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part,
                                const Vector3& pointHit) {
    constexpr int kMostAtOnce = 2;
    if (shot.gunType == GunType::MultiRayLaser || shot.gunType == GunType::ChainSaw || !tatBullet)
        return false;
    // find gives a pointer to the stored count. The first effect stores 1; the next two hits find
    // 1 and 2, raise them and play at once; the fourth finds 3, more than kMostAtOnce, and shows
    // nothing.
    if (int* shown = listPlayEff.find(RootOf(*part)->id())) {
        if (*shown > kMostAtOnce) return false;
        ++*shown;
        RovivuEffect::PlayEffectByPart(shot.player, pointHit, part, shot.player->gun->IsHowl());
        return true;
    }
    if (part->rovivuBase && HasEnergyShield(*part->rovivuBase)) {
        // No entry is made in listPlayEff, so showing the shield uses up none of the effects.
        ShowShield(*part->rovivuBase, pointHit);
        return true;
    }
    if (shot.gunType == GunType::AutoAim || shot.gunType == GunType::MiniGrenades) return false;
    PlayHitEffectDelay(shot.player, pointHit, part, false);
    return true;
}

void MainUIEvent::PlayHitEffectDelay(const Handle<PlayerController>& player, const Vector3& point,
                                     const Handle<RovivuPartDetectOnHit>& part, bool isUsingHowl) {
    start(ShowHitLater(player, point, part, isUsingHowl));
}

// The parameters are values, not references: the routine goes on after the caller has returned,
// when references to its arguments could dangle.
Routine MainUIEvent::ShowHitLater(Handle<PlayerController> player, Vector3 point,
                                  Handle<RovivuPartDetectOnHit> part, bool isUsingHowl) {
    co_await endOfFrame();
    const Handle<Gameplay> battle = Gameplay::instance();
    // By the end of the frame the part or the battle may be gone, so both are checked here. Any
    // sniper step other than -1 suppresses the effect.
    if (!part || !battle || battle->playingLastShotSniperStep != -1) co_return;
    RovivuEffect::PlayEffectByPart(player, point, part, isUsingHowl);
    const ObjectId root = RootOf(*part)->id();
    // Several hits in one frame can each start a routine; the first enters 1 and the rest leave
    // the entry alone.
    if (!listPlayEff.contains(root)) listPlayEff.add(root, 1);
}

// --- Hits on scenery --------------------------------------------------------------------------------------

namespace {

/// Things take the hit, surfaces are marked by it. False for anything else.
bool HitOrMark(const SceneObject& thing, const Handle<PlayerController>& player, const Vector3& point,
               GunType gunType, float way, bool marksSurfaces = true) {
    // A thing that takes the hit ends the matter; its surface is then neither asked nor marked.
    if (HitScenery(thing, point, gunType, player->object())) return true;
    const auto surface = marksSurfaces ? thing.component<ControlEffectObject>() : nullptr;
    if (surface) surface->BeHit(player, point, gunType, way);
    return bool(surface);
}

}  // namespace

void MainUIEvent::BulletFreeHit(const Shot& shot, const BulletHit& hit, float trailSize, float raycastLength,
                                int order) {
    numOfBeam = shot.player->gun->gunID == GUNID::Laser ? 4 : 1;
    // A window breaks and is done, without mark or trail. numOfBeam is set before this, so it is
    // renewed even when the call ends here.
    if (const auto window = hit.hitObject->component<ObjWindow>()) {
        return window->BrokenFrom(shot.player->object());
    }
    const bool marksSurfaces = shot.gunType != GunType::MultiRayLaser;
    if (HitOrMark(*hit.hitObject, shot.player, hit.hitPosition, shot.gunType, raycastLength, marksSurfaces))
        FollowFreeHit(shot, hit.hitPosition, trailSize, order);
}

/// What is seen on the way to the scenery.
void MainUIEvent::FollowFreeHit(const Shot& shot, const Vector3& point, float trailSize, int order) {
    GunController& gun = *shot.player->gun;
    switch (shot.gunType) {
        case GunType::Lightning:
            DrawLightning(shot, point);
            frameDrawBullet = clock().frameNumber() + 1;
            return;
        case GunType::AutoAim: {
            // The shot is const and two flags must be off for these bullets, so a copy is changed.
            // Each of the bulletCount bullets flies to the same point, without a target.
            Shot further = shot;
            further.freezeBySkin = further.powerFirstBullet = false;
            for (int i = 0; i < gun.gunConfig->bulletCount; ++i) {
                gun.AutoAimEffectMove(further, nullptr, point);
            }
            return;
        }
        case GunType::MultiRayLaser:
        case GunType::BrokenThor:
            return;
        default:
            DrawBullet(shot.player, point, trailSize, order);
    }
}

namespace {

std::optional<RayHit> SceneryAhead(const Vector3& from, const Vector3& direction) {
    // Zombies aren't in the mask: the ray passes them and finds the scenery behind.
    constexpr LayerMask kScenery = maskOf({kLayerDynamic, kLayerFence, kLayerGround});
    return physics().ray(from, direction, kUnlimited, kScenery);
}

}  // namespace

// For shots known only by start and direction. Full accuracy is lost even if no scenery is found,
// because the flag is cleared before the search.
void MainUIEvent::BulletFreeHit(const Handle<PlayerController>& player, const Vector3& fromPoint,
                                const Vector3& tranDir, GunType gunType, float trailSize, int order) {
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->IsFullAccuracy = false;
    const std::optional<RayHit> hit = SceneryAhead(fromPoint, tranDir);
    if (!hit || !HitOrMark(*hit->object, player, hit->point, gunType, hit->distance)) return;
    Shot shot;
    shot.player = player;
    shot.fromPoint = fromPoint;
    shot.toPoint = hit->point;
    shot.gunType = gunType;
    FollowFreeHit(shot, hit->point, trailSize, order);
}

// Without scenery ahead no grenade is used at all. Otherwise it goes to the point of the hit, and
// the trail is drawn whether or not HitOrMark finds something to act on.
void MainUIEvent::MiniGrenadesFreeHit(const Handle<PlayerController>& player, const Vector3& fromPoint,
                                      const Vector3& tranDir, GunType gunType, float trailSize, int order) {
    const std::optional<RayHit> hit = SceneryAhead(fromPoint, tranDir);
    if (!hit) return;
    player->UseMiniGrenades(hit->point, false, false);
    if (hit->object) HitOrMark(*hit->object, player, hit->point, gunType, 0);
    DrawBullet(player, hit->point, trailSize, order);
}

void MainUIEvent::SimulateBulletFreeHit(const Handle<PlayerController>& player, const Vector3& fromPoint,
                                        const Vector3& tranDir, GunType gunType, float trailSize) {
    const std::optional<RayHit> hit = SceneryAhead(fromPoint, tranDir);
    // Only surfaces that can be marked take part: HitScenery isn't called, so things in the scene
    // aren't struck by a simulated shot.
    const auto surface = hit ? hit->object->component<ControlEffectObject>() : nullptr;
    if (!surface) return;
    surface->SimulateBeHit(player, hit->point, gunType);
    if (gunType != GunType::AutoAim) SimulateDrawBullet(player, hit->point, trailSize);
}

// --- Trails -----------------------------------------------------------------------------------------------

void MainUIEvent::DrawMiss(const Shot& shot, const Vector3& end, int order) {
    constexpr float kReach = 100;
    // Only the direction of end counts. A point 30 units away still gives a trail of 100.
    const Vector3 direction = (end - shot.fromPoint).normalized();
    DrawBullet(shot.player, shot.fromPoint + direction * kReach, shot.player->gun->gunConfig->trailSize,
               order);
}

/// Bullets of one frame with the same order share a trail.
void MainUIEvent::DrawBullet(const Handle<PlayerController>& player, const Vector3& pointB, float trailSize,
                             int order) {
    curSizeTrail = trailSize;
    const HitPointInfo end{pointB, player, player->gun && player->gun->isRightGunShooting, hitSource};
    // With two ends stored, order 1 replaces the second, while order 2 or 5 is appended as the
    // third. An order beyond the size thus leaves no gap. curSizeTrail is one value for all, so
    // the last call sets it.
    if (order < listPointTrail.size()) {
        listPointTrail[order] = end;
        return;
    }
    listPointTrail.add(end);
    frameDrawBullet = clock().frameNumber() + 1;
}

void MainUIEvent::SimulateDrawBullet(const Handle<PlayerController>& player, const Vector3& pointB,
                                     float trailSize) {
    // An order equal to the size is past the last entry, so this always appends and replaces no
    // earlier trail.
    DrawBullet(player, pointB, trailSize, listPointTrail.size());
}

void MainUIEvent::RemoveBulletTrail(const Handle<PlayerController>& player) {
    listPointTrail.removeWhere([&](const HitPointInfo& end) { return end.player == player; });
}

void MainUIEvent::StopNormalBulletTrail() {
    const auto stop = [](const Handle<PlayerController>& player) {
        if (!player || !player->gun) return;
        for (const bool isRight : {true, false}) {
            if (const auto trail = player->gun->GetBulletTrail(isRight)) trail->StopBulletTrail();
        }
    };
    for (const Handle<PlayerController>& player : QSystem::instance()->state.players) {
        if (!player) continue;
        if (!player->isPaused) stop(player);
        // Outside the test for a pause: the hologram's bot is stopped even when its player is
        // paused.
        if (player->HologramSkill) stop(player->HologramSkill->bot);
    }
}

// --- Words ------------------------------------------------------------------------------------------------

namespace {

/// Most kinds of damage have a popup of their own name.
ePopup PopupOf(DamageType kind) {
    // Looked up before all else, so these kinds keep their popup even if they lie past MeteorRain.
    static constexpr std::pair<DamageType, ePopup> kOthers[] = {
        {DamageType::Fire, ePopup::Burning},
        {DamageType::BeerRush, ePopup::Beer},
        {DamageType::Deer, ePopup::Christmas},
        {DamageType::DeathTimer, ePopup::NewYear},
        {DamageType::Bus1, ePopup::Bus},
        {DamageType::Bus2, ePopup::Bus},
        {DamageType::WhirlPool, ePopup::Whirlpool},
        {DamageType::HeatWave, ePopup::Heatwave},
        {DamageType::SpaceControl, ePopup::None},
        {DamageType::PhoenixExploes, ePopup::PhoenixExplose},
    };
    for (const auto& [damage, popup] : kOthers) {
        if (damage == kind) return popup;
    }
    // Depends on the order of DamageType: a kind added behind MeteorRain gets Fatal unless the
    // table names it. One added before it finds the popup of the same name, or else Fatal.
    if (kind >= DamageType::MeteorRain) return ePopup::Fatal;
    const std::string name = enumName(kind);
    for (const ePopup popup : enumValues<ePopup>()) {
        if (enumName(popup) == name) return popup;
    }
    return ePopup::Fatal;
}

}  // namespace

void MainUIEvent::ShotPopupByDamageType(DamageType damageType, ePopup popup) {
    constexpr Vector3 kBesideAim = {-155, -36, 0};  // in units of the screen
    if (!targetPanel || !targetPanel->Center || damageType == DamageType::Normal) return;
    if (popup == ePopup::None) popup = PopupOf(damageType);
    // PopupOf can itself answer None, as for SpaceControl, which then shows nothing.
    if (popup == ePopup::None) return;
    // With Center at (960, 540) the words appear at (805, 504).
    ShotPopup::CreateShotEffect(popup, targetPanel->Center->position() + kBesideAim, 0);
}

}  // namespace QProject
