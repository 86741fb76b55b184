/*
 * Plays out explosions and strikes: sound, effect, camera, damage and popup. Most of them write
 * damage, and sometimes radius or duration, into one of the player's abilities and then strike
 * through Blast, which leads to UseSpAb. These abilities are kept between blasts and remember what
 * was last written, so the values must be set right before the blast they are meant for. Lightning
 * hits the zombies directly, while flames, lava and the Zeus strike hand their damage to the
 * effect they spawn. The throwing of grenades and capsules is here too.
 */
#include <algorithm>

#include "battle/gameplay/Happening.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/TargetPanel.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/items/CapsuleComsumable.h"
#include "battle/items/GrenadesController.h"
#include "battle/player/CameraAnim.h"
#include "battle/player/PlayerController.h"
#include "battle/player/abilities/SpAb.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/FlameDamage.h"
#include "battle/weapons/projectiles/RocketLauncherBulletPiece.h"
#include "config/effects/ConfigSkillSpAb.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/quests/QuestTypes.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/World.h"
#include "meta/quests/DailyQuestManager.h"
#include "skills/EffectPoolManager.h"
#include "skills/HologramSkill.h"
#include "skills/frame/SkillTools.h"
#include "skills/shots/HadesSkill.h"
#include "skills/shots/SkinShots.h"
#include "skills/shots/ZeusSkill.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

// Returns null for an empty path or when nothing could be spawned, so a caller that goes on to use
// the effect has to check it. The blasts that only want it seen ignore the result.
Handle<SceneObject> ShowEffect(std::string_view path, const Vector3& point, float size = 1) {
    const Handle<SceneObject> effect = path.empty() ? nullptr : EffectPoolManager::SpawnEff(path);
    if (!effect) return nullptr;
    effect->setPosition(point);
    // Set even for size 1, because an effect from the pool may still have the scale of its last
    // use.
    effect->setLocalScale(Vector3::one() * size);
    return effect;
}

/// Far blasts are drawn larger, so that they can be seen.
float SizeFrom(float away, float least, float most) {
    // The distance at which an effect has its normal size. With limits of 0.4 and 1, a blast 2
    // away is drawn at 0.4, one 6 away at 0.6, and one 30 away at 1.
    constexpr float kFullSize = 10;
    return std::clamp(away / kFullSize, least, most);
}

void PlayExplosion(float volume = 1) {
    SoundManager::PlayAudio2D(EffectID::Grenades_Explose, 0, volume);
}

Handle<RovivuBase> AimedAt() {
    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    return pool ? pool->FindRovivuNearPlayerByAngle() : nullptr;
}

}  // namespace

// --- Helpers ----------------------------------------------------------------------------------------------

int PlayerController::Blast(const std::shared_ptr<SpAb>& ability, const Vector3& point, double damage,
                            bool powerFirstBullet) {
    // The damage stays in the config after the blast, so a later UseSpAb on the same ability
    // without a new value would strike with it again. The result is the number of zombies reached,
    // or 0 if there is no ability or config.
    if (!ability || !ability->fireSpABConfig) return 0;
    ability->fireSpABConfig->totalDam = damage;
    return UseSpAb(ability, point, powerFirstBullet);
}

// A second blast at the same point, with the ice ability. It sets no damage, so the ability
// strikes with what its config holds.
void PlayerController::FreezeAround(const Vector3& point, bool freezeBySkin) {
    if (freezeBySkin) UseSpAb(spAbIce, point, false);
}

// Asks the gun anew each time, so a caller that needs the same damage in two places must keep the
// result. The kind of damage is dropped, and without a gun the result is 0.
double PlayerController::RollDamage() const {
    DamageType kind = DamageType::Normal;
    return gun ? gun->GetDamage(kind) : 0;
}

