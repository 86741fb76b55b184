/*
 * A cast runs in two parts. First a routine slows the zombies, turns the player to each one in
 * sight while the fire button is held by code, and then restores everything. After that each
 * zombie still alive gets a mark, which Update counts down until it calls back into ExplosiveItem.
 * Players whose sweep runs stand in one list for the whole session, shared by all copies of the
 * skill: it blocks a second sweep, and time flows again when the last player has left it.
 */
#include "skills/casts/ExplosiveTouchSkill.h"

#include <algorithm>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/BotController.h"
#include "battle/player/CameraAnim.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/special/BrokenThorController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "skills/SkillManager.h"
#include "skills/frame/SpawnedTools.h"
#include "skills/marks/ExplosiveTouchItem.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

static const SkillName kExplosiveTouch("ExplosiveTouch");

namespace {

struct Sweeps {
    List<Handle<PlayerController>> players;
};

List<Handle<PlayerController>>& ActiveSkillPlayers() {
    return sessionState<Sweeps>().players;
}

void PressFire(bool isPressed, const Handle<PlayerController>& player) {
    if (const Handle<MainUIEvent> hud = MainUIEvent::instance())
        hud->SimulateFireButtonFressed(isPressed, player);
}

}  // namespace

bool ExplosiveTouchSkill::IsActiveSkill(const PlayerController& player) {
    // Handles whose player is gone may still be in the list until EndSweep drops them, hence the
    // test before the comparison.
    return ActiveSkillPlayers().findIndex(
               [&](const auto& other) { return other && other.get() == &player; }) >= 0;
}

bool ExplosiveTouchSkill::CanStart(const RovivuBehitEvent& evt) {
    // Read before the base check runs, so the event must bring a player with a gun.
    GunController& gun = *evt.player->gun;
    const Handle<PlayerController> main = QSystem::instance()->state.player;
    const bool isOverheated = gun.Is(GunType::BrokenThor) && gun.brokenThor && gun.brokenThor->IsOverHeat;
    return SpawnedSkill::CanStart(evt) && !IsActiveSkill(*evt.player) && !(main && main->pow) &&
           gun.GunCanFire() && !isOverheated;
}

void ExplosiveTouchSkill::ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent&, int row) {
    damageRate = skillManager.GetDmgRate(DamageType());
    killHealthRate = skillManager.GetOtherValue(DamageType(), KILL_HEALTH_RATE_VAR);
    start(RunActiveSkill(player, Casts::RowFor(*player, row)));
}

// --- The sweep --------------------------------------------------------------------------------------------

Routine ExplosiveTouchSkill::RunActiveSkill(Handle<PlayerController> sweeper, int row) {
    constexpr float kBeforeFire = 0.2f, kBeforeTurn = 0.3f, kForEach = 0.1f, kForAll = 0.8f;  // seconds
    constexpr double kShotInterval = 0.1;
    BeginSweep(sweeper);
    // The targets are fixed here, before the first wait. Zombies that appear later get no mark,
    // and those that die are passed over below.
    const RovivuList zombies =
        QSystem::instance()->RovivuPool()->GetLivingRovivuVisibleTo(sweeper->object().position());
    co_await seconds(kBeforeFire);
    PressFire(true, sweeper);
    co_await seconds(kBeforeTurn);
    if (sweeper) sweeper->gun->UpdateFireRate(kShotInterval);
    for (int i = 0; i < zombies.size(); ++i) {
        // Up to 8 zombies get 0.1 s each; more of them share 0.8 s. So 4 take 0.4 s in all, and 20
        // take 0.04 s each.
        const float time = std::min(kForEach, kForAll / float(zombies.size()));
        // Player or zombie may have gone during a wait. The turn takes half of the time, and the
        // view rests on the target for the other half.
        if (sweeper && zombies[i]) TurnTo(*sweeper, *zombies[i], time / 2);
        co_await seconds(time);
    }
    // The player is restored before the marks are set, so the marks do not count as part of the
    // sweep.
    EndSweep(sweeper);
    for (const Handle<RovivuBase>& zombie : zombies) AddEffectOnRovivu(zombie, row);
}

void ExplosiveTouchSkill::BeginSweep(const Handle<PlayerController>& sweeper) {
    constexpr float kAlmostStill = 0.02f;
    PressFire(false, sweeper);
    ActiveSkillPlayers().add(sweeper);
    Gameplay::instance()->SlowMotionRovivu();
    if (sweeper->cameraAnim) sweeper->cameraAnim->UpdateSpeed(kAlmostStill);
    sweeper->ShowGrayScaleEffect(true);
}

