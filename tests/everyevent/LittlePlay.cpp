/*
 * Plays 56 days of short visits and checks that no season's start or end is missed, however often
 * the player looks in. Each visit first notes what is due, then shows the map, lets events and
 * offers queue their popups, and compares the queue with the notes. Ended seasons are settled and
 * new ones joined right there, so that the next visit finds a state to judge by. Popups are held
 * back in the queue throughout, except while a gun sale is looked at.
 */
#include "data/weapons/OwnedGuns.h"
#include "engine/time/TimeAway.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/map/MapGreetings.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/PromotionSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/sales/GunSales.h"
#include "meta/offers/sales/SaleUI.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/SeasonEnd.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/competition/Competitions.h"
#include "tests/everyevent/EveryEvent.h"

namespace QProject {

namespace {

constexpr PopupSeasonPassType kStart = PopupSeasonPassType::Start, kEnd = PopupSeasonPassType::End;

/// Somebody who looks in so many times a day. His popups stay in their queue, where the test reads them.
class LittlePlay : public EventLife, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        EventLife::SetUp();
        StartWith("BATTLEPASS_SEASONPASS BATTLEPASS_HEADSHOT_MASTER BULLET_RUSH SURVIVAL_CUP ULTIMATE_STREAK",
                  "", 40);
        ClearTheMap();
        // Popups queue from here on but don't open, so Visit can count them.
        ControlMapHelper::SetWaitForPopupLoadData(true);
        sessionState<TimeAway>().ticks += Span::kPerHour;  // no visit shall be at midnight
        session->frame();
    }
    void Visit();

private:
    /// What a visit has to tell of an event, by how the last one has left it.
    struct Due {
        bool begins, ends;
    };
    static Due DueOf(const TimedEvent& event);
    static bool IsQueued(const TimedEvent& event, PopupSeasonPassType type) {
        return PassSystem::Run(event.id).isPopupWaiting[std::size_t(type)];
    }
    static void Join(const TimedEvent& event);
    void LookAtSale();
    static std::string SignOfArmoury();
};

// Has to be read before the map is shown, which changes these dates. With no season running, a
// next start at 100 and now at 150, `begins` holds, but just for an event that Join has already
// marked as known. Both can't hold at once, as one needs a start time of 0 and the other a
// different one.
LittlePlay::Due LittlePlay::DueOf(const TimedEvent& event) {
    const SeasonData& season = event.Data();
    const std::int64_t now = ServerConfigManager::Now().ticks();
    const bool isKnown = User().listTutorialHandEvent.contains(int(event.id));
    return {isKnown && season.startTimeInTick == 0 && season.nextStartInTick < now,
            season.startTimeInTick != 0 && season.endTimeInTick <= now};
}

