/*
 * Times the posing of 200 bodies of 60 bones each, once by a bare loop over arrays and once
 * through Animator components. makeBody builds the tree of objects and bonePaths spells the same
 * tree as paths, so limb names, bone names and counts must change in both together, or the clips'
 * curves find no bones. Each benchmark opens a Session before it creates bodies, and only the body
 * of its state loop is timed.
 */
#include <benchmark/benchmark.h>

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ControllerFile.h"
#include "engine/base/Json.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

constexpr int kBodies = 200;
constexpr int kLimbs = 6;
constexpr int kBonesPerLimb = 10;  // 60 bones in chains, as a skeleton has them
constexpr int kKeys = 31;          // a second with 30 keys

// A path is stored before it grows, so the list runs Limb0, Limb0/Bone, Limb0/Bone/Bone and so on.
// Bones may share a name because each has at most one child.
std::vector<std::string> bonePaths() {
    std::vector<std::string> paths;
    for (int limb = 0; limb < kLimbs; ++limb) {
        std::string path = "Limb" + std::to_string(limb);
        for (int bone = 0; bone < kBonesPerLimb; ++bone) {
            paths.push_back(path);
            path += "/Bone";
        }
    }
    return paths;
}

/// Every bone moves and turns; all keys stand at the same times, as in an exported clip.
std::unique_ptr<AnimationClip> makeClip(const std::string& name, float phase) {
    ClipBuilder clip(name);
    clip.wrap(WrapMode::Loop);
    for (const std::string& path : bonePaths()) {
        std::vector<ClipKey<Vector3>> places, angles;
        for (int key = 0; key < kKeys; ++key) {
            // Dividing by 30 rather than 31 puts key 0 at time 0 and key 30 at exactly 1.
            const float time = float(key) / (kKeys - 1);
            // The sine makes one full turn in the clip's second, so the last key equals the first
            // and the loop closes without a jump.
            const float swing = std::sin(phase + time * 6.2831853f);
            places.push_back({time, {0, 0.2f + 0.01f * swing, 0}});
            angles.push_back({time, {20 * swing, 5 * swing, 0}});
        }
        clip.position(path, places).rotation(path, angles);
    }
    return clip.make();
}

// Returns the bones limb by limb, without the body itself; a caller reaches that through root() of
// a bone.
std::vector<SceneObject*> makeBody() {
    const Handle<SceneObject> body = create("Body");
    std::vector<SceneObject*> bones;
    for (int limb = 0; limb < kLimbs; ++limb) {
        Handle<SceneObject> parent = body;
        for (int bone = 0; bone < kBonesPerLimb; ++bone) {
            parent = create(bone == 0 ? "Limb" + std::to_string(limb) : "Bone", parent);
            bones.push_back(parent.get());
        }
    }
    return bones;
}

/// The least that posing can cost: keys in plain arrays, one key place for the whole body, one write per
/// bone.
void plainLoop(benchmark::State& state) {
    Session session;
    // Stored key by key: the 60 bones of key 0, then the 60 of key 1, up to 31 * 60 = 1860
    // entries.
    std::vector<Vector3> places(kKeys * kLimbs * kBonesPerLimb);
    std::vector<Quaternion> turns(places.size());
    for (std::size_t i = 0; i < places.size(); ++i) {
        places[i] = {0, 0.2f + 0.01f * std::sin(float(i)), 0};
        turns[i] = Quaternion::euler(20 * std::sin(float(i)), 0, 0);
    }
    std::vector<std::vector<SceneObject*>> bodies;
    for (int i = 0; i < kBodies; ++i) bodies.push_back(makeBody());
    float time = 0;
    for (auto _ : state) {
        time += 1 / 60.0f;
        // At time 1.25 the place is 0.25 * 30 = 7.5, so key is 7 and part 0.5. The fraction stays
        // below 1, so key is at most 29 and the row after it exists.
        const float place = (time - std::floor(time)) * (kKeys - 1);
        const int key = static_cast<int>(place);
        const float part = place - float(key);
        for (const std::vector<SceneObject*>& bones : bodies) {
            const std::size_t first = std::size_t(key) * bones.size();
            for (std::size_t i = 0; i < bones.size(); ++i) {
                const std::size_t from = first + i, to = from + bones.size();
                // Mixing two turns part by part shortens the quaternion, hence normalized() in the
                // write below.
                const Quaternion &a = turns[from], &b = turns[to];
                const Quaternion turn{mix(a.x, b.x, part), mix(a.y, b.y, part), mix(a.z, b.z, part),
                                      mix(a.w, b.w, part)};
                bones[i]->setLocalPlace(mix(places[from], places[to], part), turn.normalized(),
                                        Vector3::one());
            }
        }
    }
}
BENCHMARK(plainLoop)->Unit(benchmark::kMicrosecond);

class BenchContent : public ControllerContent {
public:
    std::unique_ptr<AnimationClip> walk = makeClip("Walk", 0), run = makeClip("Run", 1);
    // Every path but "Run" gives the walk, so a misspelt clip name goes unnoticed. The clips stay
    // owned by this object.
    Handle<AnimationClip> clip(std::string_view path) const override { return path == "Run" ? *run : *walk; }
};

void animators(benchmark::State& state, bool blending) {
    Session session;
    const BenchContent content;
    const auto controller =
        readController(Json::parse(R"({"floats": {"Speed": 0}, "triggers": ["Hit"], "states": {
            "Move": {"clips": [[0, "Walk"], [1, "Run"]], "blendBy": "Speed"},
            "Hit": {"clip": "Run", "when": "Hit", "then": "Move"}}})"),
                       "Walker", content);
    for (int i = 0; i < kBodies; ++i) {
        const std::vector<SceneObject*> bones = makeBody();
        const Handle<Animator> animator = bones[0]->root()->add<Animator>();
        animator->setController(*controller);
        // Walk stands at 0 and Run at 1, so 0.5 mixes both in equal parts. Otherwise Speed keeps
        // its 0 and stays at Walk. Nothing here sets the trigger Hit.
        if (blending) animator->setFloat("Speed", 0.5f);
    }
    // Two whole frames go by untimed, so that the start of the animators is not measured; the loop
    // then times advance() alone.
    session.frames(2);
    for (auto _ : state) animation().advance();
}
BENCHMARK_CAPTURE(animators, oneClip, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(animators, twoClipsMixed, true)->Unit(benchmark::kMicrosecond);

}  // namespace
