/*
 * Takes a zombie from its last hit point back to the pool. The short Dead counts the loss, lets a
 * sleeping parasite take over if there is one, and passes on to BaseDead, whose main part runs
 * once per life under isDeadAlready. DeadDone then waits for the animation, Despawn lets the body
 * dissolve or vanish, and DoDespawn returns it, while livingState goes to DYING and then
 * DESPAWNED. Kills are also turned into quest counts, scores and tokens on the way. DeadImmediate
 * is a shorter way out, and ExploseAfterDead hurts the neighbours before the body goes.
 */
#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/feedback/Combo.h"
#include "battle/hud/feedback/ePopup.h"
#include "battle/hud/gauges/ARScoreUI.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/passes/ConfigSeasonPassScore.h"
#include "config/rewards/ConfigGiftReward.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "engine/drawing/Renderer.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Tween.h"
#include "flow/battle/ControlResult.h"
#include "meta/liveops/ELOWheelOfFortuneController.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/quests/DailyQuestManager.h"
#include "skills/EffectPoolManager.h"
#include "skills/frame/SkillTools.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuDeadEvent.h"
#include "zombies/body/Materials.h"
#include "zombies/body/RovivuModelData.h"
#include "zombies/body/WeakPoints.h"
#include "zombies/bosses/RaidBossController.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/equipment/RovivuEquipment.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

constexpr float kLiesDead = 0.8f;  // seconds between the end of its animation and the dissolve
constexpr float kSecondTokenDelay = 0.25f;
constexpr int kBossScore = 480;  // when the table has no row for it
constexpr int kThrownByExplosion = 3;
constexpr const char* kExplosion = "Effects/Ef_RovivuBoomExplosion_orange";

/// Many causes of death share an animation.
AnimSkill DeathAnimation(AnimSkill skill, Skill_Type cause) {
    // The cause overrides the animation asked for: a death by Bomb burns even if `skill` is None.
    // Causes not listed keep what was passed.
    switch (cause) {
        case Skill_Type::WildLotusExplode:
        case Skill_Type::DecimatorExplode:
        case Skill_Type::VirusExplode:
        case Skill_Type::DroneExplode:
        case Skill_Type::Trapper:
        case Skill_Type::Bomb:
        case Skill_Type::ExplosiveBoost:
        case Skill_Type::FragGrenade:
            return AnimSkill::Fire;
        case Skill_Type::Zeus:
        case Skill_Type::ZeusChain:
        case Skill_Type::CrystalElectric:
            return AnimSkill::Lightning;
        case Skill_Type::BeerRush:
        case Skill_Type::Boat:
            return AnimSkill::None;
        default:
            return skill;
    }
}

Shared<SeasonPassScoreRecord> RowOf(const Shared<ConfigSeasonPassScore>& scores, int id) {
    // A missing table gives an empty row, so callers test only the row.
    return scores ? scores->GetConfig(id) : Shared<SeasonPassScoreRecord>();
}

void DropToken(int score, const char* sprite, const Vector3& place) {
    GuiManager::ShowTokenDrop(score, GUIManager::GetSpriteBase(sprite), place);
}

/// A skin of the gun may find cash on the dead. The battle pays it out with its own.
void FindKeepsake(RovivuBase& zombie, const Vector3& place) {
    const Handle<PlayerController>& player = zombie.LastShotPlayer;
    const Shared<BattleConfig> row = QSystem::instance()->missions.GetCurBattleSelect();
    const Handle<Gameplay> battle = Gameplay::instance();
    if (!player || !player->gun || player->gun->skin.commemorationRate <= 0 || !row || !battle) return;
    const auto found = Shared<ConfigLuckyMissionGiftRecord>::make();
    // The fraction is cut off: 0.15 of 50 is 7.5 and pays 7. With 0.01 of 50 the amount is 0,
    // which the next call treats as nothing found.
    found->number = int(player->gun->skin.commemorationAmount * float(row->gamemoney));
    zombie.OnDoneGetGiftReward(player, found->number > 0, nullptr);
    // Set by the call just above, so the order of the two matters.
    if (!zombie.showCommerationBuff) return;
    battle->AddTotalReward(found);
    DropToken(found->number, "Icon_Money1", place);
}

}  // namespace

// --- Dying ------------------------------------------------------------------------------------------------

void RovivuBase::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength) {
    StopStandUpAction();
    // Added before the parasite is considered, so a body that lies down instead of dying counts as
    // well.
    if (!isDeadAlready) QSystem::instance()->state.totalRovivu_HPLost += totalHP;
    if (LiesDownInstead(skill)) return;
    DeactivateWeakPoints();
    // A second call for the same death ends here, so the combo rises once.
    if (isDeadAlready) return;
    if (giftDropEnabled && CheckMainPlayer()) Combo::PlusCombo();
    Dead(part, skill, strength, Skill_Type::None);
}

