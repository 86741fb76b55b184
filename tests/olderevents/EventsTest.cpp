/*
 * Plays through the older event screens: trading dropped items, notices, the offer campaign, skin
 * challenges and smaller panels. Most tests set the user, the server offers or the saved prefs
 * first, then open a controller or place a widget, act on it, and wait for timers to run. Rewards
 * are pressed twice on purpose, because a second press must pay nothing, and several tests restart
 * the game to see what was saved. Messages are fetched with TakeMessage, so a test that expects
 * one also takes it away.
 */
#include "config/ConfigManager.h"
#include "config/missions/ConfigChallengeMode.h"
#include "config/offers/ConfigRecommend.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/TradeFeature.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/drawing/Sprite.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/segments/SpecialPopupRules.h"
#include "meta/older/cards/CardRow.h"
#include "meta/older/cards/PackCard.h"
#include "meta/older/events/boss/BossChallengeEventV2.h"
#include "meta/older/events/campaign/OfferCampaignEvent.h"
#include "meta/older/events/challenge/GuiChallengeEvent.h"
#include "meta/older/events/challenge/GuiChallengePopupEvent.h"
#include "meta/older/events/challenge/GuiChallengeSkinItem.h"
#include "meta/older/events/exchange/EventController.h"
#include "meta/older/events/exchange/EventDialog.h"
#include "meta/older/events/exchange/EventIconOnMapCtrl.h"
#include "meta/older/events/exchange/EventItemController.h"
#include "meta/older/events/map/LegacyCollectionEventButtonCtrl.h"
#include "meta/older/events/map/OfferCampaignEventButtonCtrl.h"
#include "meta/older/events/popups/BattlePassOffers.h"
#include "meta/older/events/popups/EventNotiPopup.h"
#include "meta/older/events/popups/NewFeaturePopup.h"
#include "meta/older/events/popups/TrialEventSurvey.h"
#include "meta/older/events/social/SocialInteractiveController.h"
#include "meta/older/events/widgets/SwipeWidgets.h"
#include "net/NetworkInfos.h"
#include "tests/olderevents/OlderEvents.h"

namespace QProject {

namespace {

// --- Trading event items ----------------------------------------------------------------------------------

/// A week around now, with two offers.
std::string eventText(const std::string& amount = "5", const std::string& rate = "100") {
    // Dates are written without a time of day, in the form the event text uses.
    const auto day = [](int days) {
        return format("{0:yyyy/MM/dd}", ServerConfigManager::Now().addDays(days));
    };
    // Amount and rate go in without quotes, so a caller can pass a quoted word and spoil just that
    // value. Both offers ask for eggs: 5 for the first and 9 for the second. Items stop dropping
    // after two days, while trading goes on until the fourth.
    return R"({"requirelist":[{"eventitemid":"egg","eventitemamout":)" + amount +
           R"(,"rewarditemid":"0","rewarditemamout":30},{"eventitemid":"egg","eventitemamout":9,"rewarditemid":9,"rewarditemamout":1}],)"
           R"("mapicon":"m","eventitemicon":"e","startdate":")" +
           day(-3) + R"(","enddateitemdropping":")" + day(2) + R"(","enddateexchangingitem":")" + day(4) +
           R"(","droppingrate":)" + rate + "}";
}

TEST_F(OlderEvents, anEventTextThatDoesNotReadIsNoEvent) {
    const EventData event(eventText());
    EXPECT_TRUE(event.isActive);
    // Two offers for the same item need names of their own, so a letter is added by position:
    // eggA, then eggB.
    EXPECT_EQ(event.requireList[1].vitualIDEventItem, "eggB");
    EXPECT_EQ(event.requireList[1].rewardType, eEventReward::NeverRepair);
    // Empty text, the word for no event, text that is cut off, and one amount that is no number.
    // The last shows that a single bad value drops the whole event; no half-read offers are left
    // behind.
    for (const std::string& text :
         {std::string(), std::string("\"noevent\""), std::string("{"), eventText("\"many\"")}) {
        const EventData none(text);
        EXPECT_FALSE(none.isActive) << text;
        EXPECT_TRUE(none.requireList.empty()) << text;
    }
}

