#pragma once

#include <functional>
#include <vector>

#include "core/Game.h"
#include "engine/tween/Tween.h"
#include "ui/framework/View.h"

namespace engine {
class Canvas;
class TweenComponent;
}  // namespace engine

namespace QProject {

class View;
struct Shell;

/// The root of every screen of the game. It draws nothing itself: it brings the game's view below it to life
/// as the layers open, start and close it, and sets up its canvas.
///
/// Most screens need no more than this class on their root; the few with something of their own derive from
/// it, and bear the name of their shell.
class BaseView : public Wrenkit::UI::View {
public:
    /// Authored with the template; they run backwards when it is hidden.
    List<Handle<TweenComponent>> animations;

    std::string_view TypeName() const override;  ///< of its shell

    Handle<QProject::View> QView();  ///< the game's view; none for a bare panel

    /// Without going back in history it stays open and is only switched off.
    void Hide(std::function<void()> callBack = {}, bool playAnimOut = false, bool useBackHistory = false);
    virtual void Refresh();  ///< shows it anew
    virtual void Render();
    void OpenScreen(const std::string& screen);  ///< for buttons that lead to another one
    virtual void OnCloseClick();                 ///< of popups' close buttons
    float GetAnimInEndTime() const;

    void InitUI() override;
    void StartView() override;
    void OnDispose() override;
    bool OnEvent(const Wrenkit::UI::UIEvent& event) override;

    void started() override { StartView(); }
    void frame() override { UpdateView(); }

private:
    static void KeepTitle(QProject::View& popup);
    void SetSortingOrder();
    void KeepClearOfCutOuts();
    void BlockTouches();
    void StopHiding();
    void PlayBackIn();
    void FinishHiding(const std::function<void()>& callBack, bool useBackHistory);

    Handle<engine::Canvas> mainCanvas;
    /// Orders of the canvases inside, as they were authored.
    struct ChildOrder {
        Handle<engine::Canvas> canvas;
        int order;
    };
    std::vector<ChildOrder> childLayerOrders;
    bool hasChildLayerOrders = false;
    Handle<QProject::View> dview;

    // While it plays its way out.
    Tween hiding;
    Handle<SceneObject> lockView;  ///< takes the touches
    bool hasPlayedOut = false;     ///< its animations stand at their start, or run there
};

}  // namespace QProject
