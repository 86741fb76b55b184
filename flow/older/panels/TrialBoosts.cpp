/*
 * Fills the rows of trial boosts from the counts that QSystem reports, and opens the info of a
 * boost when its row is chosen. UpdateStatBoost does not run by itself: the dialog or popup around
 * the list has to call it.
 */
#include "flow/older/panels/TrialBoosts.h"

#include "core/definitions/BoostItems.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"

namespace QProject {

void TrialBoosts::UpdateStatBoost() {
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
        // The row is the label's direct parent, so the label has to stay directly under it. With 2
        // left the row shows "2"; with 0 it is hidden.
        count->object().parent()->setActive(left > 0);
        count->setText(std::to_string(left));
        hasAny |= left > 0;
    }
    // Stands in only when all the rows are hidden; a single count above 0 is enough to remove it.
    nothingLeft->setActive(!hasAny);
}

void TrialBoosts::ShowBoostX2Gold() {
    ControlMapHelper::ShowBoostInfo(int(BoostItems::DoubleGold));
}
void TrialBoosts::ShowBoostInfinityBullets() {
    ControlMapHelper::ShowBoostInfo(int(BoostItems::NoLimitBullet));
}
void TrialBoosts::ShowBoostNoReload() {
    ControlMapHelper::ShowBoostInfo(int(BoostItems::NeverReload));
}
void TrialBoosts::ShowBoostUnbreakable() {
    ControlMapHelper::ShowBoostInfo(int(BoostItems::NeverRepair));
}

DESCRIBE(TrialBoosts, Component) {
    FIELDS(lbDoubelCash, lbInfinityBullets, lbNoReload, lbUnbreakable, nothingLeft);
    OPERATIONS(ShowBoostX2Gold, ShowBoostInfinityBullets, ShowBoostNoReload, ShowBoostUnbreakable);
}

}  // namespace QProject
