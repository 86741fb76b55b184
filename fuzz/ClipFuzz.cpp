// Any text is refused as a clip or gives one whose own file reads back the same. Any text is refused as a
// controller or gives one that can be played.

#include <cstdlib>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipFile.h"
#include "engine/animation/ControllerFile.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace {

using namespace engine;

/// The clip of the same text, or a plain one, whatever a controller names.
class OneClip : public ControllerContent {
public:
    explicit OneClip(std::unique_ptr<AnimationClip> clip) : clip_(std::move(clip)) {
        if (clip_) return;
        ClipBuilder plain("Plain");
        plain.position("Hand", {{0, {0, 0, 0}}, {0.1f, {1, 0, 0}}})
            .wrap(WrapMode::Loop)
            .event(0.05f, "OnHit");
        clip_ = plain.make();
    }
    Handle<AnimationClip> clip(std::string_view path) const override {
        return path == "Missing" ? nullptr : Handle<AnimationClip>(*clip_);
    }
    Handle<AnimatorController> controller(std::string_view) const override { return nullptr; }

private:
    std::unique_ptr<AnimationClip> clip_;
};

std::unique_ptr<AnimationClip> tryClip(const Json& file) {
    try {
        std::unique_ptr<AnimationClip> clip = readClip(file, "Clip");
        const std::string text = writeClip(*clip).write();
        if (writeClip(*readClip(Json::parse(text), "Clip")).write() != text) std::abort();
        return clip;
    } catch (const FormatError&) {
        return nullptr;
    }
}

void play(const AnimatorController& controller) {
    Session session;
    const Handle<SceneObject> body = create("Body");
    create("Hand", body);
    const Handle<Animator> animator = body->add<Animator>();
    animator->rootMotion = true;
    animator->setController(const_cast<AnimatorController&>(controller));
    for (const AnimatorParameter& parameter : animator->parameters()) {
        animator->setTrigger(parameter.id);
        animator->setFloat(parameter.id, 0.5f);
        session.frame();
    }
    session.frames(10);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
    log::theLog().setPrinting(false);
    const Json file = Json::tryParse({reinterpret_cast<const char*>(data), size});
    if (file.isAbsent()) return 0;

    // One text may hold both, so that strange clips are played too.
    const OneClip content(tryClip(file["clip"].isAbsent() ? file : file["clip"]));
    try {
        const Json& states = file["controller"].isAbsent() ? file : file["controller"];
        play(*readController(states, "Controller", content));
    } catch (const FormatError&) {
    }
    return 0;
}
