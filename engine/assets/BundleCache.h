#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/OrderedMap.h"

namespace engine {

/// The file of a bundle ends so; a folder of that name works the same.
inline constexpr std::string_view kBundleEnding = ".qvobj";

/// What names of bundles are compared by: no ending, no white space, small letters.
std::string plainBundleName(std::string_view name);
/// The name in an address or path: its last part without ending and query.
std::string_view bundleNameIn(std::string_view address);

/// Bundle files on the disk: those that were downloaded, each version of an address for itself, and those in
/// the content's folder "Bundles", which stand in for the server and are good for every address and version.
class BundleCache {
public:
    struct File {
        std::string name;
        std::uint64_t address = 0;  ///< its hash; 0 for content
        int version = 0;
        std::string path;
    };

    /// A look-up in memory, to be asked as often as you like.
    bool has(std::string_view name);
    /// The file of a bundle, of the highest version; null when there is none.
    const File* find(std::string_view name);
    const File* find(std::string_view address, int version);
    void store(std::string_view address, int version, const std::vector<std::uint8_t>& bytes);
    /// Downloads go into this folder from now on. Those in former ones are still found.
    void storeIn(std::string folder);
    void clear();  ///< of all that was downloaded; bundles that are open stay so

private:
    void readFolders();
    void forget();                                ///< what was read of them
    std::vector<std::string>& downloadFolders();  ///< the last one takes new files

    std::vector<std::string> downloadFolders_;
    bool isRead_ = false;
    std::vector<File> files_;
    OrderedMap<std::string, bool> answers_;  ///< of `has`, by the name as it was asked
};

}  // namespace engine
