/*
 * Animates colours and transforms of scene targets by way of small adapters, and lets clips stand
 * beside them as controls. An IGraphic or ITransform adapter reads and writes one target, and a
 * GraphicAnimation or TransformAnimation owns such an adapter. ValueAnimation passes the playing
 * calls on to one AnimationEffect, while the derived class supplies Apply to bring the numbers to
 * its adapter. The clip controls hold a ClipPlayer instead and have no numbers to move.
 */
#pragma once

#include <memory>

#include "engine/drawing/Material.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"
#include "ui/framework/Color.h"
#include "ui/framework/animation/AnimationControl.h"
#include "ui/framework/animation/AnimationEffect.h"

namespace engine {
// Names are enough here because the header holds these types only through handles; code that
// reaches into one needs its own header.
class AnimationClip;
class ClipPlayer;
class Graphic;
class LineRenderer;
class SceneObject;
}  // namespace engine

namespace Wrenkit::UI {

// --- What is moved -----------------------------------------------------------------------------------------
// A target that is gone is left alone.

class IGraphic {
public:
    // Virtual because GraphicAnimation destroys its adapter through a pointer to this base.
    virtual ~IGraphic() = default;
    virtual UI::Color GetColor() const = 0;
    virtual void SetColor(const UI::Color& color) = 0;
};

// Reaches a graphic through a handle, so the adapter doesn't keep the graphic as its own and has
// to expect that it is gone.
class SceneGraphic : public IGraphic {
public:
    explicit SceneGraphic(engine::Handle<engine::Graphic> graphic) : target(graphic) {}
    UI::Color GetColor() const override;
    void SetColor(const UI::Color& color) override;

private:
    engine::Handle<engine::Graphic> target;
};

/// One colour of a material.
class SceneMaterial : public IGraphic {
public:
    // The property name becomes an id once, here, so later reads and writes can go by the id. In
    // `material(material)` the inner name is the parameter, not the field.
    SceneMaterial(engine::Handle<engine::Material> material, std::string_view property)
        : material(material), propertyID(property) {}
    UI::Color GetColor() const override;
    void SetColor(const UI::Color& color) override;

private:
    engine::Handle<engine::Material> material;
    engine::PropertyId propertyID;
};

class ITransform {
public:
    // Virtual for the same reason as in IGraphic: TransformAnimation owns its target as a pointer
    // to this base.
    virtual ~ITransform() = default;
    virtual engine::Vector3 GetPosition() const = 0;
    virtual void SetPosition(const engine::Vector3& position) = 0;
    virtual engine::Quaternion GetRotation() const = 0;
    virtual void SetRotation(const engine::Quaternion& rotation) = 0;
    virtual engine::Vector3 GetScale() const = 0;
    virtual void SetScale(const engine::Vector3& scale) = 0;
};

/// An object in its parent.
class SceneTransform : public ITransform {
public:
    explicit SceneTransform(engine::Handle<engine::SceneObject> object) : transform(object) {}
    engine::Vector3 GetPosition() const override;
    void SetPosition(const engine::Vector3& position) override;
    engine::Quaternion GetRotation() const override;
    void SetRotation(const engine::Quaternion& rotation) override;
    engine::Vector3 GetScale() const override;
    void SetScale(const engine::Vector3& scale) override;

private:
    engine::Handle<engine::SceneObject> transform;
};

/// One point of a line. It has a position only: the rest throws.
class LineRendererTransform : public ITransform {
public:
    // One adapter stands for one point, so moving several points of a line takes one adapter and
    // one animation for each.
    LineRendererTransform(engine::Handle<engine::LineRenderer> line, int point)
        : lineRenderer(line), pointID(point) {}
    engine::Vector3 GetPosition() const override;
    void SetPosition(const engine::Vector3& position) override;
    // The interface demands rotation and scale, which a point hasn't got. Pair this adapter with
    // TransformAnimation::Position only, as a turn or a change of size would run into the
    // accessors that throw.
    engine::Quaternion GetRotation() const override;
    void SetRotation(const engine::Quaternion& rotation) override;
    engine::Vector3 GetScale() const override;
    void SetScale(const engine::Vector3& scale) override;

private:
    engine::Handle<engine::LineRenderer> lineRenderer;
    int pointID;
};

// --- How it is moved ---------------------------------------------------------------------------------------

/// Base of the animations that move a few numbers. The start is read once, when the animation is made.
class ValueAnimation : public IAnimationControl {
public:
    void Play() override;
    void Stop() override { animEffect.Stop(); }
    void Pause() override { animEffect.Pause(); }
    void Resume() override { animEffect.Resume(); }
    void SetInverseMode(bool value) override { inverse = value; }  ///< from the next `Play` on
    // Like the inverse flag this is only stored; the call passes nothing to animEffect, so a run
    // in progress isn't told by it.
    void SetLoopMode(bool value) override { loop = value; }
    bool IsPlaying() const override { return animEffect.IsPlaying(); }
    // Stopped and finished are one state here, both simply "not playing". A caller can't tell a
    // run that was cut short from one that came to its end.
    bool IsStop() const override { return !IsPlaying(); }
    bool IsFinish() const override { return !IsPlaying(); }
    bool IsInverseSupport() const override { return true; }
    bool IsPauseSupport() const override { return false; }
    bool IsLoopSupport() const override { return true; }
    void Update() override;

protected:
    virtual void Apply() = 0;  ///< the present numbers to the target
    // Holds the playing state that Stop, Pause, Resume and IsPlaying rely on. It is protected so
    // that derived classes can reach it too.
    AnimationEffect animEffect;

private:
    bool inverse = false;
    bool loop = false;
};

/// How long a change takes and how it runs; times in seconds.
struct AnimationTiming {
    // With the defaults left as they are, a change has no length and no wait before or after it.
    float duration = 0;
    FunctionAnimation function;
    float delay = 0;
    float endDelay = 0;
};

/// A colour that changes.
class GraphicAnimation : public ValueAnimation {
public:
    // Inside the class this function hides the type of the same name, which is why the parameters
    // spell out UI::Color.
    static engine::Shared<GraphicAnimation> Color(std::unique_ptr<IGraphic> target, const UI::Color& to,
                                                  const AnimationTiming& timing);
    GraphicAnimation(std::unique_ptr<IGraphic> target, const UI::Color& to, const AnimationTiming& timing);

private:
    void Apply() override;
    // Owned, so the adapter lives as long as the animation, while the scene object behind a handle
    // may go earlier.
    std::unique_ptr<IGraphic> target;
};

/// A move, a turn or a change of size.
class TransformAnimation : public ValueAnimation {
public:
    // The numbers are written out, so reordering the names doesn't change their values.
    enum class TransformType : std::int32_t { Translate = 0, Rotate = 1, Scale = 2 };
    using Made = engine::Shared<TransformAnimation>;

