/*
 * Handles a vehicle that is fought as one large health pool. Init registers it for the session and
 * the HUD; bullets and skills go through the base class and then TakeDamage, which flashes the
 * meshes, lowers the health, declares the win at zero and checks the health marks. Fire and poison
 * are ticked in frame, take health directly and, when they empty it, go through Finish into that
 * same skill path. The marks break pieces off step by step, and WinBattle ends the battle and
 * blows up the rest.
 */
#include "zombies/kinds/special/RovivuHumvee.h"

#include <algorithm>
#include <array>

#include "battle/Gameplay.h"
#include "battle/effects/Eff_MoneyBurst.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/shots/FastCollider.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/session/Session.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"
#include "flow/battle/ControlResult.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuHurtEvent.h"
#include "zombies/base/Harm.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/RovivuSbApEffControl.h"
#include "zombies/kinds/special/HumveeComponent.h"

namespace QProject {

// The reference lets callers both read and replace the session's current vehicle; Init replaces
// it.
Handle<RovivuHumvee>& RovivuHumvee::HumveeOnMap() {
    struct OnMap {
        Handle<RovivuHumvee> vehicle;
    };
    return sessionState<OnMap>().vehicle;
}

void RovivuHumvee::Init(int zombieid, double /*biasHealth*/, const Handle<RovivuEgg>& /*egg*/, int /*wave*/) {
    HumveeOnMap() = this;
    current_KeyEvent = 0;
    marksPassed = 0;
    isFallDownHole = willStartAction = isStartedAction = isDeadAlready = isDespawned = isDestroying = false;
    uuid = common().curRovivuId++;
    rovivuConfig = QSystem::instance()->GetConfigRovivu()->GetRovivuRecord(zombieid);
    fastColliders = object().componentsBelow<FastCollider>();
    rovivuSbApEffControl = object().getOrAdd<RovivuSbApEffControl>();  // blasts hurt through it
    // The health must be set before the HUD shows it and before PlanCashUpdate works out its first
    // step from it.
    SetupRovivuHP();
    // With pools this large, harm to head or body can't use either up before the total is gone.
    curHeadHP = curBodyHP = std::numeric_limits<double>::max();  // only the whole counts
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) {
        hud->ShowBossHp(true);
        hud->UpdateBossHeathBar(this, true);
    }
    PlanCashUpdate();
    QSystem::instance()->state.BigTargetHp = this;
    effMoneyBurst->object().setActive(true);
}

bool RovivuHumvee::StartAction(int zombieId, AppearanceType appType, const Vector3& pos, int spawnPoint,
                               float rovivuRotate) {
    initRovivuState = InitState::INIT_END;
    // The base's result is not used: the vehicle always reports that it has started.
    RovivuBase::StartAction(zombieId, appType, pos, spawnPoint, rovivuRotate);
    object().setEulerAngles({0, rovivuRotate, 0});
    livingState = RovivuLivingState::ROVIVU_LIVING;
    SceneObject& mark = _psTarget->object();
    mark.setActive(true);
    mark.setLocalScale(Vector3::one() * 5);
    tweenScale(mark, 2.5f, 1);
    _psTarget->play();
    return true;
}

// --- Harm -------------------------------------------------------------------------------------------------

// Any zombie takes the harm of a skill by itself, but not that of a bullet on a vehicle's piece. It counts
// once.

void RovivuHumvee::BeHit(const BulletDamage& hit) {
    // The base may or may not have taken the damage already, so the health is compared. From 100
    // with a hit of 30, either the base leaves 100 and TakeDamage makes it 70, or the base has
    // made it 70 and TakeDamage gets 0. It is called even then, for the flash, the win and the
    // marks.
    const double before = curTotalHP();
    RovivuBase::BeHit(hit);
    _beHitPart.clear();  // it shows no reaction
    // Its pieces take bullets without the test that counts hits; some bullets count themselves.
    int& hits = ControlResult::hitBulletCount();
    // The cap keeps the hits from exceeding the shots fired.
    if (hits < ControlResult::shotBulletCount()) ++hits;
    TakeDamage(curTotalHP() < before ? 0 : hit.damage);
}