void PlayerController::ShakeCamera(float strength) {
    constexpr int kVibrato = 10;
    // Callers divide by the distance, so the value has no upper bound near the blast. For 5 / away
    // it is 0.25 at a distance of 20, but 2.5 at a distance of 2, which is cut to 1. A distance of
    // 0 gives infinity and is cut in the same way.
    strength = std::min(strength, 1.0f);
    if (gun) gun->CameraShakeOverride(strength, strength / 2, kVibrato);
}

void PlayerController::CameraGrenadesExplose() {
    if (cameraAnim) cameraAnim->PlayCamAnim(CameraAnim::PosCamAnim::GrenadesExplosion);
}

// The happening is told for every player, the popup is shown only for one relating to the main
// player.
void PlayerController::ShowPopup(DamageType kind) {
    Happening::Tell(HappeningKind::Skill, enumName(kind));
    const Handle<MainUIEvent> hud = IsRelatingToMain() ? MainUIEvent::instance() : nullptr;
    if (hud) hud->ShotPopupByDamageType(kind, ePopup::None);
}

// --- Throwing ---------------------------------------------------------------------------------------------

void PlayerController::ThrowGrenades() {
    if (IsMain()) lastAct = LastAction::Grenade;
    if (gun) gun->ThrowGrenades(nullptr, true, 0);
}

// For the main player this only notes the act. The throw itself happens here for the others, with
// the count effect and the time of immortality passed on to the gun.
void PlayerController::ThrowGrenades(const Handle<GrenadeCountEff>& countEffect) {
    constexpr float kImmortal = 3;  // seconds
    if (IsMain()) {
        lastAct = LastAction::Grenade;
    } else if (gun) {
        gun->ThrowGrenades(countEffect, false, kImmortal);
    }
}

void PlayerController::ThrowCapsule() {
    if (gun) gun->ThrowCapsule(true);
}

/// A decoy whose time is over still stands there for a moment.
bool PlayerController::IsFadedHologram() const {
    // The skill is held by the owner and not by the decoy, so the owner has to be found first. A
    // decoy whose owner or skill is gone counts as faded; a player who is no decoy never does.
    const Handle<PlayerController> owner = isHologram ? HologramSkill::OwnerOf(*this) : nullptr;
    return isHologram && !(owner && owner->HologramSkill && owner->HologramSkill->IsActivated);
}

// Without arguments only an active decoy throws. The overload below also lets real players throw.
void PlayerController::OnThrowingGrenades() {
    constexpr float kSpeed = 20, kDelay = 1;
    if (isHologram && !IsFadedHologram()) DoGrenadeExplode(grenadesPos, kSpeed, kDelay);
}

void PlayerController::OnThrowingGrenades(float speed, float delay) {
    if (!IsFadedHologram()) DoGrenadeExplode(grenadesPos, speed, delay);
}

// Does nothing if the place or the prefab is missing. The copy takes over the rotation of the
// point, which is why its own forward gives the direction of the throw.
void PlayerController::DoGrenadeExplode(const Handle<SceneObject>& point, float speed, float delay) {
    const auto original = load<SceneObject>(grenadesPrefab);
    if (!point || !original) return;
    const Handle<SceneObject> grenade = world().copy(original, point->position(), point->rotation());
    if (const auto flight = grenade->component<GrenadesController>())
        flight->ThrowGrenades(this, grenade->forward() * speed, delay);
}

void PlayerController::DoCapsuleFreeze() {
    // The place is checked before spawning, so that no capsule is taken out and then left lying
    // unused.
    const Handle<SceneObject> capsule =
        grenadesPos ? EffectPoolManager::SpawnEff("BattleItem/CapsuleComsumable") : nullptr;
    if (!capsule) return;
    capsule->place(grenadesPos->position(), grenadesPos->rotation());
    if (const auto flight = capsule->component<CapsuleComsumable>()) flight->ThrowCapsule(this);
}

// --- Of grenades, capsules and boosts ---------------------------------------------------------------------

