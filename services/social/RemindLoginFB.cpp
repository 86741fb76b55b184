/*
 * Runs the dialog that asks for a login: it counts and saves each showing, and on yes starts the
 * login if the player isn't logged in. Both buttons end in Hide, which also pops the dialog from
 * PopupController.
 */
#include "services/social/RemindLoginFB.h"

#include "core/definitions/CountryUseLanguages.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "services/social/FacebookEventManager.h"
#include "services/social/FacebookManager.h"
#include "ui/dialogs/PopupController.h"

namespace QProject {

void RemindLoginFB::started() {
    constexpr int kTextFirst = 5460, kTextSecond = 5461, kTextTitle = 5462;
    LabelDesc1->setText(QUtil::GetString(kTextFirst));
    LabelDesc2->setText(QUtil::GetString(kTextSecond));
    LabelTittle->setText(Capitals(kTextTitle));
}

void RemindLoginFB::Show() {
    QSystem& system = *QSystem::instance();
    system.features.popupRequestLoginFacebookTimelifeCounter += 1;
    // The counter and this flag are set before the save, so the new count is in place when it
    // runs.
    system.state.isGameResourceChanged = true;
    system.SaveGameLocal();
    // Picked anew at each Show, while the texts are set once in started.
    LabelTittle->setFontSize(system.langUseByCountry() == CountryUseLanguages::VN ? 30 : 40);
    _BaseDialog->setActive(true);
}

void RemindLoginFB::Hide() {
    _BaseDialog->setActive(false);
    PopupController::Instance()->Pop();
}

void RemindLoginFB::OnBtnYes() {
    // Hide follows whatever comes of the login, so the dialog doesn't stay open for a second try.
    if (!FacebookManager::IsLoggedIn()) FacebookEventManager::CallQuickLogin();
    Hide();
}

DESCRIBE(RemindLoginFB, Component) {
    FIELDS(_BaseDialog, LabelTittle, LabelDesc1, LabelDesc2);
    OPERATIONS(OnBtnYes, OnBtnNo);
}

}  // namespace QProject
