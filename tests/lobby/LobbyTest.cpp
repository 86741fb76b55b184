#include <utility>

#include "config/ConfigManager.h"
#include "config/progression/ConfigLevelUp.h"
#include "core/definitions/GameState.h"
#include "core/system/ServiceHooks.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "flow/map/AFKIcon.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/unlock/EventRankFlow.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/cards/CardSystemController.h"
#include "meta/daily/DailyBonusGui.h"
#include "meta/daily/ItemDailyBonus.h"
#include "meta/gifts/DailyBonusManager.h"
#include "meta/gifts/GiftCodeEvent.h"
#include "meta/lobby/LevelUpView.h"
#include "meta/lobby/NotifierManager.h"
#include "meta/lobby/PopupAFKRewards.h"
#include "meta/mail/MailBoxController.h"
#include "meta/mail/MailBoxItemUGUI.h"
#include "meta/mail/MailBoxRuleFilter.h"
#include "meta/mail/MailBoxView.h"
#include "meta/mail/MailContentItemUGUI.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/profile/ChangeNameView.h"
#include "meta/settings/OptionController.h"
#include "meta/shorttime/ConfigEventShortTimeFirstRecord.h"
#include "net/functions/ServiceRecords.h"
#include "net/standin/StandIn.h"
#include "tests/outside/Outside.h"
#include "tests/support/Allocations.h"
#include "tests/ui/Widgets.h"
#include "tools/GuiPlayerSettingEvent.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/QMessageBoxRewardList.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/rewards/ItemReward.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace {

using namespace QProject;

// Controls are looked up in the view in front, so an open popup hides the map's own controls from
// Tap until it is closed.
class LobbyByTouch : public Outside {
protected:
    // The order matters: the user id has to be set before Start, and the finished battles are
    // filled in after the intro, followed by a wait in which the map can take notice of them.
    void SetUp() override {
        profile.device.userId = "ada";  // the mail service knows the player by it
        Start();
        Wait(4);  // the intro leaves
        Game().isShowFirstPlay = false;
        User().BattleCompletedVal().Init({1, 4});  // the mail button comes with these
        Wait(1);
    }
    // A failed ASSERT leaves only this helper, skipping the wait, and the calling test goes on.
    // ASSERT_TRUE also needs a function that returns void, which is why the tapping helpers return
    // nothing.
    void Touch(Handle<SceneObject> widget) {
        ASSERT_TRUE(canvases().tap(widget)) << widget->name();
        Wait(1);
    }
    /// The control of that name on the screen in front.
    static Handle<engine::Control> Find(std::string_view name) {
        // A view on the Topmost layer wins over the one on the Main layer. The first control with
        // the name is returned, and a missing one throws, so callers need no null check and a test
        // can prove absence with EXPECT_THROW.
        const auto views = Wrenkit::UI::ViewManager::GetInstance();
        const auto popup = views->GetCurrentView(ViewLayerType::Topmost);
        const auto front = popup ? popup : views->GetCurrentView(ViewLayerType::Main);
        for (const auto& control : front->object().componentsBelow<engine::Control>()) {
            if (control->object().name() == name) return control;
        }
        throw Error(format("no control {0}", name));
    }
    void Tap(std::string_view name) { Touch(Find(name)->object()); }
    /// The second touch gets through whatever the first has done to the button.
    void TapTwice(std::string_view name) {
        // The handle is fetched once, before the first touch. A second Find would throw if that
        // touch had closed the view.
        const Handle<engine::Button> button = Find(name).as<engine::Button>();
        ASSERT_TRUE(canvases().tap(button->object()));
        session->frames(4);
        // The click goes straight to the button without a hit test, so a cover laid over it
        // doesn't stop the second touch. The handle is tested first because the button may be gone
        // after the four frames.
        if (button) button->click();
        Wait(1);
    }
    // Sets the whole text at once instead of sending keys.
    static void Type(std::string_view name, const std::string& text) {
        Find(name).as<TextField>()->setText(text);
    }
    // Only the clock jumps by these hours; the game itself runs on for the short wait, in which it
    // can react to the new time.
    void Pass(double hours) {
        StandIn::MoveClock(Span::fromHours(hours));
        Wait(4);
    }
    // Reads the saved gold, not the balance in memory. The long is preferred, and a value saved as
    // an int under the same key serves as its default.
    static std::int64_t StoredGold() {
        return PlayerPrefs::GetLong("payMoney", PlayerPrefs::GetInt("payMoney"));
    }

