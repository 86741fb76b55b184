/*
 * Declares the previewer whose model is a beacon spawned on the first showing, so Model gives an
 * empty handle until then.
 */
#pragma once

#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "ui/widgets/preview/IPreviewer.h"

namespace QProject {

/// Shows the beacon of a mission.
class BeaconPreviewer : public Component, public IPreviewer {
public:
    void Setup(const PreviewZBInfo& info, const Handle<SceneObject>& parent,
               const Handle<SceneObject>& posShow) override;
    void ShowModel(const AnimationClips& arrClipAni, const AnimationClips& arrClipAniAttack,
                   const Handle<Label>& nameLB) override;
    // Only the holder is switched off; the beacon stays below it, ready for the next showing.
    void HideModel() override { object().setActive(false); }
    void Rotate(Vector2 deltal) override;
    Handle<SceneObject> Model() const override { return beacon; }

private:
    Handle<SceneObject> posShow;
    Handle<SceneObject> beacon;
    Vector3 curRot;  ///< angles of the beacon
};

}  // namespace QProject
