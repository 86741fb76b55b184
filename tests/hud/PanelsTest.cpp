/*
 * Checks the panels around the battle HUD, from techs, medals and perks to popups, result numbers,
 * pickers, the pause screen and the survey. Techs and medals are driven by events whose text
 * carries a name and its parameters, perks are handed to their view, and screens are opened
 * through the GUI manager or their own instance. Most panels move, fade or count over time, so a
 * check usually follows a measured wait. The test of screen shapes needs no battle and runs on a
 * bare session.
 */
#include <gtest/gtest.h>
#include <array>

#include "battle/hud/InGameHudActionEvent.h"
#include "battle/hud/TechHudActionEvent.h"
#include "battle/hud/feedback/MainUIEndMissionAnimation.h"
#include "battle/hud/feedback/ShotPopup.h"
#include "battle/hud/panels/HUDMedalCtrl.h"
#include "battle/hud/panels/HUDTechCtrl.h"
#include "battle/hud/panels/MedalHudActionEvent.h"
#include "battle/hud/panels/PerkIngameElement.h"
#include "battle/hud/panels/PerkIngameView.h"
#include "battle/hud/panels/TechEffectCtrl.h"
#include "battle/hud/popups/AutoDespawn.h"
#include "battle/hud/popups/AutoDestroy.h"
#include "battle/hud/popups/ShotPopupBonus.h"
#include "battle/hud/screens/BattleScreenControllers.h"
#include "battle/hud/screens/GuiMovingSettingEvent.h"
#include "battle/hud/screens/GuiSpawnRovivuEvent.h"
#include "battle/hud/screens/HijackDetail.h"
#include "battle/hud/screens/UIBattleCountdown.h"
#include "battle/items/GroupBattleItemUI.h"
#include "battle/player/InputManager.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunTypes.h"
#include "battle/weapons/TechEffectData.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/offers/ConfigPromotionPacks.h"
#include "config/rewards/RewardTypes.h"
#include "config/weapons/ConfigTech.h"
#include "core/GameDirector.h"
#include "core/definitions/GameState.h"
#include "core/system/SystemState.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/routine/Routine.h"
#include "engine/session/Session.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/cards/CardActivity.h"
#include "tests/hud/HudBattle.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/rating/GuiFeedBackSniper.h"
#include "ui/rating/QuestionSniper.h"
#include "ui/widgets/layout/ManualScale.h"

