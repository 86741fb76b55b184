/*
 * Fills and shows a dialog about the event's glove, with a line that tells whether the player
 * wears it. Show requests the picture once and refreshes the texts each time, and Hide closes the
 * dialog and tells the popup controller.
 */
#include "meta/older/equipment/skins/GuiHandSkinInfo.h"

#include <string>
#include <utility>

#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Label.h"
#include "meta/events/EventStatics.h"
#include "meta/older/equipment/skins/SkinImage.h"
#include "ui/dialogs/PopupController.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void GuiHandSkinInfo::Show(bool isHandSkin) {
    // The exchange returns the old flag and sets it in one step, so only the first call asks for
    // the picture. Hide leaves the flag set, and later calls rely on the picture already
    // requested.
    if (!std::exchange(isLoadDataUI, true)) ShowSkinImage(iconHand, std::string(EventStatics::eventGlove));
    _BaseDialog->setActive(true);
    UpdateText(isHandSkin);
}

/// Without the event its glove has no texts.
void GuiHandSkinInfo::UpdateText(bool isHandSkin) {
    constexpr int kTextWorn = 100095, kTextNotWorn = 100096;
    const auto glove = Tables().configHandSkin()->GetConfigByName(EventStatics::eventGlove);
    txtBtnOK->setText("OK");
    txtTitle->setText(glove ? QUtil::GetString(glove->nameID) : "");
    txtDes1->setText(glove ? QUtil::GetString(glove->hintID) : "");
    txtGunInfo->setText(glove ? glove->GetDetailString() : "");
    // Red marks the line when the glove isn't worn; white has to be set again, since the label
    // keeps its last colour.
    txtDes2->color = isHandSkin ? Color::white() : Color{1, 0, 0};
    txtDes2->setText(QUtil::GetString(isHandSkin ? kTextWorn : kTextNotWorn));
}

void GuiHandSkinInfo::Hide() {
    constexpr float kPause = 0.5f;
    _BaseDialog->setActive(false);
    PopupController::Instance()->Pop(kPause);
}

DESCRIBE(GuiHandSkinInfo, Component) {
    FIELDS(_BaseDialog, txtBtnOK, txtTitle, txtDes1, txtDes2, txtGunInfo, iconHand);
    OPERATIONS(OnBtnOk);
}

}  // namespace QProject
