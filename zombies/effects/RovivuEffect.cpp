/*
 * Gathers hit and death effects in a list kept by the session and shows them at the next Update.
 * The bullet functions choose what to queue from the part hit, the kind of zombie, the gun and its
 * skin. Chainsaw hits on a part and the aristocrat's mark skip the list and are spawned at once,
 * because they are attached to the part. The gun's damageTypeRecords links the skin effects: its
 * last entry decides which one is shown and is removed once that is done.
 */
#include "zombies/effects/RovivuEffect.h"

#include <algorithm>

#include "battle/effects/ParticleEffects.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/GUNID.h"
#include "core/device/DeviceInfo.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "services/platform/AutoDetectCountry.h"
#include "skills/EffectPoolManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

// The player is held by handle and may be gone by the time the request is shown, so Show tests it
// first.
struct Request {
    Vector3 position;
    EffectID effect;
    Handle<PlayerController> player;
};
// One list gathers while the other is being shown, and Update swaps them.
struct Waiting {
    List<Request> requests, now;
};

/// Some guns have blood of their own.
void ShowBlood(const Request& request) {
    constexpr float kNear = 15;
    const Handle<GunController> gun = request.player->gun;
    // These guns draw the hit themselves, and the shared blood effects are left out.
    if (gun && (gun->Is(GunType::Vulcan) || gun->Is(GunType::Bee)))
        return gun->DoFxOnRovivu(request.position);
    const Handle<ParticleEffects> effects = ParticleEffects::instance();
    // Below 15 units the first blood effect is used, from 15 on the second.
    const bool isNear = distance(request.position, request.player->object().position()) < kNear;
    const Handle<EnvHitEff> blood = isNear ? effects->effBeShot_01 : effects->effBeShot_02;
    if (!blood) return;
    blood->object().place(request.position, Quaternion::identity());
    blood->Emit();
}

void Show(const Request& request) {
    // ShowBlood uses both the player and the ParticleEffects instance without testing them, so
    // this check has to come before it.
    if (!request.player || !ParticleEffects::instance()) return;
    if (request.effect == EffectID::BeShoot) return ShowBlood(request);
    const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(request.effect));
    if (!effect) return;
    Quaternion rotation;
    if (request.effect == EffectID::Ak47_Hit_Rovivu) {  // sparks that can be seen from afar
        constexpr float kSize = 300, kUsualWay = 10;
        const SceneObject& viewer = request.player->object();
        // The size grows with distance within limits: at 12 units the factor is 1.2 and the scale
        // 360. Nearer than 7.5 it stays at 225, and beyond 15 at 450.
        const float way = distance(viewer.position(), request.position) / kUsualWay;
        effect->setLocalScale(Vector3::one() * (kSize * std::clamp(way, 0.75f, 1.5f)));
        // Turned against the viewer's forward direction, so that the sparks face the player. Other
        // effects keep the default rotation.
        rotation = Quaternion::lookRotation(-viewer.forward());
    }
    effect->place(request.position, rotation);
}

/// What the skin has added to the shot; it is shown once.
void ShowSkinHit(GunController& gun, const Vector3& position, const Handle<PlayerController>& player,
                 const Handle<RovivuPartDetectOnHit>& part) {
    const bool hasOwn = gun.skin.hasCyberDamage || gun.skin.hasSurvivalDamage || gun.skin.hasAristocratDamage;
    // An empty list has to be ruled out here, because last() is read below.
    if (!hasOwn || gun.damageTypeRecords.empty()) return;
    switch (gun.damageTypeRecords.last()) {
        case DamageType::Survival:
            RovivuEffect::PlayEffect(position, EffectID::Survival_Hit_Skill, player);
            break;
        case DamageType::Aristocrat:
            // This must run while the record is still in the list, since the function requires an
            // Aristocrat entry at its end. It gets false for isRemoveLastHit because the record is
            // removed below; with true, two records would go for one hit.
            RovivuEffect::PlayAristocratEffectOnRovivu(player, part, nullptr, false);
            RovivuEffect::PlayEffect(position, EffectID::Aristocrat_Hit_Skill, player);
            break;
        case DamageType::Cybernetik:
            RovivuEffect::PlayEffect(position, EffectID::Cybernetik_Hit_Skill, player);
            break;
        default:
            // A record of another type is left in the list, as nothing was shown for it.
            return;
    }
    gun.damageTypeRecords.removeAt(gun.damageTypeRecords.size() - 1);
}

}  // namespace

