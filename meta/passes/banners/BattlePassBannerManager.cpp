/*
 * Decides on a map visit whether a pass is advertised, and which one. CountMission raises the
 * battle counts, CheckShowBanner holds them against the pacing table, and the chosen Show method
 * opens the view and notes the count through PushMilestone. That note keeps the same count from
 * bringing the banner up again on the next visit. The quest pass keeps its count and notes for the
 * run of the game, while those of the other two are stored.
 */
#include "meta/passes/banners/BattlePassBannerManager.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "config/passes/PassTables.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/unlock/QuestPassFlow.h"
#include "flow/unlock/RaidPassFlow.h"
#include "flow/unlock/TowerPassFlow.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/TowerPassController.h"
#include "meta/passes/banners/PopupTowerPassBanner.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// One number repeats itself, -1 standing for each battle and 0 for none; several are the counts themselves.
bool IsInPace(int count, const List<int>& pacing) {
    // A list of 3, 7 and 12 matches exactly those counts, while a single 5 matches 5, 10, 15 and
    // so on. An empty list matches nothing. The test for above 0 also keeps the remainder from
    // dividing by zero.
    if (pacing.size() != 1) return pacing.contains(count);
    const int every = pacing.first();
    return every == -1 || (every > 0 && count % every == 0);
}

bool WasToday(const std::optional<Date>& shown) {
    // Compares with the beginning of today, so a showing at any hour of this day counts.
    return shown && *shown >= clock().now().date();
}

bool IsAtEnd(const UserPassData& pass, const Shared<ConfigRaidPass>& tiers) {
    return pass.passTier >= tiers->GetConfigHighestTier()->level;
}

}  // namespace

BattlePassBannerManager::Run& BattlePassBannerManager::run() {
    return sessionState<Run>();
}

void BattlePassBannerManager::CountMission(EventID pass) {
    if (pass == EventID::BATTLEPASS_DAILY) CountMainBattle() += 1;
    if (pass == EventID::BATTLEPASS_EXTREME) CountExtremeBattle = CountExtremeBattle + 1;
    if (pass == EventID::BATTLEPASS_RAIDBOSS) CountRaidBossBattle = CountRaidBossBattle + 1;
}

bool BattlePassBannerManager::IsItsTurn(EventID pass, int count, const Counts& shown) {
    const auto intro = Tables().configBattlePassIntro()->GetConfigByEventID(pass);
    // A pass without a row in the introductions gets no banner, and neither does a count of 0.
    return count >= 1 && !shown.contains(count) && intro && IsInPace(count, intro->PacingMission);
}

bool BattlePassBannerManager::CheckShowBanner() {
    // The order of the three checks is their precedence, and the first match returns. A banner
    // that loses out is not noted as shown, so it can still come at the next visit while its count
    // is unchanged.
    if (IsItsTurn(EventID::BATTLEPASS_DAILY, CountMainBattle(), run().ShowedMilestoneQuestPass) &&
        !QuestPassFlow::FirstShow() && QSystem::instance()->state.playingSession > 1 &&
        !PassSystem::DailyPassData().HasPass() && !WasToday(*QuestPassMaxMilestone)) {
        ShowBannerQuestPass();
        return true;
    }
    const int phase = GetPhaseBannerTowerPass();
    // No question about ownership is needed here: the phase is -1 once nothing is left to buy, and
    // that fails the last condition.
    if (IsItsTurn(EventID::BATTLEPASS_EXTREME, CountExtremeBattle, *ShowedMilestoneExtremePass) &&
        !TowerPassFlow::FirstShow() && phase >= 1) {
        ShowBannerTowerPass(phase);
        return true;
    }
    if (IsItsTurn(EventID::BATTLEPASS_RAIDBOSS, CountRaidBossBattle, *ShowedMilestoneRaidPass) &&
        !RaidPassFlow::FirstShow() && !PassSystem::RaidPassData().HasPass() &&
        !WasToday(*RaidPassMaxMilestone)) {
        ShowBannerRaidPass();
        return true;
    }
    return false;
}

int BattlePassBannerManager::GetPhaseBannerTowerPass() {
    using Pass = TowerPassController;
    // A phase counts as owned only when both its two-star and three-star parts are unlocked.
    const bool hasPhase1 = Pass::Unlock2Stars() && Pass::Unlock3Stars();
    const bool hasPhase2 = Pass::Unlock2StarsPhase2() && Pass::Unlock3StarsPhase2();
    // As long as the player is within the towers of phase 1, phase 2 is not offered, even if phase
    // 1 is owned.
    if (TowerInfoView::CurTower() <= Pass::Phase1.last) return hasPhase1 ? -1 : 1;
    if (hasPhase1 || hasPhase2) return !hasPhase1 ? 1 : !hasPhase2 ? 2 : -1;
    // With neither phase owned they alternate. The selector begins at 1, so 1 % 2 + 1 offers phase
    // 2 first, then 2 % 2 + 1 offers phase 1.
    return run().towerPassSelector % 2 + 1;
}

void BattlePassBannerManager::ShowBannerQuestPass() {
    GUIManager::ShowView("Popup_QuestPassBannerView");
    PushMilestone(EventID::BATTLEPASS_DAILY);
    // The date is noted only for a player at the last tier, so others may see the banner several
    // times a day.
    if (IsAtEnd(PassSystem::DailyPassData(), Tables().configQuestPass()))
        QuestPassMaxMilestone.Set(clock().now());
}

void BattlePassBannerManager::ShowBannerTowerPass(int phase) {
    // Set first, so that the phase is in place when the view opens.
    PopupTowerPassBanner::DisplayPhase() = phase;
    GUIManager::ShowView("Popup_TowerPassBannerView");
    PushMilestone(EventID::BATTLEPASS_EXTREME);
    // Moves on at each showing, also when ownership and not the turn decided the phase.
    run().towerPassSelector += 1;
}

void BattlePassBannerManager::ShowBannerRaidPass() {
    GUIManager::ShowView("Popup_RaidPassBannerView");
    PushMilestone(EventID::BATTLEPASS_RAIDBOSS);
    if (IsAtEnd(PassSystem::RaidPassData(), Tables().configRaidPass()))
        RaidPassMaxMilestone.Set(clock().now());
}

void BattlePassBannerManager::PushMilestone(EventID pass) {
    const auto note = [](const StoredRecord<Counts>& shown, int count) {
        if (!shown->contains(count)) shown->add(count);
        shown.Save();
    };
    // This list lives in Run and needs no saving. The other two are changed in memory first and
    // then written by Save, with a check that keeps a count from being entered twice.
    if (pass == EventID::BATTLEPASS_DAILY) run().ShowedMilestoneQuestPass.add(CountMainBattle());
    if (pass == EventID::BATTLEPASS_EXTREME) note(ShowedMilestoneExtremePass, CountExtremeBattle);
    if (pass == EventID::BATTLEPASS_RAIDBOSS) note(ShowedMilestoneRaidPass, CountRaidBossBattle);
}

}  // namespace QProject
