/*
 * Finds zombies that are stuck out of sight and takes them out of the battle. Every ten seconds of
 * scaled time UpdateCheckStuck asks whether ground hides both head and body from the main camera
 * and whether the zombie has hardly moved since the last check. A stuck one is reported once, and
 * killed unless it is a boss.
 */
#include "battle/Gameplay.h"
#include "battle/player/PlayerController.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/physics/Physics.h"
#include "flow/battle/BattleReport.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingRecords.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

constexpr float kInterval = 10;       // seconds between two checks
constexpr float kStandsStill = 0.2f;  // metres in that time

bool IsHidden(const Vector3& eye, const Handle<RovivuPartDetectOnHit>& part) {
    // Only ground hides a part; a fence in between doesn't count.
    return physics().line(eye, part->object().position(), maskOf({kLayerGround})).has_value();
}

}  // namespace

/// One that nobody can reach would hold its wave for ever.
void RovivuBase::UpdateCheckStuck() {
    if (isStuckCheckDone || QSystem::instance()->IsGameEnd() || isDead()) return;
    counterCheckStuck -= TimeScaleManager::ScaleDeltaTime();
    if (counterCheckStuck > 0) return;
    counterCheckStuck = kInterval;
    if (!CheckStuck()) return;

    // Ends the checks for good, so a boss, which lives on, isn't reported again.
    isStuckCheckDone = true;
    AppsflyerEventTracking::TrackStuckRovivu(BattleReport::Gather(),
                                             {rovivuConfig->rovivuId, index, object().position()});
    if (!IsBoss()) DeadImmediately();
}

bool RovivuBase::CheckStuck() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const Handle<RovivuPartDetectOnHit> head = GetPart(RovivuPart::Head);
    bool isStuck = false;
    if (head && player && player->mainCamera) {
        const Vector3 eye = player->mainCamera->object().position();
        Handle<RovivuPartDetectOnHit> body = GetPart(RovivuPart::BodyUpper);
        if (!body) body = GetPart(RovivuPart::BodyBelow);
        // With neither body part there is no verdict, and the zombie counts as free.
        isStuck = body && IsHidden(eye, head) && IsHidden(eye, body) && CheckStuckPosition();
    }
    // Stored at each check, seen or not, and only after the comparison; stored earlier, the
    // distance would always be zero.
    cacheCheckStuck = object().position();
    return isStuck;
}

bool RovivuBase::CheckStuckPosition() {
    return distance(object().position(), cacheCheckStuck) <= kStandsStill;
}

}  // namespace QProject