// --- Waiting for the next frame ---------------------------------------------------------------------------

void RovivuEffect::PlayEffect(const Vector3& position, EffectID effect,
                              const Handle<PlayerController>& player) {
    sessionState<Waiting>().requests.add({position, effect, player});
}

void RovivuEffect::Update() {
    Waiting& waiting = sessionState<Waiting>();
    // Swapping first means that a request added while these are shown goes into the other list.
    // The loop's list therefore doesn't change under it, and the new request waits for the next
    // Update.
    std::swap(waiting.requests, waiting.now);
    for (const Request& request : waiting.now) Show(request);
    waiting.now.clear();
}

void RovivuEffect::PlayEffectRovivuPumpkin(const Vector3& position, const Handle<PlayerController>& player) {
    const bool isStrong = DeviceInfo::instance().performanceLevel == DeviceInfo::PerformanceLevel::High;
    PlayEffect(position, isStrong ? EffectID::Pumpkin_HeadShot_High : EffectID::Pumpkin_HeadShot, player);
}

void RovivuEffect::PlayEffectHeadShotDead(const Vector3& position, const Handle<PlayerController>& player) {
    // Where IsKR() holds, nothing is queued for a deadly headshot.
    if (!AutoDetectCountry::IsKR()) PlayEffect(position, EffectID::HeadShotDead, player);
}

// --- Bullets ----------------------------------------------------------------------------------------------

void RovivuEffect::PlayEffectByPart(const Vector3& position, RovivuPart part,
                                    const Handle<PlayerController>& player) {
    const bool isShield = part == RovivuPart::Shield;
    PlayEffect(position, isShield ? EffectID::GunHitWoodShield : EffectID::BeShoot, player);
}

void RovivuEffect::PlayEffectByPart(const Handle<PlayerController>& player, const Vector3& position,
                                    const Handle<RovivuPartDetectOnHit>& part, bool isUsingHowl) {
    const Handle<RovivuBase> zombie = part ? part->rovivuBase : nullptr;
    // Without a zombie the kind is None, so the Ripper branches below can use zombie and part
    // without testing them again.
    const RovivuModel kind = zombie ? zombie->ROVIVU_TYPE() : RovivuModel::None;
    // Queued before the branches, so it is shown in addition to whatever they choose.
    if (zombie && zombie->harm.beingToxicBoost) PlayEffect(position, EffectID::ToxicBullet_Behit, player);
    if (kind == RovivuModel::RipperElite || kind == RovivuModel::RipperNormal) {
        return zombie->PlayHitFx(position, part->part);
    }
    if (kind == RovivuModel::RipperBoss || kind == RovivuModel::RipperBoss2023) {
        // Hits on scenery or stone parts skip the damage question and get the ordinary hit effect.
        const bool isThing = HasAny(RovivuPart::Enviroment | RovivuPart::Stone, part->part);
        if (isThing || zombie->CanCauseDamageOn(part->part, position, 0)) {
            return zombie->PlayHitFx(position, part->part);
        }
        // The boss can't be hurt at this spot: the player sees and hears the protection instead of
        // blood.
        const Handle<ParticleEffects> effects = ParticleEffects::instance();
        if (effects) effects->HitProtectedRovivu(zombie->object(), position);
        SoundManager::PlayAudio2D(EffectID::TrollProtected);
        return;
    }
    // Returning here leaves damageTypeRecords untouched, because ShowSkinHit is not reached.
    if (isUsingHowl) return PlayEffect(position, EffectID::BeShoot_Howl_Skill, player);
    const Handle<GunController> gun = player ? player->gun : nullptr;
    if (gun) ShowSkinHit(*gun, position, player, part);
    if (!part || part->part == RovivuPart::Shield) return;

    // Without a gun or its config the id is 0, and the comparisons below still work.
    const int gunId = gun && gun->gunConfig ? gun->gunConfig->idItem : 0;
    if (zombie && zombie->IsHide()) return;
    // The chainsaw branch doesn't need a zombie: it also marks other parts, except those tagged as
    // environment.
    if (gunId == GUNID::ChainSaw) {
        if (part->object().tag() != "Environment") PlayEffect(position, EffectID::BeShootChainSaw, player);
    } else if (zombie) {
        const bool isIron = kind == RovivuModel::Humvee_1;
        PlayEffect(position, isIron ? EffectID::GunHitIron : EffectID::BeShoot, player);
    }
    constexpr Vector3 kInFront = {0, 0, 0.001f};
    // These guns add their sparks to the blood or iron effect already queued above.
    if (zombie && (gunId == GUNID::AK47 || gunId == GUNID::Magnum)) {
        PlayEffect(position + kInFront, EffectID::Ak47_Hit_Rovivu, player);
    }
}

