#include "engine/ui/SceneText.h"

#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"

namespace engine {

DESCRIBE(SceneText, Label) {
    FIELDS(sortingLayer, sortingOrder);
}

/// A canvas of its own puts the text into the scene.
void SceneText::enabled() {
    const Handle<Canvas> canvas = object().getOrAdd<Canvas>();
    canvas->setMode(CanvasMode::World);
    canvas->takesTouches = false;
    late();
}

void SceneText::late() {
    const Handle<Canvas> canvas = object().component<Canvas>();
    if (!canvas) return;
    canvas->drawLayer = sortingLayerIndex(sortingLayer);
    canvas->order = sortingOrder;
}

}  // namespace engine