// Leaves out the combo and the sum of lost hit points, which the shorter version adds before it
// comes here.
void RovivuBase::Dead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    BaseDead(part, skill, strength, skillType);
}

void RovivuBase::BaseDead(RovivuPart part, AnimSkill skill, AnimStrength strength, Skill_Type skillType) {
    SoundManager::RovivuStopMove(this);
    StopStandUpAction();
    if (LiesDownInstead(skill)) return;
    DeactivateWeakPoints();
    lstBuff.clear();
    // A zombie that is held in place has to be released first, or the stun effect and the lock
    // would outlast its death.
    if (beLocked) {
        beLocked = false;
        RemoveStunEffect();
        ResumeMove();
    }

    const Handle<Gameplay> battle = Gameplay::instance();
    // What happens once per life stands in this block. The lines after it run on each call that
    // gets this far.
    if (!isDeadAlready) {
        // Switched off first, so the corpse no longer catches shots.
        if (colliderZb) colliderZb->setEnabled(false);
        livingState = RovivuLivingState::ROVIVU_DYING;
        timeDead = TimeScaleManager::ScaledTime();
        isDeadAlready = true;
        const Handle<RovivuBase> boss = QSystem::instance()->boss();
        if (QSystem::instance()->missiontype() == MissionType::RaidBoss && LastShotPlayer &&
            (!boss || (boss != Handle<RovivuBase>(this) && !boss->isDead()))) {
            RaidBossController::CalKill(LastShotPlayer, Handle<RovivuBase>(this));
        }
        // Ordinary kinds lead missions, too, and nobody may fire at the rest while a dead boss is listed.
        QSystem::instance()->state.listBosses.remove(Handle<RovivuBase>(this));
        CountKill(part, skillType);  // before the last one ends the battle, which settles it at once
        if (battle) battle->ReallyDead(this);
        OnRovivuDie.raise();
        DropEquipment();
        if (_stateManager) _stateManager->Dead(part, DeathAnimation(skill, skillType), strength);
        PlayDeathSound(part);

        RovivuDeadEvent event;
        event.RovivuPart = part;
        event.SkillType = skillType;
        event.LastDamageDealer = LastDamageDealer;
        event.RovivuBase = this;
        QSystem::Events().HandleEvent(event);
    }
    _slowRovivuNotChangeMoveTypeIE.stop();
    if (battle) battle->RovivuDead(this);
    if (OnDead) OnDead();
}

/// A sleeping parasite takes over the body that has no hit points left, unless that burns or has fallen.
bool RovivuBase::LiesDownInstead(AnimSkill skill) {
    if (!hasDeactivateParasite() || isFallDownHole) return false;
    // Ends the rush even if the fire below means that the body dies for good.
    rushAttack = false;
    if (skill == AnimSkill::Fire) return false;
    RovivuWaitToLieDown(true, skill);
    return true;
}

void RovivuBase::DeactivateWeakPoints() {
    if (_weakpoint) _weakpoint->Deactive(true);
    for (const auto& [part, points] : _weakpoints) points->Deactive(true);
}

void RovivuBase::DropEquipment() {
    if (rovivuEquipment) {
        RovivuEquipment& worn = *rovivuEquipment;
        if (worn.hasShield) worn.Remove(LastShotPlayer, EquipType::Shield);
        // A parasite is taken off as a hat, so it is removed even when hasHat is false.
        if (worn.hasHat || hasParasite()) worn.Remove(LastShotPlayer, EquipType::Hat);
        if (worn.hasEnergyShield) worn.Remove(LastShotPlayer, EquipType::EnergyShield);
    }
    ForcedDropItems();
    // The event hat and the hand weapon fall only from kinds that can attack with a stick.
    if (!rovivuEquipment || !CanAttackByStick()) return;
    if (rovivuEquipment->hasEventHat) rovivuEquipment->EventEquip->DropAndDeactive(false);
    if (rovivuEquipment->hasHandWeapon) rovivuEquipment->HandWeaponEquip->DropAndDeactive(false);
}

void RovivuBase::PlayDeathSound(RovivuPart part) {
    // One lost leg is enough for the sound of a zombie that is not standing.
    const bool isStanding = curLLegHP > 0 && curRLegHP > 0;
    const Handle<GunController> gun = LastShotPlayer ? LastShotPlayer->gun : nullptr;
    const bool byBeam = gun && gun->brokenThor && gun->brokenThor->isActive;
    SoundManager::RovivuDead(isStanding, part, byBeam, RovivuModel(rovivuConfig->rovivuType), object());
}

