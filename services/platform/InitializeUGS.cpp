#include "core/Game.h"
#include "engine/object/Describe.h"
#include "engine/services/OnlineServices.h"
#include "engine/services/Services.h"
#include "net/bundles/BuildInfo.h"

namespace QProject {

/// Starts the platform's online services for this kind of build. Nothing waits for them.
class InitializeUGS : public Component {
public:
    void started() override { services().online->start(std::string(BuildInfo::BuildFlavor)); }
};

DESCRIBE(InitializeUGS, Component) {}

}  // namespace QProject
