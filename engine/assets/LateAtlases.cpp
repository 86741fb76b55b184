/*
 * Looks up atlases by tag and asks the game for those not yet bound.
 */
#include "engine/assets/LateAtlases.h"

#include "engine/drawing/Sprite.h"
#include "engine/session/Session.h"

namespace engine {

Handle<SpriteAtlas> LateAtlases::find(const std::string& tag) {
    const Bind bind = [this](Handle<SpriteAtlas> atlas) {
        if (atlas) bound_.set(atlas->name(), atlas);
    };
    if (!bound_.get(tag)) requested.raise(tag, bind);
    // Looked up again, because a handler may have called `bind` during `raise`.
    return bound_.get(tag);
}

LateAtlases& lateAtlases() {
    return sessionState<LateAtlases>();
}

}  // namespace engine
