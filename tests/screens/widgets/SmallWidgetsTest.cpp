/*
 * Covers small interface pieces: a rank badge assembled from sprites, its larger variant that
 * flies to the centre, list entries that close their list, laying one rectangle over another, and
 * two opening logos. RankBadge builds its badge by hand with a two-sprite atlas and two rank
 * records, so the expected names, positions and sizes can be read off the constructor. The
 * remaining tests set up their own scene and either call the piece directly or run frames until it
 * has done its work.
 */
#include "config/progression/ConfigRankIcon.h"
#include "core/loading/TransitionManager.h"
#include "core/system/SystemState.h"
#include "engine/drawing/Sprite.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "tests/data/PlayerTest.h"
#include "ui/framework/UIUtilities.h"
#include "ui/screens/LogoController.h"
#include "ui/widgets/UIPopupElement.h"
#include "ui/widgets/topbar/RankIconControl.h"
#include "ui/widgets/topbar/RankIconCtrl.h"

namespace {

using namespace QProject;

class RankBadge : public PlayerTest {
protected:
    RankBadge() {
        for (const char* name : {"Star", "E"}) {
            auto sprite = std::make_unique<Sprite>();
            sprite->setName(name);
            sprite->area = {0, 0, 30, 20};
            atlas.add(std::move(sprite));
        }
        badge = create("Badge")->add<RankIconControl>();
        badge->back1 = Part("back1");
        badge->back2 = Part("back2");
        badge->icon1 = Part("icon1");
        badge->icon2 = Part("icon2");
        badge->icon3 = Part("icon3");
        badge->icon4 = Part("icon4");
        badge->icon5 = Part("icon5");
        // A rank record picks one of these two arrangements, and icon1 is then hung under the
        // place of the same name in it, here 7 to the side.
        for (const char* name : {"One", "Two"}) {
            badge->arrGoNeo.add(create(name, badge->object()));
            create("icon1", badge->arrGoNeo.last())->setLocalPosition({7, 0, 0});
        }
        // The last two numbers are the arrangement and its height: rank 1 takes "One" at y = 5,
        // rank 2 takes "Two" at y = 9.
        Fill(ConfigManager::instance().configRankIcon(), {{1, "Wood", "", "Star", "E", "", "", "", 0, 5},
                                                          {2, "Gold", "", "Star", "Star", "", "", "", 1, 9}});
    }

    Handle<AtlasImage> Part(const char* name) {
        const Handle<AtlasImage> part = create(name, badge->object())->add<AtlasImage>();
        part->atlas = &atlas;
        return part;
    }
    // Starts disabled and aimed at x = 100, so a test can see which groups the badge switches on
    // or aims elsewhere.
    Handle<TweenComponent> Tween(int group) {
        const Handle<TweenComponent> tween = create("Tween", badge->object())->add<TweenComponent>();
        tween->group = group;
        tween->to = {100, 0, 0, 0};
        tween->setEnabled(false);
        return tween;
    }

