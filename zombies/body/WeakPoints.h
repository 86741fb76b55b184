#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "zombies/body/RovivuPart.h"

namespace QProject {

/// Parts of a boss that take more damage, under one mark.
class WeakPoints {
public:
    virtual ~WeakPoints() = default;
    List<RovivuPart> weakPoints;
    float weakPointMulti = 2;

    bool HasWeak(RovivuPart part) const { return weakPoints.contains(part); }
    bool HasWeakPoint() const { return !weakPoints.empty(); }
    virtual void RecordDmg(RovivuPart /*part*/, double /*dmg*/) { UNBUILT("WeakPoints.RecordDmg"); }
    virtual void Update() { UNBUILT("WeakPoints.Update"); }  ///< the mark follows its part
};

/// Parts of a boss that break when they have taken enough, each with a mark of its own.
class WeakPointsV2 {
public:
    List<RovivuPart> _weakpointParts;
    bool IsActive = false;

    void RecordDmg(RovivuPart /*part*/, double /*dmg*/) { UNBUILT("WeakPointsV2.RecordDmg"); }
    void RecordAoeDmg(double /*dmg*/) { UNBUILT("WeakPointsV2.RecordAoeDmg"); }
    void UpdatePosition() { UNBUILT("WeakPointsV2.UpdatePosition"); }
    void Deactive(bool /*playBreakAnim*/) { UNBUILT("WeakPointsV2.Deactive"); }
};

}  // namespace QProject
