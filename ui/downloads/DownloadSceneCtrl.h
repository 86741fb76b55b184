#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "ui/downloads/DownloadWatch.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

/// The download popup of the older mission panel: a mission's scene and what else it needs.
class DownloadSceneCtrl : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _downloadDescription, _downloadingDescrition;
    Handle<Label> _progressDownloadValue, _progressDownloadSizeDetail;
    Handle<Button> _btnDownload;

    std::function<void()> onReady;  ///< all files of the popup are here

    static bool& IsSceneDownloading();  ///< from any popup

    /// Opens the popup, unless there are no names. They are without endings.
    void CheckDownloadScene(const std::string& mainScene, const List<std::string>& otherBundles);
    void OnDownloadClick();
    void Hide() { object().setActive(false); }
    const List<std::string>& DownloadBundles() const { return _downloadBundles; }  ///< its files

    void disabled() override;
    void step() override;

private:
    void ShowLook(bool isDownloading);
    void Ask();
    void OnEnded(bool isComplete);
    void OnNetworkChecked(bool wasAvailable, bool isUp);

    List<std::string> _downloadBundles;
    bool _isDownloading = false;  ///< this popup shows a running download
    DownloadWatch watch;
};

}  // namespace QProject