void RovivuHumvee::BeHitSkill(const SkillDamage& hit) {
    const double before = curTotalHP();
    RovivuBase::BeHitSkill(hit);
    TakeDamage(curTotalHP() < before ? 0 : hit.damage);
}

void RovivuHumvee::TakeDamage(double amount) {
    // WinBattle sets endBattle, so harm arriving after the win can't declare it a second time.
    if (QSystem::instance()->state.endBattle && curTotalHP() <= 0) return;
    effMoneyBurst->Emit(-1);
    for (const Handle<MeshRenderer>& mesh : mr) HumveeComponent::Flash(*mesh);
    if (amount > 0) SetCurTotalHP(std::max(curTotalHP() - amount, 0.0));
    if (curTotalHP() <= 0) WinBattle();
    CheckHPThreshold_Event();
}

void RovivuHumvee::WinBattle() {
    QSystem& system = *QSystem::instance();
    if (system.userData.isEnableSoundEffect()) audSource_CashEff->playOnce(audClip_CashEnd, 0.8f);
    if (!isDeadAlready) ++ControlResult::rovivuKilled();  // else a skill's kill has counted it
    system.state.isGameEnded = system.state.endBattle = true;
    system.SetIsWin(true);
    _psTarget->object().setActive(false);
    effMoneyBurst->OnHumveeExplode();
    if (const Handle<Gameplay> battle = Gameplay::instance()) battle->Win();
    SetExplosion();
}

void RovivuHumvee::SetExplosion() {
    for (const Handle<Collider>& wheel : wh_Colliders) wheel->object().setActive(false);
    // Each piece gets the vehicle's centre, the common origin of the explosion.
    for (const Handle<HumveeComponent>& piece : lst_HumveeComponents)
        piece->SetPhaseExplosion(object().position());
}

void RovivuHumvee::PlanCashUpdate() {
    constexpr double kStep = 0.01;
    // The next cash update is due one hundredth of the full health further down: with 1000 in all
    // and 873 left, at 863. It never goes below zero.
    nextHp_UpdateCash = std::max(curTotalHP() - kStep * totalHP, 0.0);
}

void RovivuHumvee::CheckHPThreshold_Event() {
    constexpr std::array kMarks = {0.9, 0.7, 0.6, 0.5, 0.4, 0.3, 0.1, 0.0};  // of its health
    const double left = curTotalHP() / totalHP;
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance(); hud && curTotalHP() <= nextHp_UpdateCash) {
        hud->UpdateCashFarmMode(float(left));
        PlanCashUpdate();
    }
    // One large hit can pass several marks. From 0.95 down to 0.55 it passes 0.9, 0.7 and 0.6 in
    // one call; the pieces get 0.55 each time, and current_KeyEvent ends at 0.6. As marksPassed
    // only grows until the next Init, regained health doesn't repeat a mark.
    for (; marksPassed < kMarks.size() && left <= kMarks[marksPassed]; ++marksPassed) {
        if (marksPassed == 0) ToggleEmission();
        for (const Handle<HumveeComponent>& piece : lst_HumveeComponents) {
            if (!piece->isDestroyed) piece->SetPhaseDestroy(left);
        }
        current_KeyEvent = float(kMarks[marksPassed]);
    }
}

void RovivuHumvee::ToggleEmission() {
    for (const Handle<MeshRenderer>& mesh : mr) HumveeComponent::Glow(*mesh, 0);
}

// --- Fire and poison --------------------------------------------------------------------------------------

void RovivuHumvee::frame() {
    // While a parasite is active on a burning vehicle, the whole update stops, poison included.
    if (harm.beingFire && IsRovivuActivatedParasite()) return;
    if (QSystem::instance()->IsGameEnd()) return;  // the result counts what was done until now
    if (harm.beingFire) BurnOn();
    if (harm.beingToxic) CorrodeOn();
    // Ticks lower the health without going through TakeDamage, so the marks are checked here as
    // well.
    if (harm.beingFire || harm.beingToxic) CheckHPThreshold_Event();
    if (harm.beingToxicBoost) harm.UpdateToxicBoost();
}

