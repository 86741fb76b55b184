#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// The sounds of a cut-scene count as music: they are silent when that is switched off.
class TLW_CutSceneCreator : public Component {
public:
    void started() override;
};

}  // namespace QProject
