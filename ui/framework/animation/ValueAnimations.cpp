/*
 * Connects the number channels of an AnimationEffect to things in the scene. Small target classes
 * read and write a graphic, a material, an object or a point of a line; GraphicAnimation and
 * TransformAnimation read the start from such a target when they are built, and write the channels
 * back on each update while they play. Clips take another way: SceneAnimationControl passes play
 * and stop on to an engine player, and AnimationClipControl adds one such child to its group.
 */
#include "ui/framework/animation/ValueAnimations.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/base/Error.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/ui/Graphic.h"

namespace Wrenkit::UI {

using engine::Quaternion;
using engine::Vector3;

// --- Targets -----------------------------------------------------------------------------------------------

Color SceneGraphic::GetColor() const {
    // The targets check their handle on each call. When the thing is gone, reads give a neutral
    // value and writes do nothing, so an animation can still run to its end and raise OnFinish.
    return target ? UI::Color(target->color) : UI::Color();
}

void SceneGraphic::SetColor(const UI::Color& color) {
    if (target) target->color = color;
}

Color SceneMaterial::GetColor() const {
    return material ? UI::Color(material->color(propertyID)) : UI::Color();
}

void SceneMaterial::SetColor(const UI::Color& color) {
    if (material) material->set(propertyID, color);
}

Vector3 SceneTransform::GetPosition() const {
    // Local values throughout, so an animated object still follows its parent.
    return transform ? transform->localPosition() : Vector3();
}

void SceneTransform::SetPosition(const Vector3& position) {
    if (transform) transform->setLocalPosition(position);
}

Quaternion SceneTransform::GetRotation() const {
    return transform ? transform->localRotation() : Quaternion();
}

void SceneTransform::SetRotation(const Quaternion& rotation) {
    if (transform) transform->setLocalRotation(rotation);
}

Vector3 SceneTransform::GetScale() const {
    // One, not zero, is the neutral scale.
    return transform ? transform->localScale() : Vector3::one();
}

void SceneTransform::SetScale(const Vector3& scale) {
    if (transform) transform->setLocalScale(scale);
}

namespace {
// Marked as not returning, which lets the getters below end without a return value.
[[noreturn]] void RefusePoint() {
    throw engine::Error("a point of a line can only be moved");
}
}  // namespace

Vector3 LineRendererTransform::GetPosition() const {
    return lineRenderer ? lineRenderer->point(pointID) : Vector3();
}

void LineRendererTransform::SetPosition(const Vector3& position) {
    if (lineRenderer) lineRenderer->setPoint(pointID, position);
}

Quaternion LineRendererTransform::GetRotation() const {
    // A rotation or scale animation on a point fails as soon as it is made, because the
    // constructor of TransformAnimation reads the present value.
    RefusePoint();
}

void LineRendererTransform::SetRotation(const Quaternion&) {
    RefusePoint();
}

Vector3 LineRendererTransform::GetScale() const {
    RefusePoint();
}

void LineRendererTransform::SetScale(const Vector3&) {
    RefusePoint();
}

// --- Animations --------------------------------------------------------------------------------------------

void ValueAnimation::Play() {
    // Listeners hear of it before the effect is rewound and starts.
    OnPlay.raise(*this);
    animEffect.Play(inverse, loop);
}

void ValueAnimation::Update() {
    // This check makes OnFinish come once per run, in the update that ends the effect, and not in
    // the frames after it.
    if (!animEffect.IsPlaying()) return;
    animEffect.Update();
    // Before the event, so that listeners find the target at its final value.
    Apply();
    if (!animEffect.IsPlaying()) OnFinish.raise(*this);
}

engine::Shared<GraphicAnimation> GraphicAnimation::Color(std::unique_ptr<IGraphic> target,
                                                         const UI::Color& to, const AnimationTiming& timing) {
    return engine::Shared<GraphicAnimation>::make(std::move(target), to, timing);
}

GraphicAnimation::GraphicAnimation(std::unique_ptr<IGraphic> graphic, const UI::Color& to,
                                   const AnimationTiming& timing)
    : target(std::move(graphic)) {
    // Read once, here: the target must already have its starting colour. The type is written as
    // UI::Color because plain Color names the static maker inside this class.
    const UI::Color from = target->GetColor();
    const auto add = [&](float start, float end) {
        animEffect.AddValueAnimation(start, end, timing.duration, timing.function, timing.delay,
                                     timing.endDelay);
    };
    // The order makes red channel 0 and alpha channel 3; Apply reads them back by these numbers.
    add(from.GetR(), to.GetR());
    add(from.GetG(), to.GetG());
    add(from.GetB(), to.GetB());
    add(from.GetA(), to.GetA());
}

void GraphicAnimation::Apply() {
    target->SetColor({animEffect.GetAnimationValue(0), animEffect.GetAnimationValue(1),
                      animEffect.GetAnimationValue(2), animEffect.GetAnimationValue(3)});
}

TransformAnimation::Made TransformAnimation::Position(std::unique_ptr<ITransform> target, const Vector3& to,
                                                      const AnimationTiming& timing) {
    return Made::make(TransformType::Translate, std::move(target), to, timing);
}

TransformAnimation::Made TransformAnimation::Rotation(std::unique_ptr<ITransform> target,
                                                      const Vector3& angles, const AnimationTiming& timing) {
    return Made::make(TransformType::Rotate, std::move(target), angles, timing);
}

TransformAnimation::Made TransformAnimation::Scale(std::unique_ptr<ITransform> target, const Vector3& to,
                                                   const AnimationTiming& timing) {
    return Made::make(TransformType::Scale, std::move(target), to, timing);
}

TransformAnimation::TransformAnimation(TransformType kind, std::unique_ptr<ITransform> moved,
                                       const Vector3& to, const AnimationTiming& timing)
    : type(kind), target(std::move(moved)) {
    // Present uses both `type` and `target`, which the initialisers above have set by now.
    const Vector3 from = Present();
    const auto add = [&](float start, float end) {
        animEffect.AddValueAnimation(start, end, timing.duration, timing.function, timing.delay,
                                     timing.endDelay);
    };
    add(from.x, to.x);
    add(from.y, to.y);
    add(from.z, to.z);
}

Vector3 TransformAnimation::Present() const {
    switch (type) {
        case TransformType::Translate:
            return target->GetPosition();
        case TransformType::Rotate:
            // Angles are blended axis by axis and not by the shortest turn: from 350 to 10, a
            // linear ease passes 180 halfway instead of crossing 0.
            return target->GetRotation().eulerAngles();
        case TransformType::Scale:
            break;
    }
    // Scale falls through to here, so that each path returns a value.
    return target->GetScale();
}

void TransformAnimation::Apply() {
    const Vector3 value = {animEffect.GetAnimationValue(0), animEffect.GetAnimationValue(1),
                           animEffect.GetAnimationValue(2)};
    // Has to write the same property that Present reads for each type.
    switch (type) {
        case TransformType::Translate:
            return target->SetPosition(value);
        case TransformType::Rotate:
            return target->SetRotation(Quaternion::euler(value));
        case TransformType::Scale:
            return target->SetScale(value);
    }
}

// --- Clips -------------------------------------------------------------------------------------------------

SceneAnimationControl::SceneAnimationControl(engine::Handle<engine::ClipPlayer> player, std::string name,
                                             engine::Handle<engine::AnimationClip> clip)
    : animation(player), clipName(std::move(name)) {
    // Registers the clip under the name that Play uses later. The player must exist here; the
    // other methods test the handle, as the player may go away in the meantime.
    animation->add(clip, clipName);
}

void SceneAnimationControl::Play() {
    OnPlay.raise(*this);
    if (animation) animation->play(clipName);
}

void SceneAnimationControl::Stop() {
    if (animation) animation->stop();
}

bool SceneAnimationControl::IsPlaying() const {
    // Asks the player as a whole, without naming the clip.
    return animation && animation->isPlaying();
}

void AnimationClipControl::started() {
    // Needs the player, the clip and a name; if one is missing nothing is added, and a group
    // without other children counts as finished. The child is only added here and waits for the
    // group's Play.
    if (animation && clip && !clipName.empty()) {
        Add(engine::Shared<SceneAnimationControl>::make(animation, clipName, clip));
    }
}

DESCRIBE(AnimationClipControl, AnimationControl) {
    FIELDS(animation, clip, clipName);
}

}  // namespace Wrenkit::UI
