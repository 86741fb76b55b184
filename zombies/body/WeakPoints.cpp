/*
 * Keeps the damage that a boss's weak parts have taken and shows it in one of two ways. The first
 * class adds up totals and puts a single mark on one weak part. The second opens a set of parts,
 * can take a pooled marker for each, and turns recorded damage into a crack, a colour or a break.
 * Its handlers run in the middle of a record and may close the set, so the recording code copies
 * what it still needs.
 */
#include "zombies/body/WeakPoints.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "core/CDebug.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/drawing/Camera.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/WeakpointUI.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

void PlaceMarkOn(SceneObject& mark, const Handle<RovivuPartDetectOnHit>& part) {
    if (!part || !part->fastCollider || part->fastCollider->colliderNodes.empty()) return;
    mark.setPosition(part->fastCollider->colliderNodes.first().GetWorldCenter());
}

}  // namespace

// --- Under one mark ---------------------------------------------------------------------------------------

void WeakPoints::SetWeakPoints(float mul, const List<RovivuPart>& parts) {
    // The totals start over, but `hit` stays; Update looks for another when its part is no longer
    // weak.
    totalDmgOnpart.clear();
    weakPoints = parts;
    weakPointMulti = mul;
}

void WeakPoints::SetDisplay(const Handle<SceneObject>& mark, const Handle<RovivuBase>& owner) {
    weakpoint_indicator = mark;
    rovivu = owner;
}

void WeakPoints::RecordDmg(RovivuPart part, double dmg) {
    // Adds the damage as given: weakPointMulti isn't applied here, and parts outside the list get
    // a total too.
    const double total = totalDmgOnpart.set(part, totalDmgOnpart.get(part, 0) + dmg);
    if (WeakpointReceiveDmgHandler) WeakpointReceiveDmgHandler(part, total);
}

void WeakPoints::Update() {
    if (!rovivu || !weakpoint_indicator) return;
    weakpoint_indicator->setActive(HasWeakPoint());
    if (!HasWeakPoint()) return;
    if (!hit || !HasWeak(hit->part)) {
        const auto parts = rovivu->object().componentsBelow<RovivuPartDetectOnHit>();
        const auto* weak = parts.find([this](const auto& one) { return HasWeak(one->part); });
        hit = weak ? *weak : nullptr;
    }
    if (!hit) return;
    if (dynamic_position) PlaceMarkOn(*weakpoint_indicator, hit);
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (player && player->mainCamera) weakpoint_indicator->setForward(player->mainCamera->object().forward());
}

// --- With a marker each -----------------------------------------------------------------------------------

void WeakPointsV2::SetWeakPointsV2(double maxHp, bool showUI, const List<RovivuPart>& parts) {
    SetWeakPoints(WeakpointUI::kForEver, WeakpointUI::kForEver, 1, maxHp, showUI, parts);
}

void WeakPointsV2::SetWeakPoints(float effectDuration, float actualDuration, float mul, double maxHp,
                                 bool showUi, const List<RovivuPart>& parts) {
    // An open set isn't replaced; Deactive has to come first, or the new parts are ignored.
    if (IsActive) return;
    IsActive = true;
    _weakpointDmgMul = mul;
    _maxHp = maxHp;
    // With HpSection 3, a maxHp of 300 gives stages of 100.
    _sectionHp = maxHp / HpSection;
    Clear();
    _weakpointParts = parts;
    for (const RovivuPart part : parts) {
        _partHit.set(part, _targetRovivu->GetPart(part));
        if (!showUi) continue;
        const Handle<Pool> pool = QSystem::instance()->RovivuPool()->Pool;
        const Handle<SceneObject> copy = QUtil::PoolSpawn(pool, _baseUI->object(), Vector3());
        copy->setLocalScale(Vector3::one() * _scale);
        const Handle<WeakpointUI> marker = _weakpointUI.set(part, copy->component<WeakpointUI>());
        marker->Init(effectDuration, actualDuration, _targetRovivu, part, pool);
        marker->SetState(WeakpointUI::State::Green);
    }
}

