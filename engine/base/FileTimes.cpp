/*
 * Reads and sets a file's modification time through stat and utimensat, shifting between Unix time
 * and the year 1 by one constant.
 */
#include "engine/base/FileTimes.h"

#include <fcntl.h>
#include <sys/stat.h>

#include <algorithm>

#include "engine/base/Error.h"

namespace engine {

namespace {

// 719,162 days lie between the two starts, each of 86,400 seconds.
constexpr std::int64_t kSecondsBefore1970 = 62'135'596'800;

}  // namespace

std::optional<std::int64_t> writeTimeOf(const std::string& path) {
    struct stat facts = {};
    if (stat(path.c_str(), &facts) != 0) return std::nullopt;
    return facts.st_mtime + kSecondsBefore1970;
}

void setWriteTime(const std::string& path, std::int64_t seconds) {
    // Negative input ends at the start of year 1; clamping first keeps the subtraction from
    // overflowing.
    const timespec time = {std::max<std::int64_t>(seconds, 0) - kSecondsBefore1970, 0};
    // utimensat expects the access time first, then the modification time.
    const timespec readAndWritten[] = {time, time};
    if (utimensat(AT_FDCWD, path.c_str(), readAndWritten, 0) != 0)
        throw FileError("Cannot set the time of " + path);
}

}  // namespace engine
