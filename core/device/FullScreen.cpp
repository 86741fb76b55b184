/*
 * Keeps the choice of full screen as a number in PlayerPrefs.
 */
#include "core/device/FullScreen.h"

#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "engine/drawing/Pictures.h"

namespace QProject {

namespace {
constexpr const char* kPrefFullScreen = "FullScreen";
}

void FullScreen::Restore() {
    // A stored 0 leaves the screen as it is.
    if (PlayerPrefs::GetInt(kPrefFullScreen) != 0) pictures().isFullScreen = true;
}

void FullScreen::Switch() {
    const bool isFull = !pictures().isFullScreen;
    // The choice is stored first; the change itself is left to a routine that QSystem runs.
    PlayerPrefs::SetInt(kPrefFullScreen, isFull);
    QSystem::instance()->start(QSystem::instance()->WaitForScreenChange(isFull));
}

}  // namespace QProject
