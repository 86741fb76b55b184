#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

/// Lies over a picture that is on its way, shows how far it is, and offers to try again.
class Download : public Component {
public:
    void DownloadGunSkin(const std::string& spriteName, const Handle<Image>& image,
                         const std::function<void()>& action);
    void Disable();  ///< nothing needs to be fetched any more
};

}  // namespace QProject
