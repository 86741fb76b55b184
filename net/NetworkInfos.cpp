#include "net/NetworkInfos.h"

#include "core/Game.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"

namespace QProject {

DESCRIBE(ServerSettings) {
    FIELDS(contentServer, timeService, timeServiceKey, storePage, policyPage);
}

namespace {

struct Loaded {
    ServerSettings settings;

    Loaded() {
        const std::string path = Session::current().profile().contentFolder + "/servers.json";
        guarded(path, [&] {
            settings =
                fromJsonText<ServerSettings>(tryReadText(path).value_or("")).value_or(ServerSettings());
        });
    }
};

}  // namespace

ServerSettings& NetworkInfos::Settings() {
    return sessionState<Loaded>().settings;
}

}  // namespace QProject
