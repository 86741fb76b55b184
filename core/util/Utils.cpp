/*
 * Helpers over the engine's scene objects, components and assets, with a few for plain values and
 * the player's country. The searches by name take the flat list from GetChildrenRecursive and test
 * each name with IsMatch, so they share one order and one set of options. The path texts build on
 * GetSceneObjectFullName. No state is kept here; the country is read from QSystem's features at
 * each call.
 */
#include "core/util/Utils.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/util/Extensions.h"
#include "core/util/QUtil.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Mesh.h"
#include "engine/tween/TweenComponent.h"

namespace GFramework {

namespace {

const std::string& Country() {
    return QProject::QSystem::instance()->features.countryAutoDetect;
}

// Options are bits. IgnoreCase lowers both texts and calls again without that bit, which ends the
// recursion. If both StartWith and EndWith are set, StartWith decides; with neither, the whole
// name must be equal.
bool IsMatch(std::string_view name, std::string_view wanted, int options) {
    if (options & StringMatchOptions::IgnoreCase) {
        return IsMatch(toLower(name), toLower(wanted), options & ~StringMatchOptions::IgnoreCase);
    }
    if (options & StringMatchOptions::StartWith) return name.starts_with(wanted);
    if (options & StringMatchOptions::EndWith) return name.ends_with(wanted);
    return name == wanted;
}

}  // namespace

// --- Values -----------------------------------------------------------------------------------------------

std::string Utils::BitFieldDisplay(const std::vector<bool>& bits) {
    std::string text;
    for (const bool bit : bits) text += bit ? '1' : '0';
    return text;
}

Color Utils::ColorFromInt(std::uint32_t argb) {
    // The cast keeps the lowest 8 bits after the shift. 0x80FF0000 gives alpha 128 at place 3 and
    // red 255 at place 2.
    const auto byte = [argb](int place) { return std::uint8_t(argb >> 8 * place); };
    return ColorFromBytes(byte(2), byte(1), byte(0), byte(3));
}

std::string Utils::EscapeTextForJavascript(std::string_view text) {
    List<std::string> lines = splitLines(text);
    if (lines.last().empty()) lines.removeAt(lines.size() - 1);  // the last line had an end of its own
    std::string escaped;
    for (const std::string& line : lines) escaped += line + "\\n";
    return escaped;
}

// --- Trees of scene objects -------------------------------------------------------------------------------

void Utils::SetParent(const Handle<SceneObject>& child, const Handle<SceneObject>& parent, int options) {
    child->setParent(parent, options & SetParentOptions::PreserveLocalTransform ? Keep::Local : Keep::World);
    // Reads the parent's layer, so this option needs a parent. The layer goes to the child's whole
    // tree, not just to the child.
    if (options & SetParentOptions::SetParentLayer) SetLayerTree(child, parent->layer());
}

void Utils::DestroyAllChildrenByName(const Handle<SceneObject>& parent, std::string_view name) {
    // Looks at direct children, unlike the Find methods, and wants the exact name including its
    // case.
    for (const Handle<SceneObject>& child : parent->children()) {
        if (child && child->name() == name) destroy(child);
    }
}

List<Handle<SceneObject>> Utils::GetChildrenRecursive(const Handle<SceneObject>& parent) {
    return QProject::QUtil::GetAllChildren(parent);
}

Handle<SceneObject> Utils::FindChildByName(const Handle<SceneObject>& parent, std::string_view name,
                                           int options) {
    for (const Handle<SceneObject>& child : GetChildrenRecursive(parent)) {
        // The list has parents before their children, so a match higher up a branch wins over
        // those below it.
        if (IsMatch(child->name(), name, options)) return child;
    }
    return nullptr;
}

List<Handle<SceneObject>> Utils::FindChildrenByName(const Handle<SceneObject>& parent, std::string_view name,
                                                    int options) {
    List<Handle<SceneObject>> found = GetChildrenRecursive(parent);
    found.removeWhere([&](const auto& child) { return !IsMatch(child->name(), name, options); });
    return found;
}

std::string Utils::GetSceneObjectFullName(const Handle<SceneObject>& object) {
    return QProject::Extensions::GetTransformPath(object);
}

std::string Utils::GetSceneObjectRelativeName(const Handle<SceneObject>& object,
                                              const Handle<SceneObject>& relativeTo) {
    const std::string path = GetSceneObjectFullName(object);
    if (!object || !relativeTo || !object->isChildOf(*relativeTo)) return path;
    const std::size_t above = GetSceneObjectFullName(relativeTo).size();
    // The extra 1 skips the slash: "/Root/A/B" relative to "/Root/A" cuts 7 + 1 characters and
    // leaves "B". The object itself has to be handled apart, since above + 1 would lie past the
    // end of its path and substr would throw.
    return object == relativeTo ? std::string() : path.substr(above + 1);
}

std::string Utils::GetObjectFullName(const Handle<Object>& thing) {
    if (const Handle<Component> component = thing.as<Component>()) {
        return GetSceneObjectFullName(component->object()) + "|" + component->info().name;
    }
    return GetSceneObjectFullName(thing.as<SceneObject>());
}

// --- Components -------------------------------------------------------------------------------------------

Handle<Camera> Utils::FindCameraForLayer(int layer) {
    constexpr int kLayers = 32;
    for (const Handle<Camera>& camera : world().all<Camera>()) {
        // The layer wraps at 32, so 33 is looked up as 1.
        if (camera->layers & maskOf({layer % kLayers})) return camera;
    }
    return nullptr;
}

Handle<Mesh> Utils::CloneMesh(const Handle<Mesh>& mesh) {
    if (!mesh) return nullptr;
    // The callback holds what shape() returned here, not the source mesh. The clone then moves
    // into the asset store under the same name, and the caller gets a handle to it.
    auto clone = std::make_unique<Mesh>([shape = mesh->shape()] { return shape; }, mesh->bones());
    return static_cast<Mesh*>(&assets().keep(std::move(clone), mesh->name()));
}

float Utils::UpdateTweenerDelay(const Handle<TweenComponent>& tweener, float currentDelay, float delayOffset,
                                bool advance) {
    if (!tweener->object().isActive()) return currentDelay;
    tweener->delay = currentDelay;
    tweener->reset();
    tweener->playForward();
    // With a delay of 1, a duration of 0.5 and an offset of 0.25 the next tween gets 1.75. Without
    // `advance` it gets 1 again, so both start together.
    return advance ? currentDelay + tweener->duration + delayOffset : currentDelay;
}

// --- The player's country ---------------------------------------------------------------------------------

bool Utils::is_JP_KR() {
    return Country() == "JP" || is_KR();
}
bool Utils::is_KR() {
    return Country() == "KR";
}
bool Utils::isThailand() {
    return Country() == "TH";
}

}  // namespace GFramework
