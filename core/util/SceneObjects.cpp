/*
 * Works on scene objects and their materials: walks object trees, returns objects to pools, sets
 * material properties in bulk, swaps shaders for weather and places copied pieces under a parent.
 * The property setters all end in one of two SetAll templates, and both ways of creating a piece
 * end in PutInto. The functions keep no state of their own; what they change lives in the objects,
 * materials and pools passed to them.
 */
#include "config/weapons/ConfigWeapon.h"
#include "core/CDebug.h"
#include "core/definitions/QLayer.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Log.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Shader.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

// --- Trees ------------------------------------------------------------------------------------------------

QLayer QUtil::GetDLayer(const Handle<SceneObject>& object) {
    // The cast is unchecked, so the layer numbers of the scene and the values of QLayer have to
    // agree.
    return QLayer(object->layer());
}

void QUtil::SetLayerTree(const Handle<SceneObject>& trans, int layer) {
    trans->setLayerOfAll(layer);
}

// Goes depth first and puts each child ahead of its own descendants; the parent itself is left
// out. If A holds C, and B is A's sibling, the list reads A, C, B. An object without children
// gives an empty list.
List<Handle<SceneObject>> QUtil::GetAllChildren(const Handle<SceneObject>& parent) {
    List<Handle<SceneObject>> all;
    for (const Handle<SceneObject>& child : parent->children()) {
        all.add(child);
        all.addRange(GetAllChildren(child));
    }
    return all;
}

// --- Pools ------------------------------------------------------------------------------------------------

void QUtil::Despawn(const Handle<Pool>& pool, const Handle<SceneObject>& obj, bool assignParent) {
    // Without a pool the object is left as it is, not destroyed.
    if (!pool || !obj) return;
    // Both calls report whether the pool took the object; assignParent only picks which of them is
    // asked. A refused object is destroyed below, so callers must not go on using it after this
    // call in either case.
    if (assignParent ? pool->giveBack(obj) : pool->giveBackInPlace(obj)) return;
    log::warning("DestroyImmediate " + obj->name());
    destroy(obj);
}

// --- Materials --------------------------------------------------------------------------------------------

namespace {

// Writes through ownMaterial() of each renderer, while the overload below writes straight into the
// materials it is given. The list's type decides which one a setter reaches. Entries are used
// without a check, so the lists must not hold null.
template <class Value>
void SetAll(const List<Handle<Renderer>>& renderers, PropertyId name, const Value& value) {
    for (const Handle<Renderer>& renderer : renderers) renderer->ownMaterial()->set(name, value);
}
template <class Value>
void SetAll(const List<Handle<Material>>& materials, PropertyId name, const Value& value) {
    for (const Handle<Material>& material : materials) material->set(name, value);
}

}  // namespace

void QUtil::SetMatPropertyValueFloat(const List<Handle<Renderer>>& renderers, NameId str, float value) {
    SetAll(renderers, str, value);
}
void QUtil::SetMatPropertyValueFloat(const List<Handle<Material>>& materials, NameId str, float value) {
    SetAll(materials, str, value);
}
void QUtil::SetMatPropertyValueColor(const List<Handle<Renderer>>& renderers, NameId str,
                                     const Color& value) {
    SetAll(renderers, str, value);
}
void QUtil::SetMatPropertyValueColor(const List<Handle<Material>>& materials, NameId str,
                                     const Color& value) {
    SetAll(materials, str, value);
}
void QUtil::SetMatPropertyValueVector(const List<Handle<Renderer>>& renderers, NameId str,
                                      const Vector4& value) {
    SetAll(renderers, str, value);
}
void QUtil::SetMatPropertyValueVector(const List<Handle<Material>>& materials, NameId str,
                                      const Vector4& value) {
    SetAll(materials, str, value);
}

// Changes the bundle's materials themselves, not copies of them.
void QUtil::ReplaceShaderForWeather(const Handle<Bundle>& assetBundle) {
    if (!assetBundle) return;
    for (const Handle<Material>& material : assetBundle->loadAll<Material>()) ReplaceWeatherShaders(material);
}

// Shader names are compared whole, so a material with any other shader keeps it. The material must
// not be null, but it may lack a shader.
void QUtil::ReplaceWeatherShaders(const Handle<Material>& mat) {
    if (!mat->shader()) return;
    const std::string& name = mat->shader()->name();
    if (name == "Mobile/Particles/Additive")
        mat->setShader(drawing().shaders().find("Weather/Particles/Additive"));
    if (name == "Mobile/Particles/Multiply")
        mat->setShader(drawing().shaders().find("Weather/Particles/Multiply"));
}

void QUtil::DebugPoint(const Vector3& pos, const std::string& name, PrimitiveType typePri) {
    CDebug::DebugPoint(pos, typePri, 0.2f, nullptr, name);
}

// --- Pieces of screens ------------------------------------------------------------------------------------

namespace {

// Resets position and scale relative to the parent, so the piece sits at the parent's origin at
// its normal size whatever the original had. The rotation is not touched. Gives null when no copy
// could be made.
Handle<SceneObject> PutInto(const Handle<SceneObject>& original, const Handle<SceneObject>& parent) {
    const Handle<SceneObject> copy = world().copy(original, parent);
    if (!copy) return nullptr;
    copy->setLocalPosition({});
    copy->setLocalScale(Vector3::one());
    return copy;
}

}  // namespace

Handle<SceneObject> QUtil::CreateSimpleObject(std::string_view path, const Handle<SceneObject>& parent) {
    return PutInto(load<SceneObject>(path), parent);
}

// Replaces one particle by another. The old target goes first and unconditionally, so a missing
// item, an item without skin data or a skin index of 0 or less leaves the place empty.
void QUtil::CreateParticle(const Handle<SceneObject>& target, const Shared<ItemConfig>& item,
                           const Handle<SceneObject>& parent) {
    destroy(target);
    const SkinData* skin = item ? QSystem::instance()->userData.GunSkinData().find(item->picName) : nullptr;
    if (!skin || skin->CurrentIndex <= 0) return;
    const Handle<SceneObject> particle = BundleUtil::LoadparticleUIGun(item->picName, skin->CurrentIndex);
    // The copy is switched on explicitly, so it shows even if the original is stored inactive.
    if (const Handle<SceneObject> copy = PutInto(particle, parent)) copy->setActive(true);
}

void QUtil::DisableUIParticle(const Handle<SceneObject>& target) {
    destroy(target);
}

}  // namespace QProject
