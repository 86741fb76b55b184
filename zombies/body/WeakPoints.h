#pragma once

#include <functional>

#include "core/Game.h"
#include "zombies/body/RovivuPart.h"

namespace engine {
class SceneObject;
}

namespace QProject {

class RovivuBase;
class RovivuPartDetectOnHit;
class WeakpointUI;

/// Parts of a boss that take more damage, under one mark.
class WeakPoints {
public:
    virtual ~WeakPoints() = default;

    List<RovivuPart> weakPoints;
    float weakPointMulti = 2;      ///< for the kinds, on what they record
    bool dynamic_position = true;  ///< the mark follows its part
    Handle<SceneObject> weakpoint_indicator;
    Handle<RovivuPartDetectOnHit> hit;  ///< the marked part
    Handle<RovivuBase> rovivu;
    OrderedMap<RovivuPart, double> totalDmgOnpart;
    std::function<void(RovivuPart, double total)> WeakpointReceiveDmgHandler;

    void SetWeakPoints(float mul, const List<RovivuPart>& parts);
    void SetDisplay(const Handle<SceneObject>& mark, const Handle<RovivuBase>& owner);
    bool HasWeak(RovivuPart part) const { return weakPoints.contains(part); }
    bool HasWeakPoint() const { return !weakPoints.empty(); }
    const List<RovivuPart>& GetWeakPoints() const { return weakPoints; }
    RovivuPart GetWeakPart() const { return HasWeakPoint() ? weakPoints.first() : RovivuPart::None; }
    Handle<RovivuPartDetectOnHit> GetWeakHitPart() const { return hit; }
    void RecordDmg(RovivuPart part, double dmg);
    virtual void Update();  ///< places the mark
};

/// Parts of a boss that break when they have taken enough, each with a marker of its own. A set is opened by
/// `SetWeakPoints` and closed by `Deactive`; its handlers may close it.
class WeakPointsV2 {
public:
    static constexpr int HpSection = 3;  ///< stages of the crack

    WeakPointsV2(const Handle<RovivuBase>& targetZb, const Handle<WeakpointUI>& baseUI, float scale)
        : _targetRovivu(targetZb), _baseUI(baseUI), _scale(scale) {}

    List<RovivuPart> _weakpointParts;
    float _weakpointDmgMul = 1;
    bool IsActive = false;  ///< open
    std::function<void(RovivuPart, double total)> WeakpointReceiveDmgHandler;
    std::function<void(RovivuPart)> WeakpointBreakHandler;
    std::function<void()> AllWeakpointBreakHandler;  ///< at every record that finds no live marker

    /// Nothing while it is open. The markers run through their colours in `effectDuration` seconds and leave
    /// after `actualDuration`; in the short forms they stay, and show the damage.
    void SetWeakPoints(float effectDuration, float actualDuration, float mul, double maxHp, bool showUi,
                       const List<RovivuPart>& parts);
    void SetWeakPoints(double maxHp, const List<RovivuPart>& parts) { SetWeakPointsV2(maxHp, true, parts); }
    void SetWeakPointsV2(double maxHp, bool showUI, const List<RovivuPart>& parts);
    void Deactive(bool playBreakAnim);
    void Clear();

    bool HasWeak(RovivuPart part) const { return _weakpointParts.contains(part); }
    bool HasWeakPoint() const { return !_weakpointParts.empty(); }
    const List<RovivuPart>& GetWeakPoints() const { return _weakpointParts; }
    RovivuPart GetWeakPart() const { return HasWeakPoint() ? _weakpointParts.first() : RovivuPart::None; }
    bool IsBroken(RovivuPart part) const { return _dmgRecord.get(part, 0) > _maxHp; }
    Handle<WeakpointUI> LiveMarker(RovivuPart part) const;  ///< none once it is broken or gone

    void RecordDmg(RovivuPart part, double dmg);
    void RecordAoeDmg(double dmg);  ///< shared among the weak parts
    void CalcStateUI(RovivuPart part);
    void UpdateHPOnly(RovivuPart part, double dmg);  ///< breaks nothing and tells nobody
    void ForceBreak(RovivuPart part);
    void UpdatePosition();

private:
    double AddToRecord(RovivuPart part, double dmg);
    void ShowDamage(WeakpointUI& marker, double record) const;

    Handle<RovivuBase> _targetRovivu;
    Handle<WeakpointUI> _baseUI;  ///< of the markers' template
    float _scale;                 ///< of the markers
    OrderedMap<RovivuPart, Handle<RovivuPartDetectOnHit>> _partHit;
    OrderedMap<RovivuPart, double> _dmgRecord;
    OrderedMap<RovivuPart, Handle<WeakpointUI>> _weakpointUI;
    double _maxHp = 0, _sectionHp = 0;  ///< what a part withstands, and a stage of it
};

}  // namespace QProject
