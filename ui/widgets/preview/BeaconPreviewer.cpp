/*
 * Shows a mission's beacon as a model that can be turned in the preview. Setup has to run first,
 * because ShowModel spawns the beacon at the position of posShow. Rotate then changes the angles
 * in curRot, which outlast hiding.
 */
#include "ui/widgets/preview/BeaconPreviewer.h"

#include "battle/scene/objects/BeaconManager.h"
#include "core/TimeScaleManager.h"
#include "core/util/QUtil.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/physics/Collider.h"
#include "engine/ui/Label.h"

namespace QProject {

void BeaconPreviewer::Setup(const PreviewZBInfo&, const Handle<SceneObject>& parent,
                            const Handle<SceneObject>& place) {
    posShow = place;
    object().setParent(parent);
    object().setLocalPosition({});
    HideModel();
}

void BeaconPreviewer::ShowModel(const AnimationClips&, const AnimationClips&, const Handle<Label>& nameLB) {
    TimeScaleManager::SetTimeScale(TimeScaleManager::DefaultTimeScale);
    object().setActive(true);
    nameLB->setText("Pylon");
    // Spawned on the first showing and kept for later ones; after a failed spawn the next call
    // tries again.
    if (!beacon) beacon = BeaconManager::SpawnSimpleBeacon(object(), posShow->position());
    if (!beacon) return;
    beacon->setActive(true);
    QUtil::SetLayerTree(beacon, object().layer());
    for (const auto& collider : beacon->componentsBelow<BoxCollider>(Include::Inactive)) {
        collider->setEnabled(false);
    }
    for (const auto& renderer : object().componentsBelow<SkinnedRenderer>(Include::Inactive)) {
        if (!renderer->object().isActive()) renderer->setEnabled(false);
    }
}

void BeaconPreviewer::Rotate(Vector2 deltal) {
    // Angles add up: drags of 10 and then 5 leave curRot.y at -15.
    curRot.y -= deltal.x;
    if (beacon) beacon->setLocalEulerAngles(curRot);
}

DESCRIBE(BeaconPreviewer, Component) {}

}  // namespace QProject
