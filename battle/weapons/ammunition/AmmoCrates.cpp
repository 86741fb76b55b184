/*
 * Counts zombie deaths while enabled and turns every killsForOne-th into a crate. Deliver lets the
 * crate lie, flies it to the player and then has Load put a random kind into the gun in hand. From
 * there the gun keeps the time, and frame reads it back to show the seconds left.
 */
#include "battle/weapons/ammunition/AmmoCrates.h"

#include <algorithm>
#include <cmath>

#include "battle/gameplay/Happening.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/ammunition/SpecialBulletData.h"
#include "config/ConfigManager.h"
#include "config/weapons/ConfigSpecialBullet.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuDeadEvent.h"

namespace QProject {

void AmmoCrates::enabled() {
    QSystem::Events().AddEventHandler<&AmmoCrates::OnRovivuDead>(this);
}

void AmmoCrates::disabled() {
    QSystem::Events().RemoveEventHandler<&AmmoCrates::OnRovivuDead>(this);
}

void AmmoCrates::OnRovivuDead(const RovivuDeadEvent& event) {
    const Handle<QSystem> system = QSystem::instance();
    const bool hasCrates = system->missiontype() == MissionType::Normal &&
                           system->userData.HighestMissionWonId() >= missionsBefore;
    // The order of the tests matters: a death counts only if the mission has crates and the event
    // names a zombie. With 25, kills 25, 50 and 75 each bring one, so killsForOne must not be 0.
    if (!hasCrates || !event.RovivuBase || ++kills % killsForOne != 0) return;
    start(Deliver(event.RovivuBase->object().position()));
}

Routine AmmoCrates::Deliver(Vector3 from) {
    constexpr float kLies = 0.8f, kFlies = 0.7f;  // seconds
    constexpr float kBelowEyes = 0.5f, kAhead = 0.6f;
    const Handle<SceneObject> box = world().copy(crate, from, {});
    co_await seconds(kLies);
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && box) {
        const SceneObject& eyes = player->object();
        // The goal is worked out once, as the flight begins, so the crate does not follow a player
        // who moves on meanwhile.
        tweenPosition(box, eyes.position() + eyes.forward() * kAhead - Vector3::up() * kBelowEyes, kFlies);
        co_await seconds(kFlies);
    }
    if (box) destroy(box);
    // The battle may have ended during the waits, so this is asked at the last moment.
    if (!QSystem::instance()->IsGameEnd()) Load(gameRandom().below(kinds.size()));
}

/// Better crates come as the campaign goes on.
void AmmoCrates::Load(int kind) {
    constexpr int kMissionsForLevel = 20, kBestLevel = 3;
    const Handle<QSystem> system = QSystem::instance();
    const Handle<PlayerController> player = system->state.player;
    // Missions 0 to 19 give level 1, 20 to 39 level 2, and from 40 on it stays at 3.
    const int level = std::min(1 + system->userData.HighestMissionWonId() / kMissionsForLevel, kBestLevel);
    // Kinds count from 0 but the rows' types from 1, so kind 0 looks for type 1. Without a
    // matching row nothing is loaded.
    const Shared<AmmoCrateRecord> row = Tables().configAmmoCrate()->FirstWhere(
        [&](const AmmoCrateRecord& one) { return one.type == kind + 1 && one.level == level; });
    if (!player || !player->gun || !row || player->AlreadyDead()) return;
    GunController& gun = *player->gun;
    gun.SetupSepecialAmmo(*row, kinds[kind]->fxList, kinds[kind]->zbSkinMat);
    gun.specialBullet.SetActive(true);
    name = row->name;
    SoundManager::PlayAudio2D(EffectID::ExplosiveBullet_Spawn);
    Happening::Tell(HappeningKind::Crate, enumName(SpecialBulletType(row->type)));
}

void AmmoCrates::frame() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const float left = player && player->gun ? player->gun->specialBulletTime : 0;
    // Rounding up shows 12.3 seconds as 13 and keeps the notice until the time has fully run out.
    const int seconds = int(std::ceil(std::max(left, 0.0f)));
    if (seconds == shown) return;
    shown = seconds;
    notice->setActive(seconds > 0);
    text->setText(format("{0}  {1}", name, seconds));
}

DESCRIBE(AmmoCrates, Component) {
    FIELDS(missionsBefore, killsForOne, crate, kinds, notice, text);
}

}  // namespace QProject
