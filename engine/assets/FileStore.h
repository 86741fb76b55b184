#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/List.h"

namespace engine {

/// What follows the last slash.
inline std::string_view lastPart(std::string_view path) {
    return path.substr(path.rfind('/') + 1);
}

/// Files by their path below a folder or inside a bundle.
class FileStore {
public:
    virtual ~FileStore() = default;
    virtual bool has(const std::string& path) const = 0;
    virtual std::vector<std::uint8_t> read(const std::string& path) const = 0;  ///< throws FileError
    /// Paths of all files below a folder, sorted; the empty text means everywhere.
    virtual List<std::string> list(const std::string& folder) const = 0;
};

/// Files of a folder on the disk. Paths that would lead out of it name nothing.
class FolderFiles : public FileStore {
public:
    explicit FolderFiles(std::string root) : root_(std::move(root)) {}
    bool has(const std::string& path) const override;
    std::vector<std::uint8_t> read(const std::string& path) const override;
    List<std::string> list(const std::string& folder) const override;

private:
    std::string root_;
};

}  // namespace engine