void WeakPointsV2::Deactive(bool playBreakAnim) {
    IsActive = false;
    // Markers are reached through the part list, so Clear comes last. WeakpointBreakHandler isn't
    // called for breaks made here.
    for (const RovivuPart part : _weakpointParts) {
        if (const Handle<WeakpointUI> marker = LiveMarker(part))
            playBreakAnim ? marker->Break() : marker->Disappear();
    }
    Clear();
}

// Lets go of the markers without ending them, and leaves IsActive as it is.
void WeakPointsV2::Clear() {
    _weakpointParts.clear();
    _partHit.clear();
    _weakpointUI.clear();
    _dmgRecord.clear();
}

/// A marker that has gone back to its pool may be marking something else by now.
Handle<WeakpointUI> WeakPointsV2::LiveMarker(RovivuPart part) const {
    const Handle<WeakpointUI> marker = _weakpointUI.get(part, nullptr);
    return marker && marker->Marks(_targetRovivu, part) ? marker : nullptr;
}

double WeakPointsV2::AddToRecord(RovivuPart part, double dmg) {
    return _dmgRecord.set(part, _dmgRecord.get(part, 0) + dmg);
}

void WeakPointsV2::RecordDmg(RovivuPart part, double dmg) {
    if (!IsActive) return;
    // The total is kept here because a handler called from CalcStateUI may clear the records
    // before the last line reports it.
    const double record = AddToRecord(part, dmg);
    CalcStateUI(part);
    if (WeakpointReceiveDmgHandler) WeakpointReceiveDmgHandler(part, record);
}

void WeakPointsV2::RecordAoeDmg(double dmg) {
    // A copy, since a handler may close the set and empty the list. Damage of 90 on three parts
    // gives 30 each, and the divisor stays 3 throughout.
    const List<RovivuPart> parts = _weakpointParts;
    for (const RovivuPart part : parts) RecordDmg(part, dmg / parts.size());
}

void WeakPointsV2::CalcStateUI(RovivuPart part) {
    if (const Handle<WeakpointUI> marker = LiveMarker(part)) {
        const double record = _dmgRecord.get(part, 0);
        CDebug::LogY(format("CalcStateUI _dmgRecord[part]: {0} _maxHp:{1} ratio: {2}", record, _maxHp,
                            record / _maxHp));
        // Damage equal to _maxHp doesn't break the part yet; it takes more than that.
        record > _maxHp ? ForceBreak(part) : ShowDamage(*marker, record);
    }
    // Asked after the break, as a broken marker stops being live at once.
    if (std::ranges::any_of(_weakpointParts, [this](RovivuPart one) { return bool(LiveMarker(one)); }))
        return;
    if (AllWeakpointBreakHandler) AllWeakpointBreakHandler();
    log::warning("Boss Rocky: All Weak Point Break");
}

void WeakPointsV2::ShowDamage(WeakpointUI& marker, double record) const {
    // Stages count from 1: with sections of 100, a record of 200 gives 3 and 300 gives 4, the full
    // crack.
    const int index = (_sectionHp > 0 ? toInt(record / _sectionHp) : 0) + 1;
    CDebug::LogY(format(" _dmgRecord[part] {0}  index: {1} _sectionHp {2} _maxHp {3}", record, index,
                        _sectionHp, _maxHp));
    marker.SetBreak(index);
    marker.SetStartColor(_maxHp > 0 ? float(record / _maxHp) : 0);
}

void WeakPointsV2::UpdateHPOnly(RovivuPart part, double dmg) {
    const Handle<WeakpointUI> marker = LiveMarker(part);
    if (!marker) return;
    // A record beyond _maxHp is stored but not shown; the marker stays until a later CalcStateUI
    // breaks it.
    if (const double record = AddToRecord(part, dmg); record <= _maxHp) ShowDamage(*marker, record);
}

void WeakPointsV2::ForceBreak(RovivuPart part) {
    const Handle<WeakpointUI> marker = LiveMarker(part);
    if (!marker) return;
    // Breaking ends the marker first, so a second call returns above and the handler hears of this
    // marker once.
    marker->Break();
    if (WeakpointBreakHandler) WeakpointBreakHandler(part);
}

void WeakPointsV2::UpdatePosition() {
    for (const auto& [part, collider] : _partHit) {
        if (const Handle<WeakpointUI> marker = LiveMarker(part)) PlaceMarkOn(marker->object(), collider);
    }
}

}  // namespace QProject
