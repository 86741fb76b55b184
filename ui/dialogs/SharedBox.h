#pragma once

#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Image.h"

namespace QProject {

/// The one box of its class, if it was made already.
template <class Box>
engine::Handle<Box>& PresentBox() {
    struct Only {
        engine::Handle<Box> box;
    };
    return engine::sessionState<Only>().box;
}

/// The same; made from its template on first use, hidden, and there for the rest of the run. None when there
/// is no template.
template <class Box>
engine::Handle<Box> SharedBox(std::string_view path) {
    engine::Handle<Box>& box = PresentBox<Box>();
    if (box) return box;
    const auto object = engine::world().copy(engine::load<engine::SceneObject>(path));
    if (!object) return nullptr;
    engine::world().keepAcrossScenes(*object);
    object->setActive(false);
    box = object->template component<Box>();
    return box;
}

/// Without the picture the image stays as its template shows it.
inline void ShowSprite(const engine::Handle<engine::Image>& image, engine::Handle<engine::Sprite> sprite) {
    if (sprite) image->setSprite(sprite);
}

}  // namespace QProject
