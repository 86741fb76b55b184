/*
 * Settles a shot of a lightning gun and draws its bolts. FireDoneLighting looks at the first thing
 * hit: a body part starts a chain, a window breaks, other things are treated as scenery, and a
 * miss sends bolts into the air. StrikeChain walks the parts that the pool picks, draws from one
 * to the next and hands them to StrikeLink for the damage. numOfBeam and countLightningHit are set
 * at the start of a shot and read further down, so the chain relies on FireDoneLighting having run
 * first.
 */
#include <utility>

#include "battle/effects/LighttingEffect.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/HitScenery.h"
#include "battle/scene/objects/ObjWindow.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/DamageType.h"
#include "core/definitions/GUNID.h"
#include "core/system/QSystem.h"
#include "engine/time/Clock.h"
#include "skills/EffectPoolManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuEffect.h"
#include "zombies/equipment/EquipmentNew.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {

/// Only the first can have the core.
void ShowBolts(const GunController& gun, const Vector3& from, const Vector3& to, int count, bool haveCore) {
    for (int i = 0; i < count; ++i) {
        const Handle<SceneObject> bolt = EffectPoolManager::SpawnEff(gun.strEffectLighting);
        // A bolt that the pool cannot give is left out, and the others are still drawn.
        if (bolt) LighttingEffect::StartAction(*bolt, from, to, haveCore && i == 0);
    }
}

}  // namespace

void MainUIEvent::DrawLightning(const Shot& shot, const Vector3& end) {
    const GunController& gun = *shot.player->gun;
    ShowBolts(gun, gun.OBFire()->position(), end, numOfBeam, true);
}

void MainUIEvent::FireDoneLighting(Shot& shot) {
    constexpr float kReach = 100;
    shot.player->lastAct = LastAction::FireLighting;
    numOfBeam = shot.player->gun->gunID == GUNID::Laser ? 4 : 1;
    // StrikeLink sets this at its first real hit, so it has to be cleared for the new shot before
    // any chain starts.
    countLightningHit = false;
    const List<BulletHit> hits = FirstHitOf(shot);
    // Only the direction of the shot counts here: the bolt ends 100 units from fromPoint, however
    // far away toPoint lies.
    if (hits.empty())
        return DrawLightning(shot, shot.fromPoint + (shot.toPoint - shot.fromPoint).normalized() * kReach);

    const BulletHit& hit = hits.first();
    DrawBullet(shot.player, hit.hitPosition, 0, 0);
    const auto part = hit.hitObject->component<RovivuPartDetectOnHit>();
    if (part) {
        StrikeChain(shot, part);
    } else if (const auto window = hit.hitObject->component<ObjWindow>()) {
        return window->BrokenFrom(shot.player->object());
    } else {
        HitScenery(*hit.hitObject, hit.hitPosition, shot.gunType, shot.player->object());
        if (const auto armour = hit.hitObject->component<EquipmentNew>()) armour->Behit(shot, hit, 0);
        DrawLightning(shot, hit.hitPosition);
    }
    frameDrawBullet = clock().frameNumber() + 1;
    if (part) CheckHitSkillItem(hit.hitObject, 0, false);
}

void MainUIEvent::StrikeChain(const Shot& shot, const Handle<RovivuPartDetectOnHit>& first) {
    constexpr float kJump = 4;  // metres at most
    constexpr int kBeamsOfJump = 2;
    const GunController& gun = *shot.player->gun;
    // A copy: a hit may start another chain.
    const List<Handle<RovivuPartDetectOnHit>> chain =
        QSystem::instance()->RovivuPool()->GetListColliderLightning(first, gun.gunConfig->bulletCount, kJump);
    // The bolts still reach the part that was aimed at, but the loop below has nothing to walk, so
    // StrikeLink is not called.
    if (chain.empty()) DrawLightning(shot, first->object().position());  // an egg, or an item of a skill
    Vector3 from = gun.OBFire()->position();
    bool isFirstLink = true;
    for (const Handle<RovivuPartDetectOnHit>& part : chain) {
        // A handle in the list can lose its part while earlier links are struck. Skipping it
        // leaves `from` alone, so the next bolt starts at the last part that was reached.
        if (!part) continue;
        const Vector3 to = part->object().position();
        // With the Laser and three parts, 4 bolts run from the muzzle to the first part, one of
        // them with the core, and then 2 without a core run along each of the two jumps.
        ShowBolts(gun, from, to, isFirstLink ? numOfBeam : kBeamsOfJump, isFirstLink);
        from = to;
        isFirstLink = false;
        StrikeLink(shot, part);
    }
}

void MainUIEvent::StrikeLink(const Shot& shot, const Handle<RovivuPartDetectOnHit>& part) {
    GunController& gun = *shot.player->gun;
    const SceneObject& thing = part->object();
    // Things that are no living body part leave inside this switch, so they neither count as a hit
    // for the gun nor reach BeHit.
    switch (part->part) {
        case RovivuPart::Stone:
            if (const auto thrown = thing.componentUpwards<OBThrowByRovivu>()) {
                DamageType kind = DamageType::Normal;
                const double damage = gun.GetDamage(kind);
                thrown->Behit({}, damage, kind, nullptr, shot.powerFirstBullet);
            }
            return;
        case RovivuPart::Enviroment:
            HitScenery(thing, thing.position(), shot.gunType, shot.player->object());
            return;
        case RovivuPart::None:
        case RovivuPart::Pumpkin:
        case RovivuPart::NonHit:
        case RovivuPart::Parasite:
            return;
        default:
            break;
    }
    // exchange gives back the old value, so only the first body part of a shot reports to the gun:
    // a chain over five zombies is one hit.
    if (!std::exchange(countLightningHit, true)) gun.BulletHitRovivu();
    part->BeHit(shot, thing.position(), {});
    if (gun.skin.hasCyberDamage && gun.activeCyberDamage)
        RovivuEffect::PlayEffectByPart(shot.player, thing.position(), part, false);
    RovivuEffect::PlayAristocratEffectOnRovivu(shot.player, part, nullptr, true);
}

}  // namespace QProject
