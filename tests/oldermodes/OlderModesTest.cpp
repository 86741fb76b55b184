/*
 * Tests the screens around older game modes: bot names, the endless mode, battle preparation,
 * raids, the mission panel, skin trials, map buttons and the daily quest box. Each test first sets
 * up the user, the game state or the tables, then opens a screen or places a single part, and
 * finally reads labels, visibility and game state. That order matters where a screen takes its
 * look from the state it finds on opening. Screen goes through the view manager and so has a way
 * back, while Put only places a prefab on a canvas of its own.
 */
#include "battle/bot/PlayerAutoPlay.h"
#include "battle/hud/raid/UsernameGenerator.h"
#include "battle/items/BattleItemManager.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "config/raidboss/ConfigRaidboss.h"
#include "config/rewards/ConfigEndlessReward.h"
#include "config/rewards/ConfigMysteryReward.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/system/AdFreeOffer.h"
#include "core/system/ChangeEvents.h"
#include "core/util/QUtil.h"
#include "data/economy/Purchases.h"
#include "engine/assets/Assets.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TextField.h"
#include "engine/web/Web.h"
#include "flow/battle/SkinTrialManager.h"
#include "flow/map/QRecommend.h"
#include "flow/older/endless/BoostEndless.h"
#include "flow/older/endless/EndlessRewardItemCtrl.h"
#include "flow/older/endless/EndlessView.h"
#include "flow/older/endless/EndlessViewActionEvent.h"
#include "flow/older/map/ControlMap2DNotice.h"
#include "flow/older/mission/ControlMission.h"
#include "flow/older/preparation/BattlePreparationView.h"
#include "flow/older/preparation/PlayerNameUICtrl.h"
#include "flow/older/raid/BossSelectionItemCtrl.h"
#include "flow/older/raid/ControlBotPlayerInfoNew.h"
#include "flow/older/raid/RaidbossSelectBossUI.h"
#include "flow/older/raid/RaidbossSelectionView.h"
#include "flow/older/raid/RaidbossStage.h"
#include "meta/inventory/GunStarItem.h"
#include "net/NetworkInfos.h"
#include "tests/bank/BankGame.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/downloads/DownloadSceneCtrl.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

