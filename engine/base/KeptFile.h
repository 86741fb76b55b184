#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// A small file that must not be lost, not even when the disk damages it: it tells its own check sum, and
/// lies there twice.
class KeptFile {
public:
    explicit KeptFile(std::string path) : path_(std::move(path)) {}

    /// None when there is none. A damaged file comes back from its copy; without one it is put aside.
    std::optional<std::string> read() const;
    /// Throws FileError, and then leaves the old content.
    void write(std::string_view content) const;
    /// Renames what its reader can't use, so that a new one can begin.
    void putAside() const;
    void remove() const;

private:
    std::string copy() const { return path_ + ".copy"; }

    const std::string path_;
};

}  // namespace engine
