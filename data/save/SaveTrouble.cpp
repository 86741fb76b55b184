/*
 * Picks the words for a trouble with the save and shows them in a message box, but only on the
 * map, with no loading under way and no other box open.
 */
#include "data/save/SaveTrouble.h"

#include "core/definitions/GameState.h"
#include "core/loading/LoadingManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/util/QUtil.h"
#include "engine/settings/Settings.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

const char* WordsFor(SettingsTrouble trouble) {
    switch (trouble) {
        case SettingsTrouble::Restored:
            return "Your saved game was damaged. It was mended from its last good copy, so your latest "
                   "progress "
                   "may be missing.";
        case SettingsTrouble::Lost:
            return "Your saved game was damaged, and there was no copy of it. A new game has begun.";
        case SettingsTrouble::NotSaved:
            return "Your progress can't be saved. Is the disk full? The game goes on trying while it runs.";
        case SettingsTrouble::None:
            break;
    }
    // Reached for None, and tells the caller to show nothing.
    return nullptr;
}

}  // namespace

void TellOfSaveTrouble() {
    if (QSystem::instance()->gameCurState() != GameState::GAME_STATE_MAP) return;
    const Handle<LoadingManager> loading = LoadingManager::instance();
    if ((loading && loading->CurrentLoading()) || QMessageBox::isMessageBoxShowing()) return;
    // The trouble is asked for last, after the tests above, so that it isn't taken at a moment
    // when no box could be shown.
    if (const char* words = WordsFor(settings().takeTrouble()))
        QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextNotice), words, QMessageBox::Hide);
}

}  // namespace QProject