namespace {

class OlderModes : public BankGame {
protected:
    template <class Kind>
    Handle<Kind> Screen(const char* shell) {
        GUIManager::ShowView(shell, With());
        Wait(0.5f);
        // The view is fetched as whatever is current after the wait, so the shell named here must
        // be the one on top by then and must match Kind.
        return GUIManager::GetCurrentView().as<Kind>();
    }
    template <class Kind>
    Handle<Kind> Put(const std::string& name) {
        const Handle<SceneObject> sheet = create("Sheet");
        sheet->add<Canvas>()->order = 900;
        return world().copy(load<SceneObject>("Prefab/UI/Older/Modes/" + name), sheet)->component<Kind>();
    }
};

TEST_F(OlderModes, botsAreNamedByTheServiceAndElseByTheTable) {
    // A service name is cut at its first dot and capitalised, so "anna.smith" becomes "Anna". Two
    // names for a request of three count as too few, and three more are added from the table. An
    // unreadable body or an error status leaves the table's three alone.
    const struct {
        int status;
        const char* body;
        List<std::string> names;
        int more;  ///< from the table
    } cases[] = {
        {200,
         R"({"data":[{"username":"anna.smith"},{"username":"bob"},{"username":"c.d.e"}]})",
         {"Anna", "Bob", "C"},
         0},
        {200, R"({"data":[{"username":"x"},{"username":"eve"}]})", {"X", "Eve"}, 3},
        {200, "no names today", {}, 3},
        {500, "", {}, 3},
    };
    NetworkInfos::Settings().nameService = "names.example";
    for (const auto& [status, body, names, more] : cases) {
        const LocalReply reply{status, body};
        web().setStandIn("names.example", [reply](const WebRequest& request) {
            EXPECT_EQ(request.address, "https://names.example/api/v1/users?_quantity=3");
            return reply;
        });
        // This name must be gone once new ones are generated, or the first GetName below would
        // return it.
        UsernameGenerator::AddUsername("left over");
        Game().start(UsernameGenerator::GenerateName());
        Wait(0.2f);
        for (const std::string& name : names) EXPECT_EQ(UsernameGenerator::GetName(), name);
        for (int i = 0; i < more; ++i) EXPECT_FALSE(UsernameGenerator::GetName().empty()) << body;
        // GetName takes each name out of the store, and an empty string says that none is left.
        // This also shows that no surplus names were added.
        EXPECT_EQ(UsernameGenerator::GetName(), "") << body;
    }
}

TEST_F(OlderModes, aReelLandsOnItsBoostAndOnlyAnAdCanPayForIt) {
    GUIManager::ShowView("Popup_BoostEndlessView", With());
    Wait(0.5f);
    BoostEndlessElement& reel = *world().first<BoostEndlessElement>();
    int clicks = 0;
    // Calls are counted here, so a click that must be ignored shows up as a wrong total at the
    // end.
    reel.OnClickItem = [&](BoostEndlessType boost, const auto&) {
        EXPECT_EQ(boost, BoostEndlessType::X2Cash);
        ++clicks;
    };
    reel.InitReward(BoostEndlessType::X2Cash);
    EXPECT_EQ(reel._spinBoosts.last()->model, BoostEndlessType::X2Cash);
    // Neighbours on the reel must differ. The loop stops short of the last entry, which is fixed
    // as the reward to land on.
    for (int i = 1; i < reel._spinBoosts.size() - 1; ++i)
        EXPECT_NE(reel._spinBoosts[i]->model, reel._spinBoosts[i - 1]->model);
    for (const bool hasAd : {false, true}) {
        reel.StartSpin(hasAd);
        // This click comes while the reel is still spinning and must not count. Of the four clicks
        // in both rounds, only the one after the stop with an ad ready gets through, hence a total
        // of 1.
        reel.OnBtnItem();
        Wait(1.2f);
        // The reel stops seven entries of 130 units down, at 910, whether or not there is an ad.
        EXPECT_NEAR(reel._rtfSpin->anchoredPosition().y, 130 * 7, 0.1f);
        EXPECT_EQ(reel._btnGet->interactable, hasAd);
        EXPECT_EQ(reel._txtButtonGet->text(), hasAd ? "GET" : QUtil::GetString(5254));
        reel.OnBtnItem();
    }
    EXPECT_EQ(clicks, 1);
}

TEST_F(OlderModes, aWavePaysItsMoneyOnceAndThenABox) {
    const auto row = Put<EndlessRewardItemCtrl>("EndlessReward");
    const auto shown = [&] {
        return std::string(row->endlessGoldObj->isActive() ? "gold " : "") +
               (row->endlessCashObj->isActive() ? "cash " : "") +
               (row->endlessBothdObj->isActive() ? "both " : "") +
               (row->endlessBoxObj->isActive() ? "box " : "");
    };
    // The row stands for wave 10. While the last paid wave is 9 it shows its money, with one
    // picture for gold and cash together. Once wave 10 is paid the box replaces them, although
    // both amounts are still set.
    for (const auto& [paid, gold, cash, expected] :
         {std::tuple{9, 50, 0, "gold "}, {9, 0, 70, "cash "}, {9, 50, 70, "both "}, {10, 50, 70, "box "}}) {
        row->UpdateReward({10, gold, cash}, paid, {});
        EXPECT_EQ(shown(), expected);
    }
    EXPECT_EQ(row->endlessWave->text(), "WAVE 10");
}

TEST_F(OlderModes, theEndlessScreenKeepsTheMissionTypeForABattleOnly) {
    // Leaving the screen puts the mission type back to Normal, unless the KeepMissionType event
    // came first. Both ways out are tried, and the sub map state is cleared in either case.
    for (const bool begins : {true, false}) {
        const auto screen = Screen<EndlessView>(EndlessView::kScreen);
        EXPECT_FALSE(screen->btnStart->object().isActive());
        EXPECT_TRUE(screen->unlockEndLess->isActive());
        EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_BATLE);
        Game().SetMissiontype(MissionType::Endless);
        if (begins)
            GameDirector::Events().HandleEvent(EndlessViewActionEvent(Query::Create("KeepMissionType")));
        GUIManager::BackHandle(ViewLayerType::Main);
        Wait(0.5f);
        EXPECT_EQ(Game().missiontype(), begins ? MissionType::Endless : MissionType::Normal);
        EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
    }
}

