/*
 * Passes downloaded atlases on to the layer, whichever of the two comes first. CacheAtlasCDN
 * records an atlas by name and binds it at once if the layer has left its callback, else queues
 * it. RequestAtlas stores that callback and empties the queue through CheckWaitAtlasLoad. Both
 * sides share one LoadedAtlases of the session.
 */
#include "net/bundles/AtlasLoader.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"

namespace QProject {

namespace {

struct LoadedAtlases {
    OrderedMap<std::string, Handle<SpriteAtlas>> DicAtlasLoaded;  ///< by tag
    LateAtlases::Bind AtlasRequested;                             ///< empty until the layer asks
    List<Handle<SpriteAtlas>> listAtlasWaitLoad;                  ///< they came before that
};

}  // namespace

void AtlasLoader::enabled() {
    lateAtlases().requested.add(this, &AtlasLoader::RequestAtlas);
}

void AtlasLoader::disabled() {
    lateAtlases().requested.remove(this, &AtlasLoader::RequestAtlas);
}

void AtlasLoader::CacheAtlasCDN(const Handle<SpriteAtlas>& atlas) {
    if (!atlas) return;
    LoadedAtlases& atlases = sessionState<LoadedAtlases>();
    atlases.DicAtlasLoaded.set(atlas->name(), atlas);
    if (atlases.AtlasRequested) {
        guarded("a downloaded atlas", [&] { atlases.AtlasRequested(atlas); });
    } else if (!atlases.listAtlasWaitLoad.contains(atlas)) {
        atlases.listAtlasWaitLoad.add(atlas);
    }
}

void AtlasLoader::RequestAtlas(std::string /*tag*/, LateAtlases::Bind callback) {
    sessionState<LoadedAtlases>().AtlasRequested = std::move(callback);
    CheckWaitAtlasLoad();
}

void AtlasLoader::CheckWaitAtlasLoad() {
    LoadedAtlases& atlases = sessionState<LoadedAtlases>();
    if (!atlases.AtlasRequested) return;
    // The queue is swapped for an empty one before the walk, so an atlas is bound once even if the
    // callback leads back here.
    for (const Handle<SpriteAtlas>& atlas : std::exchange(atlases.listAtlasWaitLoad, {})) {
        if (!atlas) continue;
        atlases.AtlasRequested(atlas);
        // CacheAtlasCDN has already set this name, so a different atlas here means that a later
        // one took its place: two queued atlases named "A" give one warning, at the first.
        const Handle<SpriteAtlas> known = atlases.DicAtlasLoaded.get(atlas->name());
        if (!known) atlases.DicAtlasLoaded.set(atlas->name(), atlas);
        if (known && known != atlas) log::warning("Duplicate Atlas Loaded : " + atlas->name());
    }
}

DESCRIBE(AtlasLoader, Component) {}

}  // namespace QProject
