/*
 * Sorts boxes into a Bullet btDbvt and walks it for boxes that meet another box or lie along a
 * ray. Both walks share the stack waiting_: a walk remembers the height it found and stops there,
 * so a visit may start another walk in the same tree. A ray walk shortens itself by what a visit
 * answers. The boxes are rough, so a visitor has to make its own exact test.
 */
#include "engine/physics/BoxTree.h"
#include "engine/physics/Conversions.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include <limits>

namespace engine {

namespace {

btDbvtVolume volumeOf(const Bounds& box) {
    return btDbvtVolume::FromMM(bullet(box.min), bullet(box.max));
}

/// Where a ray enters a box; beyond every length when it misses.
struct BoxEntry {
    BoxEntry(const Ray& ray, const Vector3& reach) : reach_(reach), from_(ray.from) {
        const Vector3& way = ray.direction;
        // A part of 0 gets the inverse 0 as a mark for clip(); dividing would give infinity, and
        // infinity times a side at 0 is no number.
        inverse_ = {way.x != 0 ? 1 / way.x : 0, way.y != 0 ? 1 / way.y : 0, way.z != 0 ? 1 / way.z : 0};
    }

    float operator()(const btDbvtNode& node) const {
        const btVector3& low = node.volume.Mins();
        const btVector3& high = node.volume.Maxs();
        // Starting at 0 leaves out what lies behind the start; a ray that begins inside a box
        // enters it at 0.
        float in = 0;
        float out = std::numeric_limits<float>::max();
        clip(low.x() - reach_.x - from_.x, high.x() + reach_.x - from_.x, inverse_.x, in, out);
        clip(low.y() - reach_.y - from_.y, high.y() + reach_.y - from_.y, inverse_.y, in, out);
        clip(low.z() - reach_.z - from_.z, high.z() + reach_.z - from_.z, inverse_.z, in, out);
        return in <= out ? in : std::numeric_limits<float>::infinity();
    }

private:
    // Narrows in and out to the stretch between two opposite sides. Sides at -4 and -2 with the
    // inverse -1 give 4 and 2, which are put in order as 2 and 4.
    static void clip(float low, float high, float inverse, float& in, float& out) {
        if (inverse == 0) {  // never crosses these two sides: it is between them or not
            if (low > 0 || high < 0) in = std::numeric_limits<float>::infinity();
            return;
        }
        const float a = low * inverse;
        const float b = high * inverse;
        const float first = a < b ? a : b;
        const float last = a < b ? b : a;
        if (first > in) in = first;
        if (last < out) out = last;
    }

    Vector3 reach_;
    Vector3 from_;
    Vector3 inverse_;
};

}  // namespace

BoxTree::BoxTree() : tree_(std::make_unique<btDbvt>()) {}
BoxTree::~BoxTree() = default;
// The btDbvt itself stays where it is on the heap, so leaves handed out remain valid.
BoxTree::BoxTree(BoxTree&&) noexcept = default;

BoxTree::Leaf BoxTree::add(const Bounds& box, void* thing) {
    return tree_->insert(volumeOf(box), thing);
}

void BoxTree::remove(Leaf leaf) {
    tree_->remove(leaf);
}

void BoxTree::move(Leaf leaf, const Bounds& box, float margin) {
    btDbvtVolume volume = volumeOf(box);
    // Bullet leaves the tree alone while the stored box still holds the new one; otherwise it
    // widens the new box by margin and sorts the leaf in again.
    tree_->update(leaf, volume, margin);
}

void BoxTree::balance() {
    tree_->optimizeTopDown();
}

void BoxTree::keepInShape() {
    tree_->optimizeIncremental(1);
}

void BoxTree::findOverlapping(const Bounds& box, void (*visit)(void*, void*), void* context) const {
    if (!tree_->m_root) return;
    const btDbvtVolume volume = volumeOf(box);
    const std::size_t outer = waiting_.size();
    waiting_.push_back({tree_->m_root, 0});
    while (waiting_.size() > outer) {
        const btDbvtNode* node = waiting_.back().node;
        waiting_.pop_back();
        if (!Intersect(node->volume, volume)) continue;
        if (node->isleaf()) {
            visit(node->data, context);
        } else {
            waiting_.push_back({node->childs[0], 0});
            waiting_.push_back({node->childs[1], 0});
        }
    }
}

void BoxTree::findAlong(const Ray& ray, const Vector3& reach, float (*visit)(void*, void*),
                        void* context) const {
    if (!tree_->m_root) return;
    const BoxEntry entry(ray, reach);
    float longest = ray.length;
    const std::size_t outer = waiting_.size();
    waiting_.push_back({tree_->m_root, 0});
    while (waiting_.size() > outer) {
        // A copy, since a visit that searches again may make waiting_ grow and move.
        const Waiting next = waiting_.back();
        waiting_.pop_back();
        if (next.distance > longest) continue;
        if (next.node->isleaf()) {
            longest = visit(next.node->data, context);
            continue;
        }
        const std::size_t first = waiting_.size();
        for (const btDbvtNode* child : next.node->childs) {
            const float distance = entry(*child);
            if (distance <= longest) waiting_.push_back({child, distance});
        }
        // The nearer of the two comes off first.
        if (waiting_.size() == first + 2 && waiting_[first].distance < waiting_[first + 1].distance) {
            // With distances 2 and 5 pushed in this order, 5 would come off first; the swap puts 2
            // on top.
            std::swap(waiting_[first], waiting_[first + 1]);
        }
    }
}

}  // namespace engine