TEST_F(OlderEvents, itemsThatDropAreTradedOnceAndStayKnown) {
    const auto event = Shared<EventData>::make(EventData(eventText()));
    const auto screen = Open<EventExchangeController>(With(event));
    const auto offer = screen->listEventItems[0];
    EXPECT_FALSE(offer->buttonChange->isInteractable());
    // A dropping rate of 100 makes every call succeed, so five calls give exactly the 5 eggs the
    // first offer needs.
    for (int i = 0; i < 5; ++i) EXPECT_TRUE(screen->DropEventItem());
    // The offers have to be drawn again before the button notices the new eggs.
    screen->ShowEvent();
    const auto gold = Gold();
    Touch(offer->buttonChange->object());
    // The dialog is put aside by hand so that the second press reaches the offer itself. The gold
    // must still rise by 30 only once.
    screen->eventDialog->object().setActive(false);
    offer->BtnChangeClick();
    EXPECT_EQ(Gold(), gold + 30);
    EXPECT_EQ(User().eventItems.get("egg"), 5) << "they are needed, not spent";

    // Only the dropping ends here; the last day for trading is left as it was.
    event->endDateItemDropping = ServerConfigManager::Now().addDays(-1);
    EXPECT_FALSE(screen->DropEventItem());
    KillAndRestart();
    EXPECT_EQ(User().eventItems.get("egg"), 5);
    // The offer's own name keeps the number of trades, which is how a restarted game knows the
    // offer is used up.
    EXPECT_EQ(User().eventItems.get("eggA"), 1);
    EXPECT_EQ(Gold(), gold + 30);
}

TEST_F(OlderEvents, theSignOnTheMapLeavesWithTheEvent) {
    const auto sign = Put<EventIconOnMapCtrl>("EventSign");
    sign->eventData = Shared<EventData>::make();
    sign->eventData->endDateExchangingItem = ServerConfigManager::Now().addSeconds(65);
    // One frame is enough to write the time left: 65 seconds read as 01 : 05.
    session->frame();
    EXPECT_EQ(sign->labTime->text(), "01 : 05");
    // After 64 seconds one is still left and the sign stays. Three more pass the end, which hides
    // the sign and switches the event itself off.
    Wait(64);
    EXPECT_TRUE(sign->object().isActive());
    Wait(3);
    EXPECT_FALSE(sign->object().isActive());
    EXPECT_FALSE(sign->eventData->isActive);
}

// --- The notice of an event -------------------------------------------------------------------------------

SpecialPopupSignal noticeOf(int index) {
    SpecialPopupSignal signal;
    signal.popupIndex = index;
    signal.popupImageAtlas = load<SpriteAtlas>("UAtlas/OlderNotice");
    // The notice starts now and lasts a minute, so it can't run out during a test that doesn't
    // shorten it.
    signal.beginSpecialPopupTimer = clock().now();
    signal.specialPopupRemainTimeInMilliseconds = 60'000;
    return signal;
}

TEST_F(OlderEvents, aNoticeIsShownThreeTimesADay) {
    const SpecialPopupSignal signal = noticeOf(2);
    // Asking is also counting: each yes uses up one of the day's three. The count is kept by popup
    // index, so notice 3 still has its own.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(EventNotiPopup::canOpenPerDay(signal));
    EXPECT_FALSE(EventNotiPopup::canOpenPerDay(signal));
    EXPECT_TRUE(EventNotiPopup::canOpenPerDay(noticeOf(3)));
    // Moving the saved day back to yesterday starts a new count, and the question that finds this
    // out is already the first of the new day.
    PlayerPrefs::SetLong("specialpopupCrtDay2", clock().now().addDays(-1).ticks());
    EXPECT_TRUE(EventNotiPopup::canOpenPerDay(signal));
    EXPECT_EQ(PlayerPrefs::GetInt("specialpopupLimitTime2"), 1);
    // Notice 3 has used one of its three, yet the wish to skip today outweighs what is left.
    PlayerPrefs::SetInt("skiptoday_eventpopup3", 1);
    EXPECT_FALSE(EventNotiPopup::canOpenPerDay(noticeOf(3)));
}