bool RovivuHumvee::IsDue(float& timeLeft, float& delay, float interval) const {
    timeLeft -= clock().deltaTime();
    // The remaining time runs even after death, the delay does not. The delay is set anew rather
    // than carried over: at 0.05 left, a frame of 0.1 gives one tick and a full interval, so a
    // slow frame never brings two.
    if (isDeadAlready || (delay -= clock().deltaTime()) > 0) return false;
    delay = interval;
    return true;
}

void RovivuHumvee::BurnOn() {
    constexpr double kGrowth = 1.065;
    if (harm.onFireTime <= 0) {
        harm.beingFire = false;
        harm.onFireParts.clear();
        if (rovivuSbApEffControl) rovivuSbApEffControl->DeActiveEffect();
        return;
    }
    if (!IsDue(harm.onFireTime, harm.onFireTakeDamageDelay, 0.2f)) return;
    HandleFireDamage(harm.onFireDamage, {});
    TellHurt({.player = harm.fireSourcePlayer, .damage = harm.onFireDamage});
    // Each tick is 6.5 percent stronger than the one before: 100, then 106.5, then about 113.4.
    harm.onFireDamage *= kGrowth;
    curTotalHP() > 0 ? UpdateListHpShow() : Finish(harm.fireSourcePlayer, AnimSkill::Fire, harm.onFireDamage);
    if (totalHP <= GunSystem::Instance()->GetFirePowerUI() / 2) return;
    const SceneObject& place = headPart ? headPart->object() : object();
    GuiManager::ShowDamage(harm.onFireDamage, DamageType::Fire, place.position(), false, false, this);
}

void RovivuHumvee::CorrodeOn() {
    constexpr float kInterval = 0.5f;
    if (harm.onToxicTime <= 0) {
        harm.beingToxic = false;
        if (rovivuSbApEffControl) rovivuSbApEffControl->DeActiveEffect();
        return;
    }
    if (!IsDue(harm.onToxicTime, harm.onToxicTakeDamageDelay, kInterval)) return;
    // The first form takes a share of the present health per second. With 0.02 and 1000 left, half
    // a second costs 10; with 50 left it would be 0.5, and the minimum of 1 makes sure that the
    // health can still reach zero. Without a share, the fixed damage applies at each tick.
    const double damage = harm.toxicDamageDependOnCurHP > 0
                              ? std::max(harm.toxicDamageDependOnCurHP * curTotalHP() * kInterval, 1.0)
                              : harm.onToxicDamage;
    GuiManager::ShowDamage(damage, DamageType::AmmoCorrosiveDebuff, object().position(), false, false, this);
    SetCurTotalHP(std::max(curTotalHP() - damage, 0.0));
    if (curTotalHP() > 0) return UpdateListHpShow();
    // The flag is set before Finish, so it already holds while the final hit is handled.
    deadByToxic = true;
    Finish(harm.toxicPlayer, AnimSkill::Toxic, damage);
}

// Expects the health to be at zero already. The made-up skill hit is there to credit the player
// and to reach WinBattle through TakeDamage, where the damage can lower nothing further.
void RovivuHumvee::Finish(const Handle<PlayerController>& player, AnimSkill skill, double lastDamage) {
    SkillDamage last;
    last.player = player;
    last.skill = skill;
    last.damage = lastDamage;
    last.pointHit = last.dir = object().position();
    if (skill == AnimSkill::Fire) last.flame = harm.currentflame;
    BeHitSkill(last);
}

DESCRIBE(RovivuHumvee, RovivuBase) {
    FIELDS(audSource_CashEff, audClip_CashEnd, lst_HumveeComponents, _psTarget, wh_Colliders, mr,
           effMoneyBurst);
}

}  // namespace QProject
