/*
 * Keeps colliders in box trees, one tree for a layer, with placed_ as the shape each was last seen
 * in. Changes gather in changed_ and moves come from the world's own list; update() has to run
 * before questions are asked, and place() then renews shape, leaf and trigger listing together.
 * Trees and lists hold plain pointers, so remove() must come before a collider goes.
 */
#include "engine/physics/ColliderTree.h"

#include <algorithm>

#include "engine/object/Parked.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

namespace engine {

namespace {

/// How far something moves before the tree has to sort it in anew: what walks does so a few times a second.
constexpr float kMargin = 0.2f;

bool isOlder(const Collider* a, const Collider* b) {
    return a->id() < b->id();
}

}  // namespace

void ColliderTree::add(Collider& collider) {
    collider.object().reportMoves(true);
    noteChange(collider);
}

void ColliderTree::remove(Collider& collider) {
    leaveTree(collider);
    std::erase(changed_, &collider);
    collider.isListed_ = false;
}

void ColliderTree::noteChange(Collider& collider) {
    if (collider.isListed_) return;
    collider.isListed_ = true;
    changed_.push_back(&collider);
}

void ColliderTree::update() {
    const int key = castKey<Collider>();
    for (SceneObject* object : world().takeMoved()) {
        for (Component* component : object->componentPointers()) {
            if (void* found = component->info().cast(component, key)) {
                Collider& collider = *static_cast<Collider*>(found);
                // Those in changed_ are left to the loop below, so that they aren't placed twice.
                if (collider.isOn_ && !collider.isListed_) place(collider);
            }
        }
    }
    for (Collider* collider : changed_) {
        collider->isListed_ = false;
        place(*collider);
    }
    changed_.clear();
}

void ColliderTree::keepInShape() {
    // left &= left - 1 clears the lowest bit, the one treeOf() goes by: a mask of binary 1010
    // visits trees 1 and 3.
    for (LayerMask left = used_; left != 0; left &= left - 1) treeOf(left).keepInShape();
}

void ColliderTree::place(Collider& collider) {
    const SceneObject& object = collider.object();
    if (isParked(object) || (collider.body_ && isParked(collider.body_->object()))) {
        leaveTree(collider);
        return;
    }
    const LayerMask layer = maskOf({object.layer()});
    // Done before layer_ is overwritten: the leaf belongs to the tree of the old layer and has to
    // be taken out of that one.
    if (layer != collider.layer_) leaveTree(collider);
    collider.layer_ = layer;
    used_ |= layer;
    collider.placed_ = collider.shape();
    const Bounds box = boundsOf(collider.placed_);
    if (collider.leaf_) {
        treeOf(layer).move(collider.leaf_, box, kMargin);
    } else {
        collider.leaf_ = treeOf(layer).add(box, &collider);
    }
    listTrigger(collider, collider.isTrigger_);
}

void ColliderTree::listTrigger(Collider& collider, bool listed) {
    if (collider.isInTriggers_ == listed) return;
    collider.isInTriggers_ = listed;
    const auto place = std::ranges::lower_bound(triggers_, &collider, isOlder);
    if (listed) {
        triggers_.insert(place, &collider);
    } else {
        // isInTriggers_ vouches that the collider is in the list, so lower_bound has found it and
        // not its neighbour.
        triggers_.erase(place);
    }
}

void ColliderTree::leaveTree(Collider& collider) {
    if (!collider.leaf_) return;
    treeOf(collider.layer_).remove(collider.leaf_);
    collider.leaf_ = nullptr;
    listTrigger(collider, false);
}

}  // namespace engine
