#pragma once

#include "core/Game.h"
#include "engine/object/SceneObject.h"

namespace QProject {

class OBThrowByRovivu;
class RovivuBase;

/// Second base of the kinds that throw poison from a small stock, one flask after the other. The kind
/// describes `PoisonPos` and `PoisonsObj` among its own fields.
class ThrownStock {
public:
    Handle<SceneObject> PoisonPos;             ///< the hand or mouth
    List<Handle<OBThrowByRovivu>> PoisonsObj;  ///< part of the kind's template
    int IndexPoison = 0;                       ///< the one in use

    /// Arms the next one in the hand, with one hit point.
    void HoldPoison(RovivuBase& thrower);
    /// At the thrower's obstacle or target: it lands a little short of that, `lift` metres higher. With an
    /// empty hand nothing flies.
    void ThrowPoison(RovivuBase& thrower, float lift);
    void DropPoison();       ///< the one in the hand
    void HideAllPoisions();  ///< those in flight, too

protected:
    ~ThrownStock() = default;

private:
    Handle<OBThrowByRovivu> Poison() const;
    void NextPoison() { IndexPoison = (IndexPoison + 1) % PoisonsObj.size(); }
};

}  // namespace QProject
