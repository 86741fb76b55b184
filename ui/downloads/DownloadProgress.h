#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace QProject {

/// A bar with a text: how far a download is.
class DownloadProgress : public Component {
public:
    // Set in the template.
    Handle<ProgressBar> slider;
    Handle<Label> text;

    void Show(float value, const std::string& detail);
};

/// Tells where the bar of a scene is.
class DownloadProgressController : public Component {
public:
    static Handle<DownloadProgressController> Instance();

    Handle<QProject::DownloadProgress> DownloadProgress;  ///< set in the template
};

}  // namespace QProject
