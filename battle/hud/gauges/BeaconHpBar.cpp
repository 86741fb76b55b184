/*
 * Turns values that callers pass in into the bars of a beacon, and switches itself off outside
 * Pylon missions. Health and charge go through ShareOf and are redrawn on a change or at the
 * start.
 */
#include "battle/hud/gauges/BeaconHpBar.h"

#include <algorithm>

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"
#include "zombies/body/Protector.h"

namespace QProject {

namespace {
float ShareOf(double part, double whole) {
    // A negative part counts as 0, and a total of 0 gives an empty bar instead of a division by
    // zero; 30 of 120 gives 0.25.
    return whole > 0 ? float(std::max(part, 0.0) / whole) : 0;
}
}  // namespace

void BeaconHpBar::enabled() {
    if (QSystem::instance()->state.SubMissionType != SubMissionType::Pylon) object().setActive(false);
}

void BeaconHpBar::UpdateBeaconArmorBar(const Shared<Protector>& protector) {
    if (protector) ap->setValue(protector->ShownShare());
}

void BeaconHpBar::UpdateBossHeathBarV2(double currentHp, double totalHp, double oldHp, bool isStart) {
    // The old health is compared with the clamped one, so going from 0 to -5 redraws nothing.
    if (isStart || std::max(currentHp, 0.0) != oldHp) hp->setValue(ShareOf(currentHp, totalHp));
}

void BeaconHpBar::UpdateBeaconProgress(float current, float total, float old, bool isStart) {
    if (!isStart && std::max(current, 0.0f) == old) return;
    const float share = ShareOf(current, total);
    progress->setValue(share);
    // Cut, not rounded: a share of 0.999 reads 99%.
    if (progressLbl) progressLbl->setText(std::to_string(int(share * 100)) + "%");
}

DESCRIBE(BeaconHpBar, Component) {
    FIELDS(hp, ap, progress, progressLbl);
}

}  // namespace QProject