    void OpenMails() { Touch(TopPersistentHUD::Instance()->mailBtn->object()); }
    void ReadMail(int row) { Touch(MailBoxView::Instance()->mailitems[row]->object()); }
    void Back() { Touch(TopPersistentHUD::Instance()->backBtn->object()); }
    // A button without a label below it gives an empty text, so tests can compare with "" when
    // nothing is unread.
    static std::string MailBadge() {
        const auto text = TopPersistentHUD::Instance()->mailBtn->object().componentBelow<Label>();
        return text ? text->text() : "";
    }
    // Makes an unread letter whose id is also its title. The reward of 0 stands before the 5 gold
    // on purpose, so that a payment which stops at an empty amount is noticed. It runs out after
    // 100,000 seconds, almost 28 hours from now.
    static DbInboxData Letter(std::string id, std::string content = {}) {
        DbInboxData letter;
        letter.db_id = letter.title = std::move(id);
        letter.content = std::move(content);
        letter.status = "Unread";
        letter.rewards = {{"", "cash", 0}, {"", "gold", 5}};
        letter.date_end._seconds = Timestamp::Now()._seconds + 100'000;
        return letter;
    }

    void OpenAccount() {
        Touch(TopPersistentHUD::Instance()->settingBtn->object());
        Tap("Account");
    }
    // Expects the account view in front. The code is sent with two touches, so each use also
    // checks that a hasty player is served once.
    void Redeem(const std::string& code) {
        Tap("Gift");
        Type("Code", code);
        Wait(0.1f);
        TapTwice("Redeem");
    }

    /// Comes back to the map as one who has the login bonus.
    void UnlockDailyBonus() {
        // The mission number is set first, so that it already holds when the trip to the mails and
        // back enters the map again.
        User().HighestMissionWonId() = 5;
        OpenMails();
        Back();
        Wait(1);
    }
};

// --- Mails ------------------------------------------------------------------------------------------------

TEST_F(LobbyByTouch, theWelcomeMailPaysOnceAndIsSavedWithItsMark) {
    // The gold is noted before the claim, so the test doesn't depend on the starting balance. A
    // second payment by the double touch would show as 20 more instead of 10.
    const std::int64_t gold = User().payMoney;
    EXPECT_EQ(MailBadge(), "1");
    OpenMails();
    ReadMail(0);
    TapTwice("Claim");
    EXPECT_EQ(User().payMoney, gold + 10);
    // Checked apart from the balance in memory, since gold that isn't saved along with the mark
    // would be lost at the next start.
    EXPECT_EQ(StoredGold(), gold + 10);
    EXPECT_EQ(PlayerPrefs::GetInt("IsClaimRewardWelcomeMail"), 1);
    Back();
    EXPECT_EQ(MailBadge(), "");
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
}

TEST_F(LobbyByTouch, aMailOfTheServerIsNotDeliveredAgainOnceClaimed) {
    // The flag is cleared before the inbox is fetched. Afterwards the badge counts two letters:
    // the welcome mail in row 0 and the server's in row 1.
    Game().state.isNewUser = false;
    Game().services.FetchInboxAsync();
    Wait(1);
    EXPECT_EQ(MailBadge(), "2");
    const std::int64_t gold = User().payMoney;
    OpenMails();
    ReadMail(1);
    Tap("Claim");
    EXPECT_EQ(User().payMoney, gold + 10);
    // Claiming the server's letter must leave the mark of the welcome mail alone.
    EXPECT_FALSE(User().IsClaimRewardWelcomeMail);
    Back();

    MailBoxController::Instance() = {};           // as in the next run,
    MailBoxController::PushMailChangeToServer();  // where the box closes before the server has answered
    // One of the five letters may remain. The first was claimed above, the two named "depot" count
    // as one, and an empty id or one with a bar is turned away. The claimed id ends in "depot", so
    // a search for part of a text would wrongly drop that letter too.
    MailBoxController::InitMailData({Letter("supplies-from-the-depot"), Letter("depot"), Letter("depot"),
                                     Letter(""), Letter("can't|be stored")});
    ASSERT_EQ(MailBoxController::MailDatas().size(), 1);
    EXPECT_EQ(MailBoxController::MailDatas()[0]->db_id, "depot") << "a part of a claimed id is another id";
}

