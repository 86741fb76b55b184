/*
 * Draws a model inside a screen by standing it in a separate room, where a camera renders into
 * this picture's texture. Stand builds the room on demand, Show puts a copy of a template there,
 * and Frame centers it and sets the camera's distance. The texture made in created is handed to
 * the camera by enabled, and late follows changes of size. The room is not a child of this object,
 * so disabled and destroyed have to switch it off and remove it themselves.
 */
#include "ui/widgets/preview/ModelPicture.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/math/Math.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"

namespace QProject {

namespace {

// Rooms lie below the world, so far from each other that no lamp reaches the next.
constexpr float kDepth = -2000;
constexpr float kRoomDistance = 100;

/// The box around all meshes below an object as they stand now, in its own space.
Bounds ShownBounds(const SceneObject& root) {
    Bounds all = Bounds::empty();
    const auto add = [&](const SceneObject& object, const Bounds& bounds) {
        // The three bits of the number choose the sides: corner 5 is binary 101, which takes
        // max.x, min.y and max.z.
        for (int corner = 0; corner < 8; ++corner) {
            const Vector3 point{corner & 1 ? bounds.max.x : bounds.min.x,
                                corner & 2 ? bounds.max.y : bounds.min.y,
                                corner & 4 ? bounds.max.z : bounds.min.z};
            all.include(root.toLocal(object.toWorld(point)));
        }
    };
    for (const auto& renderer : root.componentsBelow<MeshRenderer>()) {
        if (renderer->mesh) add(renderer->object(), renderer->mesh->bounds());
    }
    for (const auto& renderer : root.componentsBelow<SkinnedRenderer>()) {
        if (renderer->mesh) add(renderer->object(), renderer->posed().bounds);
    }
    return all;
}

}  // namespace

// --- The room ----------------------------------------------------------------------------------------------

int ModelPicture::FreePlace() const {
    const List<Handle<ModelPicture>> all = world().all<ModelPicture>(Include::Inactive);
    // Takes the lowest number not in use: with 0, 1 and 3 taken it gives 2. Pictures without a
    // room hold -1 and so block nothing.
    int free = 0;
    while (std::ranges::any_of(all, [&](const auto& other) { return other->place == free; })) ++free;
    return free;
}

void ModelPicture::MakeRoom() {
    // A picture keeps its number, so a room that has to be built again returns to the same spot;
    // number 2 stands at x = 200.
    if (place < 0) place = FreePlace();
    ownRoom = world().copy(load<SceneObject>(room));
    if (!ownRoom) return;
    if (object().scene()->isPersistent()) world().keepAcrossScenes(*ownRoom);
    ownRoom->setPosition({float(place) * kRoomDistance, kDepth, 0});
    ownRoom->setLayerOfAll(kLayerUi);
    stand = ownRoom->findDeep("Stand");
    eye = ownRoom->componentBelow<Camera>(Include::Inactive);
    eye->picture = texture;
    eye->layers = maskOf({kLayerUi});
    ownRoom->setActive(object().isActive());  // a hidden picture has no texture yet: it would fill the screen
    // Show calls Stand, which would come back here if ownRoom were still empty; by now it is set,
    // so there is no endless recursion.
    if (!model.empty()) Show(load<SceneObject>(model));
}

Handle<SceneObject> ModelPicture::Stand() {
    if (!ownRoom) MakeRoom();  // also when a change of scene has taken it away
    return stand;
}

void ModelPicture::created() {
    const Handle<Texture> drawn =
        static_cast<Texture*>(&assets().keep(std::make_unique<Texture>(), "ModelPicture"));
    drawn->hasMipMaps = false;
    drawn->repeats = false;
    texture = drawn;
}

void ModelPicture::enabled() {
    Stand();
    if (eye) eye->picture = texture;  // the room may be older than the texture
    if (ownRoom) ownRoom->setActive(true);
    FitTexture();
}

void ModelPicture::disabled() {
    if (ownRoom) ownRoom->setActive(false);
}

void ModelPicture::destroyed() {
    destroy(ownRoom);
    assets().unload(texture);
}

void ModelPicture::late() {
    FitTexture();
    // Frame has already placed the eye once, but for the pose the model was copied in. This second
    // pass measures it after clips have had a chance to move it.
    if (std::exchange(poseIsNew, false)) PlaceEye();
}

/// Twice as fine as the screen, which smooths the edges.
void ModelPicture::FitTexture() {
    const Handle<Canvas> canvas = object().componentUpwards<Canvas>();
    const Vector2 size = box().size() * (canvas ? canvas->factor() : 1);
    const auto pixels = [](float side) {
        constexpr float kFineness = 2, kLargestSide = 2048;
        // A side of 400 units on a canvas with factor 1.5 gets 1200 pixels, and one of 800 units
        // stops at 2048 instead of 2400. The lower limit keeps an empty box from asking for a
        // texture of size 0.
        return int(std::clamp(side * kFineness, 1.0f, kLargestSide));
    };
    const int width = pixels(size.x), height = pixels(size.y);
    if (texture->width() == width && texture->height() == height) return;
    texture->setBlank(width, height);
    Frame();
}

// --- The model ---------------------------------------------------------------------------------------------

Handle<SceneObject> ModelPicture::Show(const Handle<SceneObject>& original) {
    if (!Stand()) return nullptr;
    stand->destroyChildren();
    stand->setLocalEulerAngles({0, facing, 0});
    const Handle<SceneObject> shown = world().copy(original, stand);
    if (!shown) return nullptr;
    shown->setLayerOfAll(kLayerUi);
    shown->setLocalPosition({});
    Frame();
    return shown;
}

void ModelPicture::Frame() {
    PlaceEye();
    poseIsNew = true;
}

void ModelPicture::PlaceEye() {
    // Without a window nobody looks, and the meshes need not be built.
    if (!stand || !eye || Session::current().profile().headless) return;
    const Bounds bounds = ShownBounds(*stand);
    // Bounds that are still inverted mean no mesh was found, so there is nothing to aim at.
    if (bounds.min.x > bounds.max.x) return;
    const Vector3 middle = bounds.center(), half = bounds.halfSize();
    // The axis of the turns goes through the middle of the model.
    for (const Handle<SceneObject>& child : stand->children()) {
        // Sideways the children move to the axis, while their height stays and the eye follows it
        // instead. A second call finds the middle already near the axis, so the shifts don't add
        // up.
        child->setLocalPosition(child->localPosition() - Vector3{middle.x, 0, middle.z});
    }
    constexpr float kAir = 1.15f;
    // Radius of the circle that the box's corners describe during a turn: half sides of 0.3 and
    // 0.4 reach 0.5. Using it instead of half.x keeps the distance right at every angle.
    const float reach = std::hypot(half.x, half.z);
    const float slope = std::tan(eye->fieldOfView * 0.5f * kRadiansPerDegree);
    // The larger need decides. With half.y = 1, reach = 0.5 and an aspect of 0.4, the width asks
    // for 1.25 and wins; times 1.15 for the air and divided by the slope, that is the distance.
    const float distance = std::max(half.y, reach / eye->aspect()) * kAir / slope;
    const float scale = stand->localScale().y;
    const Vector3 target = stand->position() + Vector3{0, middle.y * scale, 0};
    // The bounds were measured in the stand's space, so lengths are multiplied by its scale before
    // they are used in the world.
    eye->object().setPosition(target - eye->object().forward() * distance * scale);
}

void ModelPicture::Turn(float degrees) {
    if (stand) stand->turn({0, -degrees, 0});
}

Vector3 ModelPicture::PlaceOf(const Vector3& point) const {
    if (!eye) return {};
    const Vector3 seen = eye->toViewport(point);
    const Vector2 size = box().size(), pivot = box().pivot();
    // Measured from the pivot: in a box of 400 by 600 with its pivot at 0.5, 0.5, a point seen at
    // 0.75, 0.5 lies at 100, 0.
    return {(seen.x - pivot.x) * size.x, (seen.y - pivot.y) * size.y, 0};
}

void ModelPicture::drag(const PointerEvent& event) {
    constexpr float kDegreesPerPixel = 0.5f;
    Turn(event.movement.x * kDegreesPerPixel);
}

Vector3 ModelPicture::PlaceIn(const SceneObject& widget, const Vector3& point) const {
    return widget.toLocal(object().toWorld(PlaceOf(point)));
}

void ModelPicture::PlaceLine(Box& line, const Vector3& from, const Vector3& to) {
    constexpr float kWidth = 3;
    // Both places are in the space of the line's parent. From 0, 0 to 30, 40 the line is 50 long,
    // centered on 15, 20 and turned by about 53 degrees.
    const Vector3 way = to - from;
    line.setSize({way.length(), kWidth});
    line.object().setLocalPosition(mix(from, to, 0.5f));
    line.object().setLocalEulerAngles({0, 0, std::atan2(way.y, way.x) / kRadiansPerDegree});
}

DESCRIBE(ModelPicture, Picture) {
    FIELDS(room, model, facing, turnsWithFinger);
    OPERATIONS(Turn);
}

}  // namespace QProject
