/*
 * Tells the player why the raid isn't open yet and offers the sign-in. Having the server's time
 * counts as being online, so exactly one of the two panels shows. Both a finished sign-in and the
 * cancel button end in BtnCancel, which hides the dialog.
 */
#include "flow/older/raid/DialogRaidbossCondition.h"

#include "engine/object/Describe.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/settings/OptionController.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void DialogRaidbossCondition::ShowMe(const Parameters&) {
    object().setActive(true);
    const bool isOnline = ServerConfigManager::HaveServerTime();
    noLoginPanel->setActive(isOnline);
    noInternetPanel->setActive(!isOnline);
}

void DialogRaidbossCondition::HideMe() {
    object().setActive(false);
}

void DialogRaidbossCondition::BtnLogin() {
    // The sign-in may end after the dialog is gone, so the handle is tested first.
    const auto signedIn = [dialog = Handle<DialogRaidbossCondition>(this)] {
        if (dialog) dialog->BtnCancel();
    };
    OptionController::StartOptionSignGGBehavior(nullptr, {}, {}, signedIn, {});
}

void DialogRaidbossCondition::BtnCancel() {
    GuiManager::Hide(OlderController<DialogRaidbossConditionController>());
}

DESCRIBE(DialogRaidbossCondition, Component) {
    FIELDS(noInternetPanel, noLoginPanel);
    OPERATIONS(BtnLogin, BtnCancel);
}
DESCRIBE(DialogRaidbossConditionController, GuiController) {}

}  // namespace QProject
