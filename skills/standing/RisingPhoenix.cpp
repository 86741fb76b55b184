/*
 * Makes a player's gun faster and deadlier for a time, then normally ends with a blast that
 * strikes the living zombies. The trigger sets a flag and an end time on the player and changes
 * the gun's two rates; the player's check compares the end time with the scaled clock and stops
 * the phase. The flag ties the parts together: flames go once it is off, and the code that clears
 * it also puts the rates back, so this isn't done twice for one phase.
 */
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/EffectPoolManager.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkillTools.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

/// The flames around a player while the phoenix makes the gun faster and deadlier.
class RisingPhoenix : public SkillObject {
public:
    void Init(const Handle<PlayerController>& owner) { Begin(owner, 0); }

    // Searches all flames in the world by their owner, so the player needs no handle to them. A
    // repeated trigger and the final blast both find the burning ones this way.
    static Handle<RisingPhoenix> Around(const Handle<PlayerController>& owner) {
        for (const Handle<RisingPhoenix>& flames : world().all<RisingPhoenix>()) {
            if (flames->player == owner) return flames;
        }
        return nullptr;
    }

private:
    void Update(float /*deltaTime*/) override {
        // Nobody tells the flames that the phase is over; they see the cleared flag at an update.
        // So StopPhoenixSkill can still read their skin for the blast.
        if (!player || !player->is_rising_phoenix) Despawn();
    }

    /// At the battle's end it goes without a blast.
    void OnDespawn() override {
        // After StopPhoenixSkill the flag is already false and this returns. Only flames that go
        // while the phase still runs get past here and reset the gun.
        if (!player || !std::exchange(player->is_rising_phoenix, false)) return;
        gunController->UpdateFireRate(1);
        gunController->UpdateCriticalRate(1);
    }
};

void PlayerController::CheckRisingPheonix() {
    if (is_rising_phoenix && TimeScaleManager::ScaledTime() > time_end_rising_phoenix) StopPhoenixSkill();
}

/// Its flames burst among the zombies.
void PlayerController::StopPhoenixSkill() {
    constexpr float kBeforeSailor = 3;  // metres that the blast stays before that large body
    // The flag is cleared in the test itself, so a second call finds it off and sets off no second
    // blast.
    if (!std::exchange(is_rising_phoenix, false) || !gun) return;
    gun->UpdateFireRate(1);
    gun->UpdateCriticalRate(1);

    const Vector3 eye = object().position();
    const Handle<RovivuPoolManager> pool = QSystem::instance()->RovivuPool();
    const Handle<RovivuBase> nearest = pool->FindRovivuNearPlayerByAngle();
    const Handle<RisingPhoenix> flames = RisingPhoenix::Around(this);
    // The gun is normal again by now; without a near zombie or flames, just the blast, its damage
    // and the popup are left out.
    if (!nearest || !flames) return;
    const Vector3 target = nearest->object().position();
    const float before = SkinShots::IsSailor(*nearest) ? kBeforeSailor : 1;
    if (const Handle<SceneObject> blast = EffectPoolManager::SpawnEff("Effects/FX_Phoenix_Explose")) {
        blast->setLocalScale(Vector3::one());
        // Steps back from the target towards the player: with the eye at z = 0 and the target at z
        // = 10, the blast stands at z = 9, or at z = 7 for a Sailor.
        blast->setPosition(target + (eye - target).normalized() * before);
    }
    CameraGrenadesExplose();
    // The nearest zombie only decides where the effect stands. The damage goes to the pool's whole
    // living list and doesn't fall off with distance: 100 gun damage at a rate of 2 is 200 for
    // each.
    for (const Handle<RovivuBase>& zombie : pool->GetLivingRovivu()) {
        SkillDamage hit;
        hit.player = this;
        hit.skill = AnimSkill::Lightning;
        hit.damage = gun->damage * flames->skin.PhoenixDamageRate;
        hit.pointHit = eye;
        hit.dir = zombie->object().position() + Vector3::up();
        hit.skillType = Skill_Type::Lightning;
        hit.isRagdoll = true;
        // Read before the hit, so the number shows where the head was, whatever the hit does to
        // the body.
        const Vector3 head = HeadOf(*zombie);
        zombie->BeHitSkill(hit);
        GuiManager::ShowDamage(hit.damage, DamageType::PhoenixExploes, head, false, false, zombie);
    }
    ShowPopup(DamageType::PhoenixExploes);
}

void ActiveRisingPhoenixSkill(const SkinTrigger& hit) {
    constexpr float kBelowEyes = 0.7f;
    const GameState state = QSystem::instance()->gameCurState();
    if (state != GameState::GAME_STATE_ACTION_PHRASE && state != GameState::GAME_STATE_IGM) return;
    PlayerController& player = *hit.player;
    Handle<RisingPhoenix> flames = RisingPhoenix::Around(hit.player);
    // Flames still burning from an earlier trigger are used again, so they don't pile up on one
    // player.
    if (!flames) {
        const auto fxphoenix =
            load<SceneObject>(player.IsMain() ? "Effects/FX_Phoenix" : "Effects/FX_Phoenix_Bot");
        const Vector3 place =
            player.object().position() + Vector3::down() * (player.IsMain() ? kBelowEyes : 0);
        if (const auto copy = hit.gun().PoolSpawn(fxphoenix, place))
            flames = copy->component<RisingPhoenix>();
    }
    if (flames) flames->Init(hit.player);
    player.is_rising_phoenix = true;
    // A trigger during the phase counts the end from now and adds nothing for the time that was
    // left.
    player.time_end_rising_phoenix = TimeScaleManager::ScaledTime() + float(hit.skin().PhoenixDuration);
    // The two factors go opposite ways from the normal 1: an increase of 0.25 gives 1 / 1.25 = 0.8
    // here, and 1.25 for the critical rate.
    hit.gun().UpdateFireRate(1 / (hit.skin().PhoenixFireRateIncrease + 1));
    hit.gun().UpdateCriticalRate(hit.skin().PhoenixCriticalRateIncrease + 1);
    hit.ShowPopup(DamageType::RisingPhoenix);
}

const SkinSkill kRisingPhoenixSkill(DamageType::RisingPhoenix,
                                    SkinSkill::Timed(&SkinSkills::PhoenixRate, &SkinSkills::PhoenixDelay),
                                    ActiveRisingPhoenixSkill);

DESCRIBE(RisingPhoenix, SkillObject) {}

}  // namespace QProject
