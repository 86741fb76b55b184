/*
 * Covers steps around the start of the game: choosing a language by button or by country, resuming
 * the tutorial, taking over work from other threads, and fitting the window. Choices are written
 * to the user's data, which the tests set beforehand and read afterwards. The tutorial, the mark
 * beside a button and the queued work need frames to finish, so what holds right after a call
 * differs from what holds some frames later.
 */
#include <thread>

#include "core/LazyThread.h"
#include "core/definitions/CountryUseLanguages.h"
#include "core/device/FullScreen.h"
#include "core/system/OlderLanguageChoice.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Pictures.h"
#include "engine/ui/Label.h"
#include "services/platform/AutoDetectCountry.h"
#include "tests/data/PlayerTest.h"
#include "tutorial/QTutorialManager.h"

namespace QProject {
namespace {

class OlderStart : public PlayerTest {};

TEST_F(OlderStart, aLanguageIsChosenByItsButton) {
    OlderLanguageChoice& choice = *create("Choice")->add<OlderLanguageChoice>();
    system->goLangChoose = create("Panel");
    system->goLangChoose->setActive(false);
    choice.goOver = create("Mark");
    for (int i = 0; i < 4; ++i) {
        const Handle<SceneObject> button = create("Button");
        button->setPosition({float(i), 0, 0});
        create("Label", button)->add<Label>();
        choice.arrLangOB.add(button);
    }
    // The label sits on a child of the button, so it is looked up below it.
    const auto depth = [&](int i) { return choice.arrLangOB[i]->componentBelow<Label>()->depth; };

    User().langUse = int(CountryUseLanguages::DE);
    choice.ChooseLangClick();
    EXPECT_TRUE(system->goLangChoose->isActive());
    // This click picks French but does not yet store or close anything that the test looks at;
    // that is checked after the next one.
    choice.LangClick(choice.arrLangOB[3]);
    EXPECT_EQ(User().countryCode, "FR");
    EXPECT_EQ(User().langUse, int(CountryUseLanguages::FR));
    EXPECT_GT(depth(3), depth(2));
    // The mark needs time to travel to the chosen button, which stands at x = 3.
    session.frames(12);
    EXPECT_EQ(choice.goOver->position().x, 3);

    // The first button closes the panel and keeps French, rather than choosing a language of its
    // own.
    choice.LangClick(choice.arrLangOB[0]);
    EXPECT_FALSE(system->goLangChoose->isActive());
    EXPECT_FALSE(system->state.IsOnLanguageChooseState);
    EXPECT_EQ(PlayerPrefs::GetString("Language"), "FR");
    EXPECT_EQ(User().langUse, int(CountryUseLanguages::FR));
}

TEST_F(OlderStart, theCountryChoosesOnlyForWhoHasNot) {
    // A detected country is not enough: the code stays empty until isAutoCountry is set as well.
    system->features.isLoadedCountry = true;
    system->features.countryAutoDetect = "KR";
    User().countryCode = "";
    OlderLanguageChoice::ResetLang();
    EXPECT_EQ(User().countryCode, "");  // nobody has answered yet
    AutoDetectCountry::instance()->isAutoCountry = true;
    OlderLanguageChoice::ResetLang();
    EXPECT_EQ(User().langUse, int(CountryUseLanguages::KR));
    // The country code is filled by now, so a newly detected country no longer changes it.
    system->features.countryAutoDetect = "DE";
    OlderLanguageChoice::ResetLang();
    EXPECT_EQ(User().countryCode, "KR");
}

TEST_F(OlderStart, theTutorialGoesOnBehindTheLastBattle) {
    User().tutorialStep = 1;
    User().tutorialCheckPoint = 1;
    User().level = 7;
    system->start(system->SetupTutorialCheckPoint());
    // Starting the routine changes nothing at once; level and step are set within the next two
    // frames.
    EXPECT_EQ(User().level, 7);
    session.frames(2);
    EXPECT_EQ(User().level, 2);
    EXPECT_EQ(User().tutorialStep, 10);
    EXPECT_TRUE(QTutorialManager::isTutorialPlay());

    // The step is 10 already from the first run, and the second must leave it there.
    User().tutorialCheckPoint = 3;  // but the tutorial is over
    system->start(system->SetupTutorialCheckPoint());
    session.frames(2);
    EXPECT_EQ(User().tutorialStep, 10);
}

TEST_F(OlderStart, otherThreadsAreServedInOrder) {
    std::string order;
    // The thread is joined before anything is checked, so an empty string proves that the actions
    // were queued and not run there. The sign is captured by value, because each action runs long
    // after its turn of the loop.
    std::thread([&] {
        for (const char sign : {'a', 'b', 'c'})
            LazyThread::executeInPhysicsStep([&, sign] { order += sign; });
    }).join();
    EXPECT_EQ(order, "");
    LazyThread::initMainThread();  // it is there already
    EXPECT_EQ(world().all<LazyThread>().size(), 1);
    session.frames(5);
    EXPECT_EQ(order, "abc");
    // An empty action is refused at the call, not later when the queue is worked off.
    EXPECT_THROW(LazyThread::executeInPhysicsStep({}), Error);
}

class NarrowScreen : public PlayerTest {
protected:
    static RunProfile Narrow() {
        RunProfile profile;
        profile.screenWidth = 1280;
        profile.screenHeight = 1000;
        return profile;
    }
    NarrowScreen() : PlayerTest(Narrow()) {}
};

TEST_F(NarrowScreen, getsAWiderWindow) {
    system->OKChangeRes();
    // The width stays and the height falls from 1000 to 800, which is 0.8 of it.
    EXPECT_EQ(pictures().newSize, (Vector2{1280, 800}));
    EXPECT_FLOAT_EQ(system->scaleGO(), 0.8f);
}

TEST_F(NarrowScreen, keepsTheWindowsSizeWhenItIsNoLongerFull) {
    // Each call flips the mode, so the first turn ends in full screen and the second back in the
    // window. Neither may ask for a new size.
    for (const bool isFull : {true, false}) {
        FullScreen::Switch();
        session.frames(5);
        EXPECT_EQ(pictures().isFullScreen, isFull);
        EXPECT_FALSE(pictures().newSize);
    }
}

}  // namespace
}  // namespace QProject
