#include "net/bundles/Download.h"

#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void Download::DownloadGunSkin(const std::string& /*spriteName*/, const Handle<Image>& /*image*/,
                               const std::function<void()>& /*action*/) {
    UNBUILT("Download.DownloadGunSkin");
}

void Download::Disable() {
    object().setActive(false);
}

DESCRIBE(Download, Component) {}

}  // namespace QProject
