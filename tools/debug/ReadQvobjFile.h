#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Bundle;
}

namespace QProject {

/// Logs a text out of one of the bundles that ship with the game.
class ReadQvobjFile : public Component {
public:
    std::string bundleName, fileName;
    Handle<Bundle> assetBundle;

    void started() override;
};

}  // namespace QProject
