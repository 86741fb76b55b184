#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace engine {
class SpriteAtlas;
}

namespace QProject {

/// The atlases that came out of bundles.
class AtlasLoader {
public:
    static void CacheAtlasCDN(const Handle<SpriteAtlas>& /*atlas*/) { UNBUILT("AtlasLoader.CacheAtlasCDN"); }
};

}  // namespace QProject
