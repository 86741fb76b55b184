/*
 * Gives tests of live events a player on the map with a known amount of gold, and the moves such
 * tests share. An event is opened through the list as a player would do it, after days have passed
 * if it is not active yet. What comes up afterwards is tapped away box by box, and a snapshot of
 * the player's goods lets a test compare before and after.
 */
#pragma once

#include "core/util/QUtil.h"
#include "data/weapons/OwnedSkins.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/boxes/PopUpBoxGacha.h"
#include "meta/cards/CardSystemController.h"
#include "meta/liveops/EventLiveOpsContent.h"
#include "meta/offers/GrowthFundSystem.h"
#include "tests/liveops/LiveGame.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

/// A player who has come as far as the live events, on the map.
class EventDraws : public LiveGame {
protected:
    void SetUp() override {
        LiveGame::SetUp();
        // Tests work out their expected gold from this amount.
        User().payMoney = 2000;
        GrowthFundSystem::isShowPopUp_GrowthFund = GrowthFundSystem::purchased_growthfund = true;
        VisitMap();
    }
    /// Through the list of events.
    void OpenEvent(EventID kind) {
        constexpr double kDaysUntilSpin = 15.5;  // of new players
        if (kind == EventID::EVENT_EXCHANGE_SPIN && !Live::HasActivatedEvent(kind)) Pass(kDaysUntilSpin);
        if (!Live::HasActivatedEvent(kind)) VisitMap();
        // A failed ASSERT or FAIL leaves only this method; the calling test runs on and is marked
        // as failed.
        ASSERT_TRUE(Live::HasActivatedEvent(kind));
        for (int i = 0; i < 3; ++i) {  // back to the map
            GUIManager::BackHandle(ViewLayerType::Main);
            Wait(1);
        }
        ClosePopups();
        GUIManager::ShowView("Screen_EventLiveOpsView");
        Wait(2);
        // Cards in the list are recognised by the title they show, so the event's text is looked
        // up first. The first match returns, and the failure below is reached only when no card
        // fits.
        const std::string title =
            QUtil::GetString(Live::GetActivatedConfigEventLiveOpsRecord(kind)->EventNameDes);
        for (const auto& card : world().all<EventLiveOpsContent>()) {
            if (card->Title->text() == title) return Touch(card->object(), 2);
        }
        FAIL() << "The list lacks the event.";
    }
    void ClosePopups() {
        // At most one popup is closed in a round. Card boxes are left alone because TakeEverything
        // has to tap through them.
        for (int i = 0; i < 6; ++i) {
            if (Popups() > 0 && !PopUpBoxGacha::Instance()) GUIManager::BackHandle(ViewLayerType::Topmost);
            Wait(1);
        }
    }
    static int Popups() {
        return Wrenkit::UI::ViewManager::GetInstance()->GetViewCount(ViewLayerType::Topmost);
    }

    /// Through all boxes of cards and new skins that come up meanwhile.
    void TakeEverything() {
        // The limit of 400 rounds ends the loop if something never goes away. Popups that are not
        // card boxes are only waited for, not closed.
        for (int i = 0; i < 400 && (OwedBoxes::AreComingUp() || Popups() > 0 ||
                                    GUIManager::IsCurrentView("Screen_ReceiveWeaponView"));
             ++i) {
            if (const auto box = PopUpBoxGacha::Instance()) {
                Touch(box->openBoxGacha_CurrentState == OpenBoxGachaState::DONE_SHOW
                          ? box->scrollAllCards->object()
                          : box->btnMain,
                      3);
            } else if (GUIManager::IsCurrentView("Screen_ReceiveWeaponView")) {
                GUIManager::BackHandle(ViewLayerType::Main);
                Wait(1);
            } else {
                Wait(1);
            }
        }
    }

    /// All that the events of this test can give, in one number for each kind.
    struct Goods {
        // Owned fills these fields by position, so their order must match its list. The comparison
        // lets two snapshots be checked in one step.
        std::int64_t gold, cash;
        int cards, boxes, skins, tickets;
        bool operator==(const Goods&) const = default;
    };
    static Goods Owned() {
        int cards = 0;
        // Cards are counted with their quantities, so a second copy of a known card counts too.
        for (const auto& [id, card] : CardSystemController::DicActiveCard()) cards += card.Quantity;
        return {User().payMoney,
                User().GameMoney(),
                cards,
                OwedBoxes::Count(),
                Game().skins.TotalSkins(),
                User().hijackTicket + User().raidBossTicket + User().luckySpinnerTicket};
    }
};

}  // namespace QProject
