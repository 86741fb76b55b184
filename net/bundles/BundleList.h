#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/assets/BundleServer.h"
#include "engine/base/List.h"
#include "engine/base/OrderedMap.h"

// The lists that the content server sends. Nothing in them is trusted.

namespace QProject {

/// What bundles there are.
struct BundleList {
    static constexpr int kMostRetries = 10;

    engine::OrderedMap<std::string, engine::BundleFacts> facts;  ///< of those that were built
    engine::List<std::string> names, scenes;
    engine::OrderedMap<std::string, int> priorities;  ///< of those that have one; 0 for the others
    int downloadRetryTime = 2;

    /// Out of the list's three JSON texts. Throws an Error for a broken one, or a name that comes twice.
    static BundleList Read(std::string_view buildStates, std::string_view bundleData,
                           std::string_view configer);
};

/// The version of a picture.
struct CDNData {
    std::string name;
    std::int64_t time = 0;  ///< seconds since the year 1 began

    /// A line for each, with a tab between the two. Lines that don't read are left out.
    static engine::List<CDNData> ReadList(std::string_view text);
};

}  // namespace QProject
