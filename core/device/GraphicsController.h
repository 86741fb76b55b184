#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Toggle;
}

namespace QProject {

/// The choice of graphics in the options. It counts once they are accepted:
/// `OptimizeController::SetCurIndexResoulution(indexSave, false)`.
class GraphicsController : public Component {
public:
    List<Handle<Toggle>> toggles;  ///< one for each performance type
    int indexSave = 0;             ///< the chosen one

    void OnToggleClick(int index);
    void OnToggleClickNoSound(int index);

    void enabled() override;
};

}  // namespace QProject
