/*
 * Takes one event, described by an EventRow, through its season in the running game and checks
 * what the player gains. Begin installs the row's server content and does its begin step; End
 * moves the clocks past the season, settles it and begins the next. Steps go through Do, which
 * compares Owned before and after, and again after a restart. The touches in a step end in Paid,
 * where the shared `trouble` decides whether the game is killed; a killed step goes on from the
 * map, and Do then runs it once more without trouble.
 */
#include "tests/everyevent/EveryEvent.h"

#include "battle/items/BattleItemManager.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/ConsumableType.h"
#include "core/util/QUtil.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Device.h"
#include "engine/services/LocalServices.h"
#include "engine/ui/Control.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "meta/liveops/PopUp_ELO_LuckyWheelIntro.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/TimedEvent.h"
#include "net/standin/StandIn.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// --- What the player has ----------------------------------------------------------------------------------

/// Boosts that are free for a time are left out: it passes.
Wealth WealthOf(const List<RaidPassReward>& rewards) {
    Wealth wealth;
    for (const RaidPassReward& reward : rewards) {
        const std::string kind = toLower(reward.reward);
        // Kinds are in lower case to match the keys of Owned, and equal kinds add up: gold 20 and
        // gold 30 give 50. A skin counts as one whatever its value, since Owned counts skins by
        // number.
        if (!kind.ends_with("_time")) wealth[kind] += kind == "skin" ? 1 : reward.value;
    }
    return wealth;
}

// These keys are the kinds a gain can show. A kind that a step expects but that is missing here
// would never turn up in GainSince, so the comparison in Do would fail. Amounts of 0 stay in,
// because GainSince looks up each key.
Wealth EventLife::Owned() {
    using Items = BattleItemManager;
    return {{"gold", User().payMoney},
            {"cash", User().GameMoney()},
            {"skin", Game().skins.TotalSkins()},
            {"toxic", Items::GetBoostQuantity(BoostType::Toxic)},
            {"explosive", Items::GetBoostQuantity(BoostType::Explosive)},
            {"penetrating", Items::GetBoostQuantity(BoostType::Penetrating)},
            {"fraggrenade", Items::GetConsumableQuantity(ConsumableType::FragGrenade)},
            {"cryocapsule", Items::GetConsumableQuantity(ConsumableType::CryoCapsule)},
            {"painkiller", Items::GetConsumableQuantity(ConsumableType::Painkiller)}};
}

// Spending gives a negative amount: gold 500 before and 380 now is -120. Unchanged kinds are left
// out, so the result equals a step's answer that names just what it changes. `before` has to come
// from Owned, or at() throws.
static Wealth GainSince(const Wealth& before) {
    Wealth gain;
    for (const auto& [kind, amount] : EventLife::Owned()) {
        if (amount != before.at(kind)) gain[kind] = amount - before.at(kind);
    }
    return gain;
}

// --- The game ---------------------------------------------------------------------------------------------

void EventLife::SetUp() {
    log::theLog().setPrinting(false);              // errors still fail the test
    profile.saveFolder = createTemporaryFolder();  // of the servers' memory and the store's receipts
}

// The session goes first, so that the game no longer uses the save folder when it is removed.
void EventLife::TearDown() {
    session.reset();
    removePath(profile.saveFolder);
    log::theLog().setPrinting(true);
}

// The setup is kept as a hook because a restarted game needs it again. The strings are captured by
// copy, as they must outlive this call; isSilent is read through `this` when the hook runs, so a
// later FallSilent counts. The hook has to be set before StartAfter.
void EventLife::StartWith(const std::string& switches, const std::string& events, int missions) {
    beforeEveryRun = [=, this] {
        Json content = Json::parse(readText(profile.contentFolder + "/standin.json"));
        Json on = Json::array();
        for (const std::string& name : split(switches, ' '))
            on.add(Json().set("EventName", name).set("ForceVersion", "1.0.0").set("Enable", true));
        content.set("switches", on).set("events", Json::parse("[" + events + "]"));
        StandIn::Install(std::move(content));
        StandIn::SetSilent(isSilent);
        PopUp_ELO_LuckyWheelIntro::IntroShowed() = true;  // no lucky wheel greets the player as well
    };
    StartAfter(missions);
    Game().isShowFirstPlay = false;
    Game().SaveGameLocal();
    VisitMap();
}

// The day is counted on the servers' clock, so it has to be noted again after that clock has
// moved; VisitMap does so.
void EventLife::TakeDailyGift() {
    User().countLastDayGift = QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::Now());
}

