#pragma once

#include <functional>

#include "core/Game.h"

namespace engine {
class AtlasImage;
class Image;
class SceneObject;
}  // namespace engine

namespace QProject {

/// Puts the picture of a skin on an image, which shows meanwhile that it waits. One for each wish; it need
/// not be kept.
class ImageCDNHelper {
public:
    using Action = std::function<void()>;

    void GetImage(const Handle<Image>& image, const std::string& spriteName, const Action& onSuccess);
    /// The same, but a failure is written over the image. The scales are those of that text and of the wheel.
    void DownloadGunSkin(const Handle<AtlasImage>& image, const std::string& spriteName,
                         const Action& onSuccess, const Action& onFailed, float statusScale,
                         float failedScale);
    /// Takes the wheel and the text of a failure off an image.
    static void DeleteDownload(const Handle<AtlasImage>& image);

private:
    void SetUpWaiting(const Handle<Image>& image, float scale);
    void SetUpFailure(const Handle<Image>& image, float scale);
    void Dispose(bool isSuccessful) const;

    Handle<SceneObject> _waitingObj, _downloadFailedObj;
};

}  // namespace QProject
