/*
 * Puts the walls of a scene among the pooled zombies by hanging their group below the pool object,
 * and takes them out again when the next scene starts to load.
 */
#include "battle/shots/FastColliderWallGroup.h"

#include "battle/shots/FastCollider.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

void FastColliderWallGroup::InitMe() {
    const Handle<FastColliderWallGroup> group = world().first<FastColliderWallGroup>();
    if (!group) return;
    group->object().setParent(&QSystem::instance()->RovivuPool()->object());
    group->fastcollider = group->object().componentsBelow<FastCollider>();
    for (const Handle<FastCollider>& wall : group->fastcollider) wall->isWall = true;
    LoadingManager::LoadingSceneStart().add(group.get(), &FastColliderWallGroup::LoadingSceneStart);
}

void FastColliderWallGroup::LoadingSceneStart() {
    // The handler unsubscribes first, since the group is about to be destroyed and the event would
    // otherwise keep a pointer to it.
    LoadingManager::LoadingSceneStart().remove(this, &FastColliderWallGroup::LoadingSceneStart);
    object().setActive(false);  // nobody finds it for the rest of the frame
    destroy(Handle<SceneObject>(object()));
}

DESCRIBE(FastColliderWallGroup, Component) {}

}  // namespace QProject