// The store's question is answered with yes at once. What covers the map is closed and the gift
// noted before Show, so that the map doesn't greet with the gift.
void EventLife::VisitMap() {
    localStoreSheet() = [](const std::string&, std::function<void(bool)> answer) { answer(true); };
    BackToMap();
    TakeDailyGift();
    Game().state.ShowWorldMap = true;
    ControlMapView::instance()->Show();
    Wait(4);
}

// Already on the map, it presses nothing. After eight rounds it returns without an error, wherever
// the game is then.
void EventLife::BackToMap() {
    for (int tries = 0; tries < 8 && !GuiManager::CheckOnWorldMap(); ++tries) {
        TakeMessage();
        PressBackKey();
    }
}

// The popup is looked for before anything is closed, so the one asked for stays open for the
// caller. There are six looks, a second apart.
bool EventLife::IsGreetedBy(std::string_view popup) {
    constexpr int kSeconds = 6;
    for (int second = 0; second < kSeconds; ++second) {
        if (GUIManager::IsLastestView(popup)) return true;
        TakeMessage();
        TakeDailyGift();
        if (Wrenkit::UI::ViewManager::GetInstance()->GetViewCount(ViewLayerType::Topmost) > 0) {
            GUIManager::BackHandle(ViewLayerType::Topmost);
            PopupController::Instance()->Pop();
        }
        Wait(1);
    }
    return false;
}

// Throws after five missed touches. The wait also follows a touch that hit, so that the screen has
// time to open.
void EventLife::TouchIcon(const Handle<SceneObject>& icon) {
    constexpr int kTries = 5;
    for (int tries = 0; tries < kTries; ++tries) {
        BackToMap();  // a greeting may come as soon as the map is in sight
        const bool isTouched = canvases().tap(icon);
        Wait(1.5f);
        if (isTouched) return;  // before, the map may still fade in
    }
    throw Error("the icon can't be touched");
}

void EventLife::TouchToPay(const Handle<SceneObject>& button) {
    if (!canvases().tap(button)) throw Error("it can't be touched: " + button->name());
    // A second tap must not pay twice. Its result is ignored, since the button may be gone by
    // then.
    if (trouble == Trouble::None) canvases().tap(button);  // the finger was too quick
    Paid();
}

// The one place where `trouble` strikes: one frame after the payment for Kill, twelve for
// LateKill. After Restart the caller goes on from the map, without the waits below.
void EventLife::Paid() {
    constexpr int kLate = 12;
    session->frames(trouble == Trouble::LateKill ? kLate : 1);
    if (trouble != Trouble::None) return Restart();
    Wait(2);
    TakeMessage();
    Wait(0.5f);
}

void EventLife::Pass(Span time) {
    // An icon in sight would tell the end of its season at once, and not on the next visit.
    for (const TimedEvent& event : TimedEvent::All()) {
        if (const Handle<SceneObject> icon = PassSystem::GetEventIcon(event.id)) icon->setActive(false);
    }
    StandIn::MoveClock(time);
    Wait(2);
    VisitMap();
}

void EventLife::Restart() {
    // Without this the next run would start at the old date and lose the time that Pass has added.
    profile.startDate = StandIn::Now();
    KillAndRestart();
    VisitMap();
}

void EventLife::FallSilent(bool silent) {
    isSilent = silent;
    StandIn::SetSilent(silent);
}

// Starts from the first mission icon on the map and ends on the map again, so a step or a score
// check can follow directly.
void EventLife::WinMission() {
    BackToMap();
    Touch(ControlMapView::instance()->GetListIconMissionOnMap().first()->object());
    MissionInfoView::instance()->OnButtonForceStart();
    WaitForBattle();
    LetBotWin();
    EXPECT_TRUE(Game().state.isWin);
    CloseResult();
    WaitForMap();
}

// --- An event's life --------------------------------------------------------------------------------------

Wealth EveryEvent::Do(const EventRow::Step& step) {
    if (!step) return {};
    // `before` is set first, then the step runs; the order of the two declarations matters.
    const Wealth before = Owned(), expected = step(*this);
    if (trouble != Trouble::None) {
        // The step runs again without trouble, to finish what the kill cut off. Its second answer
        // is dropped: whether the first run had paid or not, the total gain must equal the first
        // answer, once.
        const Trouble usual = std::exchange(trouble, Trouble::None);
        step(*this);  // what was cut off
        trouble = usual;
    }
    EXPECT_EQ(GainSince(before), expected);
    Restart();
    // Still measured from the same `before`: a payment that wasn't saved, or is made again on
    // loading, shows here.
    EXPECT_EQ(GainSince(before), expected) << "after a restart";
    return expected;
}

