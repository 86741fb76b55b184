#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/base/Log.h"

namespace engine {
class AtlasImage;
class Image;
}  // namespace engine

namespace QProject {

/// Puts a picture of the content server on an image, which shows meanwhile that it waits. One for each wish.
class ImageCDNHelper {
public:
    void GetImage(const Handle<Image>& /*image*/, const std::string& /*spriteName*/,
                  const std::function<void()>& /*onSuccess*/) {
        UNBUILT("ImageCDNHelper.GetImage");
    }
    void DownloadGunSkin(const Handle<AtlasImage>& /*image*/, const std::string& /*spriteName*/,
                         const std::function<void()>& /*onSuccess*/,
                         const std::function<void()>& /*onFailed*/, float /*statusScale*/,
                         float /*failedScale*/) {
        UNBUILT("ImageCDNHelper.DownloadGunSkin");
    }
};

}  // namespace QProject
