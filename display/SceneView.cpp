/*
 * Turns what one camera sees into a list of draw items and hands it to the painter. draw refills
 * the scene values, picks the sun, paints the shadow map if there is one to paint, and then walks
 * the renderers: solid meshes become items with a turn at once, while whatever is seen through
 * waits in blended_ until addBlended has sorted it. view_ and eye_ must be set before anything is
 * culled or measured, and lights gathered before meshes ask for lamps. Items and bone rows come
 * from pools that start over with each picture, so pointers to them hold only until used_ goes
 * back to 0.
 */
#include "display/SceneView.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "display/Painter.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Outline.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/input/Input.h"
#include "engine/time/Clock.h"

namespace display {

using namespace engine;

namespace {

constexpr int kMostLamps = 13;  ///< that light one thing
constexpr int kFirstLamp = 9;   ///< place in the item's values
// Lamps fill the places from 9 up to 9 + 13 * 3 - 1 = 47, so the array needs 49 values or more.
// With a higher kMostLamps, setLamps would write over the last one.
static_assert(kFirstLamp + kMostLamps * 3 < int(std::tuple_size_v<decltype(DrawItem::values)>),
              "the last value moves all corners, unless it is zero");

// Turns within a picture: solid things by their material's queue, then these.
constexpr int kHighestQueue = 2999, kStepsInQueue = 16;
// The highest solid turn is 2999 * 16 + 15 = 47999, so the sky follows all solid things and
// outlines follow the sky. Items from blended_ count their turns from 1 and can't be compared with
// these.
constexpr int kSkyTurn = 50'000;  ///< only where nothing else is seen
constexpr int kOutlineTurn = 60'000;

// --- Small conversions ------------------------------------------------------------------------------------

Vector4 with(const Vector3& a, float w) {
    return {a.x, a.y, a.z, w};
}
Vector4 asVector(const Color& color) {
    return {color.r, color.g, color.b, color.a};
}
// Matrices are kept by columns, so a row takes the same component from each: row 0 the four x, row
// 3 the four w. This relies on x, y, z and w lying side by side in Vector4.
Vector4 rowOf(const Matrix4& matrix, int row) {
    const auto part = [&](int column) { return (&matrix.columns[column].x)[row]; };
    return {part(0), part(1), part(2), part(3)};
}
Vector3 firstThree(const Vector4& a) {
    return {a.x, a.y, a.z};
}

/// Light adds up as it does in nature only in its own measure; colours are written as screens show them.
Vector3 asLight(const Color& color, float strength) {
    // Squaring comes close to undoing the curve of a screen: a written 0.5 becomes 0.25 before the
    // strength scales it. Alpha plays no part.
    return Vector3{color.r * color.r, color.g * color.g, color.b * color.b} * strength;
}

/// By the material's queue, and from front to back within it: what is covered costs nothing then.
int solidTurn(int queue, float distance) {
    // Steps grow with distance, so near things are sorted finely and far ones coarsely: at 3 units
    // log2(4) * 2 gives step 4, and from about 180 units on all share step 15. Queue 2000 at 3
    // units gets turn 2000 * 16 + 4 = 32004. The distance is negative when the eye is inside a
    // thing's ball, and then counts as 0.
    const int step = int(std::log2(1 + std::max(distance, 0.0f)) * 2);
    return std::clamp(queue, 0, kHighestQueue) * kStepsInQueue + std::min(step, kStepsInQueue - 1);
}

// Only three rows are stored, since the fourth row of a placement is 0, 0, 0, 1.
void setPlace(DrawItem& item, const SceneObject& object) {
    const Matrix4 place = Matrix4::placement(object.position(), object.rotation(), object.worldScale());
    for (int row = 0; row < 3; ++row) item.values[std::size_t(row)] = rowOf(place, row);
    const Vector3 scale = object.worldScale();
    // An odd number of negative axes turns triangles inside out: (-1, 1, 1) is mirrored, (-1, -1,
    // 1) is not.
    item.isMirrored = scale.x * scale.y * scale.z < 0;
}

// Fills the values 3 to 8 in full, so that nothing of a pooled item's earlier use remains there.
// It has to run before setLamps and before an outline sets its width, as both write into value 8.
void setSurface(DrawItem& item, const Surface& surface) {
    item.values[3] = asVector(surface.tint);
    item.values[4] = asVector(surface.clothTint);
    item.values[5] = asVector(surface.glow);
    item.values[6] = {surface.dissolve, surface.shine, surface.fill, surface.takesFog ? 1.0f : 0.0f};
    item.values[7] = {surface.textureScale.x, surface.textureScale.y, surface.textureOffset.x,
                      surface.textureOffset.y};
    // z is the number of lamps and w the width of an outline; both stay 0 unless set later.
    item.values[8] = {surface.texture ? 1.0f : 0.0f, surface.normalMap ? 1.0f : 0.0f, 0, 0};
}

/// From the world to the picture: x and y from -1 to 1, and the depth as OpenGL wants it.
Matrix4 pictureOf(const Camera& camera) {
    const SceneObject& eye = camera.object();
    // The camera's own scale is left out, or a scaled parent would stretch the picture.
    const Matrix4 toEye = Matrix4::placement(eye.position(), eye.rotation(), Vector3::one()).inverse();
    // The limits keep far - near above 0, because the depth terms below divide by it.
    const float near = std::max(camera.nearDistance, 0.001f), far = std::max(camera.farDistance, near * 2);
    // Half the height of the picture: in world units for an orthographic camera, else at a
    // distance of 1. A field of view of 90 degrees gives tan(45) = 1. The angle is the vertical
    // one, as only x is divided by the aspect.
    const float half =
        camera.isOrthographic
            ? std::max(camera.orthographicSize, 1e-4f)
            : std::tan(std::clamp(camera.fieldOfView, 0.1f, 179.0f) * 0.5f * kRadiansPerDegree);
    Matrix4 lens;
    lens.columns[0].x = 1 / (half * camera.aspect());
    lens.columns[1].y = 1 / half;
    if (camera.isOrthographic) {
        lens.columns[2] = {0, 0, 2 / (far - near), 0};
        lens.columns[3] = {0, 0, -(far + near) / (far - near), 1};
    } else {
        // w becomes the distance ahead, and dividing by it makes far things small. With near 1 and
        // far 3 the terms are 2 and -3: at distance 1 the depth is (2 - 3) / 1 = -1, at distance 3
        // it is (6 - 3) / 3 = 1.
        lens.columns[2] = {0, 0, (far + near) / (far - near), 1};
        lens.columns[3] = {0, 0, -2 * far * near / (far - near), 0};
    }
    return lens * toEye;
}

// --- What a renderer shows --------------------------------------------------------------------------------

const Mesh* meshOf(const Renderer& renderer) {
    if (const auto* plain = dynamic_cast<const MeshRenderer*>(&renderer)) return plain->mesh.get();
    if (const auto* skinned = dynamic_cast<const SkinnedRenderer*>(&renderer)) return skinned->mesh.get();
    return nullptr;
}

// Whatever is neither kind of mesh renderer counts as flat and goes to addFlatShapes. A mesh
// renderer without a mesh isn't flat; addMesh passes over it.
bool isFlat(const Renderer& renderer) {
    return !dynamic_cast<const MeshRenderer*>(&renderer) && !dynamic_cast<const SkinnedRenderer*>(&renderer);
}

/// Further parts of a mesh take the last material there is.
Surface surfaceOf(const Renderer& renderer, int part) {
    // With two materials, part 0 takes the first and parts 1, 2 and so on the second. An empty
    // material slot gives a default Surface.
    const int last = renderer.sharedMaterials().size() - 1;
    const Handle<Material> material = renderer.sharedMaterial(std::min(part, last));
    return material ? engine::surfaceOf(*material, &renderer.values) : Surface();
}

bool isSeenBy(const SceneObject& object, const Camera& camera) {
    // One bit for each layer: a thing on layer 5 shows if bit 5 of the camera's layers is set.
    return camera.layers >> object.layer() & 1;
}

}  // namespace

SceneView::SceneView(Gpu& gpu, Painter& painter) : gpu_(gpu), painter_(painter) {
    quads_.setLayout({{offsetof(FlatVertex, position), Ogre::VET_FLOAT3, Ogre::VES_POSITION},
                      {offsetof(FlatVertex, picture), Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES, 0},
                      {offsetof(FlatVertex, color), Ogre::VET_FLOAT4, Ogre::VES_TEXTURE_COORDINATES, 1}},
                     sizeof(FlatVertex));
    screenCover_.setLayout({{0, Ogre::VET_FLOAT3, Ogre::VES_POSITION}}, sizeof(Vector3));
    constexpr Vector3 kCorners[4] = {{-1, -1, 0}, {1, -1, 0}, {1, 1, 0}, {-1, 1, 0}};
    // The corners of the whole picture never change, so they are filled just once. clear() in draw
    // only sets back the count of used ranges and leaves them alone.
    screenCover_.fill(kCorners, 4);
}

void SceneView::draw(const Camera& camera) {
    // From here on the items and bone rows of the last picture are overwritten. Nothing is freed,
    // so the pools grow to the largest need and stay there.
    used_ = usedBones_ = 0;
    screenCover_.clear();
    view_ = pictureOf(camera);
    eye_ = FlatView(camera);
    setScene(camera);
    const Light* sun = gatherLights(camera);
    // Has to follow gatherLights, which clears the shadow values that drawShadows then fills.
    if (sun && sun->castsShadows && !drawing().isSimple()) drawShadows(camera, *sun);

    // drawShadows collects its own items in the same list, so it must be emptied again.
    items_.clear();
    blended_.clear();
    for (const Renderer* renderer : drawing().renderers()) {
        if (!isSeenBy(renderer->object(), camera)) continue;
        if (isFlat(*renderer)) {
            const Handle<Material> material = renderer->sharedMaterial();
            constexpr int kUsualQueue = 3000;
            // The distance is measured along the view, not straight to the eye, so things on one
            // plane facing the camera count as equally far.
            blended_.push_back({sortingLayerIndex(renderer->sortingLayer), renderer->sortingOrder,
                                material ? material->queue() : kUsualQueue,
                                dot(renderer->object().position() - eye_.eye, eye_.forward), renderer,
                                nullptr});
        } else {
            addMesh(*renderer);
        }
    }
    addSky(camera);
    addBlended();
    addLens(camera);
    painter_.paint(camera.viewport, camera.clearsBehind ? &camera.background : nullptr, items_);
}

// --- Air and light ----------------------------------------------------------------------------------------

void SceneView::setScene(const Camera& camera) {
    const SceneSettings& settings = sceneSettings();
    for (std::size_t i = 0; i < 4; ++i) scene_[i] = view_.columns[i];
    scene_[4] = with(eye_.eye, engine::clock().time());
    // 0 is no fog, 1 linear and 2 any other mode; a camera with a picture of its own gets none.
    // The mode then takes the place of the fog colour's alpha.
    const float fogMode = !settings.fog || camera.picture ? 0 : settings.fogMode == FogMode::Linear ? 1 : 2;
    scene_[5] = asVector(settings.fogColor);
    scene_[5].w = fogMode;
    scene_[6] = {settings.fogStart, settings.fogEnd, settings.fogDensity, 0};
    const bool isFlat = settings.ambientMode == AmbientMode::Flat;
    // In flat mode the sky colour is used for all three, so light from above, the side and below
    // is the same.
    const auto ambient = [&](const Color& color) {
        return with(asLight(isFlat ? settings.ambientSky : color, settings.ambientIntensity), 0);
    };
    scene_[7] = ambient(settings.ambientSky);
    scene_[8] = ambient(settings.ambientEquator);
    scene_[9] = ambient(settings.ambientGround);
    const Vector2 screen = input().screenSize();
    // Size of the drawn part in pixels: a viewport of half the width on a 1920 wide screen gives
    // 960.
    scene_[17] = {screen.x * camera.viewport.width, screen.y * camera.viewport.height, 0, 0};
}

/// Answers the one directional light that has a place of its own in the programs: the first with shadows,
/// else the first. All others are lamps, further directional ones so far away that it makes no difference.
const Light* SceneView::gatherLights(const Camera& camera) {
    const Light* sun = nullptr;
    for (const Light* light : drawing().lights()) {
        if (light->kind != LightKind::Directional || !isSeenBy(light->object(), camera)) continue;
        // Once a light with shadows is found, no later one replaces it. Of one without shadows and
        // then two with them, the second becomes the sun and the other two become lamps.
        if (!sun || (light->castsShadows && !sun->castsShadows)) sun = light;
    }
    constexpr float kSunStrength = 2, kLampStrength = 3;
    scene_[10] = sun ? with(sun->object().forward(), 0) : Vector4{0, -1, 0, 0};
    scene_[11] = sun ? with(asLight(sun->color, sun->intensity * kSunStrength), 0) : Vector4();
    // Cleared for each picture, as drawShadows doesn't always run and the pixel size from an
    // earlier picture would stay.
    scene_[16] = {};

    lamps_.clear();
    for (const Light* light : drawing().lights()) {
        if (light == sun || light->intensity <= 0 || !isSeenBy(light->object(), camera)) continue;
        const SceneObject& object = light->object();
        Lamp lamp{object.position(), light->range, asLight(light->color, light->intensity * kLampStrength),
                  object.forward(), -2};
        if (light->kind == LightKind::Directional) {
            constexpr float kFar = 1e4f;
            // Placed 10,000 units back against its way, with a range of 10,000,000. Its fading
            // near the eye is then about (1 - 0.001) squared, or 0.998, and the light comes from
            // almost the same side everywhere.
            lamp.position = eye_.eye - lamp.way * kFar;
            lamp.range = kFar * 1000;
            lamp.color = asLight(light->color, light->intensity * kSunStrength);
        } else if (light->kind == LightKind::Spot) {
            lamp.edge = std::cos(light->angle * 0.5f * kRadiansPerDegree);
        }
        // setLamps divides by the range, so a lamp without one must not get into the list.
        if (lamp.range > 0) lamps_.push_back(lamp);
    }
    return sun;
}

/// The ball around a wide, flat thing reaches lamps that don't light it. They would take the place of others,
/// and the ground would change its colour where one tile meets the next.
float SceneView::Reach::gapTo(const Vector3& lamp) const {
    if (!boxed) return std::max(distance(lamp, middle) - radius, 0.0f);
    // The lamp is moved into the object's own space, clamped to the box and moved back, which
    // gives the nearest point of the box, or a gap of 0 inside it. For a flat tile reaching 5
    // units each way and a lamp 8 units aside and 1 up, the gap is about 3.2; the ball of radius
    // 7.1 would say 1.
    return distance(lamp, boxed->toWorld(min(max(boxed->toLocal(lamp), box.min), box.max)));
}

/// Gives a thing the strongest lamps that reach it.
void SceneView::setLamps(DrawItem& item, const Reach& reach) {
    nearLamps_.clear();
    for (const Lamp& lamp : lamps_) {
        // The share of the range still left at the thing's nearest point: a range of 10 and a gap
        // of 5 leave 0.5, so the lamp counts with a quarter of its brightness. At a gap of the
        // whole range or more it drops out.
        const float left = 1 - reach.gapTo(lamp.position) / lamp.range;
        if (left > 0)
            nearLamps_.push_back({lamp.color.length() * left * left, &lamp});  // as the programs fade it
    }
    const std::size_t count = std::min<std::size_t>(nearLamps_.size(), kMostLamps);
    // Only the strongest ones need to be in order; the rest stay as they fall. The pointers lead
    // into lamps_, which doesn't change until the next gatherLights.
    std::partial_sort(nearLamps_.begin(), nearLamps_.begin() + std::ptrdiff_t(count), nearLamps_.end(),
                      [](const auto& a, const auto& b) { return a.first > b.first; });
    for (std::size_t i = 0; i < count; ++i) {
        const Lamp& lamp = *nearLamps_[i].second;
        Vector4* values = &item.values[kFirstLamp + i * 3];
        values[0] = with(lamp.position, lamp.range);
        values[1] = with(lamp.color, 0);
        values[2] = with(lamp.way, lamp.edge);
    }
    // Tells how many places are filled. Those after them may still hold lamps from the item's
    // earlier use.
    item.values[8].z = float(count);
}

/// Shadows of the nearer surroundings, in steps of whole shadow pixels so that their edges don't crawl.
void SceneView::drawShadows(const Camera& camera, const Light& sun) {
    constexpr float kHalfSize = 22, kHalfDepth = 60;
    constexpr float kPixel = 2 * kHalfSize / Painter::kShadowMapSize;
    // The square that gets shadows is 44 units wide. Its middle lies 22 * 0.8 = 17.6 units ahead
    // of the eye along the ground, so most of it is in front of the camera.
    const Vector3 ahead = projectOnPlane(eye_.forward, Vector3::up()).normalized();
    const Quaternion turn = Quaternion::lookRotation(sun.object().forward());
    Vector3 middle = turn.inverse() * (eye_.eye + ahead * (kHalfSize * 0.8f));
    // Rounded in the sun's own space, where x and y run along the pixels of the map. z is only
    // depth and needs no steps.
    middle.x = std::floor(middle.x / kPixel) * kPixel;
    middle.y = std::floor(middle.y / kPixel) * kPixel;

    const Matrix4 toSun = Matrix4::placement(turn * middle, turn, Vector3::one()).inverse();
    const Matrix4 fit = Matrix4::placement(Vector3::zero(), Quaternion::identity(),
                                           {1 / kHalfSize, 1 / kHalfSize, 1 / kHalfDepth});
    // From here isInView and addShadow work with the sun's matrix, so things outside the camera's
    // picture can still throw shadows into it. view_ must be put back at the end, or the scene
    // itself would be culled by the sun's view.
    const Matrix4 view = std::exchange(view_, fit * toSun);
    shadowScene_ = scene_;
    for (std::size_t i = 0; i < 4; ++i) shadowScene_[i] = view_.columns[i];
    items_.clear();
    for (const Renderer* renderer : drawing().renderers()) {
        if (renderer->castsShadows && isSeenBy(renderer->object(), camera)) addShadow(*renderer);
    }
    painter_.paintShadows(items_);

    // From -1..1 to the places and depths of a texture.
    const Vector3 half = Vector3::one() * 0.5f;
    // Halving and adding a half takes -1 to 0 and 1 to 1. This needs the sun's matrix and so comes
    // before view_ is put back.
    const Matrix4 toTexture = Matrix4::placement(half, Quaternion::identity(), half) * view_;
    for (std::size_t i = 0; i < 4; ++i) scene_[12 + i] = toTexture.columns[i];
    scene_[16].x = 1.0f / Painter::kShadowMapSize;
    view_ = view;
}

// --- Meshes -----------------------------------------------------------------------------------------------

SceneView::Reach SceneView::reachOf(const Renderer& renderer, const Mesh& mesh) const {
    const SceneObject& object = renderer.object();
    const Vector3 scale = object.worldScale();
    // The largest axis counts, so the ball covers the mesh however unevenly it is scaled: a half
    // diagonal of 5 at scale (1, 2, 1) gives a radius of 10.
    const float largest = std::max({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
    const float radius = mesh.bounds().halfSize().length() * largest;
    const auto* skinned = dynamic_cast<const SkinnedRenderer*>(&renderer);
    if (skinned && !skinned->bones.empty() && skinned->bones.first()) {
        constexpr float kStretched = 1.6f;  // limbs reach beyond the pose that the mesh was built in
        // The ball follows the first bone, since the bones can move away from the object. Without
        // a box, gapTo measures to the ball.
        return {skinned->bones.first()->position(), radius * kStretched};
    }
    return {object.toWorld(mesh.bounds().center()), radius, &object, mesh.bounds()};
}

bool SceneView::isInView(const Reach& reach) const {
    // A ball is dropped only when it lies wholly beyond one side; near the corners some pass that
    // can't be seen. For an orthographic picture 10 units to each side, a ball of radius 5 with
    // its middle 14 aside has x = 1.4 and a margin of 0.5, and 1.4 <= 1.5 keeps it.
    const Vector4 at = view_ * with(reach.middle, 1);
    // How far a step of the ball's radius can lead in each direction of the picture.
    const auto margin = [&](int row) { return firstThree(rowOf(view_, row)).length() * reach.radius; };
    const float edge = at.w + margin(3);
    return std::abs(at.x) <= edge + margin(0) && std::abs(at.y) <= edge + margin(1) &&
           std::abs(at.z) <= edge + margin(2);
}

/// Rows of the matrices by which each corner follows its bones.
const std::vector<Vector4>* SceneView::bonesOf(const Renderer& renderer) {
    // Callers must have checked that there is a mesh. Null means that the corners follow no bones.
    const auto* skinned = dynamic_cast<const SkinnedRenderer*>(&renderer);
    if (!skinned || !skinned->mesh->isSkinned()) return nullptr;
    // Each list has its own allocation, so the pointers that items hold stay good when the pool
    // grows.
    if (usedBones_ == bonePool_.size()) bonePool_.push_back(std::make_unique<std::vector<Vector4>>());
    std::vector<Vector4>& rows = *bonePool_[usedBones_++];
    rows.clear();
    skinned->findPose(pose_);
    for (const Matrix4& place : pose_) {
        for (int row = 0; row < 3; ++row) rows.push_back(rowOf(place, row));
    }
    return &rows;
}

void SceneView::addShadow(const Renderer& renderer) {
    const Mesh* mesh = meshOf(renderer);
    if (!mesh || !isInView(reachOf(renderer, *mesh))) return;
    const std::vector<Vector4>* bones = bonesOf(renderer);
    const std::vector<Ogre::RenderOperation>& parts = gpu_.mesh(*mesh);
    for (int i = 0; i < int(parts.size()); ++i) {
        const Surface surface = surfaceOf(renderer, i);
        // Only lit surfaces throw shadows, and fully dissolved ones throw none.
        if (surface.look != Look::Lit || surface.dissolve >= 1) continue;
        DrawItem& item = newItem(shadowStyle(bones), {gpu_.grain()});
        item.operation = parts[std::size_t(i)];
        // newItem gives each item the camera's values; a shadow needs those with the sun's matrix.
        item.scene = &shadowScene_;
        item.bones = bones;
        item.turn = 0;
        setPlace(item, renderer.object());
        setSurface(item, surface);
        items_.push_back(&item);
    }
}

void SceneView::addMesh(const Renderer& renderer) {
    const Mesh* mesh = meshOf(renderer);
    if (!mesh) return;
    const Reach reach = reachOf(renderer, *mesh);
    if (!isInView(reach)) return;
    // Asked for only after the test of the view, so no pose is worked out for things that can't be
    // seen.
    const std::vector<Vector4>* bones = bonesOf(renderer);
    const std::vector<Ogre::RenderOperation>& parts = gpu_.mesh(*mesh);
    for (int i = 0; i < int(parts.size()); ++i) {
        const Surface surface = surfaceOf(renderer, i);
        if (surface.dissolve >= 1) continue;
        DrawItem& item = newMeshItem(meshStyle(surface, bones, drawing().isSimple()), surface);
        item.operation = parts[std::size_t(i)];
        item.bones = bones;
        setPlace(item, renderer.object());
        setLamps(item, reach);
        if (item.isBlended) {
            blended_.push_back({sortingLayerIndex(renderer.sortingLayer), renderer.sortingOrder,
                                surface.queue, dot(reach.middle - eye_.eye, eye_.forward), &renderer, &item});
        } else {
            // Measured to the near side of the ball, so a large thing close by is drawn early and
            // covers what is behind it.
            item.turn = solidTurn(surface.queue, distance(reach.middle, eye_.eye) - reach.radius);
            items_.push_back(&item);
            addOutlines(renderer, item);
        }
    }
}

void SceneView::addOutlines(const Renderer& renderer, const DrawItem& body) {
    for (const Outline* outline : drawing().outlines()) {
        if (!renderer.object().isChildOf(outline->object())) continue;
        const auto add = [&](const DrawStyle& style, const Color& color, float width) {
            // body is a pooled item too. It stays in place when newItem enlarges the pool, because
            // the pool holds pointers.
            DrawItem& line = newMeshItem(style, Surface());
            line.operation = body.operation;
            line.bones = body.bones;
            line.isMirrored = body.isMirrored;
            std::copy_n(body.values.begin(), 3, line.values.begin());  // its place
            line.values[3] = asVector(color);
            line.values[8].w = width;
            // Whatever the style blends, the line keeps out of the blended order and takes its
            // turn after the sky.
            line.isBlended = false;
            line.turn = kOutlineTurn;
            items_.push_back(&line);
        };
        constexpr float kFaint = 0.35f, kDesignedHeight = 1080;
        if (outline->seeThrough) add(hiddenStyle(body.bones), outline->color.withAlpha(kFaint), 0);
        // Widths are meant for a screen 1080 pixels high: 3 becomes 6 at 2160.
        add(outlineStyle(body.bones), outline->color,
            outline->width * input().screenSize().y / kDesignedHeight);
    }
}

// --- What is seen through ---------------------------------------------------------------------------------

/// From back to front within each order. Flat shapes get their corners only now, in one buffer for all.
void SceneView::addBlended() {
    // The sort is stable, so things that tie in everything keep the order of the renderers.
    std::ranges::stable_sort(blended_, [](const Blended& a, const Blended& b) {
        return std::tuple(a.layer, a.order, a.queue, -a.distance) <
               std::tuple(b.layer, b.order, b.queue, -b.distance);
    });
    corners_.clear();
    ranges_.clear();
    int turn = 0;
    for (const Blended& blended : blended_) {
        DrawItem* item = blended.item;
        if (!item) {
            const std::size_t first = corners_.size();
            addFlatShapes(*blended.renderer, eye_, corners_);
            // A shape without corners gets neither an item nor a turn.
            if (corners_.size() == first) continue;
            Surface surface = surfaceOf(*blended.renderer, 0);
            if (const auto* sprite = dynamic_cast<const SpriteRenderer*>(blended.renderer)) {
                surface.texture = sprite->sprite->texture.get();
            }
            item = &newItem(flatStyle(surface.look), {gpu_.texture(surface.texture)});
            setSurface(*item, surface);
            // The buffer can be filled only when all corners are known, so the item's operation
            // has to wait until after the loop.
            ranges_.push_back({item, first, corners_.size() - first});
        }
        item->turn = ++turn;
        items_.push_back(item);
    }
    quads_.fill(corners_.data(), corners_.size());
    for (const Range& range : ranges_) range.item->operation = quads_.quads(range.first, range.count);
}

// --- Around the scene -------------------------------------------------------------------------------------

void SceneView::addSky(const Camera& camera) {
    const Material* material = sceneSettings().sky.get();
    if (!material || !camera.drawsSky) return;
    DrawItem& item = newItem(skyStyle(drawing().isSimple()), {gpu_.grain()});
    setSurface(item, engine::surfaceOf(*material));
    const float half = std::tan(camera.fieldOfView * 0.5f * kRadiansPerDegree);
    // Places 0 to 2, where meshes keep their position, hold the view here: forward, and the steps
    // to the right and upper edge at a distance of 1. At 90 degrees the step up has length 1.
    item.values[0] = with(eye_.forward, material->number("_fogDis"));
    item.values[1] = with(eye_.right * (half * camera.aspect()), 0);
    item.values[2] = with(eye_.up * half, material->number("_FogFill"));
    item.operation = screenCover_.quads(0, 4);
    item.turn = kSkyTurn;
    items_.push_back(&item);
}

/// On top of everything in the scene.
void SceneView::addLens(const Camera& camera) {
    const float darkness = sceneSettings().vignette;
    if (camera.role != CameraRole::Main || darkness <= 0 || drawing().isSimple()) return;
    DrawItem& item = newItem(lensStyle(), {});
    item.values[0].x = darkness;
    item.operation = screenCover_.quads(0, 4);
    // addBlended gives out at most blended_.size() turns, so this one is the last. It must run
    // after addBlended.
    item.turn = int(blended_.size()) + 1;
    items_.push_back(&item);
}

void SceneView::enlarge(const Ogre::TexturePtr& picture, const Material* effect) {
    if (enlarged_ && enlarged_ != picture) gpu_.drop(enlarged_);
    enlarged_ = picture;
    // Takes the first item of the pool again, so the items of an earlier draw are no longer valid
    // after this.
    used_ = 0;
    DrawItem& item = newItem(enlargeStyle(), {GpuTexture{picture, false}});
    item.values[0] = effect ? Vector4{effect->number("_SampleDist"), effect->number("_SampleStrength"),
                                      effect->number("_Grey"), 0}
                            : Vector4();
    item.operation = screenCover_.quads(0, 4);
    items_.assign(1, &item);
    const Color black = Color::black();
    painter_.paint({0, 0, 1, 1}, &black, items_);
}

// --- Items ------------------------------------------------------------------------------------------------

DrawItem& SceneView::newItem(const DrawStyle& style, const Gpu::Textures& textures) {
    // A reused item keeps its old values, operation and turn; whoever asks for one has to set
    // those that its style needs.
    if (used_ == pool_.size()) pool_.push_back(std::make_unique<DrawItem>());
    DrawItem& item = *pool_[used_++];
    item.material = gpu_.material(style, textures);
    item.scene = &scene_;
    item.bones = nullptr;
    item.isMirrored = false;
    item.isBlended = style.blend != Blend::None;
    return item;
}

DrawItem& SceneView::newMeshItem(const DrawStyle& style, const Surface& surface) {
    DrawItem& item = newItem(style, {gpu_.texture(surface.texture), gpu_.texture(surface.normalMap),
                                     gpu_.grain(), GpuTexture{painter_.shadowMap(), false}});
    setSurface(item, surface);
    return item;
}

}  // namespace display