    SpriteAtlas atlas;
    Handle<RankIconControl> badge;
};

TEST_F(RankBadge, isPutTogetherAnewForEachRank) {
    const Handle<TweenComponent> newRank = Tween(3);
    badge->InitIcon(1);
    EXPECT_EQ(badge->nameIcon, "StarE");
    EXPECT_EQ(badge->icon1->object().parent(), badge->arrGoNeo[0]->find("icon1"));
    EXPECT_EQ(badge->arrGoNeo[0]->localPosition(), Vector3(0, 5, 0));
    // The sprite "E" leaves its part almost invisible; rank 2 has a "Star" there and must bring
    // the alpha back to 1.
    EXPECT_FLOAT_EQ(badge->icon2->alpha(), 0.01f);
    EXPECT_TRUE(newRank->isEnabled());

    badge->InitIcon(40);  // past the last rank
    badge->InitIcon(40);
    EXPECT_EQ(badge->back1->spriteName, "Gold");
    EXPECT_EQ(badge->nameIcon, "StarStar");
    EXPECT_EQ(badge->icon1->object().parent(), badge->arrGoNeo[1]->find("icon1"));
    EXPECT_EQ(badge->icon1->object().localPosition(), Vector3());
    // The sprite is 30 by 20 and shown at double size; a second call that doubled the current size
    // would give 120 by 80.
    EXPECT_EQ(badge->icon1->box().size(), Vector2(60, 40));  // however often it is shown
    EXPECT_EQ(badge->icon2->alpha(), 1);
}

TEST_F(RankBadge, leavesTowardsTheCentre) {
    const Handle<TweenComponent> in = Tween(1), out = Tween(4);
    badge->goCent = create("Centre");
    badge->goCent->setLocalPosition({3, 4, 0});
    badge->InitPos();
    // The target of group 4, the way out, follows goCent, while group 1 keeps its 100.
    EXPECT_EQ(out->to, Vector4(3, 4, 0, 0));
    EXPECT_EQ(in->to, Vector4(100, 0, 0, 0));

    badge->MoveAllOut();
    EXPECT_TRUE(out->isEnabled());
    EXPECT_FALSE(in->isEnabled());
    badge->MoveAllIn();
    EXPECT_TRUE(in->isEnabled());
}

TEST_F(RankBadge, canGrowInTheMiddle) {
    const auto large = create("Badge")->add<RankIconCtrl>();
    large->goScale = create("Scale")->getOrAdd<Box>();
    large->goScale->setAnchoredPosition({5, 6});
    large->canvasGroup = create("Group")->add<CanvasGroup>();
    large->goCent = create("Centre");
    large->goCent->setLocalPosition({30, 40, 0});
    // Called by hand once the parts are assigned and the place (5, 6) is set, to which the badge
    // returns at the end.
    large->created();
    large->MoveAllIn();
    EXPECT_EQ(large->goScale->object().localScale(), Vector3::one() * 0.125f);
    large->MoveAllOut();
    // About two seconds: the badge is at the centre and full size but still opaque. The fade comes
    // after that and is over within 80 more frames.
    session.frames(125);
    EXPECT_EQ(large->goScale->object().localPosition(), Vector3(30, 40, 0));
    EXPECT_EQ(large->goScale->object().localScale(), Vector3::one());
    EXPECT_EQ(large->canvasGroup->alpha, 1);
    session.frames(80);
    EXPECT_EQ(large->canvasGroup->alpha, 0);
    // Coming in again has to undo both the move and the fade, or the badge would stay invisible.
    large->MoveAllIn();
    EXPECT_EQ(large->goScale->anchoredPosition(), Vector2(5, 6));
    EXPECT_EQ(large->canvasGroup->alpha, 1);
}

TEST(UIPopupElement, closesItsListWhenAnythingElseIsSelected) {
    Session session;
    const auto list = create("List"), otherList = create("Other list");
    const auto entry = [](const char* name, Handle<SceneObject> owner) {
        const Handle<SceneObject> object = create(name);
        object->add<UIPopupElement>()->Init(owner);
        return object;
    };
    const auto first = entry("First", list), second = entry("Second", list), other = entry("Else", otherList);

    canvases().select(first);
    canvases().select(second);
    EXPECT_TRUE(list->isActive());
    // The empty handle stands for nothing being selected. The list is opened again in both passes,
    // since the first one closes it.
    for (const Handle<SceneObject>& next : {other, Handle<SceneObject>()}) {
        list->setActive(true);
        canvases().select(first);
        canvases().select(next);
        EXPECT_FALSE(list->isActive());
    }
}

TEST(UIUtilities, laysOneWidgetOverAnother) {
    Session session;
    const auto canvas = create("Canvas");
    canvas->add<Canvas>();
    const auto panel = create("Panel", canvas);
    panel->add<Box>()->setAnchor(Anchor::TopLeft, {200, -100});
    const Handle<Box> button = create("Button", panel)->add<Box>();
    button->setAnchor(Anchor::BottomRight, {10, 20});
    button->setPivot({0, 1});
    button->setSize({80, 30});
    const Handle<Box> hole = create("Hole", canvas)->add<Box>();

    // The second round starts from a rectangle that already fits, so an offset added on top of the
    // old place would show.
    for (int time = 0; time < 2; ++time) {
        Wrenkit::UI::UIUtilities::CopyRectTransform(*button, *hole);
        Vector3 wanted[4], corners[4];
        button->worldCorners(wanted);
        hole->worldCorners(corners);
        for (int i = 0; i < 4; ++i) EXPECT_LT((corners[i] - wanted[i]).length(), 0.01f) << i;
    }
}

using Logos = PlayerTest;

TEST_F(Logos, showOneAfterTheOtherWhileGameTimeStandsStill) {
    const Handle<TransitionManager> transition = create("Transition")->add<TransitionManager>();
    transition->fadingTexture = create("Cover")->add<Image>();
    transition->fadingTexture->setEnabled(false);
    transition->setEnabled(false);  // only its cover counts here
    Sprite publisher, developer;
    const Handle<LogoController> logos = create("Logos")->add<LogoController>();
    logos->image = logos->object().add<Image>();
    logos->publisher = &publisher;
    logos->developer = &developer;
    logos->timeShowPerLogo = 0.5f;
    engine::clock().setTimeScale(0);

    // Game time stands still, so the logos have to wait in real time: 0.5 seconds for each puts
    // the change at 0.5 and the end at 1.
    const float start = engine::clock().realTime();
    float change = 0;
    // The 600 frames are a limit, so the test fails rather than hangs if the logos do not leave.
    for (int frame = 0; frame < 600 && logos->object().isActive(); ++frame) {
        session.frame();
        if (change == 0 && logos->image->sprite() == Handle<Sprite>(&developer))
            change = engine::clock().realTime();
    }
    EXPECT_FALSE(logos->object().isActive());
    EXPECT_NEAR(change - start, 0.5f, 0.1f);
    EXPECT_NEAR(engine::clock().realTime() - start, 1, 0.15f);
    EXPECT_FALSE(system->state.isGameLogoShowing);
    EXPECT_TRUE(transition->fadingTexture->isEnabled());
    EXPECT_EQ(transition->fadingTexture->color, Color::white());
}

}  // namespace
