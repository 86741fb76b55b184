#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Stands beside a skin that was made apart, as a limb or a piece of clothing, and hangs it on the skeleton
/// that wears it.
class SkinnedMeshPart : public Component {
public:
    List<std::string> bonesName;  ///< paths below the skeleton's root, in the order of the mesh's bones
    bool autoMapBones = false;    ///< onto its parent when it starts

    void MapMeshToParentBones(const Handle<SceneObject>& root);

    void started() override;
};

}  // namespace QProject
