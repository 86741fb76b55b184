/*
 * Sorts a hit on a zombie into the counters that care: the raid's damage and the run of head shots
 * take any hit, quests only kills.
 */
#include "battle/Gameplay.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "data/MainQuestHelper.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "meta/quests/DailyQuestManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuHurtEvent.h"

namespace QProject {

/// What hits count for, besides the hit points that they take: quests, head shots in a row, and the raid.
void Gameplay::OnRovivuHurt(const RovivuHurtEvent& event) {
    NoteFight();
    RovivuBase& zombie = *event.rovivu;
    const bool isOnBody = WholeOf(event.part) != event.part;
    // Before the check for a kill, so that a hit which doesn't kill breaks the run too.
    if (isOnBody || event.part == RovivuPart::Shield) ControlResult::headShotContinuously() = 0;
    if (zombie.IsRaidBoss_QV2() && event.damage > 0) {
        RaidBossManager_QV2::CountDamage(event.damage);
        if (const Handle<MainUIEvent> hud = MainUIEvent::instance()) hud->UpdateBossHeathBar(&zombie, false);
    }
    // A kill with no part and no hit on the body ends here and moves no quest.
    if (!event.isKill || (event.part == RovivuPart::None && !event.isOnBody)) return;
    // Without a player there is no gun, and the head kill isn't pushed.
    const Handle<GunController> gun = event.player ? event.player->gun : nullptr;
    if (event.part == RovivuPart::Head && gun) MainQuestHelper::Instance().PushGunHeadKill(gun->gunID);
    if (zombie.CheckMainPlayer() && (event.isOnBody || !zombie.isHeadshot)) {
        DailyQuestManager::Counter(DailyQuestType::KillRovivuNoHeadshot, 1);
    }
}

}  // namespace QProject