void ExplosiveTouchSkill::TurnTo(PlayerController& sweeper, const RovivuBase& zombie, float seconds) {
    const Handle<FastCollider> head = zombie.headPart ? zombie.headPart->fastCollider : nullptr;
    Vector3 aim =
        head && !head->colliderNodes.empty() ? head->colliderNodes.first().GetWorldCenter() : HeadOf(zombie);
    // Bots turn on the level towards a point at their own height.
    if (sweeper.object().component<BotController>()) aim.y = sweeper.object().position().y;  // it would tilt
    // A turn that is still running would pull against the new one.
    tweensOf(sweeper.object()).stop();
    tweenLookAt(sweeper.object(), aim, seconds);
}

void ExplosiveTouchSkill::EndSweep(const Handle<PlayerController>& sweeper) {
    const bool isOver = QSystem::instance()->IsGameEnd();  // then the battle holds the zombies itself
    ActiveSkillPlayers().remove(sweeper);
    // The player may have left during the sweep; the list and the zombies must be put right even
    // then.
    if (sweeper) {
        const Handle<MainUIEvent> hud = MainUIEvent::instance();
        sweeper->gun->UpdateFireRate(1);
        // Fire goes back to what the real button says, and is let go when the battle is over or
        // there is no HUD.
        PressFire(hud && hud->IsButtonFirePress && !isOver, sweeper);
        if (sweeper->cameraAnim) sweeper->cameraAnim->UpdateSpeed(1);
        sweeper->ShowGrayScaleEffect(false);
    }
    // A vanished player would keep the list from ever becoming empty, and the zombies would stay
    // slow.
    ActiveSkillPlayers().removeWhere([](const auto& other) { return !other; });
    // Another player's sweep may still need the slow motion, so just the last one out ends it.
    if (ActiveSkillPlayers().empty() && !isOver && Gameplay::instance())
        Gameplay::instance()->ResumeAllRovivu();
}

// --- The marks --------------------------------------------------------------------------------------------

void ExplosiveTouchSkill::AddEffectOnRovivu(const Handle<RovivuBase>& zombie, int row) {
    if (!IsAlive(zombie)) return;
    ExplosiveTouchItem& mark = *marks.add(SpawnItem(_itemTemplate, object().position()));
    mark.Init(player, zombie, TIME_EXPLOSE, row);
    mark.OnExplosive = [this](const auto& item, const auto& marked) { ExplosiveItem(item, marked); };
}

void ExplosiveTouchSkill::Update(float deltaTime) {
    // Runs over a copy, because a mark that explodes removes itself from `marks` during the loop.
    for (const Handle<ExplosiveTouchItem>& mark : List(marks)) mark->UpdateCoolDown(deltaTime);
}

void ExplosiveTouchSkill::ExplosiveItem(const Handle<ExplosiveTouchItem>& mark,
                                        const Handle<RovivuBase>& zombie) {
    constexpr float kShown = 2;
    marks.remove(mark);
    mark->Despawn();
    // If the zombie died before the time was up, its mark goes without effect or damage.
    if (!IsAlive(zombie)) return;
    Casts::ShowFor(*gunController, _exploseTemplate, Spawned::AimPointOf(zombie), kShown);
    ShakeCamera();
    BulletDamage hit = Casts::BlowFrom(player, zombie, damage * damageRate, DamageType());
    Casts::HitAndTellUnlessImmune(*zombie, hit);
    // The share is taken after the first blow. With a limit of 0.2 and a full health of 1000, a
    // zombie left with 150 is killed by the second, forced hit, while one left with 250 lives on.
    // The second hit shows no number.
    if (zombie->isDead() || !zombie->MayDieAtOnce() ||
        zombie->curTotalHP() / zombie->totalHP >= double(killHealthRate))
        return;
    hit.isForcedDead = true;
    zombie->BeHit(hit);
}

void ExplosiveTouchSkill::OnDespawn() {
    Casts::DespawnAll(marks);
    // Ends every sweep in the session's list, not just that of this skill's player. The copy is
    // needed because EndSweep takes entries out of the list.
    for (const Handle<PlayerController>& sweeper : List(ActiveSkillPlayers())) EndSweep(sweeper);
}

DESCRIBE(ExplosiveTouchSkill, SpawnedSkill) {
    FIELDS(_itemTemplate, _exploseTemplate);
}

}  // namespace QProject
