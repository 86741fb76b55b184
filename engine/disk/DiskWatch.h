#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

/// One change of the disk, told before it is made.
struct DiskStep {
    enum class Kind : std::uint8_t {
        Write,   ///< `bytes` at `place`
        Resize,  ///< to `place` bytes; creates a missing file
        Sync,    ///< all earlier steps of this file or folder reach the disk
        Rename,  ///< to the name in `bytes`
        Remove,  ///< a file, or a folder with all it holds
    };
    Kind kind;
    std::string_view path;
    std::string_view bytes = {};
    std::int64_t place = 0;
};

/// Hears of every change that whole files (Files.h) and databases make below a folder, and may refuse it: so
/// tests try what outlasts a disk that fails. One at a time. It is made before any database is opened, and
/// outlives them all.
class DiskWatch {
public:
    explicit DiskWatch(std::string folder);
    DiskWatch(const DiskWatch&) = delete;
    virtual ~DiskWatch();

    void end();  ///< it hears of nothing more

    /// 0, or the number of the error with which the change fails. From any thread, one call after the other.
    virtual int before(const DiskStep& step) = 0;

    const std::string& folder() const { return folder_; }

private:
    const std::string folder_;  ///< ends with "/"
};

/// What whoever changes the disk asks before. False when it fails, with the error in `errno`.
bool diskTakes(const DiskStep& step);

}  // namespace engine
