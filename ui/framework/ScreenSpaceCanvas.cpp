/*
 * Checks late in each frame whether a headset is worn and switches the canvas between the screen
 * and the world when that changes. While one is worn, PlaceBefore puts the canvas in front of the
 * main camera anew each frame, from the values that Switch kept.
 */
#include "ui/framework/ScreenSpaceCanvas.h"

#include <cmath>

#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"

namespace Wrenkit::UI {

using engine::CanvasScale;
using engine::Vector2;

void ScreenSpaceCanvas::late() {
    if (!canvas) canvas = object().component<engine::Canvas>();
    if (!canvas) return;
    const bool isWorn = !engine::device().pose.headset.empty();
    if (isWorn != _vr) Switch(isWorn);
    const engine::Handle<engine::Camera> camera = engine::mainCamera();
    if (_vr && camera) PlaceBefore(*camera);
}

void ScreenSpaceCanvas::Switch(bool toDisplay) {
    _vr = toDisplay;
    if (toDisplay) {
        // Scale and size are read before the mode changes, since PlaceBefore overwrites both.
        scaleOnScreen = canvas->scale();
        referenceResolution = canvas->size();
        canvas->setMode(engine::CanvasMode::World);
    } else {
        canvas->setMode(engine::CanvasMode::Overlay);
        canvas->setScale(scaleOnScreen);
    }
}

void ScreenSpaceCanvas::PlaceBefore(const engine::Camera& camera) {
    const Vector2 screen = engine::input().screenSize();
    const CanvasScale byReference = {referenceResolution, engine::ScreenMatch::Blend, matchWidthOrHeight};
    const float factor = byReference.factorFor(screen);
    const CanvasScale scale = {.fixedFactor = factor};
    // Set only when it differs, although this runs each frame.
    if (!(canvas->scale() == scale)) canvas->setScale(scale);

    const engine::SceneObject& eye = camera.object();
    object().place(eye.toWorld({0, 0, distance}), eye.rotation());
    // A screen 1920 wide with a factor of 1.5 gives a canvas 1280 wide.
    object().box()->setSize(screen / factor);
    // Height of the view at that distance: 60 degrees at distance 1 give 2 * tan(30°), about 1.15.
    const float viewHeight = 2 * distance * std::tan(camera.fieldOfView / 2 / engine::kDegreesPerRadian);
    // The factor cancels out the division in the size, so the canvas is exactly viewHeight high
    // and aspect times that wide.
    object().setLocalScale(
        {camera.aspect() * viewHeight / screen.x * factor, viewHeight / screen.y * factor, 1});
}

DESCRIBE(ScreenSpaceCanvas, engine::Component) {
    FIELDS(matchWidthOrHeight, distance);
}

}  // namespace Wrenkit::UI