void RovivuBase::CountKill(RovivuPart part, Skill_Type skillType) {
    ++ControlResult::rovivuKilled();
    const bool isMains = CheckMainPlayer();
    if (const Handle<Gameplay> battle = Gameplay::instance()) {
        // Whatever is not the head counts as a body shot, including a death with no part at all.
        ++(part == RovivuPart::Head ? battle->deadByHeadShot : battle->deadByShotBody);
        if (isMains) {
            ++(skillType == Skill_Type::None ? battle->CountZBDeadAtOneShot : battle->CountZBDeadAtOneSkill);
            ++battle->CountZBDeadAtOneReload;
        }
    }
    if (isMains) {
        DailyQuestManager::Counter(DailyQuestType::KillRovivus, 1);
        ELOWheelOfFortuneController::Counter(DailyQuestType::KillRovivus);
    }
    const MissionType mission = QSystem::instance()->missiontype();
    if (mission == MissionType::AR) ARScoreUI::SetAppendScore(baseScore);
    // Tokens and found cash belong to normal missions; the others stop after the counters.
    if (mission != MissionType::Normal) return;
    const Handle<SceneObject> top = RovivuStick();
    const Vector3 place = top ? top->position() : object().position();
    if (isMains) FindKeepsake(*this, place);
    DropEventTokens(part, place);
}

/// The points that the kill brings in the events that run.
void RovivuBase::DropEventTokens(RovivuPart part, const Vector3& place) {
    const Shared<BattleConfig> battle = QSystem::instance()->missions.GetCurBattleSelect();
    if (!battle) return;
    // The key for the score tables: a mission with a bossID uses row -1, any other its difficulty,
    // so a difficulty of 2 reads row 2.
    const int battleKind = battle->bossID != 0 ? -1 : battle->difficultInfo;
    ConfigManager& tables = ConfigManager::instance();

    float delay = 0;
    if (part == RovivuPart::Head && PassSystem::RemainTime_HeadShotMaster() > 0 &&
        PassSystem::HeadShotMasterData().startTimeInTick > 0) {
        if (const auto row = RowOf(tables.configHeadShotMasterScore(), battleKind)) {
            DropToken(row->score, "headshot_master_score", place);
        }
        // Set even if the table had no row, so the second token then also comes a quarter of a
        // second later.
        delay = kSecondTokenDelay;
    }
    if (PassSystem::RemainTime_BulletRush() <= 0 || PassSystem::bulletRushData().startTimeInTick <= 0) return;
    const bool isBoss = IsBoss();
    // A boss has a row of its own, -2, whatever the mission. Without a row a boss still brings
    // kBossScore and the others 0.
    const auto row = RowOf(tables.configBulletRushScore(), isBoss ? -2 : battleKind);
    const int score = row ? row->score : isBoss ? kBossScore : 0;
    // Tied to no owner and filled with copies, so the token still drops if the zombie is back in
    // the pool by then.
    callAfter(kNoOwner, delay, [=] { DropToken(score, "bullet_rush_score", place); });
}

void RovivuBase::DeadImmediately() {
    Dead(RovivuPart::None, AnimSkill::None, AnimStrength::Normal);
    // Follows at once, without the wait that DeadDone would add.
    Despawn(true);
    StopStandUpAction();
}

// Marks the zombie as dead without animation, kill count, event or dropped equipment; only the
// battle is told. As isDeadAlready is set, a later BaseDead skips its main part too. partDead is
// kept for the sound in ExploseAfterDead.
void RovivuBase::DeadImmediate(const Vector3& position, RovivuPart part) {
    posEffexplore = position;
    livingState = RovivuLivingState::ROVIVU_DYING;
    timeDead = TimeScaleManager::ScaledTime();
    isDeadImmediate = true;
    partDead = part;
    if (rovivuSbApEffControl) rovivuSbApEffControl->DeActiveEffect();
    if (isDeadAlready) return;
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->ReallyDead(this);
    isDeadAlready = true;
}

void RovivuBase::ExploseAfterDead(float damAsPercent, float radius) {
    const Vector3 center = object().position();
    if (const Handle<SceneObject> effect = EffectPoolManager::SpawnEff(kExplosion))
        effect->setPosition(center);
    SoundManager::RovivuExplosivePart(partDead);

    int victims = 0;
    // A copy of the pool's list, because zombies that die from the blast could change the original
    // during the loop.
    const List<Handle<RovivuBase>> zombies = QSystem::instance()->RovivuPool()->zombiesSpawned;
    for (const Handle<RovivuBase>& zombie : zombies) {
        // Leaves out the dying, and with them this zombie once DeadImmediate has set its state.
        if (!zombie || zombie->livingState != RovivuLivingState::ROVIVU_LIVING) continue;
        if (distance(FeetOf(zombie), center) >= radius) continue;
        SkillDamage hit;
        hit.player = LastShotPlayer;
        hit.skill = AnimSkill::Fire;
        // A share of the victim's own full hit points: 25 percent of 400 is 100, so strong kinds
        // lose as large a part as weak ones.
        hit.damage = zombie->totalHP * damAsPercent / 100;
        hit.pointHit = center;
        hit.dir = zombie->object().position() - center;
        hit.skillType = Skill_Type::FireEnvir;
        // The counter is read before it rises, so victims 0, 1 and 2 are thrown and the fourth is
        // not.
        hit.isRagdoll = victims++ < kThrownByExplosion;
        zombie->BeHitSkill(hit);
    }
    Despawn(false);
}

