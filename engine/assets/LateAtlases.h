#pragma once

#include <functional>
#include <string>

#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"
#include "engine/object/Handle.h"

namespace engine {

class SpriteAtlas;

/// Atlases that are known by their tags, which are their names, and that the game hands in when it has them.
class LateAtlases {
public:
    /// Takes any atlas, also of another tag than the one asked for, and at any later time.
    using Bind = std::function<void(Handle<SpriteAtlas> atlas)>;
    Event<std::string, Bind> requested;  ///< a tag is wanted that has no atlas

    Handle<SpriteAtlas> find(const std::string& tag);  ///< asks for it when it isn't there

private:
    OrderedMap<std::string, Handle<SpriteAtlas>> bound_;
};

LateAtlases& lateAtlases();

}  // namespace engine