TEST_F(OlderEvents, aNoticeOpensWebPagesOnly) {
    // Only http and https open, in small or capital letters. Another scheme, or an address without
    // one, opens nothing.
    const struct {
        const char* address;
        bool opens;
    } cases[] = {{"https://event.example/now", true},
                 {"HTTP://event.example", true},
                 {"file:///etc/passwd", false},
                 {"mailto://x", false},
                 {"steam://run/1", false},
                 {"event.example", false}};
    // Each case gets an index of its own, so nothing saved by index for one notice can hold back
    // the next.
    int index = 0;
    for (const auto& [address, opens] : cases) {
        SpecialPopupSignal signal = noticeOf(++index);
        signal.popupActionCmd = SPECIAL_POPUP_ACTION_CMD::GOTO_SPECIAL_LINK;
        signal.popupActionLink = address;
        const auto popup = Open<EventNotyPopupController>(With(Shared<SpecialPopupSignal>::make(signal)));
        const int before = device().opened().size();
        popup->PopupClickAction();
        // The second click must not open the page again. A refused address still closes the
        // notice, so the player is never stuck in front of it.
        popup->PopupClickAction();
        Wait(1);
        EXPECT_EQ(device().opened().size() - before, int(opens)) << address;
        EXPECT_FALSE(IsOpen<EventNotyPopupController>());
    }
}

TEST_F(OlderEvents, aNoticeClosesWhenItsTimeIsOver) {
    SpecialPopupSignal signal = noticeOf(1);
    // Two seconds instead of the usual minute; the notice has to close by itself, without a click.
    signal.specialPopupRemainTimeInMilliseconds = 2000;
    Open<EventNotyPopupController>(With(Shared<SpecialPopupSignal>::make(signal)));
    EXPECT_TRUE(IsOpen<EventNotyPopupController>());
    Wait(3);
    EXPECT_FALSE(IsOpen<EventNotyPopupController>());
}

/// What waits behind it comes once, however often its button is pressed.
TEST_F(OlderEvents, aNewFeatureLetsTheNextPopupComeOnce) {
    int opened = 0;
    // All entries share the name, type and place of display, so they line up in one queue and come
    // in the order they were pushed.
    const auto push = [](std::function<void()> open) {
        PopupController::Instance()->Push(std::move(open), POPUP_NAME::GENERAL,
                                          PopupController::POPUP_TYPE::CONTROLLER,
                                          PopupController::DISPLAY_TYPE::WORLDMAP);
    };
    push([] { GuiManager::Show(OlderController<NewFeaturePopupController>(), With(NewFeature::GunTrial)); });
    // Two entries wait, so a queue that moves on twice would show as 2.
    for (int i = 0; i < 2; ++i) push([&opened] { ++opened; });
    Wait(1);
    ASSERT_TRUE(IsOpen<NewFeaturePopupController>());
    EXPECT_EQ(opened, 0);
    const auto popup = OlderController<NewFeaturePopupController>()->dialog;
    popup->Go();
    // Go and Hide both end the popup. Only the first to do so may move the queue on, so one entry
    // opens and the other keeps waiting.
    popup->Hide();
    Wait(2);
    EXPECT_FALSE(IsOpen<NewFeaturePopupController>());
    EXPECT_EQ(opened, 1);
}

// --- The offer campaign -----------------------------------------------------------------------------------

TEST_F(OlderEvents, theFreePackIsTakenOnceAndOpensTheNext) {
    User().level = 20;
    // The end is moved to tomorrow before the screen opens, so the campaign is running when it
    // reads its offers.
    ServerConfigManager::Offers().offerCampaign.end = ServerConfigManager::Now().addDays(1);
    const auto cash = Cash();
    const auto screen = Open<OfferCampaignController>();
    const auto pack = screen->offerpacks[0];
    Touch(pack->buttonBuy->object());
    // The button was already touched, and this goes straight to its handler. The third pack is
    // tried next while the second is due. Cash rises by 20 for the first pack alone, and the
    // status stands at 1.
    pack->OnButtonClick();
    screen->offerpacks[2]->GiveReward();  // not its turn
    EXPECT_EQ(Cash(), cash + 20);
    EXPECT_EQ(User().iOfferCampainBuyStatus, 1);
    EXPECT_FALSE(pack->buttonBuy->object().isActive());
    KillAndRestart();
    EXPECT_EQ(User().iOfferCampainBuyStatus, 1);
    EXPECT_EQ(Cash(), cash + 20);
}

