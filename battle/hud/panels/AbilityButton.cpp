/*
 * Ties a button to one of the player's abilities. At the start it decides whether the button is
 * there at all; after that frame looks the ability up, gives it this button's wait and strength,
 * and shows its cooldown. The display changes only when the number of seconds does.
 */
#include "battle/hud/panels/AbilityButton.h"

#include <algorithm>

#include "battle/hud/Shown.h"
#include "battle/hud/panels/SkillButtonUI.h"
#include "battle/player/PlayerController.h"
#include "battle/player/abilities/SpAb.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionsAtHome.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "flow/map/ControlMapHelper.h"

namespace QProject {

int AbilityButton::MissionsBefore() const {
    return ControlMapHelper::GetMissionUnlockByFunctionName(feature);
}

/// Raids are won by guns alone: what counts there is who does the most damage.
bool AbilityButton::IsAvailable() const {
    const Handle<QSystem> system = QSystem::instance();
    const MissionType mission = system->missiontype();
    const bool isRaid = mission == MissionType::RaidBoss || mission == MissionType::RaidBoss_QV2;
    return !isRaid && MissionsWonAtHome() >= MissionsBefore();
}

std::shared_ptr<SpAb> AbilityButton::Find() const {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (!player) return nullptr;
    // Whatever is neither Fire nor Ice is taken for lightning.
    return ability == Skill_Type::Fire  ? player->ownFire
           : ability == Skill_Type::Ice ? player->ownIce
                                        : player->ownLightning;
}

void AbilityButton::started() {
    look = object().component<SkillButtonUI>();
    const bool isAvailable = IsAvailable();
    // Equality limits the name to the first battle: if 12 wins are needed, it shows at 12 and no
    // longer at 13, while the button stays.
    SetShown(news, isAvailable && MissionsWonAtHome() == MissionsBefore());
    object().setActive(isAvailable);
}

void AbilityButton::frame() {
    // The player may come later or own another ability object by now; each newly found one is set
    // up once.
    if (const std::shared_ptr<SpAb> found = Find(); found != own) {
        own = found;
        if (own) own->wait = wait, own->strength = strength;
    }
    if (!own) return;
    const int left = std::max(own->timeCooldown, 0);
    // shown begins at -1, which left cannot be, so the first pass always draws.
    if (left == shown) return;
    shown = left;
    object().component<Button>()->interactable = left == 0;
    if (left == 0) return look->Reset();
    // A running cooldown means that the ability has been used.
    SetShown(news, false);
    look->SetEffectActive(false);
    // The ring fills as time passes: with 30 of 45 seconds left it stands at a third.
    look->SetOutterRing(1 - float(left) / float(wait));
    look->SetTime(left);
}

DESCRIBE(AbilityButton, Component) {
    FIELDS(ability, feature, wait, strength, news);
}

}  // namespace QProject