void RovivuEffect::PlayChainsawBulletHit(const Vector3& position, const Handle<RovivuPartDetectOnHit>& part) {
    // A missing part has to be refused, since the effect is attached to it.
    if (!part || part->part == RovivuPart::Shield) return;
    const auto effect = EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(EffectID::BeShootChainSaw));
    if (!effect) return;
    effect->setParent(part->object());
    effect->setPosition(position);
    // Set after the parent, so that the scale is one relative to the part.
    effect->setLocalScale(Vector3::one());
}

// --- The aristocrat's mark --------------------------------------------------------------------------------

namespace {

// The values match the draw from 0 to 2 in PlayAristocratEffectOnRovivu.
enum Spot { kBody = 0, kHead = 1, kPelvis = 2 };

/// Large bodies need it farther out.
Vector3 PlaceOfMark(RovivuModel kind, int spot) {
    // Offsets are local to the part that carries the mark; this one spreads marks by up to 0.3 to
    // either side.
    const float aside = gameRandom().range(-0.3f, 0.3f);
    switch (kind) {
        case RovivuModel::Rocky:
        case RovivuModel::Butcher:
            if (spot == kHead)
                return {0, kind == RovivuModel::Butcher ? gameRandom().range(0.35f, 0.4f) : 0, aside};
            // The pelvis gets no sideways spread, only the fixed distance.
            return {0, 0.3f, spot == kPelvis ? 0 : aside};
        case RovivuModel::Sailor:
        case RovivuModel::Sailor2022:
            return {0, 0.8f, spot == kPelvis ? 0 : aside};
        case RovivuModel::Troll:
            if (spot == kBody) return {0.13f, 0.52f, 0};
            // Head and pelvis of this kind fall through to the small offset at the end.
            break;
        case RovivuModel::Chief:
            return {0, spot == kHead ? 0.14f : 0.23f, 0};
        default:
            break;
    }
    // A tiny random shift, at most 0.01 either way, keeps several marks on one part from
    // coinciding exactly.
    return {0, gameRandom().range(-0.01f, 0.01f), 0};
}

}  // namespace

void RovivuEffect::PlayAristocratEffectOnRovivu(const Handle<PlayerController>& player,
                                                const Handle<RovivuPartDetectOnHit>& partHit,
                                                const Handle<RovivuBase>& zb, bool isRemoveLastHit) {
    const Handle<GunController> gun = player ? player->gun : nullptr;
    // The mark belongs to a shot that was recorded as Aristocrat and is the latest one; otherwise
    // nothing is spawned or removed.
    if (!gun || !gun->skin.hasAristocratDamage || gun->damageTypeRecords.empty() ||
        gun->damageTypeRecords.last() != DamageType::Aristocrat) {
        return;
    }
    const int spot = gameRandom().below(3);
    Handle<RovivuPartDetectOnHit> part = partHit;
    // The drawn spot chooses a part only if the caller gave none but named a zombie.
    if (!part && zb) part = spot == kBody ? zb->bodyPart : spot == kHead ? zb->headPart : zb->pelvis;
    // The zombie that was passed in takes precedence; without one, the owner of the part is used.
    const Handle<RovivuBase> zombie = zb || !part ? zb : part->rovivuBase;
    // The zombie is asked for room before anything is taken from the pool.
    if (!part || !zombie || !zombie->CanAddAristocratEff()) return;

    const auto mark =
        EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(EffectID::Aristocrat_Rovivu_Hit_Skill));
    // Leaving here keeps the zombie's count and the gun's record unchanged when no mark could be
    // spawned.
    if (!mark) return;
    mark->setParent(part->object());
    mark->setLocalPosition(PlaceOfMark(zombie->ROVIVU_TYPE(), spot));
    mark->setLocalScale(Vector3::one());
    if (zombie->IsBoss()) mark->setLocalRotation(Quaternion::identity());
    // Counted once the mark really exists, so CanAddAristocratEff can hold the number down.
    zombie->AddAristocratEff();
    // Callers that remove the record themselves, as ShowSkinHit does, pass false.
    if (isRemoveLastHit) gun->damageTypeRecords.removeAt(gun->damageTypeRecords.size() - 1);
}

}  // namespace QProject
