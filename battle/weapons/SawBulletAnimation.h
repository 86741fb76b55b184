#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The saw blade that lies ready on the chain-saw gun.
class SawBulletAnimation : public Component {
public:
    void Appear();     ///< it rises out of the gun
    void Disappear();  ///< at once
    void Reload();     ///< after a moment

    void created() override;
};

}  // namespace QProject
