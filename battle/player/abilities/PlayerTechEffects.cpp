// The techs of a gun that strike by themselves. Each is checked once a second.
#include "battle/player/PlayerController.h"

#include <algorithm>

#include "battle/effects/LighttingEffect.h"
#include "battle/hud/IngameNotification.h"
#include "battle/hud/TechHudActionEvent.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/base/Random.h"
#include "skills/EffectPoolManager.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

constexpr float kTechIconPops = 0.25f, kTechIconPopsOnBoss = 0.5f;  // seconds

/// The gun's tech of that kind, if its chance comes true now.
Shared<TechEffectData> RollTech(const GunController& gun, TechEffectType kind) {
    const Shared<TechEffectData> tech = gun.techEffects.get(kind);
    // The first parameter is a chance in percent, compared with a draw from 0 to 99: 30 wins on
    // the draws 0 to 29, 100 always, 0 never.
    return tech && tech->firstParam > float(sharedRandom().below(100)) ? tech : nullptr;
}

// A failed roll gives an empty list, so callers need only check the list: if it holds a zombie,
// the tech is not null. The second parameter is the number of targets, cut to a whole number.
List<Handle<RovivuBase>> TargetsOfTech(const Shared<TechEffectData>& tech) {
    if (!tech || tech->secondParam < 1) return {};
    return QSystem::instance()->RovivuPool()->GetActiveRovivuNearest(int(tech->secondParam));
}

void ShowTechIcon(const Handle<RovivuBase>& zombie, const TechEffectData& tech, float seconds) {
    IngameNotification::ShowIconTech(zombie, tech.effectType, tech.techid, tech.techrare, true, seconds);
}

// Lightning with a range so small that it normally reaches just this zombie. Bosses are not
// skipped.
void StrikeByTech(PlayerController& player, const RovivuBase& zombie, double damage) {
    constexpr float kOnlyThere = 0.1f;  // metres
    player.UseLightning(zombie.object().position(), kOnlyThere, damage, false, false);
}

void ShowTechBolt(const PlayerController& player, const Vector3& end) {
    const Handle<SceneObject> bolt = EffectPoolManager::SpawnEff("Effects/EF_LightingEffect_0005");
    if (!bolt) return;
    const Handle<SceneObject> muzzle = player.gun->OBFire();  // none while the gun is being changed
    const Vector3 start = muzzle ? muzzle->position() : player.object().position();
    bolt->setPosition(start);
    LighttingEffect::StartAction(*bolt, start, end, false);
}

void AnnounceTech(const TechEffectData& tech, float percent) {
    GameDirector::Events().HandleEvent(TechHudActionEvent::Active(tech, "HP", "-", percent));
}

}  // namespace

// Needs a gun, which is used unchecked here and in the two checks below.
void PlayerController::CheckTechFreezeRovivus() {
    constexpr float kDownToFeet = 1.7f;
    const Shared<TechEffectData> tech =
        RollTech(*gun, TechEffectType::FREEZE_ROVIVU_AND_REDUCE_HEALTH_PER_SECOND);
    const List<Handle<RovivuBase>> zombies = TargetsOfTech(tech);
    if (zombies.empty()) return;
    for (const Handle<RovivuBase>& zombie : zombies) {
        BulletDamage hit;
        hit.player = this;
        // A share of the health left, so the hits shrink as the zombie weakens: 5 percent takes 20
        // from 400, but 10 from 200.
        hit.damage = zombie->curTotalHP() * tech->thirdParam / 100;
        // Keeps the hit from being empty when the share comes to 0.
        if (hit.damage == 0) hit.damage = 1;
        hit.beHitPart = RovivuPart::BodyBelow;
        hit.pointHit = zombie->object().position();
        hit.freezeBySkin = true;
        GuiManager::ShowDamage(hit.damage, DamageType::Normal, hit.pointHit, false, false, zombie, true);
        zombie->BeHit(hit);
        ShowTechIcon(zombie, *tech, kTechIconPops);
    }
    // One cloud for the whole strike, at the player and not at the zombies.
    if (const Handle<SceneObject> gas = EffectPoolManager::SpawnEff("Effects/EF_Gas_0001"))
        gas->setPosition(object().position() - Vector3::up() * kDownToFeet);
    SoundManager::PlayAudio2D(EffectID::blizzard_explosion);
    AnnounceTech(*tech, tech->thirdParam);
}

void PlayerController::CheckTechElectricRovivus() {
    const Shared<TechEffectData> tech = RollTech(*gun, TechEffectType::ELECTROCUTE_ROVIVU_RANDOM_PER_SECOND);
    const List<Handle<RovivuBase>> zombies = TargetsOfTech(tech);
    if (zombies.empty()) return;
    for (const Handle<RovivuBase>& zombie : zombies) {
        // A share of the full health, unlike the freezing tech, so each strike is equally hard: 5
        // percent of 400 is 20, however weak the zombie already is.
        StrikeByTech(*this, *zombie, zombie->totalHP * tech->thirdParam / 100);
        ShowTechIcon(zombie, *tech, kTechIconPops);
        // The bolt ends at the body if the zombie has that part, otherwise at the position of its
        // object.
        ShowTechBolt(*this, (zombie->bodyPart ? zombie->bodyPart->object() : zombie->object()).position());
    }
    AnnounceTech(*tech, tech->thirdParam);
}

// The boss is given by the caller and must not be null. As no targets are chosen, the second
// parameter is the percentage here and not a number of zombies.
void PlayerController::CheckTechElectricBosses(const Handle<RovivuBase>& boss) {
    const Shared<TechEffectData> tech = RollTech(*gun, TechEffectType::REDUCE_BOSS_HEALTH_WHEN_KILL_ROVIVU);
    if (!tech) return;
    // At least 1: with 2 percent, a boss with 2000 health left loses 40, and one with 30 left
    // loses 1 instead of 0.6.
    StrikeByTech(*this, *boss, std::max(1.0, boss->curTotalHP() * tech->secondParam / 100));
    ShowTechIcon(boss, *tech, kTechIconPopsOnBoss);
    ShowTechBolt(*this, boss->object().position());
    AnnounceTech(*tech, tech->secondParam);
}

}  // namespace QProject
