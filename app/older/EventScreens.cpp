/*
 * Lists the older event screens and map widgets and supplies the data that a running event would
 * have given them. Data reaches a screen in two ways: a function that returns Parameters is handed
 * to olderScreen(), while one that takes the screen is joined to it by filled() and writes
 * straight into its parts. The widgets have no screen of their own and are put on a sheet. Several
 * functions also write to the server's offers, the user's data or the choice of the challenge;
 * these are shared and stay changed afterwards. End dates are reckoned from the present time, so
 * the events count as still running.
 */
#include "app/older/OlderScreens.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigChallengeMode.h"
#include "config/quests/ConfigAchievement.h"
#include "config/rewards/ConfigEndlessReward.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/GUNID.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/drawing/Sprite.h"
#include "engine/pool/Pool.h"
#include "engine/time/Clock.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/offers/segments/SpecialPopupRules.h"
#include "meta/older/events/boss/BossChallengeEventV2.h"
#include "meta/older/events/boss/BossChallengeRewardItem.h"
#include "meta/older/events/campaign/OfferCampaignEvent.h"
#include "meta/older/events/challenge/GuiChallengeEvent.h"
#include "meta/older/events/challenge/GuiChallengePopupEvent.h"
#include "meta/older/events/challenge/GuiChallengeSkinItem.h"
#include "meta/older/events/exchange/EventController.h"
#include "meta/older/events/exchange/EventIconOnMapCtrl.h"
#include "meta/older/events/map/LegacyCollectionEventButtonCtrl.h"
#include "meta/older/events/map/OfferCampaignEventButtonCtrl.h"
#include "meta/older/events/popups/BattlePassOffers.h"
#include "meta/older/events/popups/EventNotiPopup.h"
#include "meta/older/events/popups/NewFeaturePopup.h"
#include "meta/older/events/popups/TrialEventSurvey.h"
#include "meta/older/events/rewards/AchievementItem.h"
#include "meta/older/events/rewards/GuiAchievementEvent.h"
#include "meta/older/events/rewards/SponsorTVGui.h"
#include "meta/older/events/rewards/WaveBonusDialog.h"
#include "meta/older/events/social/GuiFBEvent.h"
#include "meta/older/events/social/SocialInteractiveController.h"
#include "net/NetworkInfos.h"

