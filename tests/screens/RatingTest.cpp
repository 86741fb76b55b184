/*
 * Follows the question for a rating from the moment it may appear to the stars, the opinion or the
 * review that end it. One number in RatingController counts how often the player put it off and
 * decides how many wins are needed; tests set it through Begin, then let frames pass. Popup looks
 * on the topmost layer, so closing is seen as an empty handle. The last test covers the row of a
 * survey by itself.
 */
#include <gtest/gtest.h>

#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/device/Device.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "net/NetworkInfos.h"
#include "tests/screens/GameScreens.h"
#include "tutorial/QV2TutorialController.h"
#include "ui/navigation/BaseView.h"
#include "ui/rating/PopupRating.h"
#include "ui/rating/QuestionSniper.h"
#include "ui/rating/RatingController.h"

namespace {

using namespace QProject;

/// A player on the world map who has put the question off so many times.
class Rating : public GameScreens {
protected:
    Rating() {
        // The number is static and does not belong to a controller, so it has to be reset for each
        // test.
        RatingController::SetRating(0);
        game->state.curSceneID = SceneID::Map;
        game->state.gameState = game->state.gameNextState = GameState::GAME_STATE_MAP;
    }

    Handle<RatingController> Begin(int putOff) {
        RatingController::SetRating(putOff);
        // Removes a controller that is already there, so that only the new one counts wins and
        // asks.
        if (const auto present = world().first<RatingController>()) destroy(present->object());
        const Handle<RatingController> controller = create("Rating")->add<RatingController>();
        controller->TimeplaySec = 1;
        return controller;
    }

    static Handle<PopupRating> Popup() {
        const auto view = Wrenkit::UI::ViewManager::GetInstance()->GetCurrentView(ViewLayerType::Topmost);
        const Handle<BaseView> root = view.as<BaseView>();
        // The popup is not the view itself but hangs below it as its QView. Empty if no view is
        // open or it holds something else.
        return root ? root->QView().as<PopupRating>() : nullptr;
    }
    bool IsAsked(int frames) {
        session.frames(frames);
        return bool(Popup());
    }
    void Tap(std::string_view name) {
        // A failed assertion only leaves this method, and the test goes on. A popup must be open,
        // as its object is searched.
        ASSERT_TRUE(canvases().tap(Popup()->object().findDeep(name))) << name;
        session.frames(4);
    }
};

TEST_F(Rating, isAskedAfterEnoughBattlesAndTime) {
    const Handle<RatingController> controller = Begin(0);
    // A player who never put it off needs 7 wins, so 6 do not bring the question.
    controller->CounterWinMission = 6;
    EXPECT_FALSE(IsAsked(100));
    // Enough wins, but a running tutorial holds the question back.
    QV2TutorialController::IsRunning() = true;
    controller->CounterWinMission = 7;
    EXPECT_FALSE(IsAsked(100));
    QV2TutorialController::IsRunning() = false;
    // Half a second is 30 frames: 20 are too few, and 30 more are enough.
    EXPECT_FALSE(IsAsked(20));  // it waits half a second
    EXPECT_TRUE(IsAsked(30));
}

TEST_F(Rating, comesBackSoonerUntilItWasPutOffThreeTimes) {
    // After two refusals 3 wins suffice, where a new player needs 7. The tap on Later makes it the
    // third.
    Begin(2)->CounterWinMission = 3;
    EXPECT_TRUE(IsAsked(50));
    Tap("BtnLater");
    session.frames(30);
    EXPECT_FALSE(Popup());
    EXPECT_EQ(RatingController::Rating(), 3);
}

TEST_F(Rating, isNeverAskedAgainAfterwards) {
    // From three on, no number of wins brings the question back, not even 50.
    Begin(3)->CounterWinMission = 50;
    EXPECT_FALSE(IsAsked(100));
    RatingController::Instance()->ShowRatingPopup();  // but for developers
    EXPECT_TRUE(IsAsked(50));
}

TEST_F(Rating, takesStarsThenAnOpinion) {
    GUIManager::ShowView("Popup_RatingView");
    session.frames(30);
    const Handle<PopupRating> popup = Popup();
    ASSERT_TRUE(popup);
    Tap("BtnRate");
    EXPECT_TRUE(popup->GORate->isActive());  // nothing was chosen yet
    Tap("Star4");
    // The stars count from zero, so the fourth is at 3 and the one at 4 must stay dark.
    EXPECT_TRUE(popup->Stars[3]->isActive());
    EXPECT_FALSE(popup->Stars[4]->isActive());
    Tap("BtnRate");
    EXPECT_TRUE(popup->GOFeedback->isActive());
    // Four stars ask for an opinion and set the number to 3 at once, so the question will not
    // return even if the player leaves here.
    EXPECT_EQ(RatingController::Rating(), 3);
    popup->OnBtnFeedbackOKClick();
    EXPECT_TRUE(popup->GOThanks->isActive());
    popup->OnBtnCloseClick();
    // Closing adds one, from 3 to 4; a second count would make it 5.
    popup->OnBtnCloseClick();  // a double tap counts once
    session.frames(30);
    EXPECT_EQ(RatingController::Rating(), 4);
    EXPECT_FALSE(Popup());
}

TEST_F(Rating, fiveStarsLeadToAReviewHereOrInTheStore) {
    NetworkInfos::Settings().storePage = "https://store.example/quorvel";
    GUIManager::ShowView("Popup_RatingView");
    session.frames(30);
    const Handle<PopupRating> popup = Popup();
    // The pages add up over the loop, since the device's list is never emptied: a review in the
    // game opens none, a failed one the first, an unavailable one the second.
    for (const auto& [form, pages] : {std::pair{ServiceOutcome::Success, 0},
                                      {ServiceOutcome::Failed, 1},
                                      {ServiceOutcome::Unavailable, 2}}) {
        ReviewManager::StandIn() = form;
        // Hides the thanks of the round before, which would otherwise pass the check below without
        // a new review.
        popup->GOThanks->setActive(false);
        popup->OnStarClick(5);
        popup->OnBtnRateClick();
        // The button is locked while the review is under way, so a second tap cannot start
        // another.
        EXPECT_FALSE(popup->BtnRate->interactable);
        session.frames(20);
        EXPECT_TRUE(popup->GOThanks->isActive());
        EXPECT_EQ(device().opened().size(), pages);
    }
}

TEST(SurveyQuestion, takesAScore) {
    Session session;
    const Handle<SceneObject> row = world().copy(load<SceneObject>("UI/Common/QuestionSniper"));
    const Handle<QuestionSniper> question = row->component<QuestionSniper>();
    // One letter per mark, x for lit, so that a whole row can be compared at once.
    const auto marks = [&] {
        std::string shown;
        for (const auto& mark : question->btnUncheck) shown += mark->isEnabled() ? 'x' : '-';
        return shown;
    };
    // The button's name is its score: "4" lights the first four of five marks.
    question->OnBtnUncheckClick("4");
    EXPECT_EQ(question->score, 4);
    EXPECT_EQ(marks(), "xxxx-");
    question->OnBtnUncheckClick("2");
    EXPECT_EQ(marks(), "xx---");
    // A name that is no number gives 0 and also clears the two marks lit before.
    question->OnBtnUncheckClick("six");
    EXPECT_EQ(question->score, 0);
    EXPECT_EQ(marks(), "-----");
}

}  // namespace
