#pragma once

#include "zombies/RovivuBase.h"

namespace QProject {

/// A few things that a boss throws one after the other, and again and again.
class Missiles {
public:
    List<Handle<SceneObject>> things;  ///< active in the hand and in their flight
    int next = 0;
    bool isInHand = false;

    void Make(std::string_view path, int count);  ///< in place of those that it had
    void TakeInHand(RovivuBase& boss, const Handle<SceneObject>& hand, double hitPoints);
    void Throw(RovivuBase& boss);  ///< at its target, with its damage
    void BreakHeld();
    void BreakAll();
    void SetSpeed(float speed);
    void AddColliders(List<Handle<FastCollider>>& colliders) const;  ///< of the active ones
    void Destroy();
};

}  // namespace QProject
