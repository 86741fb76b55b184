#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"

namespace QProject {

/// The flames around a player while the phoenix makes the gun faster and deadlier. Its end, with the blast,
/// is `PlayerController::StopPhoenixSkill`.
class RisingPhoenix : public SkillObject {
public:
    void Init(const Handle<PlayerController>& owner) { Begin(owner, 0); }

    static bool BurnsAround(const Handle<PlayerController>& owner) {
        const List<Handle<RisingPhoenix>> all = world().all<RisingPhoenix>();
        return all.find([&](const Handle<RisingPhoenix>& flames) { return flames->player == owner; }) !=
               nullptr;
    }

private:
    void Update(float /*deltaTime*/) override {
        if (!player || !player->is_rising_phoenix) Despawn();
    }

    /// At the battle's end it goes without a blast.
    void OnDespawn() override {
        if (!player || !std::exchange(player->is_rising_phoenix, false)) return;
        gunController->UpdateFireRate(1);
        gunController->UpdateCriticalRate(1);
    }
};

void ActiveRisingPhoenixSkill(const SkinTrigger& hit) {
    constexpr float kBelowEyes = 0.7f;
    const GameState state = QSystem::instance()->gameCurState();
    if (state != GameState::GAME_STATE_ACTION_PHRASE && state != GameState::GAME_STATE_IGM) return;
    PlayerController& player = *hit.player;
    if (!RisingPhoenix::BurnsAround(hit.player)) {
        const auto fxphoenix =
            load<SceneObject>(player.IsMain() ? "Effects/FX_Phoenix" : "Effects/FX_Phoenix_Bot");
        const Vector3 place =
            player.object().position() + Vector3::down() * (player.IsMain() ? kBelowEyes : 0);
        if (const auto flames = hit.gun().PoolSpawn(fxphoenix, place))
            flames->component<RisingPhoenix>()->Init(hit.player);
    }
    player.is_rising_phoenix = true;
    player.time_end_rising_phoenix = TimeScaleManager::ScaledTime() + float(hit.skin().PhoenixDuration);
    hit.gun().UpdateFireRate(1 / (hit.skin().PhoenixFireRateIncrease + 1));
    hit.gun().UpdateCriticalRate(hit.skin().PhoenixCriticalRateIncrease + 1);
    hit.ShowPopup(DamageType::RisingPhoenix);
}

const SkinSkill kRisingPhoenixSkill(DamageType::RisingPhoenix,
                                    SkinSkill::Timed(&SkinSkills::PhoenixRate, &SkinSkills::PhoenixDelay),
                                    ActiveRisingPhoenixSkill);

DESCRIBE(RisingPhoenix, SkillObject) {}

}  // namespace QProject
