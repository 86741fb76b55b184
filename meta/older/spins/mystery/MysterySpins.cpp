// The choice between the boards of the mystery spins.

#include "config/ConfigManager.h"
#include "core/util/QUtil.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/NarrowScreen.h"
#include "meta/older/spins/mystery/KillTrak.h"
#include "meta/older/spins/mystery/MysteryEvent.h"
#include "meta/older/spins/mystery/MysteryEventController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

// --- One button -------------------------------------------------------------------------------------------

void MysteryEventButton::Show(const ConfigSpinRecord& record) {
    // The current board's button gets the bright text color and can't be pressed; ShowSpinButtons
    // has to run again after a change to move this on.
    const bool isCurrent = record.id == MysteryEventController::CurSpinId();
    spin = record.id;
    object().setName(toText(spin));
    picture->spriteName = record.btnsprite;
    label->setText(record.name);
    label->color = QUtil::HexToColor(isCurrent ? record.textcolor : record.textcolordis);
    button->interactable = !isCurrent;
    // Spin 0 never carries the mark, which agrees with NumOfNewSpin.
    noti->setActive(spin != 0 && !User().newSpinNoti.contains(spin));
}

void MysteryEventButton::OnClick() {
    // The buttons are copies of one template and hold no link to the screen, so it is looked up
    // among their parents.
    object().componentUpwards<MysteryEvent>()->OnButtonSpinClick(spin);
}

// --- All of them ------------------------------------------------------------------------------------------

void MysteryEvent::CheckActiveNewSpin() {
    const int count = MysteryEventController::Instance().NumOfSpin();
    // num_of_spin starts at 0, so the first opening with two boards counts as news too. With a
    // single board no event is raised.
    const bool hasNew = count > num_of_spin;
    // Never goes down, so a board is announced once in the life of this screen.
    num_of_spin = std::max(num_of_spin, count);
    if (num_of_spin > 1) AlignUIMultiSpin();
    ShowSpinButtons();
    if (hasNew && count > 1) MysteryEventController::Instance().CallChangeSpinAction();
}

void MysteryEvent::AlignUIMultiSpin() {
    struct Shape {
        float scale;
        Vector3 place;
    };
    const Shape shape = IsNarrowScreen() ? Shape{0.7f, {28, -115, 0}}
                        : Is8x5Screen()  ? Shape{0.825f, {20, -80, 0}}
                                         : Shape{0.9f, {20, -60, 0}};
    // Scale and place are set outright and not multiplied or added, so doing this at each opening
    // doesn't shift the screen further.
    root->setLocalScale(Vector3::one() * shape.scale);
    root->setLocalPosition(shape.place);
}

void MysteryEvent::ShowSpinButtons() {
    const int mission = QSystem::instance()->missions.GetHighestMissionID();
    const auto spins = Tables().ConfigSpin()->AllWhere(
        [mission](const ConfigSpinRecord& spin) { return spin.unlockmission <= mission; });
    // A single open board leaves nothing to choose, so no button is shown for it. The copies must
    // exist before the loop indexes them.
    ShowCopies(btnSpinTemplate, spins.size() > 1 ? spins.size() : 0);
    for (int i = 0; spins.size() > 1 && i < spins.size(); ++i) btnSpinTemplate[i]->Show(*spins[i]);
}

void MysteryEvent::OnButtonSpinClick(int spin) {
    // Changing boards during a spin would replace the draw and the rewards under the running
    // light.
    if (isBusy || spin == MysteryEventController::CurSpinId()) return;
    ChangeSpin(spin);
    if (!User().newSpinNoti.contains(spin)) {
        User().newSpinNoti.add(spin);
        // Raised after the board was noted as seen, so listeners that ask NumOfNewSpin get the
        // lower count.
        MysteryEventController::Instance().CallChangeSpinAction();
    }
    QSystem::instance()->SaveGameLocal();
    // Makes the highlight and the marks follow the new state.
    ShowSpinButtons();
}

void MysteryEvent::ChangeSpin(int spin) {
    // Checked before anything changes, so the board shown until now stays when the new one has no
    // rows.
    if (Tables().ConfigMystery()->GetRecordsBySpinId(spin).empty())
        return QMessageBox::Show(QMessageType::OKBtnOnly, "Notice", "This Spin is not ready at this time",
                                 QMessageBox::Hide, QMessageBox::Hide);
    // Has to be set first: CurSpinRecord and ShowBoard both read the board from it.
    MysteryEventController::CurSpinId() = spin;
    if (const auto record = MysteryEventController::CurSpinRecord())
        LbEventName->setText(record->name + " EVENT");
    ShowBoard();
    CheckUnlockSpinReward(spin);
}

void MysteryEvent::CheckUnlockSpinReward(int spin) {
    // Each spin is entered once, however often its board is opened.
    if (!User().newSpinReward.contains(spin)) User().newSpinReward.add(spin);
}

void MysteryEvent::CheckKillTrak() {
    const auto record = MysteryEventController::CurSpinRecord();
    // A missing record is treated like one without the flag.
    if (record && record->killtrak) {
        killTrak->InitKillTrakData(ServerConfigManager::Offers().mysteryEvent.start);
    } else {
        killTrak->DisableKillTrak();
    }
}

DESCRIBE(MysteryEventButton, Component) {
    FIELDS(button, picture, label, noti);
    OPERATIONS(OnClick);
}

}  // namespace QProject
