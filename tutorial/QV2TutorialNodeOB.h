#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Box.h"

namespace engine {
class Canvas;
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

/// The highlight: a dimmed screen with a framed hole, through which alone touches pass, a hand and a tip.
class QV2TutorialNodeOB : public Component {
public:
    // Set in the template.
    Handle<Canvas> MyCanvas;
    Handle<Box> AllGO;                  ///< lies on the target, as large as the hole
    Handle<SceneObject> Mask;           ///< one unit large, so its scale is the size of what stays bright
    Handle<TweenComponent> TweenMask;   ///< grows it
    Handle<SceneObject> img_BlackMask;  ///< the dark around it
    Handle<Box> Colliders;              ///< its children keep touches from all that lies outside
    Handle<Box> Border;
    Handle<SceneObject> BorderGradient;  ///< shines once the frame has arrived
    Handle<Box> RectHand, Hand, RectTip, BGTip, BGSubTip;
    Handle<Label> Tip;
    Handle<Label> SubTip;  ///< a text put here rises from the tip and is gone

    void Follow(const Handle<SceneObject>& target, const Vector3& offset);
    void SetupHandPos(Anchor anchor, const Vector3& offset, const Vector3& angles);
    void SetupHandScale(float width, float height) { Hand->setSize({width, height}); }
    /// The frame closes in from the edges of the screen.
    void DoAnimBorder(float width, float height, float duration);
    /// Nothing is dimmed while the armoury celebrates an upgrade.
    void WeaponShopViewMoveMask();

    void frame() override;

private:
    Vector3 TargetPlace() const;
    void KeepTargetInSight();
    void RaiseSubTip();
    Routine MoveMask();

    Handle<SceneObject> targetTransform;
    Vector3 OffsetMaskPosition;
    Tween BorderSquence, SubTipTween;
    RoutineHandle IE_MoveMask;
};

}  // namespace QProject
