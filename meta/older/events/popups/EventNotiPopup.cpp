/*
 * Shows a banner from a SpecialPopupSignal, counts its showings in PlayerPrefs, and leads the
 * player on when its button is pressed. Show asks canOpenPerDay first, then fills the banner and
 * texts from the signal's rules and keeps the signal in cacheSignal. The frame check and the
 * button both work on that signal and end in Hide. Closing runs through growing to HasClosed,
 * which stores the player's skip choice, drops the signal and lets PopupController go on.
 */
#include "meta/older/events/popups/EventNotiPopup.h"

#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/util/QUtil.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/offers/segments/SpecialPopupRules.h"
#include "meta/older/NarrowScreen.h"
#include "ui/dialogs/PopupController.h"
#include "ui/widgets/QImage.h"
#include "ui/widgets/UICheckBox.h"

namespace QProject {

namespace {

// The number is put on even when it is below 1, unlike in KeyOf: index 0 gives
// "skiptoday_eventpopup0" here, but plain "specialpopupCrtDay" there.
std::string SkipKey(const SpecialPopupSignal& signal) {
    return std::string(EventNotiPopup::logSkipTodayStatus) + std::to_string(signal.popupIndex);
}

/// Popups without a number share one.
std::string KeyOf(std::string_view stem, const SpecialPopupSignal& signal) {
    return std::string(stem) + (signal.popupIndex < 1 ? "" : std::to_string(signal.popupIndex));
}

// Without a place the label keeps the position and size it already has; text and colour are set
// either way.
void PutText(Label& label, int text, const Color& color, const SpecialPopupRules::Place& place) {
    label.setText(QUtil::GetString(text));
    label.color = color;
    if (!place) return;
    const auto& [x, y, width, height] = *place;
    label.object().setLocalPosition({float(x), float(y), 1});
    label.box().setSize({float(width), float(height)});
}

/// Servers send these addresses.
bool IsWebPage(const std::string& address) {
    const std::string start = toLower(address.substr(0, 8));
    return start.starts_with("https://") || start.starts_with("http://");
}

}  // namespace

// --- Opening ----------------------------------------------------------------------------------------------

bool EventNotiPopup::canOpenPerDay(const SpecialPopupSignal& signal) {
    if (PlayerPrefs::HasKey(SkipKey(signal))) return false;
    // A limit of 0 from the rules counts as a limit; only a negative one falls back to
    // MAX_SHOW_PER_DAY.
    const bool hasLimit = signal.popupImageRules && signal.popupImageRules->maxTimeDisplayPerDay >= 0;
    const int limit = hasLimit ? signal.popupImageRules->maxTimeDisplayPerDay : MAX_SHOW_PER_DAY;
    const std::string lastKey = KeyOf(logCurrentDaySuffix, signal),
                      countKey = KeyOf(logLimittedTimeCounterSuffix, signal);
    const std::int64_t now = clock().now().ticks();
    // Without a stored time the pause is 0, so a limit of 0 refuses from the start: count 0
    // already reaches it and no day has passed.
    const Span pause(now - PlayerPrefs::GetLong(lastKey, now));
    int count = PlayerPrefs::GetInt(countKey);
    // With a limit of 3, three showings store the counts 1, 2 and 3. The next is refused until a
    // full day after the third, since the time is stored anew at each showing; then the count
    // starts again and 1 is stored.
    if (count >= limit) {
        if (pause.totalDays() < 1) return false;
        count = 0;
    }
    PlayerPrefs::SetInt(countKey, count + 1);
    PlayerPrefs::SetLong(lastKey, now);
    return true;
}

void EventNotiPopup::ShowMe(const Parameters& parameters) {
    const Signal* signal = Wrenkit::UI::ParameterAs<Signal>(parameters, 0);
    if (signal && *signal) Show(*signal);
}

void EventNotiPopup::Show(const Signal& signal) {
    // The order matters: canOpenPerDay counts a showing, so a signal without an atlas must fall
    // out before it is asked.
    if (!signal->popupImageAtlas || !canOpenPerDay(*signal)) {
        goContent->setActive(false);
        return PopupController::Instance()->TryReplace();
    }
    constexpr float kNarrow = 0.85f;
    cacheSignal = signal;
    SetBanner(signal->popupImageAtlas, signal->popupImageRules);
    if (const auto& rules = signal->popupImageRules) {
        actionBtnText->setText(QUtil::GetString(rules->buttonStringID));
        PutText(*eventTitle, rules->titleStringID, rules->titleStringColor, rules->titleStringInfo);
        PutText(*eventDesc, rules->desStringID, rules->desStringColor, rules->desStringInfo);
    }
    // HasClosed reads this box, so it has to start empty for each signal.
    skip->Check(false);
    growing.Open(goContent);
    // The scale goes to the parent because goContent itself is in the hands of growing.
    if (IsNarrowScreen()) goContent->parent()->setLocalScale(Vector3::one() * kNarrow);
}

void EventNotiPopup::SetBanner(const Handle<SpriteAtlas>& atlas, const Shared<SpecialPopupRules>& rules) {
    if (!atlas || !Banner) return;
    // The American picture is used only if this atlas has it; otherwise the theme falls back to
    // the common one.
    const bool isAmerican = QSystem::IsBattePassUSTheme() && atlas->sprite("contentImg_US");
    Banner->SetAtlas(atlas);
    Banner->SetSpriteName(isAmerican ? "contentImg_US" : "contentImg");
    const std::array<int, 4> usual = {BANNER_X, BANNER_Y, BANNER_WIDTH, BANNER_HEIGHT};
    // The rules replace all four numbers together or none of them.
    const auto [x, y, width, height] = rules ? rules->bannerInfo.value_or(usual) : usual;
    Banner->object().setLocalPosition({float(x), float(y), 0});
    Banner->box().setSize({float(width), float(height)});
}

// --- Closing ----------------------------------------------------------------------------------------------

void EventNotiPopup::UpdateRemainTime() {
    // Runs on each frame and does nothing until Show has kept a signal. A remainder of exactly 0
    // still counts as running.
    if (cacheSignal && cacheSignal->GetRemainTicksOfCurrentSpecialPopup() < 0) Hide();
}

void EventNotiPopup::Hide() {
    growing.Close(goContent, [this] { HasClosed(); });
}

void EventNotiPopup::HasClosed() {
    constexpr float kPause = 0.5f;
    ControlMapHelper::SetIsOpenningEventPopup(false);
    // Must come before cacheSignal is dropped, as the key is built from its popupIndex.
    if (skip->IsCheck()) PlayerPrefs::SetInt(SkipKey(*cacheSignal), 1);
    cacheSignal = nullptr;
    GuiManager::Hide(OlderController<EventNotyPopupController>());
    ControlMapHelper::SetIsOpenningEventPopup(false);
    PopupController::Instance()->Pop(kPause);
}

void EventNotiPopup::PopupClickAction() {
    // A second press while the popup is closing must not open the target again.
    if (!cacheSignal || growing.IsClosing()) return;
    Hide();
    switch (cacheSignal->popupActionCmd) {
        // The names cross over: GOTO_SHOP opens the sale, while GOTO_WEAPON_INVENTORY opens the
        // shop.
        case SPECIAL_POPUP_ACTION_CMD::GOTO_SHOP:
            return ControlMapHelper::OpenSale();
        case SPECIAL_POPUP_ACTION_CMD::GOTO_STORE:
            return QSystem::instance()->services.OpenStoreToRate();
        case SPECIAL_POPUP_ACTION_CMD::GOTO_SPECIAL_LINK:
            // Any other kind of address is ignored; the popup closes all the same.
            if (IsWebPage(cacheSignal->popupActionLink)) device().open(cacheSignal->popupActionLink);
            return;
        case SPECIAL_POPUP_ACTION_CMD::GOTO_WEAPON_INVENTORY:
            return ControlMapHelper::OpenShop();
        default:
            return;
    }
}

DESCRIBE(EventNotiPopup, Component) {
    FIELDS(goContent, Banner, skip, eventTitle, eventDesc, actionBtnText);
    OPERATIONS(Hide, PopupClickAction);
}
DESCRIBE(EventNotyPopupController, GuiController) {}

}  // namespace QProject