void PlayerController::UseFireSpAbForGrenades(const Vector3& point) {
    // Raid bosses have an ability of their own. No damage is written here, so either one strikes
    // with what its config holds. As a position is given, the cooldown of spAbFire is neither
    // asked for nor started.
    const bool isRaid = QSystem::instance()->missiontype() == MissionType::RaidBoss;
    const int reached = UseSpAb(isRaid ? spAbFireRaidboss : spAbFire, point, false);
    if (!IsMain()) return;
    DailyQuestManager::Counter(DailyQuestType::KillRovivuNoHeadshot, reached);
}

void PlayerController::UseFireSpAbForFragGrenade(const Vector3& point, double damage, float radius) {
    // The config holds whole numbers, so a radius of 3.9 becomes 3. It must not be negative or
    // above 65535, as the conversion is undefined there.
    if (spAbFragGrenade) spAbFragGrenade->fireSpABConfig->areaOfEffect = std::uint16_t(radius);
    Blast(spAbFragGrenade, point, damage);
}

// Works like the frag grenade but on a separate ability, so neither overwrites the radius and
// damage of the other.
void PlayerController::UseFireSpAbForExplosiveBoost(const Vector3& point, double damage, float radius) {
    if (spAbExplosiveBoost) spAbExplosiveBoost->fireSpABConfig->areaOfEffect = std::uint16_t(radius);
    Blast(spAbExplosiveBoost, point, damage);
}

void PlayerController::UseFireSpAbForBombExplosion(const Vector3& point, double damage) {
    PlayExplosion();
    Blast(spAbBomb, point, damage);
}

void PlayerController::UseSpAbForCryoCapsule(const Vector3& point, double damage, float radius,
                                             float freezeRate, float duration) {
    if (!spAbCryoCapsule) return;
    // A reference, so the three values go into the ability itself and are in place before Blast
    // strikes.
    SkillSpAbConfig& config = *spAbCryoCapsule->fireSpABConfig;
    // Fractions are lost: 2.5 becomes 2. The value has to fit into 0 to 255.
    config.timeAlive = std::uint8_t(duration);
    config.areaOfEffect = std::uint16_t(radius);
    // The rate comes as a fraction and is stored in percent, so 0.5 becomes 50.
    config.specialEff = std::uint8_t(freezeRate * 100);
    Blast(spAbCryoCapsule, point, damage);
}

// --- Of guns and their bullets ----------------------------------------------------------------------------

void PlayerController::UseGrenades(const Vector3& point) {
    PlayExplosion();
    ShowEffect("Effects/FX Explosion Fireball Upward Small Ver 2", point);
    CameraGrenadesExplose();
    UseFireSpAbForGrenades(point);
}

void PlayerController::UseMiniGrenades(const Vector3& point, bool freezeBySkin, bool /*powerFirstBullet*/) {
    constexpr float kFullVolume = 7;  // up to that far away
    const float away = distance(object().position(), point);
    // Full volume up to a distance of 7, then falling: half at 14, a quarter at 28. At distance 0
    // the quotient is infinite and the minimum makes it 1.
    PlayExplosion(std::min(1.0f, kFullVolume / away));
    ShowEffect(strExplosionMiniGrenades, point, SizeFrom(away, 0.5f, 1.15f));
    CameraGrenadesExplose();
    // The ability has to know its gun before it strikes. Damage is not set here, unlike for the
    // rockets, so that of the config counts.
    if (spAbFireMiniGrenade) spAbFireMiniGrenade->GunId = GUNID::MGL;
    UseSpAb(spAbFireMiniGrenade, point, false);
    FreezeAround(point, freezeBySkin);
}