/// From the start of the game, or from a battle, to the next battle.
void LittlePlay::Visit() {
    constexpr float kUntilServersAnswer = 0.1f;
    std::map<EventID, Due> due;
    for (const TimedEvent& event : TimedEvent::All()) due[event.id] = DueOf(event);
    DailyBonusManager::Instance().realDateTime = ServerConfigManager::Now();  // as the login tells it
    Game().state.ShowWorldMap = true;
    ControlMapView::instance()->Show();
    const bool hasEnd = std::ranges::any_of(due, [](const auto& event) { return event.second.ends; });
    // Checked before the wait: an end that is due must already take the room from offers.
    EXPECT_FALSE(hasEnd && MapGreetings::HasRoom()) << "offers don't wait for the servers' answer";
    Wait(kUntilServersAnswer);
    // Offers are tried after the events have had time to queue, so that they meet a queue that may
    // be taken.
    PromotionSystem::CheckShowPromotionPacks();
    GrowthFundSystem::CheckShowPopUp_GrowthFund();
    GunSales::Check();

    PopupController& popups = *PopupController::Instance();
    const int offers = popups.CountMultiPopup(
        {POPUP_NAME::PROMOTION, POPUP_NAME::GROWTH_FUND, POPUP_NAME::ONETIMEOFFER, POPUP_NAME::SALEOFFGUN});
    int starts = 0, prizes = popups.CountPopup(POPUP_NAME::DAILYREWARD);
    for (const TimedEvent& event : TimedEvent::All()) {
        // Kept before Settle, so that the season it closes can be compared with lastSeasonId.
        const int season = event.Data().seasonId;
        // Holds both ways: an end that is due must be queued, and one that isn't must not be.
        EXPECT_EQ(IsQueued(event, kEnd), due[event.id].ends) << event.name;
        if (due[event.id].begins) {
            // A visit has room for one start popup at most, so other events may have begun by
            // themselves or wait for the player to join by the icon.
            EXPECT_TRUE(event.Data().startTimeInTick != 0 || event.Data().joinwaiting ||
                        IsQueued(event, kStart))
                << event.name;
        }
        starts += IsQueued(event, kStart);
        prizes += IsQueued(event, kEnd);
        if (IsQueued(event, kEnd)) {
            SeasonEnd::Settle(event.id);
            EXPECT_EQ(event.Data().lastSeasonId, season) << event.name;
        }
        Join(event);
    }
    // Two offers, or an offer with a start, are too many. Several ends may come together, also
    // with the daily reward and one start, but not with an offer.
    EXPECT_LE(offers + starts, 1);
    EXPECT_TRUE(offers == 0 || prizes == 0);
    if (popups.HavePopup(POPUP_NAME::SALEOFFGUN)) LookAtSale();
    TakeDailyGift();
    // Emptied, so that the next visit counts its own popups alone.
    popups.ClearPopup();
    EXPECT_EQ(SignOfArmoury() == "Sale", Game().guns.IsGunSale(User().idGunSale));
}

/// Of a competition at once, by the popup or by the icon.
void LittlePlay::Join(const TimedEvent& event) {
    if (!IsQueued(event, kStart) && !event.Data().joinwaiting) return;
    // From now on DueOf demands that this event's next start be told.
    User().CheckDoneTutorialHandEvent(int(event.id));
    // A season that already runs needs no joining.
    if (event.Data().startTimeInTick != 0) return;
    if (event.id == EventID::BULLET_RUSH) PassSystem::bulletRushData().JoinEvent();
    if (event.id == EventID::SURVIVAL_CUP) PassSystem::survivalCupData().JoinEvent();
    if (event.id == EventID::ULTIMATE_STREAK) PassSystem::ultimateStreakData().JoinEvent();
}

/// And then not at the gun.
void LittlePlay::LookAtSale() {
    // The queue is let go so that the sale can open, and is held again once it is closed;
    // otherwise the next visits couldn't count.
    ControlMapHelper::SetWaitForPopupLoadData(false);
    ASSERT_TRUE(WaitUntil([] { return User().idGunSale != 0; }, 2));
    world().first<SaleUI>()->BtnCloseSlick();
    ControlMapHelper::SetWaitForPopupLoadData(true);
}

// Empty when no point on the map is the shop; points that are null are passed over.
std::string LittlePlay::SignOfArmoury() {
    for (const Handle<ControlPointMap2DCtrl>& point : ControlMapView::instance()->MapPoints()) {
        if (point && point->funcName == "Shop") return point->numR->text();
    }
    return {};
}

// Visits lie evenly apart: three a day make 168 visits, eight hours from each other. It stops at
// the first visit that fails, since later ones build on its state.
TEST_P(LittlePlay, missesNoSeason) {
    constexpr int kDays = 56, kVisitsToKnowAll = 6;
    const int visitsPerDay = GetParam();
    for (int visit = 1; visit <= kDays * visitsPerDay; ++visit) {
        Visit();
        if (HasFailure()) FAIL() << "visit " << visit;
        if (visit == kVisitsToKnowAll) {
            EXPECT_EQ(User().listTutorialHandEvent.size(), TimedEvent::All().size());
        }
        sessionState<TimeAway>().ticks += Span::kPerDay / visitsPerDay;
        // Lets the game notice the time away before the next visit.
        session->frame();
    }
}
INSTANTIATE_TEST_SUITE_P(VisitsPerDay, LittlePlay, testing::Values(1, 2, 3, 7));

}  // namespace

}  // namespace QProject
