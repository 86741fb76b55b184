#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "engine/object/Handle.h"

namespace engine {

class Collider;
class ColliderTree;
class Component;

/// Which colliders touch or overlap, from step to step, and the telling of it.
class Contacts {
public:
    /// Notes every collider that overlaps a trigger and may meet it.
    void findTriggered(const ColliderTree& colliders);
    /// Notes that two solid ones touch. The normal points from the second to the first.
    void touch(Collider& first, Collider& second, const Vector3& point, const Vector3& normal,
               const Vector3& velocityOfSecond);
    /// Tells all that began, lasts or ended since the last call, by the creation numbers of the pairs.
    void deliver();

private:
    struct Pair {
        Handle<Collider> first;  ///< the older one
        Handle<Collider> second;
        std::uint32_t firstActivation;
        std::uint32_t secondActivation;
        bool isSolid;
        Vector3 point;
        Vector3 normal;
        Vector3 velocityOfSecond;

        bool comesBefore(const Pair& other) const;
        bool isSameAs(const Pair& other) const;
        bool isThere() const;
    };
    enum class Phase { Began, Lasts, Ended };

    void add(Collider& a, Collider& b, bool isSolid);
    void tell(const Pair& pair, Phase phase);
    void tellOne(Collider& told, Collider& other, const Pair& pair, Phase phase, float sign);

    std::vector<Pair> now_;
    std::vector<Pair> before_;
    std::vector<Component*> receivers_;
};

}  // namespace engine
