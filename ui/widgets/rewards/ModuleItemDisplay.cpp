/*
 * Shows how many modules of a gun a cell stands for and, in the second class, explains them in a
 * message box. SetItem keeps the picture's name and ShowInfo finds the gun by that same name, so
 * the box opens only if the name is also in the item table.
 */
#include "ui/widgets/rewards/ModuleItemDisplay.h"

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ModuleItemDisplayNGUI::SetItem(const std::string& picName, int amount) {
    _picname = picName;
    GUIManager::LoadSpriteGunOrSkin(_iconGun, picName);
    _amount->setText(std::to_string(amount));
}

void ModuleItemDisplayUGUI::ShowInfo() {
    constexpr int kTextTitle = 10481, kTextUse = 10482, kTextSource = 10483, kTextLeft = 5255;
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(_picname);
    if (!gun) return;
    std::string text = QUtil::GetString(kTextUse) + "\n" + QUtil::GetString(kTextSource);
    if (!QSystem::IsFirebaseABTesting_GunUpgradeV2()) {
        constexpr int kMost = QSystem::LIMIT_MODULE_FARMED;
        // With a limit of 50 and 12 modules farmed, the line ends in 38/50. The GunUpgradeV2 test
        // leaves it out.
        const int left = kMost - User().moduleFarm.get(gun->idItem);
        text += format("\n\n{0} {1}/{2}.", QUtil::GetString(kTextLeft), left, kMost);
    }
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle), text, QMessageBox::Hide);
}

DESCRIBE(ModuleItemDisplayNGUI, Component) {
    FIELDS(_iconGun, _amount);
}
DESCRIBE(ModuleItemDisplayUGUI, ModuleItemDisplayNGUI) {
    OPERATIONS(ShowInfo);
}

}  // namespace QProject