void EveryEvent::Begin() {
    const EventRow& row = GetParam();
    StartWith(row.switches, row.events, row.missions);
    Do(row.begin);
    ASSERT_TRUE(row.isOnMap());
}

/// Its season ends, pays what is due, and another one begins.
void EveryEvent::End() {
    const EventRow& row = GetParam();
    // A row without a length is endless, so there is nothing to settle.
    if (!row.length) return;
    const int season = row.season();
    if (row.win) row.win();
    // Saved, because `win` changes the game directly and a restart would lose it.
    Game().SaveGameLocal();
    Pass(row.length());
    const Wealth prizes = Do(row.settle);
    if (row.win) {
        EXPECT_FALSE(prizes.empty());
    }
    if (row.pause) {
        EXPECT_FALSE(row.isOnMap());
        Pass(row.pause());
    }
    Do(row.begin);
    EXPECT_TRUE(row.isOnMap());
    // A higher number proves that this is a new season and not the old one still running.
    EXPECT_GT(row.season(), season);
}

TEST_P(EveryEvent, livesAndComesAgain) {
    Begin();
    const EventRow& row = GetParam();
    if (row.score) {
        const std::int64_t before = row.score();
        row.battle ? row.battle(*this) : WinMission();
        EXPECT_GT(row.score(), before);
    }
    if (row.claim) {
        EXPECT_FALSE(Do(row.claim).empty());
    }
    End();
}

TEST_P(EveryEvent, paysOnceWhenTheGameEndsAtTheTouch) {
    // Set before Begin, so the begin step is cut off as well, and in End the settling and the next
    // begin.
    trouble = Trouble::Kill;
    Begin();
    if (GetParam().claim) {
        EXPECT_FALSE(Do(GetParam().claim).empty());
    }
    End();
}

TEST_P(EveryEvent, paysOnceWhenTheGameEndsAfterTheTouch) {
    trouble = Trouble::LateKill;
    Begin();
    if (GetParam().claim) {
        EXPECT_FALSE(Do(GetParam().claim).empty());
    }
    End();
}

/// Who closes the game on the last battle's result loses none of its points.
TEST_P(EveryEvent, paysTheSameWhenItEndsBetweenBattleAndMap) {
    constexpr int kSeed = 5, kSecondsToCount = 15;
    const EventRow& row = GetParam();
    if (!row.win) GTEST_SKIP() << "its end pays nothing for battles";
    const auto prizes = [&](bool isMapSeen) {
        Begin();
        const Wealth before = Owned();
        // Seeded right before the battles count, so both rounds draw the same numbers from here
        // on.
        gameRandom() = Random(kSeed);  // the rivals' luck
        row.win();
        Game().SaveGameLocal();
        if (isMapSeen) Wait(kSecondsToCount);
        Pass(row.length());
        // Called directly and not through Do, which would add a restart to the round.
        row.settle(*this);
        return GainSince(before);
    };
    const Wealth usual = prizes(true);
    EXPECT_FALSE(usual.empty());
    // The second round gets a new game with its own save folder, so nothing of the first one's
    // prizes can count.
    TearDown();
    beforeScene = nullptr;
    SetUp();
    EXPECT_EQ(prizes(false), usual);
}

/// Who waits for the next season by his clock, and sets that right afterwards, goes on playing in it.
TEST_P(EveryEvent, goesOnAfterAClockThatWasAhead) {
    const EventRow& row = GetParam();
    if (!row.length || !row.events.empty()) GTEST_SKIP() << "it is endless, or its dates are the server's";
    Begin();
    Pass(row.length());
    Do(row.settle);
    Pass(row.pause());
    Do(row.begin);
    profile.startDate = StandIn::Now() - row.pause();
    // Not Restart, which would set startDate to the servers' time and undo the line above.
    KillAndRestart();
    VisitMap();
    EXPECT_TRUE(row.isOnMap());
    if (!row.score) return;
    const std::int64_t before = row.score();
    WinMission();
    EXPECT_GT(row.score(), before);
}

/// They come back when its time is over.
TEST_P(EveryEvent, outlastsSilentServers) {
    Begin();
    // Do restarts the game after the claim, and the hook of StartWith keeps the servers silent in
    // that run too.
    FallSilent(true);
    Do(GetParam().claim);  // some need them
    FallSilent(false);
    Restart();
    End();
}

}  // namespace QProject