TEST_F(OlderEvents, aButtonGivesUpADownloadThatStandsStill) {
    const auto button = Put<OfferCampaignEventButton>("CampaignButton");
    using State = EventBundleButton::EventState;
    // The button needs leave to show itself, and a moment to do so, before it can be clicked.
    button->allowActive = true;
    Wait(0.1f);
    button->OnClick();
    Wait(1);
    EXPECT_EQ(button->state, State::Downloading);
    // No progress comes in this test. After 1 + 43 = 44 seconds the button still waits, and by 47
    // it has given up. It goes back to NeedDownload, so the player can try again, and a message
    // tells what happened.
    Wait(43);
    EXPECT_EQ(button->state, State::Downloading);
    Wait(3);
    EXPECT_EQ(button->state, State::NeedDownload);
    EXPECT_EQ(button->lbDownload->text(), "DOWNLOAD");
    EXPECT_NE(TakeMessage(), "");
}

TEST_F(OlderEvents, theLastThreeDaysAreRed) {
    const auto button = Put<LegacyCollectionEventButtonCtrl>("LegacyButton");
    // A reference into the shared offers, so each new end is what the button reads at its next
    // update.
    Date& end = ServerConfigManager::Offers().legacyCollectionEvent.end;
    // Two seconds above three days leave room for the clock to move on and still be green. Exactly
    // 3 * 86400 = 259200 seconds is already red, though the text says 3d in both cases. An end in
    // the past reads Ended.
    const struct {
        std::int64_t seconds;
        Color color;
        const char* text;
    } cases[] = {
        {3 * 86400 + 2, Color::green(), "3d"}, {3 * 86400, Color::red(), "3d"}, {-1, Color::red(), "Ended"}};
    for (const auto& [seconds, color, text] : cases) {
        end = ServerConfigManager::Now().addSeconds(double(seconds));
        button->UpdateEventTime();
        EXPECT_EQ(button->lbEventTime->color, color) << seconds;
        EXPECT_EQ(button->lbEventTime->text(), text);
    }
}

// --- Challenges -------------------------------------------------------------------------------------------

TEST_F(OlderEvents, aLostChallengeIsToldOnce) {
    // The record of the skin that was fought for, together with isWin, is what the screen goes by
    // when it opens after a battle.
    Game().features.currentSkinRecord = Tables().configItemSkin()->GetSkinRecord("AK47", 2);
    Game().state.isWin = false;
    const auto screen = Open<GuiChallengeEventController>();
    EXPECT_NE(TakeMessage(), "");
    // Opening the screen uses the record up, which is why the second opening has nothing left to
    // tell.
    EXPECT_FALSE(Game().features.currentSkinRecord);
    EXPECT_TRUE(screen->Screen_UnlockInfo->isActive());
    screen->OnBtnExitClick();
    EXPECT_FALSE(IsOpen<GuiChallengeEventController>());
    Open<GuiChallengeEventController>();
    EXPECT_EQ(TakeMessage(), "");
}

TEST_F(OlderEvents, aWonChallengeShowsItsPieces) {
    const auto known = Tables().configItemSkin()->GetSkinRecord("AK47", 2);
    // A copy is changed, as the record belongs to the shared table and other code would see its 10
    // parts.
    const auto skin = Shared<WeaponSkinRecord>::make(*known);
    skin->numOfPart = 10;
    User().GunSkinData().find("AK47")->SetPart(2, 7);
    Game().features.currentSkinRecord = skin;
    Game().state.isWin = true;
    GuiChallengePopupEvent::gunpiece() = 2;
    const auto popup = Open<GuiChallengeEventController>()->GetPiecePopup;
    EXPECT_TRUE(popup->object().isActive());
    // The 7 pieces already include the 2 just won; the popup shows the gain beside the total and
    // doesn't add it again.
    EXPECT_EQ(popup->Amount->text(), "7/10");
    EXPECT_EQ(popup->Notice_Num->text(), "+2");
    // The first exit closes just the popup with the pieces, and the screen beneath stays open.
    OlderController<GuiChallengeEventController>()->dialog->OnBtnExitClick();
    EXPECT_FALSE(popup->object().isActive());
    EXPECT_TRUE(IsOpen<GuiChallengeEventController>());
    EXPECT_FALSE(Game().features.currentSkinRecord);
}

