/*
 * Hands out pooled widgets by key and takes them back. The templates are gathered when the game
 * state turns to initialising, and LoadPoolObjs can add more. A request takes the latest released
 * widget of its key and copies a template when none is left. A widget in use stands in no list
 * here until ReleasePoolObject parks it, inactive, below the manager's object.
 */
#include "core/assets/AssetManager.h"

#include "core/assets/ObjectToPool.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

void AssetManager::created() {
    GameDirector::Events().AddEventHandler<&AssetManager::OnCoreGameState>(this);
}
void AssetManager::destroyed() {
    GameDirector::Events().RemoveEventHandler<&AssetManager::OnCoreGameState>(this);
}

void AssetManager::OnCoreGameState(const CoreGameStateEvent& event) {
    if (event.State == CoreGameState::Initialzing) PreloadPoolObjs();
}

void AssetManager::PreloadPoolObjs() {
    // This also drops templates that LoadPoolObjs added before; released widgets stay in their
    // pools.
    _poolObjects.clear();
    for (const Handle<SceneObject>& pref : _poolPrefs) _poolObjects.add(LoadAssetAsync<ObjectToPool>(pref));
}

void AssetManager::LoadPoolObjs(const List<Handle<Component>>& list) {
    for (const Handle<Component>& one : list) _poolObjects.add(LoadAssetAsync<ObjectToPool>(one->object()));
}

Handle<ObjectToPool> AssetManager::MakeNew(const std::string& keyName) const {
    const Handle<ObjectToPool>* found = _poolObjects.find(
        [&](const Handle<ObjectToPool>& made) { return made && made->object().name() == keyName; });
    const Handle<ObjectToPool> pref = found ? *found : _poolObjects.first();
    const Handle<SceneObject> copy = world().copy(pref->object());
    // The copy bears the key even when it was made from the first template for want of a match.
    copy->setName(keyName);
    return copy->component<ObjectToPool>();
}

Handle<ObjectToPool> AssetManager::GetPoolObject(const std::string& KeyName) {
    // The pool must exist from the first request on, because ReleasePoolObject looks it up with
    // at().
    if (!ObjectsPools.contains(KeyName)) ObjectsPools.add(KeyName, {});
    List<Handle<ObjectToPool>>& released = ObjectsPools.at(KeyName);
    Handle<ObjectToPool> obj;
    while (!obj && !released.empty()) {  // a scene may have taken some with it
        obj = released.last();
        released.removeAt(released.size() - 1);
    }
    if (!obj) obj = MakeNew(KeyName);
    obj->GetItem(KeyName);
    return obj;
}

Handle<ObjectToPool> AssetManager::GetPoolObject(const std::string& KeyName,
                                                 const Handle<SceneObject>& parent) {
    const Handle<ObjectToPool> obj = GetPoolObject(KeyName);
    obj->object().setParent(parent);
    obj->object().setLocalPosition({});
    obj->object().setLocalScale(Vector3::one());
    return obj;
}

void AssetManager::ReleasePoolObject(const Handle<ObjectToPool>& obj) {
    List<Handle<ObjectToPool>>& released = ObjectsPools.at(obj->KeyName);
    // A widget listed twice would later be handed to two users at once.
    if (released.contains(obj)) return;
    obj->ReleaseItem(object());
    released.add(obj);
}

// --- The widgets ------------------------------------------------------------------------------------------

void ObjectToPool::GetItem(std::string keyName) {
    KeyName = std::move(keyName);
    object().setActive(true);
}

void ObjectToPool::ReleaseItem(const Handle<SceneObject>& parent) {
    // Ends a pending SelfDespawnAfter, which could otherwise release the widget in the middle of
    // its next use.
    stopRoutines();
    object().setActive(false);
    object().setParent(parent);
}

void ObjectToPool::SelfDespawn() {
    if (GameDirector::IsValid()) GameDirector::Instance()->_assetManager->ReleasePoolObject(*this);
}

void ObjectToPool::StartSelfDespawnAfter(float duration) {
    start(SelfDespawnAfter(duration));
}

Routine ObjectToPool::SelfDespawnAfter(float duration) {
    co_await seconds(duration);
    SelfDespawn();
}

DESCRIBE(ObjectToPool, Component) {}

DESCRIBE(AssetManager, Component) {
    FIELDS(_poolPrefs);
}

}  // namespace QProject
