/*
 * Feeds the same hand movements to the game at one, two, four or even twenty frames a picture and
 * expects the same outcome. Perform cuts a list of mouse reports into pictures and runs their
 * frames; the tests measure turning, the circles that lead to the sonic mode, the start of new
 * sounds and the page a flick reaches. The result at one frame a picture is what the others are
 * held to.
 */
#include <gtest/gtest.h>

#include <map>

#include "battle/player/InputManager.h"
#include "battle/weapons/special/smoke/SmokeHorizonGun.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/routine/Timers.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "tests/specialguns/SpecialGunBattle.h"
#include "tests/ui/Widgets.h"
#include "ui/widgets/scroll/SnapToClosestItem.h"

namespace QProject {
namespace {

// The same hand on machines that count one frame for each picture, or several.

using Reports = std::vector<RawInput>;

/// Two reports in each frame, as an ordinary mouse sends them, and what the program does with those of a
/// picture.
void Perform(Session& session, const Reports& hand, int framesOfPicture) {
    // Longer pictures take more reports at once, so the hand keeps its speed: 48 reports are 24
    // pictures of one frame or 6 of four, and 24 frames either way.
    constexpr int kReportsInFrame = 2;
    const std::size_t each = std::size_t(kReportsInFrame * framesOfPicture);
    for (std::size_t next = 0; next < hand.size(); next += each) {
        const auto begin = hand.begin() + std::ptrdiff_t(next);
        // The last picture may get fewer reports than the others, but it still runs all its
        // frames.
        const auto count = std::ptrdiff_t(std::min(each, hand.size() - next));
        sessionState<RawInputs>().list.assign(begin, begin + count);
        // Has to come after the list is filled and before the frames run, which then each find
        // their share of the reports.
        input().spreadReports(framesOfPicture);
        // Only the last frame is flagged as the one that ends the picture.
        for (int i = 1; i <= framesOfPicture; ++i) session.frame(i == framesOfPicture);
    }
}

RawInput Moved(Vector2 way) {
    return {.kind = RawInput::Kind::MouseMoved, .movement = way};
}

/// For each number of frames that a picture takes.
using Measured = std::map<int, float>;

void ExpectTheSame(const Measured& results, const char* what) {
    // Must be above zero, or a movement that had no effect at all would count as the same at any
    // speed.
    const float alone = results.at(1);
    EXPECT_GT(alone, 0) << what;
    for (const auto& [frames, result] : results)
        EXPECT_NEAR(result, alone, alone / 10) << what << ", " << frames << " frames a picture";
}

/// Notes how far into its clip each sound begins.
struct Ears : Speaker {
    // try_emplace keeps the first time seen for a voice, so later frames don't overwrite where it
    // began.
    std::map<std::uint64_t, float> begun;
    void follow(const Sounds& sounds) override {
        for (const SoundVoice& voice : sounds.voices()) begun.try_emplace(voice.number, voice.time);
    }
};

TEST(OneHandFourSpeeds, fightsAlike) {
    constexpr int kPistol = 2;
    SpecialGunBattle game(kPistol);
    PlayerController& player = *game.player();

    const Handle<InputManager> mouse = player.object().component<InputManager>();
    Measured turned[3];
    for (const int frames : {1, 2, 4}) {
        for (int smoothing = 0; smoothing < 3; ++smoothing) {
            mouse->smoothType = SmoothType(int(SmoothType::SMOOTH_TYPE_1) + smoothing);
            // Turns back to the start, so that each measurement counts its own movement alone.
            player.SetPlayerRotation({});
            Perform(game.session, Reports(48, Moved({5, 0})), frames);  // 600 pixels a second
            turned[smoothing][frames] = player.destinationRot.eulerAngles().y;
            EXPECT_EQ(game.gun().curAccuracy, float(game.gun().minAccuracy)) << "spread, " << frames;
        }
    }
    for (const Measured& degrees : turned) ExpectTheSame(degrees, "degrees of turning");

    SpecialGunBattle::TakeIntoHands(kSprayGunId);
    game.Run(1);
    const Handle<SmokeHorizonGun> gun = game.gun().CurrentGun.as<SmokeHorizonGun>();
    // Each round starts from this amount again, so that an emptier tank can't change the count.
    const int fullTank = game.gun().curBullet();
    // Pressed once and never released, so this button stays down through all the rounds.
    input().inject({.kind = RawInput::Kind::MouseDown, .number = 1});
    constexpr int kReportsOfCircle = 48;  // 2.5 circles a second
    constexpr int kMostCircles = 15;
    Reports circle;
    for (int i = 0; i < kReportsOfCircle; ++i) {
        // Each report points 7.5 degrees further round than the one before, so 48 of them close
        // the circle.
        const Quaternion turn = Quaternion::euler(0, 0, -360.0f * float(i) / kReportsOfCircle);
        circle.push_back(Moved((turn * Vector3(10, 0, 0)).xy()));
    }
    Measured circles;
    for (const int frames : {1, 2, 4}) {
        game.gun().SetCurBullet(fullTank);
        game.Trigger(true);
        // Counts whole circles and gives up at 15. Below ten circles the tolerance of a tenth is
        // less than one, so the counts must be equal.
        while (!gun->IsSonicModeOn() && circles[frames] < kMostCircles) {
            Perform(game.session, circle, frames);
            ++circles[frames];
        }
        game.Trigger(false);
        // Time for the gun to leave the sonic mode, which would otherwise end the next round
        // before its first circle.
        game.Run(0.5f);
    }
    EXPECT_LT(circles[1], kMostCircles);
    ExpectTheSame(circles, "circles up to the sonic mode");

    Ears ears;
    sounds().setSpeaker(&ears);
    for (const int frames : {1, 2, 4}) {
        game.session.frame();
        ears.begun.clear();
        // Starts the sound in the first frame of the picture, where with several frames it could
        // be well under way before the picture ends.
        after(kNoOwner, nextFrame(), [] { SoundManager::PlayAudio2D(EffectID::ClickNormal); });
        Perform(game.session, Reports(8, Moved({})), frames);
        ASSERT_FALSE(ears.begun.empty()) << frames;
        // The highest number is the newest voice; older sounds still playing may be noted as well,
        // with later times.
        EXPECT_EQ(ears.begun.rbegin()->second, 0) << "seconds into a new sound, " << frames;
    }
    // Must be taken back before ears goes out of scope, as the sounds keep a pointer to it.
    sounds().setSpeaker(nullptr);
}

TEST(OneHandFourSpeeds, flicksThroughPagesAlike) {
    for (const int frames : {1, 2, 4, 20}) {
        Session session;
        const Handle<Canvas> screen = makeScreen();
        constexpr float kCard = 600;
        // As wide as a card, so that one page fills the window.
        const Handle<Image> window = makeWidget<Image>("Window", *screen, {kCard, 200});
        const Handle<ScrollView> view = window->object().add<ScrollView>();
        view->scrollsVertically = false;
        const Handle<Row> row = makeWidget<Row>("Row", *window, {0, 200});
        row->object().add<SizeFitter>()->setWidth(FitTo::Preferred);
        row->object().box()->setPivot({0, 0.5f});
        row->object().box()->setAnchor(Anchor::Left);
        view->content = row->object().box();
        std::string pressed, page;
        for (const char* name : {"0", "1", "2"}) {
            const Handle<Image> card = makeWidget<Image>(name, *row, {kCard, 200});
            // The cards are buttons so that a drag which begins on one can be seen not to press
            // it.
            card->object().add<Button>()->clicked.add([&pressed, name] { pressed += name; });
        }
        const Handle<SnapToClosestItem> snap = window->object().add<SnapToClosestItem>();
        snap->_scrollViewContentRoot = row->object();
        snap->_snapTargets = {makeWidget<Image>("Middle", *window, {0, 0})->object().box()};
        snap->OnSnapToItem.add([&page](Handle<SceneObject> card) { page += card->name(); });
        session.frames(2);

        using Kind = RawInput::Kind;
        // Goes from 100 to 25, so 75 of a card's 600: by distance alone the first card would
        // remain the closest, and the speed must carry the row on. Seven reports fit into one
        // picture at four frames or more.
        Reports flick = {{.kind = Kind::MouseDown, .position = pixels(100, 0)}};
        for (int i = 1; i <= 5; ++i)
            flick.push_back({.kind = Kind::MouseMoved, .position = pixels(100 - 15 * float(i), 0)});
        flick.push_back({.kind = Kind::MouseUp, .position = pixels(25, 0)});
        Perform(session, flick, frames);
        // A second for the row to come to rest. Names are appended, so a page reached twice or
        // passed on the way would show up in the text.
        session.frames(60);
        EXPECT_EQ(pressed, "") << frames;
        EXPECT_EQ(page, "1") << frames;
    }
}

}  // namespace
}  // namespace QProject