namespace QProject {

class HudPanels : public HudBattle {
protected:
    // Sends the event that puts a tech on the HUD. Its timer is four seconds, which the fill
    // amounts in the tests refer to.
    static void ShowTech(std::string_view type, int id, std::string_view value) {
        GameDirector::Events().HandleEvent(
            TechHudActionEvent(format("ActiveTechEffect?efftype={0}&techid={1}&techrare=3&techlevel=2&value={"
                                      "2}&timer=4&isshowtimer=True&ispersistant=False",
                                      type, id, value)));
    }
    // Widgets are placed from the middle of a screen 1080 units high, while touches are given in
    // pixels. On a screen 720 high the factor is 2/3, so a widget at x = 300 is touched 200 pixels
    // right of the middle.
    void Tap(const SceneObject& widget) {
        const Vector2 middle = input().screenSize() / 2;
        const Vector3 place = widget.position() * (input().screenSize().y / 1080);
        input().injectTouch(middle + Vector2{place.x, place.y});
        input().injectLift(0, 1);
        session.frames(3);
    }
    // The card is returned so that a test can end the perk by setting its remaining time to 0.
    Handle<CardActivity> Activate(CardStat stat) {
        const auto card = create("Card")->add<CardActivity>();
        card->MyCardStat = stat;
        card->CurTimeLive = 10;
        hud->perkView->OnPerkActivate(card);
        return card;
    }
};

TEST_F(HudPanels, aTechKeepsOneLineUntilItIsDisabled) {
    const Handle<HUDTechCtrl> techs = world().first<HUDTechCtrl>();
    ASSERT_TRUE(techs);
    // An id that the table lacks must leave no line behind.
    ShowTech("BOOST_DAMAGE_ON_HAT", 999, "no such tech");
    EXPECT_TRUE(techs->_techEffects.empty());
    ShowTech("NO_SUCH_TYPE", 1, "first");
    Wait(1);
    // The event text uses the equals sign between a name and its value, so inside a value two bars
    // stand for it and are turned back for display.
    ShowTech("BOOST_DAMAGE", 1, "<size||16>second</size>");
    // The unknown type and the known one must end in a single line, listed under the known type.
    ASSERT_EQ(techs->_techEffects.size(), 1);
    const Handle<TechEffectCtrl> line = techs->_techEffects.at(TechEffectType::BOOST_DAMAGE);
    EXPECT_EQ(line->_lbValue->text(), "<size=16>second</size>");
    Wait(2);
    // Two of the four seconds make a half; the second that passed before this event doesn't count.
    EXPECT_NEAR(line->_timer->fillAmount(), 0.5f, 0.01f);
    GameDirector::Events().HandleEvent(TechHudActionEvent::Disabled(TechEffectType::BOOST_DAMAGE));
    // The line needs a moment to leave, so it isn't expected to be gone right after the event.
    Wait(0.3f);
    EXPECT_FALSE(line->object().isActive());
}

TEST_F(HudPanels, someTechsWaitWhileTheGunReloads) {
    Tables().configTechType()->GetRecordById(1)->icon = "tech_1_1";
    ShowTech("BOOST_DAMAGE", 1, "text");
    const Handle<TechEffectCtrl> line = world().first<TechEffectCtrl>();
    for (int frame = 0; frame < 60; ++frame) {
        // Set again in every pass, directly before the line's own frame, so the gun can't have
        // changed it in the meantime.
        player->gun->handStatus = TwoHandStatus::Reloading;
        line->frame();
        session.frame();
    }
    player->gun->handStatus = TwoHandStatus::Idle;
    Wait(1);
    EXPECT_NEAR(line->_timer->fillAmount(), 0.25f, 0.01f);
}

TEST_F(HudPanels, medalsThatAddSomethingAreListed) {
    GameDirector::Events().HandleEvent(InGameHudActionEvent("ActiveMedalHUD"));
    session.frame();
    const Handle<HUDMedalCtrl> medals = world().first<HUDMedalCtrl>();
    ASSERT_TRUE(medals);
    EXPECT_TRUE(medals->_medalLites.empty());
    // The function gives the bonus for a medal's id. Just id 2 has one here, and the ids that give
    // 0 get no line.
    medals->ListMedals([](int id) { return id == 2 ? 15.0 : 0.0; });
    ASSERT_EQ(medals->_medalLites.size(), 1);
    EXPECT_EQ(medals->_medalLites[0]->find("Value")->component<Label>()->text(), "+15%");
    for (const char* buff : {"NO_BUFF", "HEALTH"})
        GameDirector::Events().HandleEvent(
            MedalHudActionEvent(format("ActiveMedalEffect?medalbuff={0}", buff)));
    Wait(0.8f);
    EXPECT_NEAR(medals->_medalLites[0]->find("Icon/line")->localPosition().x, 50, 0.01f);
}

TEST_F(HudPanels, perksMoveUpWhenOneEnds) {
    PerkIngameView& view = *hud->perkView;
    Activate(CardStat::FireRate);
    Activate(CardStat::HealHP);
    const auto again = Activate(CardStat::HealHP);
    Activate(CardStat::FireWall);
    Activate(CardStat::ExplosiveHead);
    // Five activations make three elements: FireRate gets none and the second HealHP shares the
    // place of the first. HealHP is thus at 0, FireWall at 1 and ExplosiveHead at 2.
    ASSERT_EQ(view.dicActivePerk.size(), 3);
    const Handle<PerkIngameElement> wall = view.dicActivePerk[1];
    EXPECT_EQ(wall->imgBG[0]->spriteName, "perk_yellow");
    Wait(1.1f);
    // Waited until the element has arrived, so the later move to the first anchor starts from a
    // known place.
    EXPECT_NEAR(wall->object().position().y, view.anchors[1]->position().y, 0.2f);
    // With HealHP over, its element goes away and the wall moves from the second anchor to the
    // first.
    again->CurTimeLive = 0;
    Wait(0.8f);
    EXPECT_EQ(view.dicActivePerk.size(), 2);
    EXPECT_NEAR(wall->object().position().y, view.anchors[0]->position().y, 0.2f);

    Activate(CardStat::IceBullet);  // the gun has none
    Wait(0.4f);
    EXPECT_EQ(view.dicActivePerk.size(), 2);
    hud->CheckChangeControl(false);
    Wait(0.5f);
    // Mirrored to the other side of the screen, the elements have a positive x.
    EXPECT_GT(wall->object().position().x, 0);
    // The end of the slow motion fades out the whole view, not the single elements.
    hud->endMissionAnim->isEndSlowMotion = true;
    Wait(0.3f);
    EXPECT_EQ(view.canvasGroup->alpha, 0);
}

TEST_F(HudPanels, popupsReturnToTheirPool) {
    const Handle<ShotPopup> popups = world().first<ShotPopup>();
    const Handle<SceneObject> fatal = popups->SpawnEffect(0, {}, {});
    const Handle<SceneObject> skull = popups->SpawnEffect(1, {}, {});
    // This popup gets its owner by hand, so that it can go back to the right pool.
    skull->component<AutoDespawn>()->Init(popups);
    Wait(0.4f);
    EXPECT_EQ(popups->behitPool->copiesOut().size(), 2);
    Wait(0.2f);  // with a picture and a text it fades twice as fast
    EXPECT_TRUE(popups->behitPool->copiesOut().empty());
    // The object still exists after its return, so its label has to be back at height 0 for the
    // next use.
    EXPECT_EQ(fatal->component<AutoDestroy>()->label->object().localPosition().y, 0);

    const auto bonus = Make<ShotPopupBonus>("Prefab/UI/Battle/ShotBonus");
    bonus->SetAmount(5, 1);
    Wait(0.9f);
    // Unlike the pooled popups this one is destroyed, at some point between 0.9 and 1.2 seconds,
    // which turns its handle false.
    EXPECT_TRUE(bonus);
    Wait(0.3f);
    EXPECT_FALSE(bonus);
}

TEST_F(HudPanels, theCountDownSaysAWordEachSecond) {
    const Handle<Label> label = Open<UIBattleCountdownController>()->raidbossCountdown->label;
    // Half a second in, each check falls in the middle of a word's second and stays clear of the
    // change.
    Wait(0.5f);
    for (const char* word : {"3", "2", "1", "FIGHT!"}) {
        EXPECT_EQ(label->text(), word);
        Wait(1);
    }
}

TEST_F(HudPanels, theFarmsNumbersCountUpInTurn) {
    const auto detail = Make<HijackDetail>("Prefab/UI/Battle/HijackDetail");
    // The farm's figures are shown in short form: 45e6 becomes 45,000K and 125 seconds become
    // 2:05. The last two arguments appear in reverse order, as 40/50.
    detail->ShowDetail(120, 45e6, 125, 50, 40);
    Wait(0.6f);
    EXPECT_EQ(detail->_lbDamage->text(), "120");
    // The first number is complete while the time is still blank, which shows that they count one
    // after the other.
    EXPECT_EQ(detail->_lbTime->text(), "");
    Wait(0.8f);
    EXPECT_EQ(detail->_lbHighestDamage->text(), "45,000K");
    EXPECT_EQ(detail->_lbTime->text(), "2:05");
    EXPECT_EQ(detail->_lbAcc->text(), "40/50");
}

TEST_F(HudPanels, pickersKeepOneChoice) {
    const Handle<GuiMovingSettingEvent> smoothing = Open<GuiMovingSettingController>()->guiEvent;
    // The second tap has to take the choice away from the first toggle, as the check below asks.
    for (const auto& toggle : {smoothing->cbType1, smoothing->cbType3}) Tap(toggle->object());
    EXPECT_FALSE(smoothing->cbType1->isOn());
    // The choice reaches the input manager through this button.
    smoothing->OnClick("BtnOK");
    EXPECT_EQ(world().first<InputManager>()->smoothType, SmoothType::SMOOTH_TYPE_3);

    const Handle<GuiSpawnRovivuEvent> quality = Open<GuiSpawnRovivuController>()->guiEvent;
    EXPECT_TRUE(quality->cbHighPoly->isOn());
    // A second tap on the chosen toggle must not switch it off, or no quality would be chosen.
    for (int i = 0; i < 2; ++i) Tap(quality->cbLowPoly->object());
    EXPECT_TRUE(quality->cbLowPoly->isOn());
    EXPECT_FALSE(quality->cbHighPoly->isOn());
    quality->OnClick("BtnOK");
    EXPECT_EQ(system->state.rovivuQuality, RovivuQuality::Low);
}

TEST_F(HudPanels, noPauseDuringTheTutorial) {
    // The flag is shared by the whole game, so it is put back to false before the screen is shown
    // again.
    QV2TutorialController::IsRunning() = true;
    const Handle<PauseGameUIController> pause = Open<PauseGameUIController>();
    Wait(0.5f);
    // The controller has been shown, but with the tutorial running it must bring up no pause
    // screen.
    EXPECT_FALSE(pause->pauseGameUI());
    QV2TutorialController::IsRunning() = false;
    GuiManager::Show(pause);
    Wait(0.5f);
    EXPECT_TRUE(pause->pauseGameUI());
    GuiManager::Hide(pause);
    // Closing takes time as well, so the screen is looked for only after a second.
    Wait(1);
    EXPECT_FALSE(pause->pauseGameUI());
}

TEST_F(HudPanels, theSurveyTakesItsAnswersAndCloses) {
    const Handle<GuiFeedBackSniper> survey = GuiFeedBackSniper::instance();
    survey->Open();
    session.frame();
    survey->question[2]->OnBtnUncheckClick("4");
    survey->OnBtnSubmit();
    // The answer 4 stands at the index of its question, and questions without an answer count as
    // 0.
    EXPECT_EQ(survey->dataScore, List<int>({0, 0, 4, 0}));
    EXPECT_FALSE(survey->_BaseDialog->isActive());
}

TEST_F(HudPanels, aBoostSharesItsSlotWithItsFreeTime) {
    GroupBattleItemUI::Rows rows;
    // The first two rows belong to the same boost, one as a number and one as free minutes, and
    // share slot 0. The free time for the explosive boost has no number beside it, so it takes the
    // quantity text of slot 1. The combo has labels of its own, which leaves slot 2 hidden.
    for (const auto& [type, amount] : {std::pair(ItemType::BOOST_TOXIC, 3),
                                       {ItemType::TBOOST_TOXIC, 30},
                                       {ItemType::TBOOST_EXPLOSIVE, 15},
                                       {ItemType::BOOST_COMBO, 2}}) {
        auto& row = *rows.add(Shared<ConfigPromotionPacksItemsRecord>::make());
        row.itemType = type;
        row.amount = amount;
        row.gunPic = "Boost_Toxic";
    }
    const auto pack = Make<GroupBattleItemUI>("Prefab/UI/PackItems");
    pack->Init(rows);
    EXPECT_EQ(pack->single_quantity[0]->text(), "x3");
    EXPECT_EQ(pack->single_time[0]->text(), "+30 min free");
    EXPECT_EQ(pack->single_quantity[1]->text(), "15m");
    EXPECT_FALSE(pack->single_items[2]->isActive());
    EXPECT_EQ(pack->combo_quantity->text(), "x2 each");
    EXPECT_EQ(pack->combo_time->text(), "");
}

TEST(ScreenShape, isToldByItsSize) {
    // There is no fixture here, so the test holds its own session for the object it creates.
    Session session;
    const Handle<ManualScale> shape = create("Shape")->add<ManualScale>();
    // The ratios of width to height are 1.33, 1.6, 1.59, 1.78 and 2.17. The third lies just below
    // 8 to 5 and must count as neither narrow nor wide, so the limits between the shapes are
    // tight.
    const struct {
        Vector2 size;
        std::array<bool, 3> narrowWideNotched;
    } cases[] = {{{2048, 1536}, {true, false, false}},
                 {{2560, 1600}, {false, true, false}},
                 {{1590, 1000}, {}},
                 {{1920, 1080}, {}},
                 {{2436, 1125}, {false, false, true}}};
    for (const auto& one : cases) {
        shape->Measure(one.size);
        // The outer parentheses are needed because the macro would take the commas inside the
        // braces for its own.
        EXPECT_EQ((std::array{shape->isScale, shape->is8x5, shape->isIphoneX}), one.narrowWideNotched)
            << one.size.x;
    }
}

}  // namespace QProject
