#pragma once

#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Graphic.h"

// Short ways to build screens and to touch them.

namespace engine {

inline Handle<Canvas> makeScreen(int order = 0) {
    const Handle<Canvas> canvas = create("Screen")->add<Canvas>();
    canvas->order = order;
    return canvas;
}

/// A widget of that kind in the middle of its parent, or moved from there.
template <class Kind>
Handle<Kind> makeWidget(const char* name, const Component& parent, Vector2 size, Vector2 position = {}) {
    const Handle<SceneObject> object = create(name, parent.object());
    const Handle<Box> box = object->add<Box>();
    box->setExtraSize(size);
    box->setAnchoredPosition(position);
    return object->add<Kind>();
}

/// Pixels under a point of the UI space. On the usual screen a canvas unit is a pixel.
inline Vector2 pixels(float x, float y) {
    return canvases().toScreen({x, y});
}

/// Puts a finger down and lifts it in the next frame.
inline void tapAt(Session& session, Vector2 place) {
    input().injectTouch(place);
    input().injectLift(0, 1);
    session.frames(3);
}

}  // namespace engine
