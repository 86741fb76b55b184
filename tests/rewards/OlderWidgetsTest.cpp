/*
 * Tests small widgets one at a time, without the game around them: a bar, a row, a tween, a typed
 * text and a flipping label. Each test makes its widgets on fresh objects, sets their public
 * fields and lets the session run frames, which drive all but the bar. The expected numbers rest
 * on 60 frames a second.
 */
#include <gtest/gtest.h>

#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "tests/support/ErrorWatch.h"
#include "ui/widgets/MyProgressBar.h"
#include "ui/widgets/effects/MyTween.h"
#include "ui/widgets/effects/TextChangeEffect.h"
#include "ui/widgets/effects/TweenTextMatrix.h"
#include "ui/widgets/layout/AlignMultiItems.h"

namespace QProject {
namespace {

class OlderSmallWidgets : public testing::Test {
protected:
    // Declared before the session, so it is destroyed after it and is still there while the
    // session closes.
    ErrorWatch errors;
    Session session;

    template <class Kind>
    Handle<Kind> Make() {
        return create("Widget")->add<Kind>();
    }
};

TEST_F(OlderSmallWidgets, aBarShowsItsBonusBeyondTheLimit) {
    const auto bar = Make<MyProgressBar>();
    bar->fore = Make<SpriteRenderer>();
    bar->SetValue(1.5f);
    EXPECT_EQ(bar->fore->object().localScale().x, 1);
    bar->target = Make<SpriteRenderer>();
    bar->bonus = Make<SpriteRenderer>();
    bar->fix_value = 0.8f;
    bar->SetValue(0.9f);
    // The fraction reaches the renderers in the red channel of their colour. The target stops at
    // fix_value, 0.8, and the bonus shows the full 0.9.
    EXPECT_EQ(bar->bonus->color.r, 0.9f);
    EXPECT_EQ(bar->target->color.r, 0.8f);
}

TEST_F(OlderSmallWidgets, aRowFollowsAChangedWidth) {
    const auto row = Make<AlignMultiItems>();
    row->items = {Make<Box>(), nullptr, Make<Box>()};
    session.frame();
    row->items[2]->setWidth(50);
    session.frame();
    // A centred row of widths 100 and 50 with a gap of 10 spans -80 to 80, which puts the middles
    // at -30 and 55. The null entry must take no room.
    EXPECT_EQ(row->items[0]->object().localPosition().x, -30);
    EXPECT_EQ(row->items[2]->object().localPosition().x, 55);
}

TEST_F(OlderSmallWidgets, aTweenTurnsRoundAndSurvivesNoDuration) {
    const auto tween = Make<MyTweenScale>();
    tween->To = Vector3::one();
    tween->Duration = 2;
    tween->playType = MyTween::PlayType::PingPong;
    // 210 frames are 3.5 s: 2 s up to full size and 1.5 s of the 2 s back, which leaves a quarter.
    session.frames(210);
    EXPECT_NEAR(tween->object().localScale().x, 0.25f, 0.02f);
    tween->Duration = 0;
    tween->playType = MyTween::PlayType::Once;
    tween->ResetToBeginning();
    session.frame();
    EXPECT_EQ(tween->object().localScale().x, 1);
}

TEST_F(OlderSmallWidgets, textIsTypedBehindItsCursorAndCompletesOnce) {
    const auto typist = Make<TweenTextMatrix>();
    typist->label = Make<Label>();
    typist->numTextEff = 0;
    int completed = 0;
    typist->OnComplete = [&] { ++completed; };
    typist->PlayEffText("ABC");
    // Starts with the empty text so that back() is valid, and then takes up changes only, however
    // many frames a letter lasts.
    std::vector<std::string> seen{""};
    for (int i = 0; i < 10; ++i) {
        session.frame();
        if (typist->label->text() != seen.back()) seen.push_back(typist->label->text());
    }
    EXPECT_EQ(seen, (std::vector<std::string>{"", "A_", "AB_", "ABC"}));
    typist->CompleteEff();
    EXPECT_EQ(completed, 1);
}

TEST_F(OlderSmallWidgets, aFlipChangesTheTextHalfWay) {
    const auto flip = Make<TextChangeEffect>();
    flip->lb = Make<Label>();
    flip->targetOB = flip->lb->object();
    flip->SetText("new");
    session.frames(4);
    EXPECT_EQ(flip->lb->text(), "");
    session.frames(20);
    EXPECT_EQ(flip->lb->text(), "new");
    // The sign is dropped because a quaternion and its negative stand for the same rotation. A w
    // of 1 or -1 means that the label is upright again.
    EXPECT_NEAR(std::abs(flip->targetOB->localRotation().w), 1, 1e-4f);
}

}  // namespace
}  // namespace QProject
