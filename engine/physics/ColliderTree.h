#pragma once

#include <vector>

#include "engine/physics/BoxTree.h"

namespace engine {

class Collider;
class SceneObject;

/// All colliders that can be met, at their present places. Moves and changes are only noted when they happen;
/// `update` takes them in before the next question.
class ColliderTree {
public:
    void add(Collider& collider);
    void remove(Collider& collider);
    void noteChange(Collider& collider);
    void update();
    void keepInShape();  ///< to be called now and then

    const BoxTree& boxes() const { return boxes_; }                       ///< the things in it are colliders
    const std::vector<Collider*>& triggers() const { return triggers_; }  ///< by creation number

private:
    void place(Collider& collider);
    void leaveTree(Collider& collider);
    void listTrigger(Collider& collider, bool listed);

    BoxTree boxes_;
    std::vector<Collider*> triggers_;
    std::vector<Collider*> changed_;
};

}  // namespace engine
