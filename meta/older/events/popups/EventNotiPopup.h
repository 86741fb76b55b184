#pragma once

#include "meta/offers/segments/SpecialPopupSignal.h"
#include "meta/older/OlderController.h"
#include "meta/older/events/GrowingContent.h"

namespace engine {
class Label;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

class QImage;
class UICheckBox;

/// A banner that a server has sent, with a button that leads somewhere. Each is shown some times a day, and
/// the player can do without it for the rest of the day.
class EventNotiPopup : public Component {
public:
    using Signal = Shared<SpecialPopupSignal>;

    // Where the banner stands if its own rules don't say it.
    static constexpr int BANNER_X = 0, BANNER_Y = 27, BANNER_WIDTH = 900, BANNER_HEIGHT = 500;
    static constexpr int MAX_SHOW_PER_DAY = 3;
    // Keys in the store; behind each stands the popup's number.
    static constexpr std::string_view logSkipTodayStatus = "skiptoday_eventpopup",
                                      logCurrentDaySuffix = "specialpopupCrtDay",
                                      logLimittedTimeCounterSuffix = "specialpopupLimitTime";

    // Set in the template.
    Handle<SceneObject> goContent;
    Handle<QImage> Banner;
    Handle<UICheckBox> skip;
    Handle<Label> eventTitle, eventDesc, actionBtnText;

    void ShowMe(const Parameters& parameters);
    void HideMe() {}
    void Show(const Signal& signal);
    void Hide();
    void PopupClickAction();

    /// Counts it, too: to be asked when it is to be shown.
    static bool canOpenPerDay(const SpecialPopupSignal& signal);
    void SetBanner(const Handle<SpriteAtlas>& atlas, const Shared<SpecialPopupRules>& rules);
    void UpdateRemainTime();

    void frame() override { UpdateRemainTime(); }

private:
    void HasClosed();

    Signal cacheSignal;  ///< what it shows
    GrowingContent growing;
};

/// Shown with the signal.
class EventNotyPopupController : public OlderDialogController<EventNotiPopup> {
public:
    EventNotyPopupController() : OlderDialogController("Older/Events/EventNotice") {}
};

}  // namespace QProject