TEST_F(OlderEvents, aChallengeAsksForItsGun) {
    const auto screen = Open<GuiChallengeEventController>();
    // With no challenge set the button has to return quietly, without a message.
    screen->OnBtnFightClick();  // there is none
    EXPECT_EQ(TakeMessage(), "");
    ConfigChallengeModeRecord challenge;
    challenge.gunid = std::uint16_t(GuiChallengeEvent::GetGunID("Minigun"));
    challenge.star_easy = 1;
    challenge.star_hard = 200;
    screen->challenge = Shared<ConfigChallengeModeRecord>::make(challenge);
    // The gun is checked before its stars: not owned comes first. Once owned, it meets the 1 star
    // of the easy level, but the hard level asks for 200.
    EXPECT_EQ(screen->CheckRequired(), ChallengeRequired::OwnedGun);
    Game().guns.InventoryUpdate(challenge.gunid, 1, true);
    EXPECT_EQ(screen->CheckRequired(), ChallengeRequired::Ok);
    screen->OnBtnHardClick();
    EXPECT_EQ(screen->CheckRequired(), ChallengeRequired::UpgradeGun);
}

TEST_F(OlderEvents, aSkinThatCannotComeLetsTheNextOneHaveItsTurn) {
    // These guns exist in no table, so their skins have to be fetched and can't arrive.
    const auto skinOf = [](const char* gun) {
        WeaponSkinRecord skin;
        skin.picName = gun;
        skin.index = 77;
        return Shared<WeaponSkinRecord>::make(skin);
    };
    const auto first = Put<GuiChallengeSkinItem>("ChallengeSkin"),
               second = Put<GuiChallengeSkinItem>("ChallengeSkin");
    // False means the skin isn't there yet and its download has joined the shared queue. The
    // second item waits behind the first.
    EXPECT_FALSE(first->SetData(0, skinOf("Nothing"), 1, true, true));
    EXPECT_FALSE(second->SetData(1, skinOf("Nobody"), 1, false, true));
    EXPECT_EQ(GuiChallengeEvent::listSkinDownloadQueue().size(), 2);
    EXPECT_TRUE(second->Waiting->isActive());
    // Both downloads fail in this time. The failure of the first must take it off the queue, or
    // the second would wait forever.
    Wait(5);
    EXPECT_TRUE(GuiChallengeEvent::listSkinDownloadQueue().empty());
    EXPECT_TRUE(second->ErrorObj->isActive());
    // Without a network the error is shown at once, and nothing is left in the queue.
    Game().SetIsNetworkAvailable(false);
    first->SetData(0, skinOf("Nowhere"), 1, true, true);
    EXPECT_TRUE(first->ErrorObj->isActive());
    EXPECT_TRUE(GuiChallengeEvent::listSkinDownloadQueue().empty());
}

// --- Small ones -------------------------------------------------------------------------------------------

TEST_F(OlderEvents, aLinkPaysOnce) {
    // The address comes from the server settings and is set before the panel opens.
    NetworkInfos::Settings().socialPage = "https://page.example";
    const auto panel = Open<SocialLinksController>();
    const auto gold = Gold();
    // The page opens on each touch, but the gold comes with the first one alone.
    for (int i = 0; i < 2; ++i) Touch(panel->goFacebookBtn->object());
    EXPECT_EQ(Gold(), gold + 5);
    EXPECT_EQ(device().opened().size(), 2);
    EXPECT_TRUE(panel->goFacebookRewarded->isActive());
    KillAndRestart();
    EXPECT_TRUE(User().IsReceiveFacebookReward);
}

TEST_F(OlderEvents, aSurveyIsSentWhenAllIsAnswered) {
    const auto form = Open<TrialEventSurveyController>();
    // A hidden question doesn't count, so the form is complete with the first two answered.
    form->questions[2]->object().setActive(false);
    form->questions[0]->options[1]->OnClick();
    form->questions[0]->options[3]->OnClick();
    // The later choice replaces the earlier one. Answers count from 1, so the option at position 3
    // gives 4.
    EXPECT_EQ(form->questions[0]->Answer(), 4);
    Wait(0.1f);
    // The second question is still open, so the form can't be sent yet. The short waits let the
    // form look at its answers again.
    EXPECT_FALSE(form->btnSend->interactable);
    form->questions[1]->options[0]->OnClick();
    Wait(0.1f);
    Touch(form->btnSend->object());
    EXPECT_NE(TakeMessage(), "");
    EXPECT_FALSE(IsOpen<TrialEventSurveyController>());
}

