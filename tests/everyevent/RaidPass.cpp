// The raid pass. Its seasons are the server's, and follow each other without a pause.

#include "config/ConfigManager.h"
#include "config/passes/ConfigRaidPass.h"
#include "engine/ui/Control.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/boxes/PopUpBoxGacha.h"
#include "meta/passes/EventID.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/RewardPassElement.h"
#include "meta/passes/screens/PassRewardUI.h"
#include "meta/passes/screens/PassTrack.h"
#include "meta/passes/screens/RaidPassView.h"
#include "tests/everyevent/EveryEvent.h"

namespace QProject {

namespace {

/// They come up on the map, after the message that tells of them.
void OpenBoxes(EventLife& game) {
    // The count only bounds the loop, so a box that never closes can't hang the run.
    constexpr int kMostTouches = 60;
    for (int i = 0; i < kMostTouches && OwedBoxes::AreComingUp(); ++i) {
        const Handle<PopUpBoxGacha> box = PopUpBoxGacha::Instance();
        if (!box) {
            // With no box on screen a message may still be in the way, so it is answered first and
            // the next round looks for the box again.
            if (QMessageBox::isMessageBoxShowing()) QMessageBox::instance()->OnBtnOK();
            game.Wait(1);
        } else {
            const bool isSeen = box->openBoxGacha_CurrentState == OpenBoxGachaState::DONE_SHOW;
            game.Touch(isSeen ? box->scrollAllCards->object() : box->btnMain, 3);
        }
    }
}

RaidBoss_QV2_View& OpenRaid(EventLife& game) {
    // A raid that is already open is used as it stands. Otherwise the boxes go first, since they
    // come up over the map where the raid's point is touched.
    if (!RaidBoss_QV2_View::Instance()) {
        OpenBoxes(game);
        game.TouchPoint("RaidBoss");
    }
    return *RaidBoss_QV2_View::Instance();
}

Wealth ClaimFirstTierOfRaid(EventLife& game) {
    const auto tier = Tables().configRaidPass()->records.first();
    OpenRaid(game).OnClick_OpenRaidPass();
    game.Wait(2);
    if (!RaidPassView::Instance()) return {};  // it opens only when the server answers
    const Handle<RewardPassElement> reward =
        RaidPassView::Instance()->track->rewards.first()->rewards.first();
    // The tier's configured reward is returned below whether or not there was still something to
    // claim.
    if (reward->CanClaim()) game.TouchToPay(reward->BtnClaim->object());
    return WealthOf({tier->FreeReward()});
}

/// As if the player had begun with PREMIUM PLUS, and claimed nothing.
void BuyUnclaimedPass() {
    UserRaidPassData& pass = PassSystem::RaidPassData();
    pass.passTier = 1;
    // Each entry is reset in place, so the list keeps its length.
    for (auto& tier : pass.list_ClaimedReward) tier = {};
    PassSystem::BuyPass(PassPremiumType::Premium_Plus, EventID::BATTLEPASS_RAIDBOSS);
}

/// The next season's first answer pays what the last one has left.
Wealth AskForNextSeason(EventLife& game) {
    OpenRaid(game);
    game.Paid();
    // These amounts are written out and not read from the tables. They belong to the state that
    // BuyUnclaimedPass leaves, so a change to either needs the other checked.
    return {{"gold", 60}, {"cash", 150'000}};
}

EventRow RaidPass() {
    // Must equal durationDays in the JSON below. With an interval of 0 the second season follows
    // on 2025/01/20, which is why no pause is set on the row.
    constexpr int kDays = 14;
    EventRow row;
    row.name = "RaidPass";
    row.missions = 12;
    row.events =
        R"({"type": "BATTLEPASS_RAIDBOSS", "name": "RaidPass", "start": "2025/01/06 00:00:00",
            "end": "2100/01/01 00:00:00", "durationDays": 14, "intervalDays": 0})";
    row.isOnMap = [] { return PassSystem::RemainTime_RaidPass() > 0; };
    row.season = [] { return PassSystem::RaidPassData().seasonId; };
    row.begin = [](EventLife& game) {
        OpenRaid(game);
        return Wealth();
    };
    row.score = [] {
        // Tier and EXP become one number that keeps growing when a new tier starts the EXP again:
        // tier 2 with 30 EXP gives 2,000,030. This holds while EXP stays below a million.
        constexpr std::int64_t kMoreThanATier = 1'000'000;
        return PassSystem::RaidPassData().passTier * kMoreThanATier + PassSystem::RaidPassData().currentEXP;
    };
    row.battle = [](EventLife& game) {
        RaidBossManager_QV2::Init();
        game.Touch(OpenRaid(game).startBtn->object());
        game.WaitForBattle();
        game.LetBotWin();
        game.CloseResult();
        game.WaitForMap();
    };
    row.claim = ClaimFirstTierOfRaid;
    row.win = BuyUnclaimedPass;
    row.settle = AskForNextSeason;
    row.length = [] { return Span::fromDays(kDays); };
    return row;
}

EVERY_EVENT(Raid, RaidPass());

}  // namespace

}  // namespace QProject
