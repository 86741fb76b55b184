/*
 * Shows the present raid screen for a player who has fought, and the panels of the older raid
 * filled with an invented team. foughtRaid prepares RaidBossManager_QV2 and then goes through
 * GUIManager. raidPanel instead makes a sheet of its own, forms the team on it, copies one prefab
 * below it and hands the prefab's component to a fill function. The team has to exist before the
 * fill runs, since the lobby and the final points read its players.
 */
#include "app/RaidExhibits.h"

#include "battle/hud/raid/ControlBotPlayerInfo.h"
#include "battle/hud/raid/MainUIRaidboss.h"
#include "battle/hud/raid/PlayerNameUI.h"
#include "battle/hud/raid/RaidbossEndBattleUI.h"
#include "battle/hud/raid/ReviveRaidbossUI.h"
#include "battle/hud/raid/UsernameGenerator.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/battle/ReviveUI.h"
#include "flow/battle/extras/EndBattleVideoAdsPopup.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "ui/navigation/GUIManager.h"

using namespace QProject;

namespace {

constexpr const char* kRaidSheet = "Raid sheet";

/// A team of four, with points.
void formRaidTeam(ControlBotPlayerInfo& lobby) {
    constexpr int kTeam = 4;
    // The names are made for the whole team before the first player is added.
    UsernameGenerator::CreateDefaultNames(kTeam);
    for (int id = 0; id < kTeam; ++id) {
        const Shared<RaidbossPlayerInfo> player = lobby.AddPlayer(id, 0, false, false);
        player->servantDam = 310 * (id + 1);
        player->CalKill(RovivuModel{}, nullptr);
        // Multiplying by 3 modulo 4 mixes the order, so that points do not simply rise with the
        // id: ids 0 to 3 get 9000, 30900, 23600 and 16300.
        player->CalcDam(9000 + 7300 * (id * 3 % kTeam), true);
    }
}

// Kind is the component expected on the prefab, and fill receives it by reference. A title
// replaces the prefab's name in the exhibit's name, so one prefab can be shown twice: "ReviveUI"
// gives RaidRevive with the title and RaidReviveUI without. The lambdas keep copies, because they
// run after this function has returned.
template <class Kind, class Fill>
WidgetExhibit raidPanel(const std::string& name, Fill fill, const std::string& title = "") {
    const auto open = [=] {
        const Handle<SceneObject> sheet = create(kRaidSheet);
        sheet->add<Canvas>()->order = 900;  // above the map
        formRaidTeam(*sheet->add<ControlBotPlayerInfo>());
        const Handle<SceneObject> made = world().copy(load<SceneObject>("Prefab/UI/Raid/" + name), sheet);
        fill(*made->component<Kind>());
        return made;
    };
    const auto close = [] {
        const Handle<SceneObject> sheet = world().find(kRaidSheet);
        // The lobby is hidden while its component still exists; destroying the sheet comes last.
        sheet->component<ControlBotPlayerInfo>()->Hide();
        destroy(sheet);
    };
    return {"Raid" + (title.empty() ? name : title), open, close};
}

/// The next boss, with its free plays spent.
WidgetExhibit foughtRaid(const std::string& name, int tickets, bool hasAds = true) {
    const auto open = [tickets, hasAds] {
        RaidBossManager_QV2::Init();
        RaidBossManager_QV2::GenerateNewBoss(false);
        // The limits are changed after the new boss is made and before the screen opens. Without
        // ads the second limit is lowered as well, so tickets and hasAds together choose which way
        // to play is offered.
        RaidBossManager_QV2::CheatAddLimitPerDay(-2);
        if (!hasAds) RaidBossManager_QV2::CheatAddLimitAdsPerDay(-2);
        RaidBossManager_QV2::SaveHighestDamage(18'450, 8);
        RaidBossManager_QV2::SaveHighestDamage(15'200, 7);
        User().raidBossTicket = tickets;
        GUIManager::ShowView(RaidBoss_QV2_View::kScreen);
        return RaidBoss_QV2_View::Instance()->object().parent();
    };
    return {name, open, [] { GUIManager::BackHandle(ViewLayerType::Main); }};
}

void showRaidLobby(ControlBotPlayerInfo& lobby) {
    // The ids 0 to 2 are shown with true and the fourth player with false, so both looks of a row
    // appear.
    for (int id = 0; id < lobby.elements.size(); ++id)
        lobby.elements[id]->Show(id < 3, 0, RaidbossPlayerInfo::Of(id));
}

void showRaidPoints(RaidbossEndBattleUI& end) {
    // The panel decides the number of rows, so the list of players must have an entry for each of
    // them.
    for (int rank = 0; rank < end.raidbossStat->elements.size(); ++rank)
        end.raidbossStat->elements[rank]->Show(*RaidbossPlayerInfo::raidbossPlayerInfoList()[rank]);
}

void showRaidWait(ReviveUI& screen) {
    // ReviveUI holds both variants; the normal one is switched off before the raid's is shown. The
    // countdown takes its text and its number separately.
    screen.normalUI->setActive(false);
    screen.raidbossUI->Show(false);
    screen.raidbossUI->UpdateCountdown("7", 0.64f);
}

void showRaidReadout(MainUIRaidboss& readout) {
    // The readout is handed to its own Init, which comes before rank and score are written.
    readout.Init(&readout);
    readout.UpdateRaidbossRank(1, 1);
    readout.UpdateRaidbossScore(12'340);
}

}  // namespace

std::vector<WidgetExhibit> raidExhibits() {
    // The first three differ in what is left: tickets, ads without tickets, or neither. An empty
    // fill shows a prefab as it comes.
    return {foughtRaid("RaidByTicket", 3),
            foughtRaid("RaidByAd", 0),
            foughtRaid("RaidPlayedOut", 0, false),
            raidPanel<ControlBotPlayerInfo>("Lobby", showRaidLobby),
            raidPanel<MainUIRaidboss>("Readout", showRaidReadout),
            raidPanel<ReviveUI>("ReviveUI", showRaidWait, "Revive"),
            raidPanel<ReviveUI>("ReviveUI", [](ReviveUI&) {}),
            raidPanel<RaidbossEndBattleUI>("EndBattle", showRaidPoints),
            raidPanel<PlayerNameUI>("PlayerName", [](PlayerNameUI&) {}),
            raidPanel<EndBattleVideoAdsPopup>("VideoOffer",
                                              [](auto& offer) { offer.ShowLostVideoAdsPopup(3, 8400); })};
}