    static Made Position(std::unique_ptr<ITransform> target, const engine::Vector3& to,
                         const AnimationTiming& timing);
    // The goal is given as angles because the constructor takes one Vector3 for each kind of
    // change, although ITransform deals in quaternions.
    static Made Rotation(std::unique_ptr<ITransform> target, const engine::Vector3& angles,
                         const AnimationTiming& timing);
    // This doesn't clash with TransformType::Scale, since an enum class keeps its names to itself.
    static Made Scale(std::unique_ptr<ITransform> target, const engine::Vector3& to,
                      const AnimationTiming& timing);
    TransformAnimation(TransformType type, std::unique_ptr<ITransform> target, const engine::Vector3& to,
                       const AnimationTiming& timing);

private:
    engine::Vector3 Present() const;
    void Apply() override;
    TransformType type;
    std::unique_ptr<ITransform> target;
};

/// A clip, as one of a group. It never reports its end.
class SceneAnimationControl : public IAnimationControl {
public:
    SceneAnimationControl(engine::Handle<engine::ClipPlayer> player, std::string name,
                          engine::Handle<engine::AnimationClip> clip);
    void Play() override;
    void Stop() override;
    // These four do nothing, in keeping with the support queries below that answer false, so a
    // group may call them on this control without asking first.
    void Pause() override {}
    void Resume() override {}
    void SetInverseMode(bool) override {}
    void SetLoopMode(bool) override {}
    bool IsPlaying() const override;
    bool IsStop() const override { return !IsPlaying(); }
    bool IsFinish() const override { return !IsPlaying(); }
    bool IsInverseSupport() const override { return false; }
    bool IsPauseSupport() const override { return false; }
    bool IsLoopSupport() const override { return false; }
    // Nothing to advance: this control holds no effect and no numbers of its own.
    void Update() override {}

private:
    engine::Handle<engine::ClipPlayer> animation;
    // The clip given to the constructor has no field here, so after construction only this name
    // tells which clip of the player is meant.
    std::string clipName;
};

/// A group that begins with one clip.
class AnimationClipControl : public AnimationControl {
public:
    // These three fields match what the constructor of SceneAnimationControl takes: a player, a
    // clip and a name.
    engine::Handle<engine::ClipPlayer> animation;
    engine::Handle<engine::AnimationClip> clip;
    std::string clipName;

    void started() override;
};

}  // namespace Wrenkit::UI