TEST_F(OlderModes, aBattleStartsOnceTheEquipmentIsThere) {
    constexpr int kUnknownDrone = 0;
    User().curArmor = 1;
    User().equippedDrone = kUnknownDrone;
    Game().state.curBattleIDSelect = 1;
    const auto screen = Screen<BattlePreparationView>(BattlePreparationView::kScreen);
    // The upgrade offer belongs to armour level 10 alone, so the levels on both sides of it are
    // tried too.
    for (const int level : {9, 10, 11}) {
        User().armor.set(1, {level, 1});
        screen->RefreshShow();
        EXPECT_EQ(screen->promoUpgrade->object().isActive(), level == 10);
    }
    // The equipped drone has no usable entry, so the button answers with a message and no battle
    // starts.
    Touch(screen->playBtn->object(), 0.1f);
    EXPECT_EQ(TakeMessage(), QUtil::GetString(8324));

    const int played = Game().features.trk_totalMainMissionPlayedCounter;
    User().equippedDrone = 1;
    // The check runs again after the drone is changed, and with drone 1 it finds everything ready.
    // The value -1 set afterwards must not hold the battle back either.
    BattlePreparationView::CheckDroneUI();
    EXPECT_TRUE(BattlePreparationView::IsDroneReady());
    User().equippedDrone = -1;
    // This is a reference and shows the counts after the click, while the number saved above is a
    // copy from before it.
    const auto& counters = Game().features;
    screen->OnPlayClick();
    EXPECT_TRUE(screen->goForward);
    EXPECT_EQ(Game().state.gameNextState, GameState::GAME_STATE_LOADING_SENCE);
    EXPECT_EQ(counters.trk_totalMainMissionPlayedCounter, played + 1);
    EXPECT_EQ(counters.playingBattleCounter, 1);
}

TEST_F(OlderModes, theBotPlaysFromThatScreen) {
    User().equippedDrone = -1;
    Game().state.curBattleIDSelect = 1;
    Screen<BattlePreparationView>(BattlePreparationView::kScreen);
    // Nothing is touched in this test. The flag and the call below must be enough for the bot to
    // start the battle from the open screen.
    PlayerAutoPlay::ofMainPlayer()->isAutoProcessMission = true;
    PlayerAutoPlay::CheckNewAction();
    Wait(2);
    // The current state is read here, not the next one, so the change of state must have been
    // carried out within the two seconds.
    EXPECT_EQ(Game().gameCurState(), GameState::GAME_STATE_LOADING_SENCE);
}

TEST_F(OlderModes, theAdOnThatScreenGivesABoost) {
    const auto boosts = [] {
        int sum = 0;
        // The test does not rely on which boost is given, so it adds up the kinds from 0 through
        // Penetrating. A kind numbered above that would be missed.
        for (int kind = 0; kind <= int(BoostType::Penetrating); ++kind)
            sum += BattleItemManager::GetBoostQuantity(BoostType(kind));
        return sum;
    };
    const int before = boosts();
    // The offer is registered before the screen opens. The test plays no ad itself, so the click
    // alone has to bring the boost.
    Game().adFree.SubscriptionAdsOffer_Register(7);
    Wait(0.5f);
    Screen<BattlePreparationView>(BattlePreparationView::kScreen)->OnBoostBonusClick();
    Wait(0.5f);
    EXPECT_EQ(boosts(), before + 1);
}

