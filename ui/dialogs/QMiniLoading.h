#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// A small bar with a caption, for a skin that is on its way. Its owner either moves it directly, or gives a
/// total and the present value and lets it run.
class QMiniLoading : public Component {
public:
    Handle<Image> foreground;
    Handle<Label> des;

    void SetFValueOnly(float fv);  ///< 0 to 1
    void SetDes(const std::string& str);

    void SetValueTotal(float fv);  ///< the first one after a reset counts
    void SetRunningValue(float fv) { fRunningValue = fv; }
    void RequestShowLoading() { isRequestShowLoading = true; }
    void ResetCurrent();

    void started() override { SetFValueOnly(0); }
    void frame() override;

private:
    float fValueTotal = 0;
    float fRunningValue = 0;
    bool isRequestShowLoading = false;
};

}  // namespace QProject