// Strikes in two stages: the blast itself with the whole damage, then pieces that fly on and carry
// a part of it.
void PlayerController::UseRocketLauncherExplosion(const Vector3& point, double damage, bool freezeBySkin,
                                                  bool powerFirstBullet) {
    constexpr int kPieces = 2;
    const float away = distance(object().position(), point);
    PlayExplosion(0.25f);
    ShowEffect("Effects/EF_Explosion_RocketLauncher", point, SizeFrom(away, 0.4f, 1));
    // Full strength up to a distance of 5, half of it at 10.
    ShakeCamera(5 / away);
    if (spAbFireRocketLauncher) {
        spAbFireRocketLauncher->GunId = GUNID::RocketLauncher;
        spAbFireRocketLauncher->dealsTotalDamage = true;
    }
    Blast(spAbFireRocketLauncher, point, damage, powerFirstBullet);
    if (gun) gun->ForceRemoveTrapperSkill();
    FreezeAround(point, freezeBySkin);
    for (int i = 0; i < kPieces; ++i) {
        const Handle<SceneObject> piece = ShowEffect("Effects/EF_RocketLauncherBulletPiece", point);
        const auto flight = piece ? piece->component<RocketLauncherBulletPiece>() : nullptr;
        // A piece that could not be spawned is left out alone; the loop goes on with the next.
        if (!flight) continue;
        // Each piece carries a fifth: for a damage of 1000 the two get 200 each, on top of the
        // blast. The random value is drawn separately for each.
        flight->Setup(this, damage / 5, gameRandom().range(0.5f, 1.5f), freezeBySkin, powerFirstBullet);
    }
}

// Has its own ability, so its smaller damage does not overwrite that of the full rocket. There is
// no sound and no shaking here.
void PlayerController::UseRocketLauncherExplosionMini(const Vector3& point, double damage, bool freezeBySkin,
                                                      bool powerFirstBullet) {
    const float away = distance(object().position(), point);
    ShowEffect("Effects/EF_Explosion_RocketLauncherMini", point, SizeFrom(away, 0.4f, 1));
    if (spAbFireRocketLauncherMini) spAbFireRocketLauncherMini->GunId = GUNID::RocketLauncher;
    Blast(spAbFireRocketLauncherMini, point, damage, powerFirstBullet);
    FreezeAround(point, freezeBySkin);
}

// Borrows the ability of the small rocket blast, so each of the two must pass its damage every
// time.
void PlayerController::UseChainSawExplosionMini(const Vector3& point, double damage, bool freezeBySkin) {
    const float away = distance(object().position(), point);
    const Handle<SceneObject> effect =
        ShowEffect("Effects/EF_Explosion_ChainSawBullet", point, SizeFrom(away, 0.4f, 1));
    // The sound is bound to the effect in space, so it is left out when there is none. The blast
    // below takes place anyway.
    if (effect) {
        SoundManager::PlayAudio3D(QUtil::GetPathEffByID(EffectID::Grenades_Explose), 0, 0.5f, 0, effect,
                                  false, false);
    }
    ShakeCamera(3 / away);
    Blast(spAbFireRocketLauncherMini, point, damage);
    FreezeAround(point, freezeBySkin);
}

// --- Of effects that end in a blast -----------------------------------------------------------------------

void PlayerController::UseWildLotusExplosion(const Vector3& point, float size, float damageRate) {
    PlayExplosion();
    if (const Handle<SceneObject> effect = ShowEffect("Effects/Ef_WildLotus_Explode_01", point)) {
        // The size is set on each particle system, apart from the scale of the object, which
        // ShowEffect has left at 1.
        for (const auto& particles : effect->componentsBelow<ParticleSystem>()) particles->size = size;
    }
    // Sound and effect have already been played, so without a gun the explosion is seen but does
    // no damage.
    if (!gun) return;
    // The shot that chose this element is done. Its flowers would go on planting others until the next one.
    if (gun->SNSkillActive == GunController::SNSkill::WildLotus)
        gun->SNSkillActive = GunController::SNSkill::None;
    Blast(spAbWildLotusExplosion, point, RollDamage() * damageRate);
}

