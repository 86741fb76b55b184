/*
 * Serves files below one root folder, sending each path given by a caller through `pathInside`.
 */
#include "engine/assets/FileStore.h"

#include "engine/base/Error.h"
#include "engine/base/Files.h"

namespace engine {

bool FolderFiles::has(const std::string& path) const {
    try {
        return fileExists(pathInside(root_, path));
    } catch (const FileError&) {
        // A FileError counts as absence here, while `read` lets it through.
        return false;
    }
}

std::vector<std::uint8_t> FolderFiles::read(const std::string& path) const {
    return readBytes(pathInside(root_, path));
}

List<std::string> FolderFiles::list(const std::string& folder) const {
    const std::string place = folder.empty() ? root_ : pathInside(root_, folder);
    if (!folderExists(place)) return {};
    List<std::string> files = listFiles(place, true);
    if (!folder.empty()) {
        // Makes the paths usable for `read`: "a.txt" in "maps" becomes "maps/a.txt".
        for (std::string& file : files) file = folder + "/" + file;
    }
    return files;
}

}  // namespace engine
