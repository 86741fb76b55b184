#pragma once

#include "core/Game.h"
#include "engine/assets/LateAtlases.h"
#include "engine/object/Component.h"

namespace engine {
class SpriteAtlas;
}  // namespace engine

namespace QProject {

/// Hands the atlases that came out of bundles to the layer, which finds them by their tags. It stands in the
/// first scene.
class AtlasLoader : public Component {
public:
    static void CacheAtlasCDN(const Handle<SpriteAtlas>& atlas);
    /// The layer wants one: from now on it gets them all, whatever their tag.
    void RequestAtlas(std::string tag, LateAtlases::Bind callback);

    void enabled() override;
    void disabled() override;

private:
    static void CheckWaitAtlasLoad();
};

}  // namespace QProject