namespace QProject {

namespace {

// --- Their data -------------------------------------------------------------------------------------------

void fillBossPlaces(BossChallengeEventV2& panel) {
    constexpr const char* kGuns[] = {"AK47", "P90", "MP5", "M249", "XM1014", "Minigun"};
    // Rows left in the grid would otherwise stand above the new ones.
    panel.rankGrid->destroyChildren();
    int place = 0;
    for (const char* name : kGuns) {
        const int gun = GuiChallengeEvent::GetGunID(name);
        const auto row =
            world().copy(panel.RankTemplate, panel.rankGrid)->component<BossChallengeRewardItem>();
        // Counts place up for the whole row, so the lines below must stay after it. The third gun,
        // MP5, becomes "Boss 3" with 15 tokens and 30 pieces.
        row->lbRankName->setText("Boss " + std::to_string(++place));
        row->lbItemRequired->setText(std::to_string(place * 5) + " tokens");
        row->UpdateRewardSkin(row->rewards[0], gun, 2);
        row->UpdateRewardGunPiece(row->rewards[1], gun, 10 * place);
        row->rewards[2]->setActive(false);
        // place starts at 1 here, so the first two rows are shown as claimed.
        row->claimed->setActive(place < 3);
    }
    panel.initRankReward = true;
    OlderServerOffers& offers = ServerConfigManager::Offers();
    offers.isBossChallengeEventValid = true;
    offers.bossChallengeEvent.end = ServerConfigManager::Now().addDays(5);
}

void fillAchievements(GuiAchievementEvent& screen) {
    constexpr int kSkulls = 24;
    const struct {
        const char *name, *about;
        int done, of, gold;
    } rows[] = {{"Undertaker", "Kill 500 zombies", 500, 500, 5},
                {"Head hunter", "Hit 200 heads", 130, 200, 5},
                {"Collector", "Own 5 guns", 5, 5, 10},
                {"Survivor", "Win 50 battles", 21, 50, 10},
                {"Boss of bosses", "Beat 10 bosses", 4, 10, 20},
                {"Untouched", "Win 10 battles unhurt", 2, 10, 20},
                {"Spender", "Upgrade a gun 30 times", 12, 30, 10},
                {"Friend", "Invite a friend", 0, 1, 10}};
    for (const auto& achievement : rows) {
        const auto row = screen.poolAchi->take("Prefab/UI/Older/Events/Achievement", screen.gridContainer)
                             ->component<AchievementItem>();
        // Equality is enough as long as no row of the table has done above of. Undertaker (500 of
        // 500) and Collector (5 of 5) are complete.
        const bool isDone = achievement.done == achievement.of;
        row->lbName->setText(achievement.name);
        row->lbDesc->setText(achievement.about);
        // Both groups are set each time, because a row from the pool may still look as its last
        // use left it.
        row->groupCompleted->setActive(isDone);
        row->groupProcess->setActive(!isDone);
        row->lbRewardCompleted->setText("+" + std::to_string(achievement.gold));
        row->lbRewardProcess->setText(std::to_string(achievement.done) + "/" +
                                      std::to_string(achievement.of));
        // Divided as floats: 130 of 200 gives 0.65, where whole numbers would give 0 for all that
        // isn't complete. of must not be 0.
        row->progress->setValue(float(achievement.done) / float(achievement.of));
        row->onReceivedAchievement.add(&screen, &GuiAchievementEvent::OnReceivedAchievement);
    }
    screen.RefreshMedal(kSkulls);
}

List<Shared<WeaponSkinRecord>> challengeSkins() {
    List<Shared<WeaponSkinRecord>> skins;
    for (const char* gun : {"AK47", "P90", "MP5", "M249"})
        skins.add(Tables().configItemSkin()->GetSkinRecord(gun, 2));
    // A gun without such a skin gives an empty entry. These are dropped, so the list can be
    // shorter than four and callers must not count on its length.
    skins.removeWhere([](const auto& skin) { return !skin; });
    return skins;
}

/// One battle for the first of the skins.
void prepareChallenge(GuiChallengeEvent& screen) {
    // Groundwork for both challenge screens, which switch on their own page afterwards.
    screen.Screen_UnlockInfo->setActive(false);
    // Cleared first, so that nothing chosen on an earlier screen is left when the skins are put
    // in.
    GuiChallengeEvent::choice() = {};
    GuiChallengeEvent::choice().SkinRecordList = challengeSkins();
    ConfigChallengeModeRecord challenge;
    challenge.battleid = 1;
    challenge.gunid = 22;  // which the player lacks
    screen.challenge = Shared<ConfigChallengeModeRecord>::make(challenge);
}

void fillChallengeSkins(GuiChallengeEvent& screen) {
    // Has to come first, because the loop below reads the skins that it stores.
    prepareChallenge(screen);
    screen.Screen_SelectSkin->setActive(true);
    screen.SkinItemList->destroyChildren();
    int place = 0;
    for (const auto& skin : GuiChallengeEvent::choice().SkinRecordList) {
        const auto cell =
            putOlder("Events/ChallengeSkin", screen.SkinItemList)->component<GuiChallengeSkinItem>();
        // place starts at 0 here: the first cell alone gets true for the fourth value, and the
        // first three get it for the last. With all four skins found, the last cell thus differs
        // from the others.
        cell->SetData(place, skin, 1, place == 0, place < 3);
        ++place;
    }
    // Follows the loop, since the cell it selects must exist.
    screen.SetIndex(0);
}

void fillChallengeDifficulty(GuiChallengeEvent& screen) {
    prepareChallenge(screen);
    screen.Screen_SelectDifficulty->setActive(true);
    screen.RefreshDiffScreen();
    screen.SetDifficulty();
    // The stars and the text come after the screen's own refresh, which could otherwise write over
    // them.
    screen.ShowStars(3);
    screen.PieceReward->setText("5 x");
}

Parameters wonPieces() {
    // The popup gets its skin and its count of pieces through shared state, so the parameters are
    // empty. At least one of the challenge skins must exist, as the first is taken unchecked.
    QSystem::instance()->features.currentSkinRecord = challengeSkins().first();
    GuiChallengePopupEvent::gunpiece() = 2;
    return With();
}

Parameters eventSignal() {
    SpecialPopupSignal signal;
    signal.popupImageAtlas = load<SpriteAtlas>("UAtlas/OlderNotice");
    signal.popupActionCmd = SPECIAL_POPUP_ACTION_CMD::GOTO_SPECIAL_LINK;
    signal.popupActionLink = "notes://not-a-page";  // is not opened
    signal.beginSpecialPopupTimer = clock().now();
    // In milliseconds, so one hour from the start set above.
    signal.specialPopupRemainTimeInMilliseconds = 3'600'000;
    // The braces matter: with round brackets this line would declare a function. The rules start
    // from empty Json, so what the popup needs is set by hand below.
    SpecialPopupRules rules{Json()};
    constexpr int kTextTrial = 100535, kTextAbout = 100532, kTextGo = 102499;
    rules.titleStringID = kTextTrial;
    rules.desStringID = kTextAbout;
    rules.buttonStringID = kTextGo;
    constexpr int kAsOftenAsAsked = 1000;
    // High enough that opening the screen again and again on one day doesn't use it up.
    rules.maxTimeDisplayPerDay = kAsOftenAsAsked;
    signal.popupImageRules = Shared<SpecialPopupRules>::make(rules);
    return With(Shared<SpecialPopupSignal>::make(signal));
}

Parameters eventToTrade() {
    EventData event;
    event.currentIdEventItem = "token";
    // Tokens stop dropping after 40 hours, but can be traded for 96, so the event is in its first
    // stage.
    event.endDateItemDropping = ServerConfigManager::Now().addHours(40);
    event.endDateExchangingItem = ServerConfigManager::Now().addDays(4);
    const struct {
        int needed;
        eEventReward reward;
        int amount;
    } offers[] = {{5, eEventReward::PayMoney, 3},
                  {10, eEventReward::PayMoney, 8},
                  {20, eEventReward::PayMoney, 20},
                  {30, eEventReward::PayMoney, 35},
                  {60, eEventReward::PayMoney, 80}};
    for (const auto& offer : offers) {
        // Read before the row is added, so the size is still the row's index: the rows end in
        // tokenA to tokenE.
        const char letter = char('A' + event.requireList.size());
        event.requireList.add({"token", std::to_string(offer.needed), std::to_string(int(offer.reward)),
                               std::to_string(offer.amount), std::string("token") + letter});
    }
    // 24 tokens pay for the offers at 5, 10 and 20 but not for those at 30 and 60, so both kinds
    // of row are seen. The key must be the same "token" as in the event and its rows.
    User().eventItems.set("token", 24);
    return With(Shared<EventData>::make(event));
}

// Also called by showMapButtons() for the date alone; the empty parameters are dropped there.
Parameters campaignRuns() {
    ServerConfigManager::Offers().offerCampaign.end = ServerConfigManager::Now().addDays(4);
    return With();
}

// The links go into the network settings, not into the parameters, which stay empty.
Parameters socialPages() {
    NetworkInfos::Settings().socialPage = "https://page.example";
    NetworkInfos::Settings().chatPage = "https://chat.example";
    return With();
}

// --- What stands on other screens -------------------------------------------------------------------------

void showMapButtons(const Handle<SceneObject>& sheet) {
    using State = EventBundleButton::EventState;
    // The campaign's and the legacy button come twice, to show them before and after their
    // download.
    const struct {
        const char* name;
        State state;
    } buttons[] = {{"CampaignButton", State::NeedDownload},
                   {"CampaignButton", State::Ready},
                   {"CampaignSign", State::Ready},
                   {"LegacyButton", State::NeedDownload},
                   {"LegacyButton", State::Ready}};
    // Both end dates are set before the buttons are made, so that a button finds its event running
    // from the start.
    campaignRuns();
    ServerConfigManager::Offers().legacyCollectionEvent.end = ServerConfigManager::Now().addDays(2);
    // Five buttons stand 300 apart, at -600, -300, 0, 300 and 600, so the row is centred. A sixth
    // would need a new start.
    float x = -600;
    for (const auto& [name, state] : buttons) {
        const auto made = putOlder(std::string("Events/") + name, sheet);
        made->box()->setAnchoredPosition({x, 200});
        made->setLocalScale(Vector3::one() * 1.4f);
        x += 300;
        const auto button = made->component<EventBundleButton>();
        // Set before the state is given, so that the button may show itself when the call comes.
        button->allowActive = true;
        state == State::Ready ? button->EventReady() : button->NeedDownloadEvent();
    }
    const auto sign = putOlder("Events/EventSign", sheet)->component<EventIconOnMapCtrl>();
    // The sign needs an event of its own before the date can be written to it.
    sign->eventData = Shared<EventData>::make();
    sign->eventData->endDateExchangingItem = ServerConfigManager::Now().addHours(30);
}

void showWaveBonus(const Handle<SceneObject>& sheet) {
    const auto copy = [&] { return putOlder("Events/WaveBonus", sheet)->component<WaveBonusDialog>(); };
    // Two dialogs on one sheet: the first with a bonus at height 200, the later one without at
    // -260, so that they don't lie on each other.
    const auto first = copy(), later = copy();
    first->ShowWaveBonus(1, true, 5, 2000);
    first->object().setLocalPosition({0, 200, 0});
    later->ShowWaveBonus(2, false, 0, 0);
    later->object().setLocalPosition({0, -260, 0});
    // Comes after ShowWaveBonus(), so that the reward drawn here is what stays on the dialog.
    later->RandomReward(Tables().configEndlessRewardRandom()->GetRewardRandomByGunId(GUNID::AK47));
}

}  // namespace

OlderScreenList olderEventScreens() {
    using Challenge = GuiChallengeEventController;
    // The functions are passed on, not called, so their dates count from the time they run and not
    // from the making of this list. The three challenge entries share one controller and are told
    // apart by their names.
    return {
        filled(olderScreen<BossChallengeController>("BossChallenge"), fillBossPlaces),
        filled(olderScreen<GuiAchievementEventController>("OlderAchievements"), fillAchievements),
        olderScreen<SponsorTVController>("SponsorTV"),
        olderScreen<Challenge>("ChallengeNotice"),
        filled(olderScreen<Challenge>("ChallengeSkins"), fillChallengeSkins),
        filled(olderScreen<Challenge>("ChallengeDifficulty"), fillChallengeDifficulty),
        olderScreen<GuiChallengePopupEventController>("ChallengePieces", wonPieces),
        olderScreen<NewFeaturePopupController>("NewFeature", [] { return With(NewFeature::Endless); }),
        olderScreen<EventNotyPopupController>("EventNotice", eventSignal),
        olderScreen<TrialEventSurveyController>("EventSurvey"),
        olderScreen<BattlePassUpgradeController>("PassUpgrade"),
        olderScreen<BattlePassX2TokenController>("PassTokens"),
        olderScreen<BattlePassPopupSuccessController>("PassBought"),
        olderScreen<UpgradeBattlePassPopupController>(
            "PassMessage", [] { return With(std::string("The pass opens all rewards on your way.")); }),
        olderScreen<EventExchangeController>("EventExchange", eventToTrade),
        olderScreen<OfferCampaignController>("OfferCampaign", campaignRuns),
        olderScreen<SocialLinksController>("SocialLinks", socialPages),
        olderScreen<GuiFBEventController>("InviteFriends"),
    };
}

// Kept apart from the screens because these have no controller: their functions get an empty sheet
// and place the parts on it themselves.
OlderScreenList olderEventWidgets() {
    return {olderWidget("OlderEventButtons", showMapButtons), olderWidget("WaveBonus", showWaveBonus)};
}

}  // namespace QProject