TEST_F(OlderModes, aRaidTakesANameAndTickets) {
    // The type is set before the screen opens, because a raid hides the play button and goes on
    // through the map button instead.
    Game().SetMissiontype(MissionType::RaidBoss);
    const auto screen = Screen<BattlePreparationView>(BattlePreparationView::kScreen);
    EXPECT_FALSE(screen->playBtn->object().isActive());
    Touch(screen->showMapBtn->object(), 0.1f);
    EXPECT_FALSE(screen->goForward) << "there are no tickets";
    // Names of 3 to 12 characters fit. The four samples have 2, 3, 12 and 13, one on each side of
    // both limits.
    for (const auto& [name, fits] :
         {std::pair{"Al", false}, {"Ida", true}, {"Twelve chars", true}, {"Thirteen long", false}}) {
        screen->playerNameUI->input->setText(name);
        EXPECT_EQ(screen->playerNameUI->CheckName(true), fits) << name;
        // A name that fits is stored at once, and a refused one leaves the earlier name in place.
        EXPECT_EQ(User().playerName == name, fits);
    }
}

TEST_F(OlderModes, aRaidBossIsChosenWithTheGunThatItTakes) {
    const auto& bosses = Tables().configRaidbossBoss()->records;
    // Boss 1 has to be available, or its notice would say that it is coming soon instead of
    // speaking of the gun.
    ASSERT_FALSE(bosses[1]->IsCommingSoon());
    // The user owns the gun for boss 0 and lacks the one for boss 1, so the buttons are there at
    // first and disappear when boss 1 is touched.
    User().Inventory().set(bosses[0]->requiredItemId, 1);
    User().Inventory().remove(bosses[1]->requiredItemId);
    auto screen = Screen<RaidbossSelectionView>(RaidbossSelectionView::kScreen);
    EXPECT_TRUE(screen->stage->modeInfoPanel->isActive()) << "the first time";
    screen->stage->HideModeInfoPanel();
    EXPECT_TRUE(screen->stage->btnPanel->isActive());
    Touch(screen->elements[1]->object(), 0.5f);
    EXPECT_FALSE(screen->stage->btnPanel->isActive());
    EXPECT_TRUE(screen->stage->noticeTxt->text().starts_with(QUtil::GetString(8059) + "\n"));
    // The choice is recorded even though the gun is missing. Only the buttons are held back.
    EXPECT_EQ(RaidBossController::Instance().selectedBossId, bosses[1]->bossId);
    Touch(screen->elements[2]->object(), 0.5f);
    EXPECT_EQ(screen->stage->noticeTxt->text(), "Coming soon");
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(0.5f);
    // The screen is opened a second time to see that the mode's explanation stays away once it has
    // been shown.
    screen = Screen<RaidbossSelectionView>(RaidbossSelectionView::kScreen);
    EXPECT_FALSE(screen->stage->modeInfoPanel->isActive());

    // Ten bosses are wider than this screen and give a step of about 0.19. Four on the same screen
    // give 0, so the result must not be divided by unchecked.
    EXPECT_NEAR(RaidbossSelectBossUI::BarStep(10, {1920, 1080}), 1 / 5.26f, 0.001f);
    EXPECT_EQ(RaidbossSelectBossUI::BarStep(4, {1920, 1080}), 0) << "all fit";
}

TEST_F(OlderModes, whoHasNoPicturesOfTheirGunsTakesThePlayers) {
    const auto lobby = Put<ControlBotPlayerInfoNew>("RaidLobby");
    lobby->Init();
    User().equippedDrone = -1;
    int starts = 0;
    lobby->OnReady.add([&] { ++starts; });
    for (int id = 0; id < lobby->elements.size(); ++id) lobby->AddPlayer(id, 0, false, false);
    const auto own = RaidbossPlayerInfo::Of(0), bot = RaidbossPlayerInfo::Of(2);
    // The level 77 serves as a mark: wherever it turns up later, it was copied from player 0.
    own->gundLv = 77;
    const auto setLoaded = [&](bool isDone) {
        for (int i = 0; i < lobby->elements.size(); ++i) {
            for (const auto& gun : {lobby->elements[i]->gun1, lobby->elements[i]->gun2}) {
                gun->HasDoneDownload = isDone;
                // Only player 2 lacks gun pictures. The places are not assumed to be in player
                // order, so the id is looked up for each place.
                gun->IsIconAvailable = lobby->elementIndexs[i] != 2;
            }
        }
    };
    lobby->start(lobby->ShowSync());
    // The flags are set back after each frame, so pictures that finish early cannot let the lobby
    // start before everyone has joined.
    for (int frame = 0; frame < 30; ++frame) {  // some are there at once
        session->frame();
        setLoaded(false);
    }
    Wait(16);
    EXPECT_EQ(lobby->numberOfJoinedPlayer, lobby->elements.size());
    EXPECT_EQ(starts, 0) << "pictures are still on their way";
    // All players are in by now, and the pictures are the last thing the start waits for.
    setLoaded(true);
    Wait(2.2f);
    EXPECT_EQ(starts, 1);
    // Only the bot without pictures takes over the player's guns. Bot 1 has its own and must keep
    // them.
    EXPECT_EQ(bot->gundLv, 77);
    EXPECT_NE(RaidbossPlayerInfo::Of(1)->gundLv, 77);
    lobby->Hide();
}

