/*
 * Gathers the pairs of colliders that touch or overlap in a step and tells their components what
 * began, lasts or ended. findTriggered() and touch() fill now_ with pairs whose older collider
 * stands first; deliver() sorts them, walks them beside before_, the sorted pairs of the last
 * call, and then makes them the new before_. deliver() must not be called from within a receiver,
 * since that would clear the lists being walked.
 */
#include "engine/physics/Contacts.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/Layers.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderTree.h"

namespace engine {

// Activations don't count here: a pair that was off in between lands on its old place in before_,
// where deliver() can tell it apart.
bool Contacts::Pair::comesBefore(const Pair& other) const {
    if (first.id() != other.first.id()) return first.id() < other.first.id();
    if (second.id() != other.second.id()) return second.id() < other.second.id();
    return isSolid < other.isSolid;
}

/// A collider that was off in between begins anew.
bool Contacts::Pair::isSameAs(const Pair& other) const {
    return first.id() == other.first.id() && second.id() == other.second.id() && isSolid == other.isSolid &&
           firstActivation == other.firstActivation && secondActivation == other.secondActivation;
}

bool Contacts::Pair::isThere() const {
    return first && second && first->isOn_ && second->isOn_ && first->activation_ == firstActivation &&
           second->activation_ == secondActivation;
}

void Contacts::add(Collider& a, Collider& b, bool isSolid) {
    Collider& first = a.id() < b.id() ? a : b;
    Collider& second = a.id() < b.id() ? b : a;
    now_.push_back({first, second, first.activation_, second.activation_, isSolid, {}, {}, {}});
}

void Contacts::findTriggered(const ColliderTree& colliders) {
    for (Collider* trigger : colliders.triggers()) {
        const Bounds box = boundsOf(trigger->placed_);
        colliders.overlapping(box, ~trigger->overlookedLayers, [&](Collider& other) {
            // When two triggers look for each other, both searches find the pair and the one with
            // the lower id notes it. If 3 overlooks the layer of 7, then 7 notes it although it is
            // younger.
            const bool looksBack = other.isTrigger_ && !(other.overlookedLayers & trigger->layer_);
            if (&other == trigger || (looksBack && other.id() < trigger->id())) return;  // the older notes it
            if (!trigger->body_ && !other.body_) return;
            if (trigger->body_ == other.body_) return;
            if (!layersMeet(trigger->object().layer(), other.object().layer())) return;
            if (overlap(trigger->placed_, other.placed_)) add(*trigger, other, false);
        });
    }
}

void Contacts::touch(Collider& a, Collider& b, const Vector3& point, const Vector3& normal,
                     const Vector3& velocityOfSecond) {
    add(a, b, true);
    // The pair is stored with the lower id first, so normal and velocity, given for a and b, turn
    // round when b is the older.
    const float sign = a.id() < b.id() ? 1.0f : -1.0f;
    now_.back().point = point;
    now_.back().normal = normal * sign;
    now_.back().velocityOfSecond = velocityOfSecond * sign;
}

void Contacts::deliver() {
    std::ranges::sort(now_, [](const Pair& a, const Pair& b) { return a.comesBefore(b); });
    // Solid ones may touch at several points.
    const auto isSame = [](const Pair& a, const Pair& b) { return a.isSameAs(b); };
    now_.erase(std::unique(now_.begin(), now_.end(), isSame), now_.end());
    std::size_t old = 0;
    const auto endOlderThan = [&](const Pair* next) {
        while (old < before_.size() && (!next || before_[old].comesBefore(*next))) {
            tell(before_[old], Phase::Ended);
            ++old;
        }
    };
    // With (1,2) and (3,4) in before_ and (1,2) and (2,5) in now_, the pair (1,2) lasts, (2,5)
    // began, and (3,4) is ended after the loop.
    for (const Pair& pair : now_) {
        endOlderThan(&pair);
        const bool known = old < before_.size() && !pair.comesBefore(before_[old]);
        const bool lasts = known && pair.isSameAs(before_[old]);
        // Passed over even when it isn't the same: after a new activation the pair is told as
        // begun, without an end.
        if (known) ++old;
        tell(pair, lasts ? Phase::Lasts : Phase::Began);
    }
    endOlderThan(nullptr);
    std::swap(now_, before_);
    now_.clear();
}

/// A pair of which one was destroyed or switched off meanwhile is not told, its end included.
void Contacts::tell(const Pair& pair, Phase phase) {
    if (!pair.isThere()) return;
    Collider& first = *pair.first;
    Collider& second = *pair.second;
    tellOne(first, second, pair, phase, 1);
    tellOne(second, first, pair, phase, -1);
}

void Contacts::tellOne(Collider& told, Collider& other, const Pair& pair, Phase phase, float sign) {
    const auto add = [&](const SceneObject& object) {
        // A copy of the lists, as a receiver may add or remove components while others are still
        // to be told.
        receivers_.insert(receivers_.end(), object.componentPointers().begin(),
                          object.componentPointers().end());
    };
    receivers_.clear();
    add(told.object());
    // Without the second test, components would be told twice when body and collider share an
    // object.
    if (told.body_ && &told.body_->object() != &told.object()) add(told.body_->object());

    const Contact contact{other, pair.point, pair.normal * sign, pair.velocityOfSecond * sign};
    for (Component* receiver : receivers_) {
        // A disabled component is still told, as it is of all other events.
        if (!receiver->isAlive() || !receiver->object().isActive()) continue;
        try {
            if (pair.isSolid) {
                if (phase == Phase::Began) receiver->contactBegan(contact);
                if (phase == Phase::Lasts) receiver->contactStayed(contact);
                if (phase == Phase::Ended) receiver->contactEnded(contact);
            } else {
                if (phase == Phase::Began) receiver->triggerEntered(other);
                if (phase == Phase::Lasts) receiver->triggerStayed(other);
                if (phase == Phase::Ended) receiver->triggerLeft(other);
            }
        } catch (...) {
            log::caught(receiver->info().name + ", told of a contact", receiver);
        }
    }
}

}  // namespace engine