void PlayerController::UseDecimatorExplosion(const Handle<RovivuBase>& zombie) {
    if (!zombie || !gun) return;
    // Taken before the blast, as the zombie may die in it, and the damage number still needs the
    // place.
    const Vector3 point = zombie->object().position();
    // The rate is a plain factor: a roll of 200 and a rate of 1.5 give 300.
    const double damage = RollDamage() * double(gun->skin.decimatorDamageRate);
    PlayExplosion();
    ShowEffect("Effects/Ef_Decimator_Explode_01", point);
    Blast(spAbDecimatorExplosion, point, damage);
    GuiManager::ShowDamage(damage, DamageType::Decimator, point, false, false, zombie);
    ShowPopup(DamageType::Decimator);
}

void PlayerController::UseVirusExplosion(const Vector3& point) {
    if (!gun) return;
    const double damage = RollDamage() * double(gun->VirusDmg());
    PlayExplosion();
    ShowEffect("Effects/Ef_Virus_Explode_01", point);
    Blast(spAbVirusExplosion, point, damage);
    // Shows the rolled damage once at the centre, not the sum of what the zombies lost.
    GuiManager::ShowDamage(damage, DamageType::Virus, point);
    ShowPopup(DamageType::Virus);
}

void PlayerController::UseTrapperExplosion(const Handle<RovivuBase>& zombie, const Vector3& point,
                                           double damage, float stunTime) {
    PlayExplosion();
    ShowEffect("Effects/EF_TrapperExplode", point);
    // Lies on the ability and not in its config, but it too must be set before Blast.
    if (spAbTrapper) spAbTrapper->stunTime = stunTime;
    Blast(spAbTrapper, point, damage);
    GuiManager::ShowDamage(damage, DamageType::Trapper, point, false, false, zombie);
}

// Only damage, number and popup; no sound or effect is started here.
void PlayerController::UseFireworkExplosion(double damage, const Vector3& point) {
    Blast(spAbFireworkExpl, point, damage);
    GuiManager::ShowDamage(damage, DamageType::Firework, point);
    ShowPopup(DamageType::Firework);
}

// Looks like a rocket's explosion, always at normal size, but strikes through the drone's own
// ability.
void PlayerController::UseDroneExplosion(const Vector3& point, double damage) {
    PlayExplosion();
    ShowEffect("Effects/EF_Explosion_RocketLauncher", point);
    Blast(spAbDroneExplosion, point, damage);
    GuiManager::ShowDamage(damage, DamageType::PAW, point);
    ShowPopup(DamageType::PAW);
}

// --- On the zombie that the player aims at ----------------------------------------------------------------

void PlayerController::UseSunShine(double damage, std::uint8_t stunTime) {
    const Handle<RovivuBase> target = AimedAt();
    // Without a target nothing is spawned, and without the strike there is neither damage nor
    // popup.
    const Handle<SceneObject> strike =
        target ? EffectPoolManager::SpawnEff("Skills/FX_SunStrike", "Skill_SunShine") : nullptr;
    if (!strike) return;
    const Vector3 point = target->object().position();
    strike->setPosition(point);
    CameraGrenadesExplose();
    // The ability gets the stun time through the field for its duration.
    if (spAbSunShine) spAbSunShine->fireSpABConfig->timeAlive = stunTime;
    Blast(spAbSunShine, point, damage);
    ShowPopup(DamageType::SunShine);
}

// --- Around a zombie that was hit -------------------------------------------------------------------------

/// Beside the crosshair.
static void ShowStrike(const PlayerController& player, ePopup popup) {
    constexpr Vector3 kBesideAim = {-155, -36, 0};  // in units of the screen
    const Handle<MainUIEvent> hud = player.IsRelatingToMain() ? MainUIEvent::instance() : nullptr;
    if (!hud || !hud->targetPanel || !hud->targetPanel->Center) return;
    ShotPopup::CreateShotEffect(popup, hud->targetPanel->Center->position() + kBesideAim, 0);
}

