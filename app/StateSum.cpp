/*
 * Reduces the world to one number, so that two runs can be compared: names, activity and placement
 * of the objects, both clocks and the state of both random generators. The order of the walk
 * counts, since the same values in another order give another sum.
 */
#include "app/StateSum.h"

#include <string_view>

#include "engine/base/Random.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"

namespace {

using namespace engine;

class Sum {
public:
    void add(std::string_view bytes) {
        // Without the cast, a negative char would be widened with ones and change the upper bits
        // too.
        for (char byte : bytes) sum_ = (sum_ ^ static_cast<unsigned char>(byte)) * 1099511628211u;  // FNV-1a
    }
    template <class Value>
    void add(const Value& value) {
        // Takes the raw bytes, so Value must be plain data without pointers or padding.
        add(std::string_view(reinterpret_cast<const char*>(&value), sizeof(Value)));
    }
    std::uint64_t value() const { return sum_; }

private:
    std::uint64_t sum_ = 14695981039346656037u;
};

template <class Visit>
void forEachObject(Visit&& visit) {
    // A lambda cannot name itself, so it is passed along. Parents are visited before children.
    const auto walk = [&](const auto& self, SceneObject& object) -> void {
        visit(object);
        for (SceneObject* child : object.childPointers()) self(self, *child);
    };
    std::vector<Scene*> all = world().scenes();
    all.push_back(&world().persistentScene());
    for (Scene* scene : all) {
        for (const Handle<SceneObject>& root : scene->roots()) walk(walk, *root);
    }
}

}  // namespace

std::uint64_t stateSum() {
    Sum sum;
    forEachObject([&](SceneObject& object) {
        // The explicit view picks the overload for text; a string object would otherwise match the
        // template.
        sum.add(std::string_view(object.name()));
        sum.add(object.isActive());
        sum.add(object.position());
        sum.add(object.rotation());
        sum.add(object.worldScale());
    });
    sum.add(engine::clock().scaledTicks());
    sum.add(engine::clock().realTicks());
    sum.add(sharedRandom().state());
    sum.add(gameRandom().state());
    return sum.value();
}

int objectCount() {
    int count = 0;
    forEachObject([&](SceneObject&) { ++count; });
    return count;
}
