#pragma once

#include "core/Game.h"
#include "engine/base/Date.h"
#include "ui/dialogs/PopupController.h"

namespace engine {
class SpriteAtlas;
}  // namespace engine

namespace QProject {

struct SpecialPopupRules;

/// Where the button of a special popup leads.
enum class SPECIAL_POPUP_ACTION_CMD : std::int32_t {
    NONE,
    GOTO_SHOP,
    GOTO_STORE,
    GOTO_SPECIAL_LINK,
    GOTO_MAIN_EVENT,
    GOTO_CROSSBOW_EVENT,
    GOTO_MYSTERY_EVENT,
    GOTO_WEAPON_INVENTORY
};

/// A special popup that waits to be shown.
struct SpecialPopupSignal {
    int popupIndex = 0;  ///< below 1: it has no number
    std::string countriesForPopup;
    // How long it runs, and from when on, by the device's clock.
    std::int64_t specialPopupRemainTimeInMilliseconds = 0;
    Date beginSpecialPopupTimer;
    Handle<SpriteAtlas> popupImageAtlas;
    Shared<SpecialPopupRules> popupImageRules;
    std::string popupActionLink;
    SPECIAL_POPUP_ACTION_CMD popupActionCmd = SPECIAL_POPUP_ACTION_CMD::NONE;
    std::string countryCode4Popup;  ///< its banner's bundle, once that was asked for
    int minimumMissionRequired = 0;
    std::string baseName = "PopupImage";
    bool isInvalid = false, isShowed = false;
    POPUP_NAME popupName{};

    bool IsWWWSpecialLink() const;
    std::int64_t GetRemainTicksOfCurrentSpecialPopup() const;  ///< below 0 when it is over
    bool IsValidCountriesForSpecialPopup() const;
    std::string GetCountryCode4Popup() const;  ///< "PopupImage2_DE.qvobj"
    void RequestDownloadBanner() { countryCode4Popup = GetCountryCode4Popup(); }
};

}  // namespace QProject