// Uses no ability: it goes through the zombies of the pool and hits each one within range. The
// techs call it too, with a tiny range, to strike a single zombie.
void PlayerController::UseLightning(const Vector3& effectPoint, float range, double damage, bool fromSkill,
                                    bool skipBoss) {
    ShowEffect("Effects/Ef_lightning_2", effectPoint);
    PlayExplosion();
    if (fromSkill) ShowStrike(*this, ePopup::PoseidonRage);
    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    if (!pool) return;
    // Has to be a copy, since BeHitSkill can kill and so change the pool's list in the middle of
    // the loop.
    const List<Handle<RovivuBase>> zombies = pool->zombiesSpawned;  // the dead leave it
    for (const Handle<RovivuBase>& one : zombies) {
        if (!one || !one->IsInitialized() || one->isDead() || one->isDeadAlready) continue;
        // The distance is taken from the feet, and the range itself is already outside: with a
        // range of 5, a zombie exactly 5 away is spared.
        if ((skipBoss && one->IsBoss()) || distance(FeetOf(one), effectPoint) >= range) continue;
        SkillDamage hit;
        hit.player = this;
        hit.skill = AnimSkill::Fire;
        hit.damage = damage;
        hit.pointHit = effectPoint;
        // Points away from the strike and is not normalised. It is zero when the strike is at the
        // zombie's own position, as with the techs.
        hit.dir = one->object().position() - effectPoint;
        hit.skillType = Skill_Type::Lightning;
        hit.isRagdoll = true;
        one->BeHitSkill(hit);
    }
}

// The damage is done by the flames, so if the effect cannot be spawned, only sound and popup
// remain.
void PlayerController::UseHellFire(const Vector3& effectPoint, float range, double damage) {
    const Handle<SceneObject> fire = ShowEffect("Effects/EF_FlameDamage", effectPoint);
    if (const auto flames = fire ? fire->component<FlameDamage>() : nullptr)
        flames->Init(damage, range, this);
    SoundManager::PlayAudio2D(EffectID::fire_explosion);
    ShowStrike(*this, ePopup::FlameDamage);
}

void PlayerController::UseHadesSkill(const Handle<RovivuBase>& zombie) {
    if (!zombie || !gun) return;
    const Vector3 point = zombie->object().position();
    const Handle<SceneObject> lava =
        ShowEffect("Effects/EF_HadesLava", point, SkinShots::IsSailor(*zombie) ? 2 : 1);
    // The rate is added to the full damage and does not replace it: a roll of 200 and a rate of
    // 0.5 give 300.
    if (const auto skill = lava ? lava->component<HadesSkill>() : nullptr)
        skill->Init(point, RollDamage() * double(1 + gun->skin.HadesDmgRate), DamageType::Hades, this);
    SoundManager::PlayAudio2D(EffectID::fire_explosion);
    ShowPopup(DamageType::Hades);
}

void PlayerController::UseZeusSkill(const Handle<RovivuBase>& zombie, const Vector3& effectPoint) {
    if (!zombie || !gun) return;
    const Vector3 point = zombie->object().position();
    const bool isSailor = SkinShots::IsSailor(*zombie);
    // For a sailor the bolt starts twice as far off and is drawn 2.5 times as large.
    ShowEffect("Effects/EF_Zeus_Bolt", point + zeusBoltPos * (isSailor ? 2 : 1), isSailor ? 2.5f : 1);
    ShowEffect("Effects/EF_Zeus_Bottom", point);
    const Handle<SceneObject> origin = ShowEffect("Effects/EF_ZeusOrigin", point);
    if (const auto skill = origin ? origin->component<ZeusSkill>() : nullptr) {
        // Rolled once, because both values for the skill must come from the same roll. With 200
        // and a rate of 0.6 it gets 200, 120 and 0.3.
        const double damage = RollDamage();
        const float rate = gun->skin.ZeusDmgRate;
        skill->Init(zombie, effectPoint, damage, damage * double(rate), rate / 2, DamageType::Zeus, this);
    }
    SoundManager::PlayAudio2D(EffectID::lighting_explosion);
    ShowPopup(DamageType::Zeus);
}

}  // namespace QProject
