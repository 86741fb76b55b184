#pragma once

#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/object/Handle.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Graphic;
class Image;
class SceneObject;
}  // namespace engine

namespace QProject {

/// The movements that the cards' popups share.
class CardMoves {
public:
    static float Suspense(bool awakens) { return awakens ? 0.6f : 0.2f; }  ///< seconds before an upgrade
    /// The card swells under two flares, changes at the brightest moment, and then the news fade in.
    static Sequence Flare(const Handle<SceneObject>& card, float scale, const List<Handle<Image>>& flares,
                          std::function<void()> change, const List<Handle<Graphic>>& news);
    static Sequence Shake(const Handle<SceneObject>& panel);  ///< and ends where it stood
    /// A copy of a flash for that place, switched off; none without the template.
    static Handle<SceneObject> NewFlash(const Handle<SceneObject>& original,
                                        const Handle<SceneObject>& place);
    static void PlayFlash(const Handle<SceneObject>& flash);  ///< from its beginning
};

}  // namespace QProject
