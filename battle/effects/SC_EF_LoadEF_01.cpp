/*
 * Runs the timed steps of a boss's death: a clip, a first effect, the hiding of a thing and a
 * second effect. BeginOn() raises a flag; frame() takes it down and starts one routine for each
 * step that is authored. The routines run side by side, so their delays count from that same
 * frame. Copies and the hidden thing are kept in shown_ and hidden_, from which disabled() undoes
 * them.
 */
#include "battle/effects/SC_EF_LoadEF_01.h"

#include <utility>

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Random.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void SC_EF_LoadEF_01::BeginOn(const SceneObject& boss) {
    const Handle<SC_EF_LoadEF_01> sequence = boss.component<SC_EF_LoadEF_01>();
    if (sequence && sequence->isEnabled()) sequence->batAanim = true;
}

void SC_EF_LoadEF_01::frame() {
    if (!std::exchange(batAanim, false)) return;
    if (TenAnimation.size() > 1 && DoiTuongPlayAnimation) start(PlayClip());
    if (Effect1) start(ShowFirstEffect());
    if (DoiTuongDeactive) start(Hide());
    if (Effect2) start(ShowSecondEffect());
}

void SC_EF_LoadEF_01::disabled() {
    batAanim = false;
    // Both fields are emptied before their old content is handled, so a second call finds nothing
    // left to undo.
    for (const Handle<SceneObject>& effect : std::exchange(shown_, {})) destroy(effect);
    if (const Handle<SceneObject> hidden = std::exchange(hidden_, nullptr)) hidden->setActive(true);
}

Routine SC_EF_LoadEF_01::PlayClip() {
    co_await seconds(DelayAnimation);
    if (const auto player = DoiTuongPlayAnimation->component<ClipPlayer>()) player->play(TenAnimation);
}

Routine SC_EF_LoadEF_01::ShowFirstEffect() {
    constexpr float kNothing = 0.0001f;
    co_await seconds(DelayEffect1);
    object().setLocalScale(Vector3::one() * kNothing);
    // Each axis is drawn by itself: a RandomPosEf of (2, 0, 1) gives x from -2 to 2, y at 0 and z
    // from -1 to 1.
    const auto within = [](float far) { return gameRandom().range(-far, far); };
    Show(Effect1, PosEffect1, {within(RandomPosEf.x), within(RandomPosEf.y), within(RandomPosEf.z)});
}

Routine SC_EF_LoadEF_01::Hide() {
    co_await seconds(DelayDeactive);
    DoiTuongDeactive->setActive(false);
    hidden_ = DoiTuongDeactive;
}

Routine SC_EF_LoadEF_01::ShowSecondEffect() {
    co_await seconds(DelayEffect2);
    Show(Effect2, PosEffect2, {});
}

void SC_EF_LoadEF_01::Show(const Handle<SceneObject>& effect, const Handle<SceneObject>& parent,
                           const Vector3& place) {
    shown_.add(world().copy(effect, parent))->setLocalPosition(place);
}

DESCRIBE(SC_EF_LoadEF_01, Component) {
    FIELDS(batAanim, DoiTuongPlayAnimation, TenAnimation, DelayAnimation, Effect1, PosEffect1, RandomPosEf,
           DelayEffect1, DoiTuongDeactive, DelayDeactive, Effect2, PosEffect2, DelayEffect2);
}

}  // namespace QProject
