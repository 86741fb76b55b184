/*
 * Builds the animations that are authored on screens. A behaviour listens to the AnimationControl
 * on its own object; when that is about to play, the behaviour takes out what it added before and
 * puts in a set for its entities, which the control then starts. The position, rotation, scale and
 * colour kinds share one pattern: authored entities first, generated ones after them, with the
 * start of each put off by its number. A value animation reads its starting value while it is
 * built, so an entity that comes from elsewhere is put there first.
 */
#include "ui/framework/animation/AnimationBehavior.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/ui/Graphic.h"

namespace Wrenkit::UI {

using engine::Handle;
using engine::List;
using engine::SceneObject;
using engine::Vector3;

// TimingOf asks for this once per entity, so a change of these fields counts for sets that are
// built later, not for one already added.
FunctionAnimation AnimationBehavior::GetAnimationFunction() const {
    return customCurveAnimation ? CurveFunctionAnimation(curve) : EasingFunctionAnimation(function);
}

void AnimationBehavior::created() {
    if (isActiveAndEnabled()) ResetForPreview();
}

void AnimationBehavior::ResetForPreview() {
    if (const auto control = object().component<AnimationControl>()) {
        // Removing first keeps a single subscription however often this runs. With two, the second
        // call of OnPlay would find the first set not yet started, build again, and take the
        // displaced places for the resting ones.
        control->OnPlay.remove(this, &AnimationBehavior::OnPlay);
        control->OnPlay.add(this, &AnimationBehavior::OnPlay);
    }
}

void AnimationBehavior::destroyed() {
    if (const auto control = object().component<AnimationControl>()) {
        // The event refers to this behaviour by pointer, so the subscription has to end before the
        // behaviour does.
        control->OnPlay.remove(this, &AnimationBehavior::OnPlay);
    }
}

void AnimationBehavior::OnPlay(IAnimationControl& played) {
    // The cast holds because the subscription is made on an AnimationControl, whose Play passes
    // itself.
    auto& control = static_cast<AnimationControl&>(played);
    const bool isInterrupted =
        std::ranges::any_of(added, [](const auto& animation) { return animation->IsPlaying(); });
    // Taken out in either case: without this, a replay would leave the old set beside the new one,
    // both writing to the same objects.
    for (const AnimationControl::Child& animation : added) control.Remove(animation);
    if (isInterrupted) {  // nothing stands where it belongs now; they know the places, and begin anew
        // Added straight to the control, not through this class's Add, since `added` already lists
        // them. The control gives them its present inverse and loop mode again.
        for (const AnimationControl::Child& animation : added) control.Add(animation);
        return;
    }
    added.clear();
    // Reached on the first play and after a set that has come to rest: the objects' present values
    // are measured anew.
    SetAnimation(control);
}

// The delay grows with the entity's number: with beginDelay 0.2 and animationDelay 0.1, entity 3
// starts after 0.5 seconds and, lasting 0.3, arrives at 0.8; endDelay is then waited out before it
// counts as finished.
AnimationTiming AnimationBehavior::TimingOf(int entity) const {
    return {animationDuration, GetAnimationFunction(), beginDelay + float(entity) * animationDelay, endDelay};
}

void AnimationBehavior::Add(AnimationControl& control, AnimationControl::Child animation) {
    // Subclasses add through here, so that the next play knows what to take out.
    added.add(control.Add(std::move(animation)));
}

template <class Marker>
List<Handle<SceneObject>> EntityAnimation::Marked() const {
    List<Handle<SceneObject>> marked;
    for (const Handle<Marker>& marker : object().componentsBelow<Marker>()) {
        // The first ones found are kept: with MaxEntity 2 and five markers, the last three are
        // left out. The default of -1 fails the first test and takes them all.
        if (MaxEntity > 0 && marked.size() >= MaxEntity) break;
        marked.add(marker->object());
    }
    return marked;
}

namespace {

/// The authored entities, then the generated ones.
template <class Entity, class Plugin>
List<Entity> AllOf(const List<Entity>& entities, const Handle<Plugin>& plugin,
                   List<Entity> (Plugin::*generate)() const) {
    // Works on a copy, so generated entities don't pile up in the authored list from play to play.
    List<Entity> all = entities;
    // The plugin is optional. The call through the member pointer is still virtual, so a subclass
    // of the generator gives its own entities.
    if (plugin) all.addRange((plugin.get()->*generate)());
    return all;
}

}  // namespace

// --- Position ----------------------------------------------------------------------------------------------

List<PositionEntity> PositionEntityAnimation::GetPositionEntities() const {
    List<PositionEntity> entities;
    for (const auto& marked : Marked<TransformAnimationEntity>()) {
        // The marker only picks the object; direction and offset are the generator's own and the
        // same for each entity.
        entities.add({marked, AnimationTemplate, PositionOffset});
    }
    return entities;
}

void PositionAnimation::SetAnimation(AnimationControl& control) {
    int number = 0;
    for (const PositionEntity& entity :
         AllOf(entities, entitiesPlugin, &PositionEntityAnimation::GetPositionEntities)) {
        // Counted before the check below, so an entity without an object still uses up its number
        // and leaves a gap in the stagger.
        const AnimationTiming timing = TimingOf(number++);
        if (!entity.TransformObject) continue;
        const Vector3 present = entity.TransformObject->localPosition();
        // The offset is relative to where the object stands, and depth is left alone.
        const Vector3 away = present + Vector3{entity.PositionOffset.x, entity.PositionOffset.y, 0};
        const bool comes = entity.AnimationTemplate == PositionAnimationType::FromPos;
        // Must come before the animation is built, which reads its start from the object. At x 100
        // with offset -50, FromPos moves it to 50 and runs 50 to 100; ToPos leaves it and runs 100
        // to 50.
        if (comes) entity.TransformObject->setLocalPosition(away);
        Add(control, TransformAnimation::Position(std::make_unique<SceneTransform>(entity.TransformObject),
                                                  comes ? present : away, timing));
    }
}

// --- Rotation ----------------------------------------------------------------------------------------------

List<RotationEntity> RotationEntityAnimation::GetRotationEntities() const {
    List<RotationEntity> entities;
    for (const auto& marked : Marked<TransformAnimationEntity>()) {
        entities.add({marked, AnimationTemplate, RotationOffset});
    }
    return entities;
}

void RotationAnimation::SetAnimation(AnimationControl& control) {
    int number = 0;
    for (const RotationEntity& entity :
         AllOf(entities, entitiesPlugin, &RotationEntityAnimation::GetRotationEntities)) {
        const AnimationTiming timing = TimingOf(number++);
        if (!entity.TransformObject) continue;
        const Vector3 present = entity.TransformObject->localEulerAngles();
        // An offset as for positions, but on three axes: 10 degrees with an offset of 90 gives
        // 100.
        const Vector3 away = present + entity.RotationOffset;
        const bool comes = entity.AnimationTemplate == RotationAnimationType::FromRotation;
        // Turned first, for the same reason as in PositionAnimation: the start is read from the
        // object.
        if (comes) entity.TransformObject->setLocalEulerAngles(away);
        Add(control, TransformAnimation::Rotation(std::make_unique<SceneTransform>(entity.TransformObject),
                                                  comes ? present : away, timing));
    }
}

// --- Scale -------------------------------------------------------------------------------------------------

List<ScaleEntity> ScaleEntityAnimation::GetScaleEntities() const {
    List<ScaleEntity> entities;
    for (const auto& marked : Marked<TransformAnimationEntity>()) {
        entities.add({marked, AnimationTemplate, TargetScale});
    }
    return entities;
}

void ScaleAnimation::SetAnimation(AnimationControl& control) {
    int number = 0;
    for (const ScaleEntity& entity :
         AllOf(entities, entitiesPlugin, &ScaleEntityAnimation::GetScaleEntities)) {
        const AnimationTiming timing = TimingOf(number++);
        if (!entity.TransformObject) continue;
        const Vector3 present = entity.TransformObject->localScale();
        // Unlike the offsets above, this is the scale itself, with depth fixed at 1. A TargetScale
        // of (0, 0) with FromScale makes the object grow from nothing to its present size.
        const Vector3 away = {entity.TargetScale.x, entity.TargetScale.y, 1};
        const bool comes = entity.AnimationTemplate == ScaleAnimationType::FromScale;
        if (comes) entity.TransformObject->setLocalScale(away);
        Add(control, TransformAnimation::Scale(std::make_unique<SceneTransform>(entity.TransformObject),
                                               comes ? present : away, timing));
    }
}

// --- Colour ------------------------------------------------------------------------------------------------

List<UIGraphicEntity> UIGraphicEntityAnimation::GetUIGraphicEntities() const {
    List<UIGraphicEntity> entities;
    for (const auto& marked : Marked<GraphicAnimationEntity>()) {
        entities.add({marked, AnimationTemplate, GraphicColor});
    }
    return entities;
}

void UIGraphicAnimation::SetAnimation(AnimationControl& control) {
    int number = 0;
    for (const UIGraphicEntity& entity :
         AllOf(entities, entitiesPlugin, &UIGraphicEntityAnimation::GetUIGraphicEntities)) {
        const AnimationTiming timing = TimingOf(number++);
        if (!entity.UIGraphic) continue;
        // One animation for each graphic, as each has its own present colour. They share the
        // entity's timing and so change together.
        for (const Handle<engine::Graphic>& graphic : entity.UIGraphic->componentsBelow<engine::Graphic>()) {
            const engine::Color present = graphic->color;
            const bool comes = entity.AnimationTemplate == UIGraphicAnimationType::FromGraphic;
            // The present colour was saved above, since it becomes the goal once the graphic has
            // taken the authored one.
            if (comes) graphic->color = entity.GraphicColor;
            Add(control, GraphicAnimation::Color(std::make_unique<SceneGraphic>(graphic),
                                                 comes ? present : entity.GraphicColor, timing));
        }
    }
}

// --- In files ----------------------------------------------------------------------------------------------

DESCRIBE_ENUM(PositionAnimationType, FromPos, ToPos);
DESCRIBE_ENUM(RotationAnimationType, FromRotation, ToRotation);
DESCRIBE_ENUM(ScaleAnimationType, FromScale, ToScale);
DESCRIBE_ENUM(UIGraphicAnimationType, FromGraphic, ToGraphic);

// `added` is left out: it belongs to a single play and is built again.
DESCRIBE(AnimationBehavior, engine::Component) {
    FIELDS(beginDelay, endDelay, animationDelay, animationDuration, function, customCurveAnimation, curve);
}
DESCRIBE(TransformAnimationEntity, engine::Component) {}
DESCRIBE(GraphicAnimationEntity, engine::Component) {}
// MaxEntity is described here once for the four generators, which name this type as their base.
DESCRIBE(EntityAnimation, engine::Component) {
    FIELDS(MaxEntity);
}

DESCRIBE(PositionEntity) {
    FIELDS(TransformObject, AnimationTemplate, PositionOffset);
}
DESCRIBE(PositionEntityAnimation, EntityAnimation) {
    FIELDS(AnimationTemplate, PositionOffset);
}
DESCRIBE(PositionAnimation, AnimationBehavior) {
    FIELDS(entities, entitiesPlugin);
}

DESCRIBE(RotationEntity) {
    FIELDS(TransformObject, AnimationTemplate, RotationOffset);
}
DESCRIBE(RotationEntityAnimation, EntityAnimation) {
    FIELDS(AnimationTemplate, RotationOffset);
}
DESCRIBE(RotationAnimation, AnimationBehavior) {
    FIELDS(entities, entitiesPlugin);
}

DESCRIBE(ScaleEntity) {
    FIELDS(TransformObject, AnimationTemplate, TargetScale);
}
DESCRIBE(ScaleEntityAnimation, EntityAnimation) {
    FIELDS(AnimationTemplate, TargetScale);
}
DESCRIBE(ScaleAnimation, AnimationBehavior) {
    FIELDS(entities, entitiesPlugin);
}

DESCRIBE(UIGraphicEntity) {
    FIELDS(UIGraphic, AnimationTemplate, GraphicColor);
}
DESCRIBE(UIGraphicEntityAnimation, EntityAnimation) {
    FIELDS(AnimationTemplate, GraphicColor);
}
DESCRIBE(UIGraphicAnimation, AnimationBehavior) {
    FIELDS(entities, entitiesPlugin);
}

}  // namespace Wrenkit::UI
