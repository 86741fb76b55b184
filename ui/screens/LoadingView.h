#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct LoadingData;

/// The loading screen: a bar that never goes back, a tip, and at the end the wait for a touch. GUIManager
/// fills in what it shows.
class LoadingView : public View {
public:
    // Set in the template.
    Handle<Image> _background;
    Handle<SceneObject> _raidBoss;    ///< in its place before such a fight
    Handle<Image> _progressBarValue;  ///< the filled part
    Handle<Label> _progressBarValuePercent, _progressBarMessage;
    Handle<Button> _touchToContinue;
    Handle<Label> _touchToContinueText;
    Handle<engine::CanvasGroup> _tipContainer;
    List<Handle<SceneObject>> _tips;  ///< inside of it; the first is tip 1

    bool IsCompleted() const { return isCompleted; }  ///< the bar is full; the player may go on

    void ShowProgressLoading(const LoadingData& data, float duration);

    void started() override;
    void frame() override;
    void Show() override;
    using View::Render;
    void Render(const Shared<UIState>& state) override;

protected:
    virtual void HandleComplete();

private:
    void Reset();
    void ShowTip(int tipId, bool isRaidBoss);

    float shownProgress = 0;  ///< in percent
    bool isCompleted = false;
    Tween _fillTween;
};

}  // namespace QProject
