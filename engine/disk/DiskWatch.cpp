/*
 * Keeps the one active watch and asks it about each disk change below its folder. The mutex makes
 * these calls follow one another, whichever thread they come from.
 */
#include "engine/disk/DiskWatch.h"

#include <atomic>
#include <cerrno>
#include <mutex>

#include "engine/base/Error.h"
#include "engine/disk/WatchedDatabases.h"

namespace engine {

namespace {

std::atomic<DiskWatch*> theWatch = nullptr;
std::mutex watchMutex;

}  // namespace

DiskWatch::DiskWatch(std::string folder) : folder_(std::move(folder) + "/") {
    if (theWatch) throw Error("the disk has one watch at a time");
    watchDatabases();
    theWatch = this;
}

DiskWatch::~DiskWatch() {
    end();
}

// Waits for a `before` that is still running, so it mustn't be called from within one.
void DiskWatch::end() {
    const std::lock_guard lock(watchMutex);
    if (theWatch == this) theWatch = nullptr;
}

bool diskTakes(const DiskStep& step) {
    // Spares the lock when nobody watches. The pointer is read again under the lock, as the watch
    // may have ended meanwhile.
    if (!theWatch) return true;
    const std::lock_guard lock(watchMutex);
    DiskWatch* watch = theWatch;
    const bool isInside =
        watch && (step.path.starts_with(watch->folder()) || std::string(step.path) + "/" == watch->folder());
    const int error = isInside ? watch->before(step) : 0;
    if (error != 0) errno = error;
    return error == 0;
}

}  // namespace engine
