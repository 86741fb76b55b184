/*
 * Turns the content server's texts into typed lists and keeps their numbers within bounds.
 * BundleList::Read takes the facts from the first text, then names, scenes, priorities and parents
 * from the second, and the retry count from the third. The builds must be read first, because a
 * parent is noted only where facts exist by then.
 */
#include "net/bundles/BundleList.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"

namespace QProject {

using namespace engine;

namespace {

std::int64_t Within(const Json& number, std::int64_t least, std::int64_t most) {
    // Clamped while still a double, because converting one beyond the integer's range is
    // undefined.
    return std::int64_t(std::clamp(number.asNumber(), double(least), double(most)));
}

}  // namespace

BundleList BundleList::Read(std::string_view buildStates, std::string_view bundleData,
                            std::string_view configer) {
    // Far beyond any real one, and safe to add up.
    constexpr std::int64_t kLargestSize = 1'000'000'000'000, kHighestVersion = 2'000'000'000;
    const Json builds = Json::parse(buildStates), listed = Json::parse(bundleData),
               rules = Json::parse(configer);
    BundleList list;
    for (const Json& build : builds.elements()) {
        // -1 stands for a build without a version; a lower number is raised to it, so -7 gives -1
        // too.
        const int version =
            build["version"].isAbsent() ? -1 : int(Within(build["version"], -1, kHighestVersion));
        list.facts.add(build.at("bundleName").asText(),
                       {Within(build["size"], 0, kLargestSize), version, {}});
    }
    for (const Json& bundle : listed.elements()) {
        const std::string name = bundle.at("name").asText();
        if (list.names.contains(name)) throw FormatError(name + " is listed twice");
        list.names.add(name);
        if (bundle["sceneBundle"].asFlag()) list.scenes.add(name);
        if (!bundle["priority"].isAbsent()) list.priorities.set(name, toInt(bundle["priority"].asNumber()));
        const std::string parent = bundle["parent"].asText();
        // A bundle that is listed but has no build keeps its name and priority, and its parent is
        // dropped.
        if (BundleFacts* known = list.facts.find(name); known && !parent.empty()) known->parents.add(parent);
    }
    const Json retries = rules["downloadRetryTime"];
    // Without the entry the default of 2 stays; 50 becomes 10.
    if (!retries.isAbsent()) list.downloadRetryTime = int(Within(retries, 0, kMostRetries));
    return list;
}

List<CDNData> CDNData::ReadList(std::string_view text) {
    List<CDNData> versions;
    for (const std::string& line : splitLines(text, EmptyPieces::Drop)) {
        const List<std::string> fields = split(line, '\t');
        std::int64_t time = 0;
        // Fields after the second are ignored; a line with no tab, or whose second field is no
        // number, adds nothing.
        if (fields.size() >= 2 && tryParse(fields[1], time)) versions.add({fields[0], time});
    }
    return versions;
}

}  // namespace QProject
