/*
 * Drives a battle for the gun tests through the same entry points as the game's buttons and
 * screens. TakeGun equips, Hold also waits and removes chance, Stand and AimAt set up a target,
 * and Trigger and FireOnce shoot. Apart from Trigger and TakeGun, these let game time pass, so the
 * order of calls decides what a test sees. Begin instead works on a bare Session and brings it
 * into a campaign battle.
 */
#include "tests/guns/GunBattle.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/shots/FastCollider.h"
#include "core/loading/LoadingManager.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/sound/SoundSource.h"
#include "tools/FastPlay.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/effects/EffectSkillOnPart.h"

namespace QProject {

void GunBattle::TakeGun(int gunId) {
    constexpr int kPistol = 2, kRifle = 4;
    User().Inventory().set(gunId, 1);
    User().EquipedItems().set(0, gunId);
    // The second slot must hold a different gun, or changing guns would show nothing: gun 2 gets 4
    // beside it, any other gets 2. Both slots are filled before the gun is loaded from them.
    User().EquipedItems().set(1, gunId == kPistol ? kRifle : kPistol);
    QSystem::instance()->state.player->gun->LoadAndInitGunFirstSlot();
}

void GunBattle::Hold(int gunId) {
    TakeGun(gunId);
    Run(1.5f);
    // Set only once the gun has come up. A radius of 0 takes the spread away, and a chance below
    // zero can't be met by a roll.
    gun().maxRadius = gun().curRadius = 0;
    gun().fatalPercent = gun().baseFatalPercent = gun().originalFatalPercent = -1;
}

Handle<RovivuBase> GunBattle::Stand(const Vector3& place, double hitPoints, int zombieId) {
    const Handle<RovivuBase> zombie = Spawn(zombieId);
    Run(1);
    // The zombie gets a second to appear before it is stopped and moved. Body and head get the
    // full hit points as well, so neither gives out before the total.
    zombie->SetSlowMotion(0);
    zombie->object().setPosition(place);
    zombie->totalHP = zombie->curBodyHP = zombie->curHeadHP = hitPoints;
    zombie->SetCurTotalHP(hitPoints);
    Run(0.1f);
    return zombie;
}

void GunBattle::AimAt(const RovivuBase& zombie) {
    const Vector3 way = zombie.bodyPart->fastCollider->GetWorldCenter() - player()->object().position();
    player()->SetPlayerRotation(Quaternion::lookRotation(way));
    Run(0.5f);  // the view turns there
}

void GunBattle::Trigger(bool isPressed) {
    MainUIEvent::instance()->OnFireBtnPressEvent(isPressed, player());
}

bool GunBattle::FireOnce() {
    // Either sign will do: the gun's fire event has begun, or the damage shown on the screen
    // differs from this earlier value.
    const double before = MainUIEvent::instance()->dam;
    Trigger(true);
    const bool hasFired =
        RunUntil([&] { return gun().fireEventStarted || MainUIEvent::instance()->dam != before; }, 3);
    Trigger(false);
    Run(0.05f);
    return hasFired;
}

bool GunBattle::Begin(Session& session, int number) {
    constexpr int kMostFrames = 5000;
    // Runs frames until the condition holds, and passes the "touch to play" screen on the way,
    // which would otherwise wait for a finger. The last check counts a success in the final frame
    // too.
    const auto reach = [&](const std::function<bool()>& done) {
        for (int frame = 0; frame < kMostFrames && !done(); ++frame) {
            const Handle<LoadingManager> loading = LoadingManager::instance();
            if (loading && !loading->isReady() && loading->touchToPlay && loading->touchToPlay->isActive()) {
                loading->OnTouchToPlay();
                loading->IsReadyPlay2();
            }
            session.frame();
        }
        return done();
    };
    if (Gameplay::instance()) QSystem::instance()->SwitchState(GameState::GAME_STATE_LOADING_MAP);
    const auto isOnMap = [] {
        return QSystem::instance() && QSystem::instance()->gameCurState() == GameState::GAME_STATE_MAP &&
               !LoadingManager::instance()->CurrentLoading();
    };
    if (!reach(isOnMap)) return false;
    QSystem& system = *QSystem::instance();
    system.state.curBattleIDSelect = FastPlay::misID() = number;
    // Must be cleared before the switch: a flag left from an earlier battle would end the wait
    // below at once.
    system.state.isGameStarted = false;
    system.SetMissiontype(MissionType::Normal);
    system.SwitchState(GameState::GAME_STATE_LOADING_SENCE);
    return reach([&] { return system.state.isGameStarted; });
}

List<std::string> GunBattle::EffectsOut() {
    List<std::string> names;
    for (const char* pool : {"EffectPoolManager", "TrailEffect"}) {
        for (const Handle<SceneObject>& copy : Pool::named(pool)->copiesOut()) {
            if (copy && !copy->componentUpwards<EffectSkillOnPart>()) names.add(copy->name());
        }
    }
    return names;
}

int GunBattle::EndlessSounds() {
    int count = 0;
    for (const Handle<SoundSource>& sound : world().all<SoundSource>())
        count += sound->loops && sound->isPlaying();
    return count;
}

}  // namespace QProject
