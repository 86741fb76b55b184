#include "core/LazyThread.h"

#include <atomic>
#include <mutex>
#include <utility>
#include <vector>

#include "engine/base/Error.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

namespace {

using Actions = std::vector<std::function<void()>>;

/// Belongs to no session, since other threads may not touch one.
struct ActionQueue {
    std::mutex mutex;
    Actions actions;
    std::atomic<bool> isEmpty = true;  ///< spares most steps the lock

    Actions TakeAll() {
        const std::lock_guard lock(mutex);
        isEmpty = true;
        return std::exchange(actions, {});
    }
};
ActionQueue waiting;

}  // namespace

void LazyThread::initMainThread() {
    if (world().first<LazyThread>()) return;
    const Handle<SceneObject> object = create("MainThreadExecuter");
    world().keepAcrossScenes(*object);
    object->add<LazyThread>();
}

void LazyThread::executeInPhysicsStep(std::function<void()> action) {
    if (!action) throw Error("There is no \"action\" to execute");
    const std::lock_guard lock(waiting.mutex);
    waiting.actions.push_back(std::move(action));
    waiting.isEmpty = false;
}

void LazyThread::step() {
    if (waiting.isEmpty) return;
    for (const std::function<void()>& action : waiting.TakeAll()) action();
}

void LazyThread::destroyed() {
    waiting.TakeAll();  // the next run has nothing to do with them
}

DESCRIBE(LazyThread, Component) {}

}  // namespace QProject