TEST_F(OlderModes, theMissionPanelRecommendsAGunAndEquipsIt) {
    constexpr int kRifle = 10, kPistol = 2, kShotgun = 7;
    const auto panel =
        world().copy(load<SceneObject>("Prefab/UI/Older/Modes/Mission"))->component<ControlMission>();
    panel->Init();
    // The key of the first mission is taken from the user's data, so the test does not depend on a
    // fixed place on the map.
    const int place = User().DicMission().entryAt(0).key;
    const auto battle = Game().GetConfigByID(User().DicMission().at(place).battleInfoID);
    // The mission's configuration is changed before the panel shows it, because the recommendation
    // is read from there.
    battle->suggestGun = kRifle;
    battle->suggestGunLevel = 5;
    User().GunLevel() = 3;
    panel->ShowMissionInfo(place);
    EXPECT_EQ(panel->lbGunRecom->text(), "CHECK IT");
    EXPECT_EQ(panel->addStarNum->text(), "5");
    EXPECT_TRUE(panel->arrStarA[0]->isActive());
    EXPECT_FALSE(panel->arrStarA[1]->isActive());

    // The label follows the state of the recommended gun: "CHECK IT" while it is not owned,
    // "EQUIP" once it is in the inventory, and "UPGRADE" when it is in hand.
    User().Inventory().set(kRifle, 3);
    User().Inventory().set(kShotgun, 3);
    User().EquipedItems().set(0, kPistol);
    User().EquipedItems().set(1, kShotgun);
    panel->RefreshBtnRecommend();
    EXPECT_EQ(panel->lbGunRecom->text(), "EQUIP");
    // With slots 0 and 1 taken, the click must not push out a gun. Once slot 1 is emptied, the
    // same click puts the rifle there.
    panel->OnBuyClick();
    EXPECT_EQ(User().EquipedItems().at(0), kPistol) << "both hands are full";
    User().EquipedItems().remove(1);
    panel->OnBuyClick();
    EXPECT_EQ(User().EquipedItems().at(1), kRifle);
    EXPECT_EQ(panel->lbGunRecom->text(), "UPGRADE");

    panel->btnStart->object().setActive(false);
    // The callback is called by hand in place of a finished download, after the start button was
    // hidden on purpose.
    panel->downloadCtrl->onReady();
    EXPECT_TRUE(panel->btnStart->object().isActive()) << "the files have arrived";

    panel->OnCloseClick();
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
    // The error has to be announced before the call that raises it. An unknown place is reported,
    // and the panel can still be hidden afterwards.
    errors.expect("idMark 9999 NOT FOUND");
    panel->ShowMissionInfo(9999);
    panel->HideMe();
}

