#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

class QLabel;

/// A small bar for work whose amount becomes known when it starts.
class QMiniLoadingCtrl : public Component {
public:
    // Set in the template.
    Handle<Image> foreground;  ///< the filled part
    Handle<QLabel> des;

    void SetValueTotal(float value);  ///< the first one counts, until it is reset
    void SetRunningValue(float value) { fRunningValue = value; }
    void SetFValueOnly(float share);  ///< straight to the bar, 0 to 1
    void SetDes(const std::string& text);
    void RequestShowLoading() { isRequestShowLoading = true; }  ///< the bar follows from now on
    void ResetCurrent();

    void started() override { SetFValueOnly(0); }
    void frame() override;

private:
    float fValueTotal = 0;
    float fRunningValue = 0;
    bool isRequestShowLoading = false;
};

}  // namespace QProject