// --- Back to the pool -------------------------------------------------------------------------------------

void RovivuBase::DeadDone(float timeLength) {
    if (livingState != RovivuLivingState::ROVIVU_DYING) return;
    timeDestroying = timeLength;
    const float slowed = SlowMotionLeft();
    // What is left of a slow motion replaces the usual wait. Without one, a timeLength of 1.2
    // gives 0.8 + 1.2 = 2 seconds.
    const float wait = slowed > 0 ? slowed : kLiesDead;
    // A second call starts the wait anew, so two routines do not run side by side.
    stopRoutine("DestroyedMe");
    start(DestroyedMe(wait + timeLength), "DestroyedMe");
}

Routine RovivuBase::DestroyedMe(float waitingTime) {
    countAristocratEff = 0;
    isDestroying = true;
    co_await seconds(waitingTime);
    Despawn(false);
    isDestroying = false;
}

void RovivuBase::Despawn(bool /*force*/) {
    // These resets come before the test for isDespawned, so they are done even for a zombie that
    // is already gone.
    onceExposed = _showAristocratDamage = IsMoveToPosition = false;
    countAristocratEff = 0;
    totalReceiveDmg = 0;
    OnSpeedChanged.clear();
    if (isDespawned) return;

    RemoveAllArrow();
    if (colliderZb) colliderZb->setEnabled(false);
    if (shadowRenderer) shadowRenderer->setEnabled(false);
    OnRovivuDestroyed.raise();
    const auto& vanishing = RovivuModelData::UNDISSOVLE_ROVIVU;
    // Kinds on this list vanish at once; the others stay until their dissolve is over.
    if (std::ranges::find(vanishing, ROVIVU_TYPE()) != vanishing.end()) {
        DoDespawn();
    } else if (materials.countDissolve <= 0) {
        materials.DissolveMesh();  // despawns it at its end
    }
}

void RovivuBase::DoDespawn() {
    if (isDespawned) return;  // the battle must count it once
    materials.isBackToNormalTex = true;
    const Handle<Gameplay> battle = Gameplay::instance();
    if (battle) battle->RovivuDestroyed(this);
    // Finished before the move below, since a tween still running could pull the body out of its
    // hiding place.
    tweensOf(object()).finish();
    // While the sniper's last shot is playing, the step is not -1 and the body stays visible where
    // it fell.
    if (!battle || battle->playingLastShotSniperStep == -1) {
        object().setPosition(Gameplay::ROVIVU_HIDDEN_PLACE);
        for (const Handle<SceneObject>& mesh : skinnedMesh) {
            if (mesh) mesh->setActive(false);
        }
        skinnedMesh.clear();
        RemoveRagdoll(true);
    }
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->RemoveBossHp(this);
    if (OnDespawn) OnDespawn();
    isDespawned = true;
    livingState = RovivuLivingState::ROVIVU_DESPAWNED;
    EndAllEffects();  // what burns or stuns it now must not go on in its next life
    // The last step: from here on the pool may hand the zombie out again, so its state and effects
    // must be settled.
    QSystem::instance()->RovivuPool()->DeSpawnRovivu(object());
}

// --- Gifts ------------------------------------------------------------------------------------------------

void RovivuBase::CreateBossVisualGift() {
    if (_playedAnimDead || !IsBoss()) return;
    start(CreateVisualGift());
    // Makes this happen once per boss, however often it is called.
    _playedAnimDead = true;
}

Routine RovivuBase::CreateVisualGift() {
    if (IsBoss()) co_await seconds(_delayShowBoss());
}

Routine RovivuBase::BossEffGold(float delay, Handle<SceneObject> /*trans*/) {
    co_await seconds(delay);
}

void RovivuBase::OnDoneGetGiftReward(const Handle<PlayerController>& player, bool result,
                                     const Shared<ConfigGiftRewardRecord>& bonus) {
    if (!player) return;
    // Written for whichever player made the kill, because FindKeepsake reads it to decide on the
    // payout. The popup and the stored bonus are left to players related to the main one.
    showCommerationBuff = result && player->gun && player->gun->HasSkinSkill(DamageType::Commemoration);
    if (!showCommerationBuff || !player->IsRelatingToMain()) return;
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) {
        hud->ShotPopupByDamageType(DamageType::Commemoration, ePopup::None);
    }
    bonusRewardBuff = bonus;
}

}  // namespace QProject