TEST_F(OlderModes, theMissionPanelNamesABossAloneAndOthersOnce) {
    BattleConfig battle;
    int wasListed = 0;
    for (int id = 1; id <= 40; ++id) {
        const auto row = Game().GetConfigByID(id);
        const List<std::string> pictures = split(ControlMission::GetPicZBShow(*row), ';', EmptyPieces::Drop);
        // This count keeps the test from passing when every list is empty, since the loop below
        // would then check nothing.
        wasListed += pictures.size() > 0;
        // indexOf finds the first match, so a repeated picture gives a smaller index than its own:
        // in "a;b;a" the last "a" would give 0 and not 2.
        for (int i = 0; i < pictures.size(); ++i) EXPECT_EQ(pictures.indexOf(pictures[i]), i) << id;
    }
    EXPECT_GT(wasListed, 0);
    EXPECT_EQ(ControlMission::GetRovivuName("Desmodus"), "Bat zombie");
    // The bracketed colour codes are part of the returned text, so a label that shows it must
    // understand them.
    EXPECT_EQ(ControlMission::Difficulty(3), "[9F9F9F]Difficulty [FF7F00]HARD");
}

TEST_F(OlderModes, theWheelsLastPrizeMayBeTried) {
    SkinTrialManager& trials = SkinTrialManager::Instance();
    // The order of these three checks matters: the manager can become active only after the
    // question about the downloaded skin has been asked and answered with yes.
    EXPECT_FALSE(trials.CanBeActive());
    EXPECT_TRUE(trials.IsRequireSkinDownloaded());
    EXPECT_TRUE(trials.CanBeActive());
    const auto prize = Shared<ConfigMysteryRewardRecord>::make();
    prize->picName = "AK47";
    prize->subId = 1;
    // The table's list is replaced by this one record, which is therefore also its last. The
    // record is shared, so the type changed below is seen by the next Init.
    Tables().ConfigMystery()->dicRecords.set(0, {prize});
    const int gun = Game().purchases.GetGunID("AK47");
    trials.Init();
    EXPECT_EQ(SkinTrialManager::GetSkinTrialByGunId(gun), 0) << "it is no skin";
    prize->type = 10;
    trials.Init();
    // A second Init in a row must leave the same trial in place, here the prize's subId of 1.
    trials.Init();
    EXPECT_EQ(SkinTrialManager::GetSkinTrialByGunId(gun), 1);
}

TEST_F(OlderModes, theOlderMapsButtonsSayWhatIsNew) {
    // The promo is set before the buttons are copied, as the notices take their first text from
    // the user's state.
    User().SetCurPromo(0);
    const Handle<SceneObject> buttons =
        world().copy(load<SceneObject>("Prefab/UI/Older/Modes/MapButtons"), create("Sheet"));
    Wait(0.1f);
    const auto notice = [&](const char* button) {
        return buttons->find(button)
            ->componentBelow<ControlMap2DNotice>()
            ->object()
            .component<Label>()
            ->text();
    };
    EXPECT_EQ(notice("Store"), "!");
    EXPECT_FALSE(buttons->find("DoubleCash")->isActive()) << "there is nothing to try";
    constexpr int kNobodysGun = 9999;
    // Changing the value tells nobody. The notice follows only when the event below is raised, and
    // it does so even for a gun id that no weapon has.
    User().idGunSale = kNobodysGun;
    QSystem::instance()->changes.idGunSaleChange.raise();
    EXPECT_EQ(notice("Weapon"), "Sale");
    // The notices have to leave the event when they are destroyed, or the next raise would call
    // into objects that are gone.
    destroy(buttons);
    QSystem::instance()->changes.idGunSaleChange.raise();  // nobody is left to hear it
}

TEST_F(OlderModes, aRecommendedQuestLeadsToItsTab) {
    ClearTheMap();
    const auto box = QRecommend::Instance();
    box->ShowDailyRecommend({});
    EXPECT_FALSE(box->group->isActive());
    // The quest is copied, so the counters set below leave the user's own quest data as it was.
    const auto quest = Shared<DailyQuestData>::make(*User().dailyQuestData().first());
    quest->curCounter = 12;
    quest->counterObjective = 30;
    box->ShowDailyRecommend({quest});
    EXPECT_EQ(box->lbTitle->text(), "Daily quest:");
    EXPECT_TRUE(box->lbDes->text().ends_with("(12/30)")) << box->lbDes->text();
    Touch(box->group);
    EXPECT_TRUE(GUIManager::IsCurrentView("Screen_DailyQuestView"));
}

}  // namespace

}  // namespace QProject
