#pragma once

#include <array>
#include <bit>
#include <vector>

#include "engine/object/Layers.h"
#include "engine/physics/BoxTree.h"

namespace engine {

class Collider;
class SceneObject;

/// All colliders that can be met, at their present places. Moves and changes are only noted when they happen;
/// `update` takes them in before the next question.
///
/// Each layer has a tree of its own: who looks for walls doesn't search through a crowd.
class ColliderTree {
public:
    void add(Collider& collider);
    void remove(Collider& collider);
    void noteChange(Collider& collider);
    void update();
    void keepInShape();  ///< to be called now and then

    /// Calls `visit(Collider&)` for each whose box may touch the given one.
    template <class Visit>
    void overlapping(const Bounds& box, LayerMask layers, Visit&& visit) const {
        for (LayerMask left = layers & used_; left != 0; left &= left - 1) {
            treeOf(left).overlapping(box, [&](void* thing) { visit(*static_cast<Collider*>(thing)); });
        }
    }
    /// The same for a ray of half-thickness `reach`. `visit` answers how far along the ray colliders are
    /// still of interest.
    template <class Visit>
    void along(Ray ray, const Vector3& reach, LayerMask layers, Visit&& visit) const {
        for (LayerMask left = layers & used_; left != 0; left &= left - 1) {
            float longest = ray.length;
            treeOf(left).along(ray, reach,
                               [&](void* thing) { return longest = visit(*static_cast<Collider*>(thing)); });
            ray.length = longest;
        }
    }
    const std::vector<Collider*>& triggers() const { return triggers_; }  ///< by creation number

private:
    void place(Collider& collider);
    void leaveTree(Collider& collider);
    void listTrigger(Collider& collider, bool listed);

    /// The tree of the lowest layer in the mask.
    const BoxTree& treeOf(LayerMask layers) const { return trees_[std::size_t(std::countr_zero(layers))]; }
    BoxTree& treeOf(LayerMask layers) { return trees_[std::size_t(std::countr_zero(layers))]; }

    std::array<BoxTree, 32> trees_;  ///< by layer
    LayerMask used_ = 0;             ///< layers that ever had a collider
    std::vector<Collider*> triggers_;
    std::vector<Collider*> changed_;
};

}  // namespace engine
