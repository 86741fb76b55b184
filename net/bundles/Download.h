#pragma once

#include <functional>
#include <optional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace QProject {

class DownloadProgress;

/// Lies over a button or a picture whose bundles are not on the device: offers to fetch them, shows how far
/// they are, and goes on by itself when the network comes back. It is hidden while nothing is missing.
class Download : public Component {
public:
    enum class MyState : std::int32_t {
        Checking,
        None,
        NeedDownload,
        Downloading,
        Done,
        NoConnection,
        Disconnect
    };
    enum class MyType : std::int32_t { Bundle, GunSkin };

    // Set in the template: one look for each of three states.
    Handle<SceneObject> TextDownload;
    Handle<DownloadProgress> downloadProgress;
    Handle<SceneObject> NoConnection;

    /// Offers these, unless it is busy. The names get their endings.
    void DownloadBundle(List<std::string>& bundleNames, const std::function<void()>& onDone);
    /// Fetches the picture at once, puts it on the image and then runs the action.
    void DownloadGunSkin(const std::string& spriteName, const Handle<Image>& image,
                         const std::function<void()>& action);
    /// For the owner's tap. False: nothing is missing, and the tap is the owner's.
    bool OnDownloadClick(bool showPopupWhenOffline);
    void Disable();  ///< nothing needs to be fetched any more

    MyState MyStateVal() const { return state; }
    bool IsDownloading() const { return state == MyState::Downloading; }

    void frame() override;

private:
    /// The picture that is wanted.
    struct SkinWish {
        std::string spriteName;  ///< empty: none, or it has been shown
        Handle<Image> image;
        std::function<void()> action;
    };

    void SetMyState(MyState next);
    void StartDownload();
    void UpdateProgress(float seconds);
    void Resume();
    void RequestSkin();
    void ShowSkin(const std::string& name);
    void OnSkinFailed(const std::string& name, int code);

    MyState state = MyState::Checking;
    MyType MyTypeVal = MyType::Bundle;
    List<std::string> BundleNames;
    std::function<void()> onDownloadDone;
    SkinWish skin;
    std::optional<float> cacheMyProgressVal;  ///< at its last change
    float counter = 0;  ///< seconds until a download that stands still is asked for again
};

}  // namespace QProject
