/*
 * Drives a TransitionManager through simulated frames and checks which pictures it shows, when it
 * changes them and how it pauses the game. The fixture builds an inactive Shell under an overlay
 * canvas; a test fills in the lists it needs, calls Start(), then moves time on with Run() and
 * Press(). What is on screen is read back by looking up children of Shell by name.
 */
#include <gtest/gtest.h>

#include "core/TimeScaleManager.h"
#include "core/loading/TransitionManager.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Texture.h"
#include "engine/input/RawInput.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "tests/support/ErrorWatch.h"

namespace QProject {
namespace {

class SplashScreens : public testing::Test {
protected:
    SplashScreens() {
        const Handle<SceneObject> screen = create("Screen");
        screen->add<Canvas>()->setMode(CanvasMode::Overlay);
        const Handle<SceneObject> shell = create("Shell", screen);
        shell->setActive(false);  // until it is set up
        transition = shell->add<TransitionManager>();
        transition->fadingTexture = create("Cover", shell)->add<Image>();
        transition->fadingTexture->color = {0, 0, 0, 0.5f};
    }
    void Start() { transition->object().setActive(true); }
    static Handle<Texture> Paper(int width, int height) {
        const std::vector<Color32> pixels(std::size_t(width * height));
        return static_cast<Texture*>(
            &assets().keep(std::make_unique<Texture>(width, height, pixels), "Paper"));
    }
    static Handle<SceneObject> Picture(const char* name) {
        return world().find(std::string("Screen/Shell/") + name);
    }
    // Sixty frames make a second, and int() drops a started frame, so the tests run 0.1 s longer
    // where a fade has to be over.
    void Run(float time) { session.frames(int(time * 60)); }
    // Down and up go into separate frames, so the key is held for one frame and is free again for
    // the next call.
    void Press(const char* key) {
        sessionState<RawInputs>().list.push_back({.kind = RawInput::Kind::KeyDown, .text = key});
        session.frame();
        sessionState<RawInputs>().list.push_back({.kind = RawInput::Kind::KeyUp, .text = key});
        session.frame();
    }

    ErrorWatch errors;
    Session session;
    Handle<TransitionManager> transition;
};

TEST_F(SplashScreens, showTheirLogosThenTheStoryThenTheNextScene) {
    const auto logo = Paper(8, 4), page = Paper(4, 4);
    transition->SplashScreenContents = {logo, logo};
    transition->ClickThroughStory = {page};
    transition->NextScene = "Nowhere";
    // "Nowhere" is no scene, so leaving the last page shows up as this error instead of a loaded
    // scene.
    errors.expect("there is no scene");
    Start();
    constexpr float kFade = 1.5f, kStays = 3;
    // 1.5 + 3 - 0.5 = 4 s: the cover has cleared and the logo has half a second left.
    Run(kFade + kStays - 0.5f);
    EXPECT_EQ(transition->fadingTexture->alpha(), 0);
    ASSERT_TRUE(Picture("Logo texture"));
    Run(0.5f + kFade + 0.1f);  // the second one comes
    Run(kFade);
    Press("Space");  // and goes at once
    Run(kFade + 0.1f);
    // Qualified, because inside the fixture the plain name means the helper Picture().
    EXPECT_EQ(Picture("Logo texture")->component<engine::Picture>()->texture, page);
    Run(60);
    EXPECT_TRUE(Picture("Logo texture")) << "a page of the story waits for the player";
    Press("Space");
    Run(kFade + 0.1f);
    EXPECT_FALSE(Picture("Logo texture"));
    EXPECT_TRUE(transition->SplashScreenContents.empty());
}

TEST_F(SplashScreens, aKeyPausesTheGameWhereThatIsWanted) {
    Start();
    Press("Pause");
    EXPECT_EQ(clock().timeScale(), 1);
    transition->DetectPauseRequest = true;
    transition->PauseTexture = Paper(4, 4);
    Press("Pause");
    session.frame();
    EXPECT_EQ(clock().timeScale(), 0);
    EXPECT_TRUE(Picture("Pause texture"));
    // Keys still have to be handled at time scale 0, or nothing could end the pause.
    Press("Escape");
    session.frame();
    EXPECT_EQ(clock().timeScale(), 1);
    EXPECT_FALSE(Picture("Pause texture"));
}

}  // namespace
}  // namespace QProject
