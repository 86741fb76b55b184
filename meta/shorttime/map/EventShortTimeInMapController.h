#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace QProject {

class ControlPointMap2DCtrl;
class EventShortTimeMilestoneMini;
class EventShortTimeTag;
class NativeAdsDisplayObject;

/// Turns the world map into that of the event's special space, and back: another ground, the event's
/// counters, and only those features that the event has.
class EventShortTimeInMapController : public Component {
public:
    enum class MyState : std::int32_t {
        None = 0,
        FadingSpecialSpace = 1,
        InSpecialSpace = 2,
        FadingNormalSpace = 3,
        InNormalSpace = 4
    };
    using Points = List<Handle<ControlPointMap2DCtrl>>;

    static Handle<EventShortTimeInMapController> Instance() {  ///< none before the map was shown
        return sessionState<Run>().instance;
    }

    // Set in the template.
    Handle<EventShortTimeMilestoneMini> EventShortTimeMilestoneController;
    Handle<SceneObject> MilestoneMiniPanel;  ///< of that, and lent to the question whether to leave
    Handle<Image> BGEvent;
    Handle<SceneObject> tag;                                ///< the original of the points' marks
    List<Handle<SceneObject>> listOtherFuncEventShortTime;  ///< by their names like the features
    List<Handle<SceneObject>> normalParts;  ///< of the normal map that are no points; by their names, too
    List<Handle<NativeAdsDisplayObject>> listNativeAdsInWorldMap;
    Handle<Label> currentTokenText, currentCoinText;

    void SetMyState(MyState state);
    void Init(const Points& points);  ///< the map has placed its points anew
    /// Asks whether the player wants to leave the special space.
    void ShowPopupExit(const std::function<void()>& actionExit);
    void OnBackBtnClick();

    void created() override;
    void frame() override;

private:
    struct Run {
        Handle<EventShortTimeInMapController> instance;
    };

    void EnterSpecialSpace();
    void LeaveSpecialSpace();
    void Fade();
    void SetAlpha(float alpha);
    void ShowCounters();
    void ShowPointsOfEvent();
    void SwapIcons();
    static bool HasFeature(const std::string& function);  ///< the running event does
    Handle<EventShortTimeTag> TagOf(const Handle<ControlPointMap2DCtrl>& point);

    MyState myState = MyState::None;
    float counter = 0;  ///< seconds of the fade
    Points ListControlPointMap2DCtrl;
    OrderedMap<std::string, bool> ListCacheActive;  ///< by feature: it was shown on the normal map
    OrderedMap<std::string, Handle<Sprite>> CacheOverrideIcons;  ///< by feature, in this visit
};

}  // namespace QProject
