#pragma once

#include <functional>

#include "core/Game.h"
#include "core/loading/LoadingManager.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace QProject {

/// A bar with a caption that shows how far something has come. A manual one is moved by its owner.
class UILoadingController : public Component {
public:
    // Set in the scene.
    Handle<ProgressBar> progress;
    Handle<Label> caption;
    bool isManualProcess = false;

    void SetObject(Handle<IProgressable> source);  ///< none: it shows nothing more
    void UpdateProgress();
    void SetManualProcess(float value);
    void SetDetailDownload(std::string text) { detailDownloadInfos = std::move(text); }

    float manualProcessValue = 0;
    std::string detailDownloadInfos;
    std::function<void()> onDownloadFinished;
    std::function<void()> onManualDownloadFinish;

    void frame() override;

private:
    void ShowManual();
    void Tell(const std::string& percent) const;

    Handle<IProgressable> progressableObject;
    ProgressableStatus curStatus = ProgressableStatus::Pending;
};

}  // namespace QProject
