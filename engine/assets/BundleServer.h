#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/List.h"

namespace engine {

/// What is known of a bundle without opening it.
struct BundleFacts {
    std::int64_t size = 0;  ///< of its file, in bytes
    int version = 0;
    List<std::string> parents;  ///< bundles whose assets it uses
};

/// Fetches bundle files over the network. The program brings one, see `Bundles::setServer`; while there is
/// none, only what lies in the local folder and the cache can be had.
class BundleServer {
public:
    struct Reply {
        std::vector<std::uint8_t> bytes;
        int errorCode = 0;  ///< 0: the bytes are there
        std::string error;
    };

    virtual ~BundleServer() = default;
    /// Calls `done` once, at the start of a later frame, unless it was stopped.
    virtual void fetch(const std::string& address, std::function<void(Reply)> done) = 0;
    virtual void stop(const std::string& address) = 0;
    virtual float progress(const std::string& address) const = 0;  ///< 0 to 1
    /// What its list says of a bundle; null when it isn't listed.
    virtual const BundleFacts* facts(std::string_view bundle) const = 0;
};

}  // namespace engine
