#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// Leads from one step to the next.
class ELO_StepUpPurchaseContentArrow : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _arrowGO;
    Handle<SceneObject> _elementGroups;  ///< its light

    void SetStatus(bool isShown, bool isHighlighted);
};

}  // namespace QProject
