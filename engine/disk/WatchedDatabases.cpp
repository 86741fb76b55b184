/*
 * Puts a layer between SQLite and the system's file functions that asks `diskTakes` before a
 * change. `watchDatabases` registers a copy of the system's `sqlite3_vfs` with its own `open` and
 * `remove`. `open` then gives each named file its own method table, whose `write`, `truncate` and
 * `sync` ask first and pass the call on if it isn't refused.
 */
#include "engine/disk/WatchedDatabases.h"

#include <sqlite3.h>

#include <cerrno>
#include <cstddef>
#include <filesystem>
#include <new>

#include "engine/base/Error.h"
#include "engine/disk/DiskWatch.h"

// SQLite's own file functions stay in use: three of each open file are exchanged for ones that ask before.

namespace engine {

namespace {

using Kind = DiskStep::Kind;

/// Lies behind what the system's functions keep of an open file.
struct Watched {
    const sqlite3_io_methods* real;
    sqlite3_io_methods methods;
    // Not copied: SQLite keeps the name that it gives to `xOpen` valid until the file is closed.
    const char* path;
};

// Once ours is the default, a new search would find it, and `open` would call itself without end.
// Hence the first result is kept.
sqlite3_vfs* system() {
    static sqlite3_vfs* const found = sqlite3_vfs_find(nullptr);  // first asked before ours is the default
    return found;
}

std::size_t placeOfWatched() {
    constexpr std::size_t kAlignment = alignof(std::max_align_t);
    // Rounds up to the next aligned place: 120 bytes with an alignment of 16 give 128.
    return (std::size_t(system()->szOsFile) + kAlignment - 1) / kAlignment * kAlignment;
}

Watched& watched(sqlite3_file* file) {
    return *reinterpret_cast<Watched*>(reinterpret_cast<char*>(file) + placeOfWatched());
}

int write(sqlite3_file* file, const void* data, int size, sqlite3_int64 place) {
    const Watched& own = watched(file);
    if (!diskTakes({Kind::Write, own.path, {static_cast<const char*>(data), std::size_t(size)}, place}))
        return errno == ENOSPC ? SQLITE_FULL : SQLITE_IOERR_WRITE;
    return own.real->xWrite(file, data, size, place);
}

int truncate(sqlite3_file* file, sqlite3_int64 size) {
    const Watched& own = watched(file);
    if (!diskTakes({Kind::Resize, own.path, {}, size})) return SQLITE_IOERR_TRUNCATE;
    return own.real->xTruncate(file, size);
}

int sync(sqlite3_file* file, int flags) {
    const Watched& own = watched(file);
    if (!diskTakes({Kind::Sync, own.path})) return SQLITE_IOERR_FSYNC;
    return own.real->xSync(file, flags);
}

int open(sqlite3_vfs*, const char* name, sqlite3_file* file, int flags, int* outFlags) {
    // SQLite closes a file after a failed open only if this is set, so a refusal below must leave
    // it null.
    file->pMethods = nullptr;
    // Creating a file is a change as well, told as a resize to 0 bytes. Temporary files come
    // without a name and stay unwatched.
    const bool isNew = name && (flags & SQLITE_OPEN_CREATE) && !std::filesystem::exists(name);
    if (isNew && !diskTakes({Kind::Resize, name})) return SQLITE_CANTOPEN;
    const int result = system()->xOpen(system(), name, file, flags, outFlags);
    if (result != SQLITE_OK || !name || !file->pMethods) return result;
    // Built in the extra room that `szOsFile` asks SQLite for. The system's table is copied before
    // `pMethods` is turned to ours; the copy is each file's own.
    Watched& own = *new (&watched(file)) Watched{file->pMethods, *file->pMethods, name};
    own.methods.xWrite = write;
    own.methods.xTruncate = truncate;
    own.methods.xSync = sync;
    file->pMethods = &own.methods;
    return SQLITE_OK;
}

int remove(sqlite3_vfs*, const char* name, int syncsFolder) {
    if (!diskTakes({Kind::Remove, name})) return SQLITE_IOERR_DELETE;
    const int result = system()->xDelete(system(), name, syncsFolder);
    const std::string folder = std::filesystem::path(name).parent_path();
    // The system's function removes the file and synchronises its folder in one call; the watch
    // hears of two steps, with a moment between them.
    if (syncsFolder && !diskTakes({Kind::Sync, folder})) return SQLITE_IOERR_DIR_FSYNC;
    return result;
}

}  // namespace

void watchDatabases() {
    // Static, because SQLite keeps the pointer. Registering the same one again does no harm. The
    // size covers the system's part, the gap for alignment and `Watched`.
    static sqlite3_vfs watching = [] {
        sqlite3_vfs made = *system();
        made.zName = "watched";
        made.szOsFile = int(placeOfWatched() + sizeof(Watched));
        made.xOpen = open;
        made.xDelete = remove;
        return made;
    }();
    constexpr int kAsDefault = 1;
    if (sqlite3_vfs_register(&watching, kAsDefault) != SQLITE_OK) throw Error("databases can't be watched");
}

}  // namespace engine
