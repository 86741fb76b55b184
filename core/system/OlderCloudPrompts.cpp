/*
 * Asks whether to restore from the cloud or save to it. A yes stores the direction and moves the
 * session's check to LOGIN; the steps after that are not taken here.
 */
#include "core/system/OlderCloudPrompts.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemConstants.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

void AskToCheckCloud(const char* question, bool isLoad, std::function<void()> no) {
    const auto yes = [isLoad] {
        QMessageBox::Hide();
        // The direction is stored before the state changes, so whoever finds LOGIN can already
        // tell a restore from a save.
        QSystem::instance()->features.isConfirmedLoadData = isLoad;
        OlderCloudPrompts::checkingLoadDataState() = SubCheckLoadDataState::CHECKLOADDATA_STATE_LOGIN;
    };
    QMessageBox::Show(QMessageType::Question, QUtil::GetString(kTextNotice), question, yes, std::move(no));
}

}  // namespace

SubCheckLoadDataState& OlderCloudPrompts::checkingLoadDataState() {
    struct Check {
        SubCheckLoadDataState state = SubCheckLoadDataState::CHECKLOADDATA_STATE_NONE;
    };
    // Kept in the session and not in the component, so it can be read without the buttons and
    // starts at NONE.
    return sessionState<Check>().state;
}

void OlderCloudPrompts::HideButtons() {
    const Handle<OlderCloudPrompts> prompts = world().first<OlderCloudPrompts>();
    if (!prompts) return;
    for (const Handle<SceneObject>& button : {prompts->btnLoad, prompts->btnSave}) {
        if (button) button->setActive(false);
    }
}

void OlderCloudPrompts::LoadFromCloud() {
    // A no is remembered here, in contrast to SaveToCloud, where it just closes the box.
    AskToCheckCloud("Do you want to check and load saved data on cloud ?", true, [] {
        isAskedLoadData = true;
        QMessageBox::Hide();
    });
}

void OlderCloudPrompts::SaveToCloud() {
    AskToCheckCloud("Do you want to save data to cloud ?", false, QMessageBox::Hide);
}

DESCRIBE(OlderCloudPrompts, Component) {
    FIELDS(btnLoad, btnSave);
    OPERATIONS(LoadFromCloud, SaveToCloud);
}

}  // namespace QProject