TEST_F(LobbyByTouch, rewardsWaitBehindALinkAndAllOfThemAreGiven) {
    // The text holds two addresses, and the second, with the plain http scheme, is the one
    // expected, cut off at the following space.
    MailBoxController::InitMailData({Letter("news", "See https://a.example or http://b.example/x today")});
    EXPECT_EQ(MailBoxController::MailDatas()[0]->urlLink, "http://b.example/x");
    const std::int64_t gold = User().payMoney;
    OpenMails();
    // The letter is entry 0 of MailDatas but row 1 of the view, below the welcome mail.
    ReadMail(1);
    // The claim button can't be found until the link has been followed.
    EXPECT_THROW(Find("Claim"), Error);
    Tap("Link");
    Tap("Claim");
    EXPECT_EQ(User().payMoney, gold + 5) << "behind an amount of 0";
    EXPECT_TRUE(Find("Link"));
}

TEST_F(LobbyByTouch, rulesChooseWhoGetsAMail) {
    // One player serves all the rules. Level 11 lies strictly above 10 and below 12, but not above
    // itself. The spending is a float, whose 4.99 differs slightly from the double 4.99, so that
    // row notices a comparison of mixed precision.
    User().level = 11;
    User().purchasedmoney = 4.99f;
    const struct {
        const char *code, *value;
        bool holds;
    } rules[] = {{"GAME_LEVEL_HIGHER", "10", true},   {"GAME_LEVEL_HIGHER", "11", false},
                 {"GAME_LEVEL_LOWER", "12", true},    {"GAME_LEVEL", "11", true},
                 {"GAME_LEVEL", "11.0x", false},      {"GAME_LEVELS", "11", false},
                 {"TOTAL_DOLAR_SPEND", "4.99", true}, {"USER_TYPE", "Paid", false},
                 {"USER_TYPE", "paid", true}};
    for (const auto& [code, value, holds] : rules)
        EXPECT_EQ(MailBoxRuleFilter::IsMatchFilter(code, value), holds) << code << value;
}

// --- Gift codes -------------------------------------------------------------------------------------------

TEST_F(LobbyByTouch, aGiftCodePaysOnceAndLeavesOtherCodesWaiting) {
    // A code that was accepted earlier but not yet paid out. Its 7 gold must survive the redeeming
    // of another code.
    PlayerPrefs::SetString("cached_giftcode", R"({"OLD":[{"RewardType":1,"number":7,"value":7}]})");
    const std::int64_t gold = User().payMoney, cash = User().gameMoney;
    OpenAccount();
    Redeem("QUORVEL");
    // Both codes wait here, because a code stays in the cache until its reward list is confirmed.
    EXPECT_EQ(GiftCodeEvent::CacheGiftCode().size(), 2);
    Touch(QMessageBoxRewardList::instance()->btnOk->object());
    EXPECT_EQ(StoredGold(), gold + 20);
    EXPECT_EQ(User().gameMoney, cash + 500);

    // A used code gets a different answer from an unknown one: text 5090 here, text 5091 below.
    Redeem("QUORVEL");
    EXPECT_EQ(TakeMessage(), QUtil::GetString(5090));
    Wait(1);
    Redeem("quorvel?");
    EXPECT_EQ(TakeMessage(), QUtil::GetString(5091));
    Wait(1);
    // Tried twice because the first attempt could have left a mark, and then the second would be
    // answered as a used code.
    for (int time = 0; time < 2; ++time) {
        Redeem("QUOR|VEL");
        EXPECT_EQ(TakeMessage(), QUtil::GetString(5091)) << "it can't be noted as used";
        Wait(1);
    }
    Redeem("OLD");
    Touch(QMessageBoxRewardList::instance()->btnOk->object());
    // The 20 of the first code plus the 7 that waited in the cache.
    EXPECT_EQ(User().payMoney, gold + 27);
    EXPECT_TRUE(GiftCodeEvent::CacheGiftCode().empty());
}

// --- Idle rewards -----------------------------------------------------------------------------------------

