/*
 * Writes a download's value and text into their widgets, and finds the controller through which
 * other code reaches the bar.
 */
#include "ui/downloads/DownloadProgress.h"

#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"

namespace QProject {

void DownloadProgress::Show(float value, const std::string& detail) {
    slider->setValue(value);
    text->setText(detail);
}

DESCRIBE(DownloadProgress, Component) {
    FIELDS(slider, text);
}

Handle<DownloadProgressController> DownloadProgressController::Instance() {
    // Searches the world at each call and keeps nothing.
    return world().first<DownloadProgressController>();
}

DESCRIBE(DownloadProgressController, Component) {
    FIELDS(DownloadProgress);
}

}  // namespace QProject