TEST_F(OlderEvents, thePassPopupsLeaveTheMapAsTheyFoundIt) {
    // Starts from the plain map and from two other states, so a popup that simply resets the state
    // to none would be caught.
    for (const SubMapState before :
         {SubMapState::MAP_STATE_NONE, SubMapState::MAP_STATE_BATTLE_PASS, SubMapState::MAP_STATE_BANK}) {
        Game().SetSubMapState(before);
        Open<BattlePassUpgradeController>()->Hide();
        EXPECT_EQ(Game().subMapState(), before);
    }
    EXPECT_TRUE(Open<BattlePassX2TokenController>()->goInfo->isActive());
    EXPECT_FALSE(Open<BattlePassX2TokenController>()->goInfo->isActive()) << "only the first time";
}

TEST_F(OlderEvents, thePassPacksStandSideBySide) {
    const auto offers = Open<BattlePassUpgradeController>();
    // The figures for wide cards are a first place of 55 and a step of 410. The second card
    // therefore stands at 55 + 410 = 465.
    CardRow row{offers->PromoPackTemplate->component<PackCard>(),
                offers->Container,
                TradeFeature::EventBP,
                SizedByRow::Events,
                {.widePlace = 55, .wideStep = 410}};
    RecommendPackRecord pack;
    pack.bgExt = "bg2";
    EXPECT_EQ(row.Add(pack)->object().box()->size().x, 410);
    EXPECT_EQ(row.Add(pack)->object().localPosition().x, 465);
}

/// A hidden screen ends with its scene; what was chosen for the next battle stays.
TEST_F(OlderEvents, screensThatWereClosedLeaveTheNextBattleAlone) {
    Open<BossChallengeController>()->Hide();
    Game().features.currentSkinRecord = Tables().configItemSkin()->GetSkinRecord("AK47", 2);
    // Closing this popup clears the chosen skin, so the record is set again below, once both
    // screens are closed.
    Open<GuiChallengePopupEventController>()->Hide();
    EXPECT_FALSE(Game().features.currentSkinRecord);
    Game().features.currentSkinRecord = Tables().configItemSkin()->GetSkinRecord("AK47", 2);
    Game().SetMissiontype(MissionType::Challenge);
    // Loading a scene destroys the hidden screens. Their end must not run the clean-up of a
    // closing screen a second time, or the battle about to load would lose its mission type and
    // its skin.
    LoadingManager::LoadingSceneStart().raise();
    EXPECT_FALSE(OlderController<BossChallengeController>()->guiObject);
    EXPECT_EQ(Game().missiontype(), MissionType::Challenge);
    EXPECT_TRUE(Game().features.currentSkinRecord);
}

TEST_F(OlderEvents, aListDriftsUntilItIsTouched) {
    const auto list = create("List")->add<ScrollView>();
    list->content = create("Content", list->object())->add<Box>();
    // The content is made much wider than the drift, so there is room to move.
    list->content->setWidth(2000);
    const auto drift = list->object().add<TweenScrollView>();
    drift->scrollview = list;
    drift->StartScroll(200, 0, -600, 100);  // eight seconds
    // The list goes from 0 to -600 in eight seconds, 75 a second, so halfway it stands at -300. It
    // then turns back: two seconds after the turn it is at -600 + 150 = -450. The 10 allows for
    // uneven frames.
    Wait(4);
    EXPECT_NEAR(list->content->anchoredPosition().x, -300, 10);
    Wait(6);
    EXPECT_NEAR(list->content->anchoredPosition().x, -450, 10);
    // Stopping leaves the list where it is instead of sending it back to the start.
    drift->Stop();
    Wait(1);
    EXPECT_NEAR(list->content->anchoredPosition().x, -450, 10);
}

TEST_F(OlderEvents, aSwipeIsLongerThanATouch) {
    const auto item = create("Swipe")->add<DragItem>();
    int left = 0, right = 0;
    item->OnDragLeft.add([&left] { ++left; });
    item->OnDragRight.add([&right] { ++right; });
    // A way of exactly 25 is still a touch, and 26 is a swipe. Of the four tries, one counts for
    // each side.
    for (const float way : {25.f, 26.f, -25.f, -26.f}) {
        PointerEvent event;
        event.position = {100, 0};
        item->pointerDown(event);
        event.position.x += way;
        item->pointerUp(event);
    }
    EXPECT_EQ(left, 1);
    EXPECT_EQ(right, 1);
}

}  // namespace

}  // namespace QProject