TEST_F(LobbyByTouch, idleRewardsArePaidAtOnceAndKeepWhatIsBegun) {
    EXPECT_FALSE(AFKIcon::Instance()->_noti->IsShowing());
    const std::int64_t gold = User().payMoney, cash = User().gameMoney;
    Pass(5);
    EXPECT_TRUE(AFKIcon::Instance()->_noti->IsShowing());
    Tap("AFKReward");
    // The button is handled by hand instead of with TapTwice, whose closing wait would hide
    // whether the payment comes before the display.
    const auto claim = Find("Claim").as<engine::Button>();
    ASSERT_TRUE(canvases().tap(claim->object()));
    session->frames(4);
    claim->click();
    // Five hours give 2 gold, one for every two full hours, and leave one hour over. The cash
    // counts by the minute: 300 minutes at 50 each.
    EXPECT_EQ(StoredGold(), gold + 2) << "before anything is shown";
    EXPECT_EQ(User().gameMoney, cash + 300 * 50);
    Wait(1);
    Tap("Close");
    EXPECT_FALSE(AFKIcon::Instance()->_noti->IsShowing());

    Pass(1);
    // The hour left over and the new one make two, enough for 1 gold, so cash and gold are both on
    // offer. Had the claim dropped the remainder, there would be cash alone.
    EXPECT_EQ(PopupAFKRewards::GetCurrentRewards().size(), 2) << "the fifth hour counts towards the gold";
    Pass(30);
    // About 32 hours have gathered by now, but the time is capped at one day, and 24 hours give 12
    // gold instead of 16.
    EXPECT_EQ(PopupAFKRewards::GetCurrentRewards().last().Amount, 12);
    Tap("AFKReward");
    Tap("Claim");
    EXPECT_TRUE(User().AFKRewardStored().empty());
}

TEST_F(LobbyByTouch, aDayAwayBringsCardsAndABoxToWhoeverCollectsThem) {
    // Cards have to be unlocked before the time passes, so that they can be among the five
    // rewards.
    CardSystemController::Unlock();
    Pass(30);
    Tap("AFKReward");
    EXPECT_EQ(PopupAFKRewards::GetCurrentRewards().size(), 5);
    Find("Claim").as<engine::Button>()->click();
    // Counted right after the click, with no frame in between: the boxes are noted as owed at
    // once, and the popup that opens them follows later.
    EXPECT_EQ(OwedBoxes::Count(), 3);
    Wait(2);
    EXPECT_TRUE(GUIManager::IsLastestView("Popup_BoxGachaView"));
}

TEST_F(LobbyByTouch, theIconsAllocateNothingWhileTheMapIsIdle) {
    const Handle<AFKIcon> icon = AFKIcon::Instance();
    // After more than a day the time is full, so the text has no reason to change during the
    // measured frames.
    Pass(30);
    // Taken directly before the loop, so that the clock change and the waiting don't count.
    const long before = allocations();
    for (int i = 0; i < 100; ++i) icon->frame();
    EXPECT_EQ(allocations(), before);
    EXPECT_EQ(icon->_textTotalTime->text(), "1d 00h:00m (full)");
}

// --- The login bonus --------------------------------------------------------------------------------------

