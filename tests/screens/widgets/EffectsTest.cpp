/*
 * Runs the visual effects and layout helpers on a real canvas and compares positions, angles,
 * scales and colours after a number of frames. Effects are added to the fixture's icon or to
 * objects made in the test, then session.frames moves the clock on and lets them work. Components
 * that read their settings on being shown are set up while their object is inactive. The layout
 * tests mostly call a helper and read the box back at once, while the width limit and the dragged
 * button need frames first.
 */
#include <gtest/gtest.h>

#include "engine/drawing/Texture.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tests/ui/Widgets.h"
#include "ui/widgets/RenderToTexture.h"
#include "ui/widgets/effects/DOTUltil.h"
#include "ui/widgets/effects/RotateIcon.h"
#include "ui/widgets/effects/ShinyLineEffect.h"
#include "ui/widgets/effects/SyncedPingPongScaleAnim.h"
#include "ui/widgets/effects/TweenColorHelper.h"
#include "ui/widgets/layout/DraggableButton.h"
#include "ui/widgets/layout/MirrorUIGeneral.h"
#include "ui/widgets/layout/RectTransformExtensions.h"
#include "ui/widgets/layout/StretchWithMaxWidth.h"

namespace {

using namespace QProject;
using engine::clock;

// The members are built in the order they are declared, and that order matters: the screen needs
// the session's world, and the icon needs the screen as its parent.
class Effects : public testing::Test {
protected:
    Session session;
    Handle<Canvas> screen = makeScreen();
    Handle<Image> icon = makeWidget<Image>("Icon", *screen, {100, 100});
    Box& box() { return *icon->object().box(); }
};

TEST_F(Effects, anIconTurnsWhileSomethingGoesOn) {
    const Handle<RotateIcon> turning = icon->object().add<RotateIcon>();
    turning->activeColor = Color::red();
    turning->rotateDir = -1;
    session.frames(61);
    // Direction -1 turns the icon below zero, which the Euler angles report from the other end:
    // -50 degrees reads as 310.
    EXPECT_NEAR(icon->object().localEulerAngles().z, 360 - 50, 1.5f);
    EXPECT_EQ(icon->color, Color::red());
    // Direction 0 means nothing is going on: the angle stays where it was and the colour goes from
    // activeColor back to white.
    turning->rotateDir = 0;
    const Quaternion before = icon->object().localRotation();
    session.frames(2);
    EXPECT_EQ(icon->object().localRotation(), before);
    EXPECT_EQ(icon->color, Color::white());
}

TEST_F(Effects, linesOfLightMoveAndRest) {
    const ShinySweep sweep{1, 2};
    struct Case {
        float time, share;
    };
    // One second of sweep and two of rest repeat every three seconds. At 2.5 the line rests, so
    // its share stays at 1; 3.5 is 0.5 into the next round, so the share is 0.5.
    for (const auto& [time, share] : {Case{0, 0}, {0.25f, 0.25f}, {1, 1}, {2.5f, 1}, {3.5f, 0.5f}}) {
        EXPECT_FLOAT_EQ(sweep.Share(sweep.Phase(time)), share) << time;
    }
    // Without a pause it begins again at once; without any time it lies at its end.
    EXPECT_FLOAT_EQ((ShinySweep{1, 0}.Phase(5.5f)), 0.5f);
    EXPECT_FLOAT_EQ((ShinySweep{0, 0}.Share(ShinySweep{0, 0}.Phase(5))), 1);

    // In the scene each begins afresh when it is shown.
    session.frames(20);
    const Handle<SceneObject> thing = create("Thing");
    // The object stays inactive until _line and the end position are set, because the effect
    // places the line as soon as it is shown.
    thing->setActive(false);
    const Handle<ShinyLineEffect3D> line = thing->add<ShinyLineEffect3D>();
    line->_line = create("Line", thing);
    line->_endlocalPosition = {0, 0, 6};
    thing->setActive(true);
    EXPECT_EQ(line->_line->localPosition().z, 6);
    session.frames(31);
    EXPECT_NEAR(line->_line->localPosition().z, 3, 0.2f);
}

TEST_F(Effects, pulsesGoInStep) {
    const Handle<SyncedPingPongScaleAnim> pulse = icon->object().add<SyncedPingPongScaleAnim>();
    pulse->duration = 0.5f;
    pulse->start = 1;
    pulse->end = 2;
    session.frames(30);
    // The scale follows the global clock and not the moment the component was added, which is what
    // keeps several pulses together. At time 0.25 the share is 0.5 and the scale 1.5; at 0.75 the
    // share is 1.5 and the scale 3 - 1.5 = 1.5 again. The formula holds for the first way there
    // and back, up to a share of 2.
    const float share = clock().time() / 0.5f;
    EXPECT_NEAR(icon->object().localScale().x, share <= 1 ? 1 + share : 3 - share, 0.001f);
    session.frames(15);  // on the way back
    EXPECT_NEAR(icon->object().localScale().x, 3 - clock().time() / 0.5f, 0.001f);
}

TEST_F(Effects, aColourChangesAnewEachTimeItIsShown) {
    icon->object().setActive(false);
    const Handle<TweenColorHelper> change = icon->object().add<TweenColorHelper>();
    change->from = Color::black();
    change->to = Color::white();
    change->time = 0.5f;
    icon->object().setActive(true);
    session.frames(40);
    EXPECT_EQ(icon->color, Color::white());
    icon->object().setActive(false);
    // Showing it again puts the starting colour back at once, before a frame has run.
    icon->object().setActive(true);
    EXPECT_EQ(icon->color, Color::black());
}

TEST_F(Effects, whatMovesAlreadyIsLeftAlone) {
    const Handle<SceneObject> object = icon->object();
    DOTUltil::Spin360(object, 2, -1);
    session.frames(60);
    // The first spin is still under way, so this faster one must not replace it, and the cell
    // animation must not touch the scale. The angle checked below is that of the two-second turn
    // after ninety frames in all.
    DOTUltil::Spin360(object, 0.1f, 1);
    DOTUltil::SelectedCellAnim(object, 0.1f, Easing::Linear);
    session.frames(30);
    EXPECT_EQ(object->localScale(), Vector3::one());
    EXPECT_NEAR(object->localEulerAngles().z, 270, 7);
    const Handle<CanvasGroup> group = create("Group", screen->object())->add<CanvasGroup>();
    group->object().setActive(false);
    // Flashing also switches the inactive group on.
    DOTUltil::Flashing(group, 1, Easing::Linear);
    EXPECT_TRUE(group->object().isActive());
    session.frames(59);
    EXPECT_NEAR(group->alpha, 0.25f, 0.03f);
}

TEST_F(Effects, aPictureOfTheScreenAlwaysComes) {
    const Handle<SceneObject> camera = create("Camera");
    const Handle<RenderToTexture> taker = camera->add<RenderToTexture>();
    EXPECT_EQ(RenderToTexture::Instance(), taker);
    std::string told;
    taker->TakeScreenshot([&] { told += "first "; });
    // A second request made before the picture is ready takes the place of the first, so "first"
    // is not told. No action runs inside the call itself.
    taker->TakeScreenshot([&] { told += "second "; });
    EXPECT_EQ(told, "");
    session.frames(3);
    EXPECT_EQ(told, "second ");
    taker->Release();
    EXPECT_EQ(taker->renderTexture->width(), 0);

    taker->TakeScreenshot([&] { told += "lost "; });
    camera->setActive(false);  // ends what is under way
    camera->setActive(true);
    // Being switched off must not leave the taker waiting for the request it dropped, or this one
    // would go unanswered.
    taker->TakeScreenshot([&] { told += "third"; });
    session.frames(3);
    EXPECT_EQ(told, "second third");
}

// --- Layout -----------------------------------------------------------------------------------------------

TEST_F(Effects, controlsChangeSidesAndComeBack) {
    box().setAnchorMin({0.3f, 0});
    box().setAnchorMax({0.3f, 0});
    box().setPivot({0.25f, 0});
    box().setAnchoredPosition({40, 5});
    const Handle<Label> label = makeWidget<Label>("Text", *screen, {10, 10});
    label->alignment = TextAlignment::LowerLeft;
    const Handle<MirrorUIGeneral> mirror = create("Mirror")->add<MirrorUIGeneral>();
    mirror->Data = {{&box(), true, true}, {label->object().box(), false, false}};
    mirror->Mirror(true);
    // Asking for the same side twice must change nothing; a second flip would bring the position
    // back to 40.
    mirror->Mirror(true);
    // The anchor snaps to a whole side, so 0.3 becomes 1 and not 0.7, and on the way back 0 and
    // not 0.3. The pivot is mirrored exactly, 1 - 0.25 = 0.75.
    EXPECT_EQ(box().anchorMin(), (Vector2{1, 0}));
    EXPECT_EQ(box().pivot(), (Vector2{0.75f, 0}));
    EXPECT_EQ(box().anchoredPosition(), (Vector2{-40, 5}));
    EXPECT_EQ(icon->object().localScale().x, -1);
    EXPECT_EQ(label->alignment, TextAlignment::LowerRight);
    mirror->Mirror(false);
    EXPECT_EQ(box().anchorMin(), (Vector2{0, 0}));
    EXPECT_EQ(box().anchoredPosition(), (Vector2{40, 5}));
    EXPECT_EQ(label->alignment, TextAlignment::LowerLeft);
}

TEST_F(Effects, placesByNumber) {
    using Ext = RectTransformExtensions;
    Ext::SetAnchor(box(), AnchorPresets::TopRight, 0, -320);
    EXPECT_EQ(box().anchorMin(), (Vector2{1, 1}));
    EXPECT_EQ(box().anchoredPosition(), (Vector2{0, -320}));
    Ext::SetAnchor(box(), AnchorPresets::BottomStretch, 7, 8);
    EXPECT_EQ(box().anchorMax(), (Vector2{1, 1}));
    EXPECT_EQ(box().anchoredPosition(), (Vector2{7, 8}));
    Ext::SetAnchor(box(), AnchorPresets::HorStretchMiddle);
    EXPECT_EQ(box().anchorMin(), (Vector2{0, 0.5f}));
    EXPECT_EQ(box().anchorMax(), (Vector2{1, 0.5f}));
    Ext::SetAnchor(box(), AnchorPresets::StretchAll);
    EXPECT_EQ(box().extraSize(), (Vector2{0, 0}));
    Ext::SetLeft(box(), 10);
    Ext::SetRight(box(), 20);
    Ext::SetTop(box(), 30);
    Ext::SetBottom(box(), 40);
    EXPECT_EQ(box().lowerLeftOffset(), (Vector2{10, 40}));
    // Insets from the right and top count inwards, so they are stored as negative offsets: 20
    // becomes -20.
    EXPECT_EQ(box().upperRightOffset(), (Vector2{-20, -30}));
    Ext::SetPivot(box(), PivotPresets::MiddleRight);
    EXPECT_EQ(box().pivot(), (Vector2{1, 0.5f}));
    // The number 9 changes nothing, and the pivot keeps what MiddleRight gave it.
    Ext::SetPivot(box(), PivotPresets(9));
    EXPECT_EQ(box().pivot(), (Vector2{1, 0.5f}));
}

TEST_F(Effects, aPanelDoesNotGrowTooWide) {
    box().setAnchor(Anchor::StretchAcross);
    box().setExtraSize({0, 100});
    const Handle<StretchWithMaxWidth> limit = icon->object().add<StretchWithMaxWidth>();
    limit->maxWidth = 900;
    session.frames(2);
    EXPECT_FLOAT_EQ(box().width(), 900);

    const Handle<Image> narrow = makeWidget<Image>("Narrow", *screen, {0, 100});
    narrow->object().box()->setAnchor(Anchor::Stretch);
    const Handle<StretchWithMaxWidth> other = narrow->object().add<StretchWithMaxWidth>();
    other->maxWidth = 5000;
    // The limit of 5000 is not reached here, so the margin decides: 25 on each side takes 50 off
    // the screen's width.
    other->stretch = 25;
    session.frames(2);
    EXPECT_FLOAT_EQ(narrow->object().box()->width(), screen->size().x - 50);
}

TEST_F(Effects, aButtonFollowsTheFinger) {
    const Handle<DraggableButton> button = icon->object().add<DraggableButton>();
    input().injectTouch(pixels(0, 0));
    input().injectTouch(pixels(60, 30), 0, 1);
    input().injectLift(0, 2);
    session.frames(5);
    EXPECT_EQ(box().anchoredPosition(), (Vector2{60, 30}));
    // The button still counts as moving after the finger has lifted, and the next tap clears that.
    EXPECT_TRUE(button->IsMoving());
    tapAt(session, pixels(60, 30));
    EXPECT_FALSE(button->IsMoving());
}

}  // namespace
