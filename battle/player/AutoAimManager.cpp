/*
 * Finds and locks targets for guns that aim by themselves, and times the shots of a held trigger.
 * UpdateAutoAim runs a search at intervals: it collects what can be aimed at, keeps what the line
 * of aim crosses, drops locks that no longer hold and then adds at most one new lock. listTarget
 * and the crosshair marks have to agree, so Release changes both. FiringData stands apart and only
 * counts the time between shots.
 */
#include "battle/player/AutoAimManager.h"

#include <algorithm>
#include <limits>

#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/AutoTargetCrosshair.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/ControlDynamicObject.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunTypes.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GUNID.h"
#include "core/definitions/QDefine.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Queries.h"
#include "engine/base/Log.h"
#include "engine/physics/Physics.h"
#include "skills/placed/CrystalItem.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/kinds/special/RovivuEgg.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/thrown/OBThrowByRovivu.h"

namespace QProject {

namespace {
constexpr float kLongMap = 250;  ///< what the aim reaches, in metres
}

// --- Reach ------------------------------------------------------------------------------------------------

AutoAimManager::AutoAimManager(const Handle<PlayerController>& player,
                               const List<Handle<AutoTargetCrosshair>>& autoTargetCrosshair)
    : player(player), autoTargetCrosshair(autoTargetCrosshair), lenghtTest(kLongMap) {}

Shared<UpgradeWeaponRecord> AutoAimManager::gunConfigCur() const {
    return player && player->gun ? player->gun->gunConfig : nullptr;
}

void AutoAimManager::UpdateTestLength(const Shared<UpgradeWeaponRecord>& record) {
    // Those that the last gun had locked: their marks would stay on the screen.
    for (const Handle<FastCollider>& target : List(listTarget)) Release(target);
    constexpr float kFarMap = 55, kShortMap = 45;
    constexpr int kReachOnFarMaps[] = {GUNID::FlameThrower, GUNID::SoundBreaker};  // on any map
    const bool isLimited = record && !std::ranges::count(kReachOnFarMaps, int(record->idItem));
    // The long-range map is asked first, so a limited gun gets 55 there whatever the other query
    // says. Without a record nothing is limited, and the length is 250 or 45.
    if (QSystem::instance()->IsPlayLongRangeMap() && isLimited) {
        lenghtTest = kFarMap;
    } else {
        lenghtTest = theme::Queries::IsPlayExtraLongMap() ? kLongMap : kShortMap;
    }
}

// --- Locked targets ---------------------------------------------------------------------------------------

void AutoAimManager::UpdateAutoAim() {
    constexpr float kSecondsBetweenSearches = 0.1f;
    const Shared<UpgradeWeaponRecord> gun = gunConfigCur();
    // Past this check the player and the gun exist, which the search relies on without asking
    // again.
    if (!gun || !QSystem::instance()->state.isGameStarted) return;
    if (gun->gunType != int(GunType::AutoAim) && gun->gunType != int(GunType::RocketLauncher)) return;
    myTime += TimeScaleManager::ScaleDeltaTime();
    if (myTime >= kSecondsBetweenSearches) {
        myTime = 0;
        Search(*gun);
    }
    // The marks follow their targets with each call, not just when a search runs.
    for (const Handle<AutoTargetCrosshair>& mark : autoTargetCrosshair) mark->UpdateTargetPosition();
}

void AutoAimManager::Search(const UpgradeWeaponRecord& gun) {
    constexpr float kBeforeEye = 2;
    const Vector3 forward = player->object().forward();
    // The line starts two metres before the camera, so a length of 45 ends 47 metres from the eye.
    const Vector3 start = player->mainCamera->object().position() + forward * kBeforeEye;
    FindCandidates();
    List<Handle<FastCollider>> crossed;
    for (const FastColliderHit& hit :
         QUtil::GetColForGun(start, start + forward * lenghtTest, candidates, gun.radiusCast)) {
        crossed.add(hit.collider);
    }
    // Comes before LockNearest, so that a place freed here can be filled in the same search.
    DropLostTargets(crossed);
    if (crossed.empty()) return VisibleAllTarget();
    LockNearest(crossed, gun);
}

void AutoAimManager::FindCandidates() {
    candidates.clear();
    weakPoints.clear();
    const SystemState& state = QSystem::instance()->state;
    const auto addWeakPoints = [&](RovivuBase& zombie) {
        weakPoints.addRange(zombie.GetWeakPointColliers());
    };
    if (state.zombilePool) {
        for (const Handle<RovivuBase>& zombie : state.zombilePool->zombiesSpawned) {
            if (!zombie || zombie->isDeadAlready || zombie->IsHide()) continue;
            // The second call is a fallback, made only if the first one reports false.
            if (!zombie->CheckAimableParts(candidates)) zombie->CheckAimablePart(candidates);
            for (const Handle<OBThrowByRovivu>& thrown : zombie->AimableThrowedObjects) {
                if (thrown && !thrown->isDead) candidates.add(thrown->fast);
            }
            addWeakPoints(*zombie);
        }
    }
    for (const Handle<OBThrowByRovivu>& thrown : OBThrowByRovivu::CurActivated()) {
        // A thrown object may already be in the list through the zombie that threw it, hence the
        // check for duplicates.
        if (thrown && !candidates.contains(thrown->fast)) candidates.add(thrown->fast);
    }
    if (const Handle<Gameplay> battle = Gameplay::instance()) {
        for (const Handle<RovivuEgg>& egg : battle->rovivuEggs) {
            if (egg && egg->IsHittable()) candidates.add(egg->FastCollider());
        }
    }
    if (const Handle<RovivuBase> boss = QSystem::instance()->boss()) addWeakPoints(*boss);
    for (const Handle<CrystalItem>& crystal : player->gun->crystalItems()) {
        if (const auto body = crystal->object().component<FastCollider>()) candidates.add(body);
    }
    // Weak points have to be candidates too, or the line of aim could never cross them. The
    // separate list stays, as LockNearest uses it to prefer them.
    candidates.addRange(weakPoints);
}

void AutoAimManager::DropLostTargets(const List<Handle<FastCollider>>& crossed) {
    // Handles whose object is gone have to leave first, because the loop below calls object() on
    // each one.
    const int gone = listTarget.removeWhere([](const Handle<FastCollider>& target) { return !target; });
    if (gone > 0) log::info("Removed a target whose object is gone");
    const List<Handle<FastCollider>> locked = listTarget;
    for (const Handle<FastCollider>& target : locked) {
        const SceneObject& object = target->object();
        const auto part = object.component<RovivuPartDetectOnHit>();
        const auto thrown = object.component<OBThrowByRovivu>();
        const auto thing = object.component<ControlDynamicObject>();
        const bool isOver = (part && part->rovivuBase && part->rovivuBase->isDead()) ||
                            (thrown && thrown->Destroyed()) || (thing && thing->Destroyed());
        if (isOver || !crossed.contains(target)) Release(target);
    }
}

void AutoAimManager::Release(const Handle<FastCollider>& target) {
    for (const Handle<AutoTargetCrosshair>& mark : autoTargetCrosshair) mark->DisableTarget(target);
    listTarget.remove(target);
}

// The angle is measured from the middle of the view to either side, so 10 covers a cone 20 degrees
// wide. The ray ends at the part, so walls behind it don't count.
bool AutoAimManager::IsInView(const FastCollider& part, float angle) const {
    const SceneObject& eye = player->mainCamera->object();
    const Vector3 way = part.GetWorldCenter() - eye.position();
    return engine::angle(eye.forward(), way) <= angle &&
           !physics().ray(eye.position(), way, way.length(), QDefine::WallLayerMask);
}

void AutoAimManager::LockNearest(const List<Handle<FastCollider>>& crossed, const UpgradeWeaponRecord& gun) {
    Handle<FastCollider> nearest;
    float best = std::numeric_limits<float>::max();
    for (const Handle<FastCollider>& collider : crossed) {
        const auto part = collider->object().component<RovivuPartDetectOnHit>();
        // Candidates without this component, whatever else was crossed, are never locked.
        if (!part) continue;
        const Handle<RovivuBase>& zombie = part->rovivuBase;
        if (zombie && (zombie->isDead() || !zombie->CheckAimablePart(part))) continue;
        if (!IsInView(*collider, gun.angle)) {
            // This also ends an existing lock when the part has left the cone or gone behind a
            // wall.
            Release(collider);
            continue;
        }
        if (listTarget.contains(collider)) continue;
        // A weak point counts as distance 0 and so beats a nearer ordinary part: one 30 metres
        // away wins over an arm at 12. On a tie the later one in the list wins.
        const float away = weakPoints.contains(collider) ? 0
                                                         : distance(collider->GetWorldCenter(),
                                                                    player->mainCamera->object().position());
        if (away > best) continue;
        best = away;
        nearest = collider;
    }
    // The gun's bulletCount caps the locks. With 4 and searches at least 0.1 seconds apart, the
    // last lock comes 0.3 seconds or more after the first.
    if (!nearest || listTarget.size() >= gun.bulletCount) return;
    listTarget.add(nearest);
    for (const Handle<AutoTargetCrosshair>& mark : autoTargetCrosshair) {
        if (!mark->isFree()) continue;
        // The index is the target's place in listTarget, starting with 0 for the first lock.
        mark->SetTarget(nearest, listTarget.size() - 1);
        return;
    }
}

void AutoAimManager::VisibleAllTarget() {
    for (const Handle<AutoTargetCrosshair>& mark : autoTargetCrosshair) mark->Visible();
}

// Empties the lists only; unlike Release, it doesn't tell the marks.
void AutoAimManager::Clear() {
    listTarget.clear();
    candidates.clear();
    weakPoints.clear();
}

// --- Time between shots -----------------------------------------------------------------------------------

void FiringData::UpdateCountFireRate(const Handle<PlayerController>& player) {
    if (IsEnd()) return;
    countFireRate += TimeScaleManager::ScaleDeltaTime();
    // fireRate is in milliseconds: 150 gives 0.15 seconds.
    const float interval = float(player->gun->fireRate) / 1000;
    if (countFireRate < interval) return;
    SetEnd();
    // Keeps the excess, so a long frame doesn't lose time: 0.17 counted against 0.15 leaves 0.02.
    // Reset sets it to 0.
    countFireRate -= interval;
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    // Only the main player with the button still held fires again from here; for the others the
    // state is just set to End.
    if (!hud || !hud->pressed || !player->IsMain()) return;
    isFireBtnPressed = true;
    hud->SimulateFireButtonFressed(true, player);
}

}  // namespace QProject