TEST_F(LobbyByTouch, theLoginBonusComesOnceADayAndAgainAtMidnight) {
    const std::int64_t cash = User().gameMoney;
    UnlockDailyBonus();
    TapTwice("Claim");
    // A double touch on the claim pays the 10,000 once.
    EXPECT_EQ(User().gameMoney, cash + 10'000);
    EXPECT_EQ(PlayerPrefs::GetInt("curGiftGot"), DailyBonusManager::Instance().dayGetRealTime);
    // Reports a watched ad by hand, although the bonus is already claimed. It must add nothing.
    DailyBonusGui::OnAdWatched();
    EXPECT_EQ(User().gameMoney, cash + 10'000) << "an ad that ends after the claim";
    Tap("Done");
    Wait(3);
    EXPECT_TRUE(GuiManager::CheckOnWorldMap());
    EXPECT_FALSE(PopupController::Instance()->HaveAnyPopup());

    // A day later the dialog is there without another trip through the mails, as the next Tap
    // finds its button.
    Pass(24);
    DailyBonusGui::ReclaimAds() = true;
    Tap("Double");
    // The second day is worth 15,000, here doubled, on top of the first day's payment.
    EXPECT_EQ(User().gameMoney, cash + 10'000 + 2 * 15'000);
    EXPECT_TRUE(DailyBonusGui::IsClaimDoubleReward.Get());
}

TEST_F(LobbyByTouch, missedDaysDontCountAndTheNextPageIsBuilt) {
    const int today = DailyBonusManager::Instance().dayGetRealTime;
    User().countLastDayGift = today - 5;
    // From 17 days ago to 5 days ago, both included, makes thirteen days, so the next one is day
    // 14. Counting the missed days as well would lead to day 18.
    User().dayFirstGetGift = today - 5 - 12;  // thirteen were taken
    const std::int64_t gold = User().payMoney, cash = User().gameMoney;
    UnlockDailyBonus();
    const Handle<DailyBonusGui> dialog = DailyBonusGui::Instance();
    // Opens the dialog once more before the claim, which must not move the count on.
    dialog->Show();
    Wait(1);
    Tap("Claim");
    EXPECT_EQ(User().payMoney, gold + 60) << "day 14, however often it was opened";

    // Shows the dialog for tomorrow's date instead of moving the clock, which leads past day 14 to
    // the next page.
    dialog->ShowMe(DailyBonusManager::Instance().realDateTime.addDays(1));
    Wait(1);
    Tap("Claim");
    EXPECT_EQ(User().gameMoney, cash + 20'000) << "day 15";
}

// --- Names ------------------------------------------------------------------------------------------------

TEST_F(LobbyByTouch, theFirstNameIsFreeAndTheNextCostsGold) {
    // The last name has four letters but takes seven bytes in UTF-8, so letters outside ASCII have
    // to be accepted.
    for (const char* name : {"ab cd", "Ada_1", "Żółw"})
        EXPECT_TRUE(ChangeNameView::IsValidName(name)) << name;
    // In turn: empty, too short, two spaces, a hyphen, a reserved word inside another and in
    // capitals, a swear word, and 16 characters, which is too long.
    for (const char* name :
         {"", "abc", "a b c", "ab-cd", "xadminx", "ADMIN 7", "Bastard", "abcdefg hijklmno"})
        EXPECT_FALSE(ChangeNameView::IsValidName(name)) << name;
    // Enough for two changes at 500 each, so a second payment by the double touch would go through
    // and leave 200 instead of 700.
    User().payMoney = 1200;
    OpenAccount();
    Tap("Name");
    Type("Name", " Ada L ");
    Tap("Accept");
    // The spaces around the name are cut off, while the one inside stays.
    EXPECT_EQ(GUIManager::GetCurrentView().as<OptionController>()->txtUsername->text(), "Ada L");
    Tap("Name");
    Type("Name", "Grace");
    TapTwice("Pay");
    EXPECT_EQ(PlayerPrefs::GetString("playerName"), "Grace");
    EXPECT_EQ(StoredGold(), 700);
}

TEST_F(LobbyByTouch, theProfileIsEditedAndShownOnTheMap) {
    User().SetAvatarLink("Avatar_2");
    Tap("avatar");
    Tap("Edit");
    // There is nothing to save until something has been changed.
    EXPECT_FALSE(Find("Save")->interactable);
    Tap("Avatar_7");
    Type("Name", "A name of more than twenty letters");
    Tap("Save");
    EXPECT_EQ(User().AvatarLink(), "Avatar_7");
    Tap("Close");
    // The name is cut after 20 characters, and the twentieth is the space behind "than".
    EXPECT_EQ(Find("avatar")->object().componentBelow<Label>()->text(), "A name of more than ");

    Tap("avatar");
    Tap("Edit");
    Tap("Name");
    // Moves the caret to the front, so that a letter let in there would push out the last one or
    // lengthen the text.
    input().injectKey(Key::Home, true);
    input().inject({.kind = RawInput::Kind::Text, .text = "X"}, 1);
    Wait(0.1f);
    EXPECT_EQ(Find("Name").as<TextField>()->text(), "A name of more than ") << "it is full";
    // A name of spaces is refused on its own: the new avatar is still saved and the old name
    // stays.
    Type("Name", "   ");
    Tap("Avatar_3");
    Tap("Save");
    EXPECT_EQ(User().AvatarLink(), "Avatar_3");
    EXPECT_EQ(User().UserName(), "A name of more than ") << "nobody could see it";
}

// --- Without an opener ------------------------------------------------------------------------------------

TEST_F(LobbyByTouch, aLevelIsPaidOnceEvenWhenItsPopupClosesEarly) {
    const auto popup =
        world().copy(load<SceneObject>("Prefab/UI/Lobby/LevelUp"))->componentBelow<LevelUpView>();
    User().level = 2;
    GUIManager::UIState()->UpdateLevelData();
    const std::int64_t cash = User().gameMoney;
    popup->Show();
    // Closes the popup before any frame has run, then shows it again for the same level. The
    // level's money must arrive exactly once over both showings.
    popup->OnCloseClick();
    popup->Show();
    Wait(2);
    EXPECT_EQ(User().gameMoney, cash + Tables().configLevelUp()->GetConfigByLevel(2)->gameMoney);
}

TEST_F(LobbyByTouch, theMoneyPanelIsForDevelopersOnly) {
    const auto panel =
        world().copy(load<SceneObject>("Prefab/UI/Lobby/PlayerSetting"))->component<GuiPlayerSettingEvent>();
    const std::int64_t gold = User().payMoney, cash = User().gameMoney;
    panel->PayMoneyInputField->setText("900");
    // Not a number, so the cash has to stay as it is in both rounds, even for a developer.
    panel->GameMoneyInputField->setText("much");
    // The player without the right comes first, while the gold still has its starting value to
    // compare with.
    for (const bool isDeveloper : {false, true}) {
        Game().state.isUseCheat = isDeveloper;
        panel->BtnOKOnClick();
        EXPECT_EQ(User().payMoney, isDeveloper ? 900 : gold);
        EXPECT_EQ(User().gameMoney, cash);
    }
}

TEST_F(LobbyByTouch, theEventsPointTellsTheRankOfItsScore) {
    const Handle<SceneObject> point = world().copy(load<SceneObject>("UI/Screen_WorldMap/WorldMapIconItem"));
    // Adding the flow hides the point, so the test has to switch it on again itself.
    const Handle<EventRankFlow> flow = point->add<EventRankFlow>();
    EXPECT_FALSE(point->isActive());
    point->setActive(true);
    ConfigEventShortTimeFirstRecord event;
    event.EventName = "Fog";
    // The event began a day ago and ends in a day, so it is running now.
    event.EventStartTimeStamp = ServerConfigManager::Now().addDays(-1);
    event.EventEndTimeStamp = ServerConfigManager::Now().addDays(1);
    User().EST_battleCompleted.Add(9000);  // beyond every rival
    // With local data alone no rank can be told and dashes stand in its place; otherwise the score
    // puts the player first.
    for (const bool isLocal : {true, false}) {
        flow->ShowRank(event, isLocal, {1, 10});
        Wait(1);
        EXPECT_EQ(point->component<ControlPointMap2DCtrl>()->numR->text(), isLocal ? "#--" : "#1");
    }
}

TEST_F(LobbyByTouch, aStoredMarkStaysSeen) {
    using Place = NotifierManager::NotifierPlace;
    const auto tab = Shared<Place>::make();
    tab->_notifierPlace = NotifierManager::ENotifierPlace::GunTab;
    Place icon;
    // The icon has no marks of its own here; what it shows comes from the tab below it.
    icon._childPlace.add(tab);
    // The key joins the place and the id with bars. It must be stored before InitDataIfNotExist,
    // which then takes the mark as seen instead of making a new one.
    PlayerPrefs::SetString("noti|pref|GunTab|AK4710", "seen");
    EXPECT_TRUE(tab->InitDataIfNotExist("AK4710", ""));
    EXPECT_FALSE(icon.IfShowNoti());
    tab->UpdateData("AK4710", "");
    // After UpdateData the mark is new again. Part of an id is enough for IfShowNotiContain, while
    // IfShowNoti wants the whole id.
    EXPECT_TRUE(icon.IfShowNotiContain("AK47"));
    EXPECT_FALSE(icon.IfShowNoti("AK47"));
}

}  // namespace
