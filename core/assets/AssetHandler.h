#pragma once

#include "core/Game.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/World.h"

namespace QProject {

/// Turns templates into something to use. They are there when the call returns.
class AssetHandler {
public:
    /// The copy's component; without one the copy stays all the same.
    template <class T>
    Handle<T> InstantiateAsync(const Handle<SceneObject>& pref, const Handle<SceneObject>& parent) const {
        return world().copy(*pref, parent)->template component<T>();
    }
    /// The template's own component.
    template <class T>
    Handle<T> LoadAssetAsync(const Handle<SceneObject>& pref) const {
        return pref->component<T>();
    }

    /// The pictures of one part of the game; none when there is no such atlas.
    static Handle<SpriteAtlas> LoadAtlas(const std::string& atlasName) {
        return load<SpriteAtlas>("UAtlas/" + atlasName);
    }
};

}  // namespace QProject
