#include "flow/older/panels/GroupBoostGui.h"

#include "core/definitions/BoostItems.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "ui/older/GuiManager.h"

namespace QProject {

void GroupBoostGui::ShowMe(const Parameters&) {
    object().setActive(true);
    UpdateStatBoost();
}

void GroupBoostGui::HideMe() {
    object().setActive(false);
}

void GroupBoostGui::UpdateStatBoost() {
    const struct {
        Handle<Label> count;
        BoostItems boost;
    } rows[] = {{lbDoubelCash, BoostItems::DoubleGold},
                {lbInfinityBullets, BoostItems::NoLimitBullet},
                {lbNoReload, BoostItems::NeverReload},
                {lbUnbreakable, BoostItems::NeverRepair}};
    bool hasAny = false;
    for (const auto& [count, boost] : rows) {
        const int left = QSystem::GetTimeOfTrialBoost(int(boost));
        count->object().parent()->setActive(left > 0);
        count->setText(std::to_string(left));
        hasAny |= left > 0;
    }
    nothingLeft->setActive(!hasAny);
}

void GroupBoostGui::ShowBoostX2Gold() {
    ControlMapHelper::ShowBoostInfo(int(BoostItems::DoubleGold));
}
void GroupBoostGui::ShowBoostInfinityBullets() {
    ControlMapHelper::ShowBoostInfo(int(BoostItems::NoLimitBullet));
}
void GroupBoostGui::ShowBoostNoReload() {
    ControlMapHelper::ShowBoostInfo(int(BoostItems::NeverReload));
}
void GroupBoostGui::ShowBoostUnbreakable() {
    ControlMapHelper::ShowBoostInfo(int(BoostItems::NeverRepair));
}

void GroupBoostGui::Close() {
    GuiManager::Hide(OlderController<GroupBoostController>());
}

DESCRIBE(GroupBoostGui, Component) {
    FIELDS(lbDoubelCash, lbInfinityBullets, lbNoReload, lbUnbreakable, nothingLeft);
    OPERATIONS(ShowBoostX2Gold, ShowBoostInfinityBullets, ShowBoostNoReload, ShowBoostUnbreakable, Close);
}
DESCRIBE(GroupBoostController, GuiController) {}

}  // namespace QProject
