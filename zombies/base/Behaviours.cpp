/*
 * Runs a zombie's scripted behaviours one after another. SetAction stores their ids,
 * ApplyNextBehavior takes the next one off the list and starts it, and UpdateChangeBehavior moves
 * on when a trigger is met. An empty listActionId while a behaviour runs means that it is the last
 * one: triggers no longer end it, and its end action may apply.
 */
#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "battle/scene/objects/Victim.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigRovivuBehavior.h"
#include "core/TimeScaleManager.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/math/Vector2.h"
#include "zombies/RovivuBase.h"

namespace QProject {

namespace {

/// "12;x;15" holds 12 and 15.
List<int> ParseIds(std::string_view text) {
    List<int> ids;
    for (const std::string& piece : split(text, ';', EmptyPieces::Drop)) {
        if (int id = 0; tryParse(piece, id)) ids.add(id);
    }
    return ids;
}

Shared<ConfigRovivuTargetPosRecord> PlaceNamed(std::string_view name) {
    return ConfigManager::instance().configRovivuTargetPos()->GetRecordByName(name);
}

Vector3 PositionOf(const ConfigRovivuTargetPosRecord& place) {
    return {place.PosX, place.PosY, place.PosZ};
}

}  // namespace

void RovivuBase::SetAction(const std::string& strAction) {
    curBehavior = RovivuBehavior::None;
    curTriggerId.clear();
    loopPos.clear();
    timemovetonextpos = timeStartBehavior = 0;
    hearShotCount = behitCount = 0;
    curVictim = nullptr;
    hasEscape = false;
    // This only stores the list; nothing starts until ApplyNextBehavior is called. "0" has to be
    // caught here, since ParseIds would read it as a behaviour with id 0.
    listActionId = strAction == "0" ? List<int>() : ParseIds(strAction);
}

void RovivuBase::ApplyNextBehavior() {
    // A teleport is over at once and an id without a record is passed over, so both lead on to the
    // next id. If 12 is a teleport in "12;15", one call carries it out and starts 15. Other
    // behaviours return and wait for a trigger.
    while (!listActionId.empty()) {
        const int id = listActionId.first();
        listActionId.removeAt(0);
        timeStartBehavior = TimeScaleManager::ScaledTime();
        hearShotCount = behitCount = 0;
        curVictim = nullptr;
        curBehaviorDetail = ConfigManager::instance().configRovivuBehavior()->GetRecordById(id);
        if (!curBehaviorDetail) continue;
        Happening::Tell(HappeningKind::Script, "behaviour");
        curBehavior = RovivuBehavior(curBehaviorDetail->Behavior);
        curTriggerId = ParseIds(curBehaviorDetail->ChangeBehaviorTrigger);
        if (curBehavior == RovivuBehavior::Attack) return BeginAttack(curBehaviorDetail->Target);
        if (curBehavior == RovivuBehavior::Move) return BeginMove(curBehaviorDetail->Target);
        if (curBehavior != RovivuBehavior::Teleport) return;
        BeginTeleport(curBehaviorDetail->Target);  // takes no time
    }
    curBehavior = RovivuBehavior::None;
}

void RovivuBase::BeginTeleport(std::string_view place) {
    const Shared<ConfigRovivuTargetPosRecord> target = PlaceNamed(place);
    if (!target) return;
    // Picks a random point in a level circle around the place: the circle's y becomes z, and the
    // height comes from the table.
    const Vector2 offset = gameRandom().insideUnitCircle() * target->Radius;
    Teleport(PositionOf(*target) + Vector3{offset.x, 0, offset.y});
    Idle();
}

void RovivuBase::BeginAttack(std::string_view victim) {
    GoToVictim(victim);
    ChangeDestination();
    Idle();
}

/// Without somebody of that name it goes for its own target.
void RovivuBase::GoToVictim(std::string_view name) {
    const Handle<Gameplay> battle = Gameplay::instance();
    curVictim = battle ? battle->FindVictim(name) : nullptr;
    if (!curVictim) return RefreshNavigationDest();
    // The position is read once, so CurTargetPos does not follow a victim that moves afterwards.
    CurTargetPos = curVictim->object().position();
    curTargetPosRadius = curVictim->Radius;
}

void RovivuBase::BeginMove(std::string_view target) {
    loopPos.clear();
    if (target == "Player") {
        RefreshNavigationDest();
    } else if (target == "NPC") {
        GoToVictim(target);
    } else {
        for (const std::string& name : split(target, '|', EmptyPieces::Drop)) {
            // Unknown names are dropped here because GoToNextPlace uses the record without a
            // check.
            if (PlaceNamed(name)) loopPos.add(name);
        }
        // "A|B" heads for A and leaves B, A in the list, so MoveNextPos leads to B, then to A
        // again. If no name is known, the target stays as it was.
        if (!loopPos.empty()) GoToNextPlace();
        if (loopPos.size() == 1) loopPos.clear();  // it stays there
    }
    // A Param of 0 or less leaves the speed alone.
    if (curBehaviorDetail->Param > 0) {
        SetOriginalSpeed(curBehaviorDetail->Param);
        SetMoveSpeed(originalSpeed);
    }
    ChangeDestination();
    Idle();
}

// Moves the first name to the end, which makes the list a loop. It must not be empty.
void RovivuBase::GoToNextPlace() {
    const std::string name = loopPos.first();
    loopPos.removeAt(0);
    loopPos.add(name);
    const Shared<ConfigRovivuTargetPosRecord> place = PlaceNamed(name);
    CurTargetPos = PositionOf(*place);
    curTargetPosRadius = place->Radius;
}

void RovivuBase::MoveNextPos() {
    GoToNextPlace();
    ChangeDestination();
    Idle();
}

// --- What ends a behaviour --------------------------------------------------------------------------------

std::optional<float> RovivuBase::TriggerParam(TriggerBehavior condition) const {
    for (int id : curTriggerId) {
        const auto trigger = ConfigManager::instance().configBehaviorTrigger()->GetRecordById(id);
        // The first trigger with this condition wins, and ids without a record are skipped.
        if (trigger && trigger->Condition == int(condition)) return trigger->Param;
    }
    return std::nullopt;
}

bool RovivuBase::HaveBehaviorTrigger(TriggerBehavior condition) const {
    return TriggerParam(condition).has_value();
}

// Gives 0 for a missing trigger as well as for a Param of 0; HaveBehaviorTrigger tells the two
// apart.
float RovivuBase::GetConditionParam(TriggerBehavior condition) const {
    return TriggerParam(condition).value_or(0);
}

void RovivuBase::UpdateChangeBehavior() {
    const auto isReached = [this](TriggerBehavior condition, auto test) {
        // With nothing left to follow, no test is met, so the last behaviour is not replaced by
        // None.
        const std::optional<float> param = listActionId.empty() ? std::nullopt : TriggerParam(condition);
        return param && test(*param);
    };
    if (isReached(TriggerBehavior::Time,
                  [&](float time) { return TimeScaleManager::ScaledTime() >= timeStartBehavior + time; })) {
        ApplyNextBehavior();
    }
    // If the time test has just changed the behaviour, this one already uses the new triggers and
    // the hit count reset to 0. One call can therefore advance by more than one behaviour.
    if (isReached(TriggerBehavior::Behit, [&](float hits) { return hits <= float(behitCount); })) {
        ApplyNextBehavior();
    }
    // 60 of 200 HP makes 30 percent, which meets a trigger of 50.
    if (isReached(TriggerBehavior::HPRovivu,
                  [&](float percent) { return _curTotalHP * 100 / totalHP <= percent; })) {
        ApplyNextBehavior();
    }
}

void RovivuBase::EndActionEffect() {
    if (!curBehaviorDetail || !listActionId.empty() || hasEscape) return;
    const EndAction end = EndAction(curBehaviorDetail->EndAction);
    if (end == EndAction::None) return;
    // Set before Despawn, so a further call returns at the top and the battle is told of an escape
    // only once.
    hasEscape = true;
    const Handle<Gameplay> battle = Gameplay::instance();
    if (end == EndAction::Escape && battle) battle->RovivuEscape();
    Despawn(true);
}

bool RovivuBase::IsEscaping() const {
    // The test for None comes first because the other values are set only after a record was
    // found, so curBehaviorDetail can then be read.
    return curBehavior != RovivuBehavior::None && listActionId.empty() &&
           EndAction(curBehaviorDetail->EndAction) == EndAction::Escape;
}

}  // namespace QProject
