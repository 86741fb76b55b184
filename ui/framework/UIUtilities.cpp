/*
 * Gives a widget's box the shape that fills its parent, or the shape and place of another box.
 */
#include "ui/framework/UIUtilities.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"

namespace Wrenkit::UI {

void UIUtilities::StretchRectTransform(engine::SceneObject& object) {
    object.setLocalPlace({}, engine::Quaternion::identity(), engine::Vector3::one());
    engine::Box* box = object.box();
    // An object without a box still has its local place reset above; only the pivot and the
    // stretching need one.
    if (!box) return;
    box->setPivot({0.5f, 0.5f});
    box->stretch();
}

void UIUtilities::CopyRectTransform(const engine::Box& from, engine::Box& to) {
    // Both anchors come first, because the offsets below are measured from them.
    to.setAnchorMin(from.anchorMin());
    to.setAnchorMax(from.anchorMax());
    to.setPivot(from.pivot());  // before the offsets, which it would move
    to.setLowerLeftOffset(from.lowerLeftOffset());
    to.setUpperRightOffset(from.upperRightOffset());
    to.object().setLocalScale(from.object().localScale());
    to.object().setRotation(from.object().rotation());
    to.object().setPosition(from.object().position());  // last: another parent has its anchors elsewhere
}

}  // namespace Wrenkit::UI
