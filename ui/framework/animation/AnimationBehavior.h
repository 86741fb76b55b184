#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "ui/framework/animation/ValueAnimations.h"

namespace Wrenkit::UI {

// Whether a thing comes from the authored value to where it stands, or goes there.
enum class PositionAnimationType : std::int32_t { FromPos = 0, ToPos = 1 };
enum class RotationAnimationType : std::int32_t { FromRotation = 0, ToRotation = 1 };
enum class ScaleAnimationType : std::int32_t { FromScale = 0, ToScale = 1 };
enum class UIGraphicAnimationType : std::int32_t { FromGraphic = 0, ToGraphic = 1 };

/// Base of the animations that screens are given in their files. It stands beside an AnimationControl and
/// adds one animation for each of its entities whenever that is played.
class AnimationBehavior : public engine::Component {
public:
    // In seconds.
    float beginDelay = 0;
    float endDelay = 0;
    float animationDelay = 0.1f;  ///< from one entity to the next
    float animationDuration = 0.3f;
    EasingFunction::Ease function = EasingFunction::Ease::EaseOutCubic;
    bool customCurveAnimation = false;  ///< `curve` takes the place of `function`
    engine::Curve curve;

    FunctionAnimation GetAnimationFunction() const;

    /// For authoring tools: takes part from now on, also if it was off at first.
    void ResetForPreview();

    void created() override;
    void destroyed() override;

protected:
    virtual void SetAnimation(AnimationControl& control) = 0;
    AnimationTiming TimingOf(int entity) const;
    void Add(AnimationControl& control, AnimationControl::Child animation);

private:
    void OnPlay(IAnimationControl& control);
    engine::List<AnimationControl::Child> added;  ///< in the last play
};

/// Marks what the generators below take in.
class TransformAnimationEntity : public engine::Component {};
class GraphicAnimationEntity : public engine::Component {};

/// Makes entities out of all marked objects on and below its own.
class EntityAnimation : public engine::Component {
public:
    int MaxEntity = -1;  ///< below 1: no limit

protected:
    template <class Marker>
    engine::List<engine::Handle<engine::SceneObject>> Marked() const;
};

struct PositionEntity {
    engine::Handle<engine::SceneObject> TransformObject;
    PositionAnimationType AnimationTemplate = PositionAnimationType::FromPos;
    engine::Vector2 PositionOffset;
};
class PositionEntityAnimation : public EntityAnimation {
public:
    PositionAnimationType AnimationTemplate = PositionAnimationType::FromPos;
    engine::Vector2 PositionOffset;
    virtual engine::List<PositionEntity> GetPositionEntities() const;
};
class PositionAnimation : public AnimationBehavior {
public:
    engine::List<PositionEntity> entities;
    engine::Handle<PositionEntityAnimation> entitiesPlugin;

protected:
    void SetAnimation(AnimationControl& control) override;
};

struct RotationEntity {
    engine::Handle<engine::SceneObject> TransformObject;
    RotationAnimationType AnimationTemplate = RotationAnimationType::FromRotation;
    engine::Vector3 RotationOffset;  ///< in degrees
};
class RotationEntityAnimation : public EntityAnimation {
public:
    RotationAnimationType AnimationTemplate = RotationAnimationType::FromRotation;
    engine::Vector3 RotationOffset;
    virtual engine::List<RotationEntity> GetRotationEntities() const;
};
class RotationAnimation : public AnimationBehavior {
public:
    engine::List<RotationEntity> entities;
    engine::Handle<RotationEntityAnimation> entitiesPlugin;

protected:
    void SetAnimation(AnimationControl& control) override;
};

struct ScaleEntity {
    engine::Handle<engine::SceneObject> TransformObject;
    ScaleAnimationType AnimationTemplate = ScaleAnimationType::FromScale;
    engine::Vector2 TargetScale;
};
class ScaleEntityAnimation : public EntityAnimation {
public:
    ScaleAnimationType AnimationTemplate = ScaleAnimationType::FromScale;
    engine::Vector2 TargetScale;
    virtual engine::List<ScaleEntity> GetScaleEntities() const;
};
class ScaleAnimation : public AnimationBehavior {
public:
    engine::List<ScaleEntity> entities;
    engine::Handle<ScaleEntityAnimation> entitiesPlugin;

protected:
    void SetAnimation(AnimationControl& control) override;
};

struct UIGraphicEntity {
    engine::Handle<engine::SceneObject> UIGraphic;  ///< all graphics on and below it
    UIGraphicAnimationType AnimationTemplate = UIGraphicAnimationType::FromGraphic;
    engine::Color GraphicColor = engine::Color::white();
};
class UIGraphicEntityAnimation : public EntityAnimation {
public:
    UIGraphicAnimationType AnimationTemplate = UIGraphicAnimationType::FromGraphic;
    engine::Color GraphicColor = engine::Color::white();
    virtual engine::List<UIGraphicEntity> GetUIGraphicEntities() const;
};
class UIGraphicAnimation : public AnimationBehavior {
public:
    engine::List<UIGraphicEntity> entities;
    engine::Handle<UIGraphicEntityAnimation> entitiesPlugin;

protected:
    void SetAnimation(AnimationControl& control) override;
};

}  // namespace Wrenkit::UI
