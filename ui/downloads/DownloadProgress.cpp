#include "ui/downloads/DownloadProgress.h"

#include "engine/object/Describe.h"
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

}  // namespace QProject
