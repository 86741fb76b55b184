/*
 * Drives an Animator through whole frames and checks parameters, transitions, blends, layers,
 * state handlers, clip events and root motion. Controllers come from JSON strings and clips from a
 * small in-memory content, so a test states its whole setup. Since a clip holds the hand at a
 * fixed x, the hand's position after a frame tells which clips play and with what weight. Most
 * requests made from code take effect in the next frame, which is why session.frame() stands
 * between a call and its check; rebind and evaluate work at once. A last test feeds broken files
 * to the reader.
 */
#include "engine/animation/Animator.h"

#include <gtest/gtest.h>

#include "engine/animation/ClipBuilder.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "tests/animation/Witness.h"

namespace {

using namespace engine;

// Game time of one session frame. The frame counts below follow from it: a fade of 0.2 s takes 12
// frames, a clip of 0.5 s takes 30.
constexpr float kFrame = 1 / 60.0f;

/// A body whose hand tells by its x which clip plays: Idle 0, Walk 1, Run 2, Attack 10.
class AnimatorTest : public testing::Test {
protected:
    AnimatorTest() {
        addClip("Idle", 1, 0, WrapMode::Loop);
        addClip("Walk", 1, 1, WrapMode::Loop);
        addClip("Run", 0.5f, 2, WrapMode::Loop);
        addClip("Attack", 0.5f, 10, WrapMode::Once);
        body = create("Body");
        hand = create("Hand", body);
        witness = body->add<Witness>();
        animator = body->add<Animator>();
    }

    // One key makes a constant pose, so a blend shows as plain arithmetic: half Walk and half Run
    // is 1.5. The clip stays owned by the content, and the reference lets a test add events to it
    // afterwards.
    AnimationClip& addClip(std::string name, float seconds, float x, WrapMode wrap) {
        ClipBuilder clip(std::move(name));
        clip.length(seconds).wrap(wrap).position("Hand", {{0, {x, 0, 0}}});
        return content.add(clip.make());
    }
    void control(const char* json) { animator->setController(content.read(json)); }
    float handX() const { return hand->localPosition().x; }

    // Declared first so that it is built before the content and the handles and destroyed after
    // them.
    Session session;
    TestContent content;
    Handle<SceneObject> body, hand;
    Handle<Witness> witness;
    Handle<Animator> animator;
};

// Move mixes Walk and Run by Speed, with Walk alone at 1 and Run alone at 2, and Pace is 1 so that
// it changes nothing unless a test sets it. Attack carries its condition itself instead of in a
// transition, so it can be entered from Idle as well as from Move, and it needs both the trigger
// and an unset Blocked.
constexpr const char* kWalker = R"({
    "floats": {"Speed": 0, "Pace": 1}, "ints": {"Kind": 3},
    "bools": ["Blocked"], "triggers": ["Attack", "Jump"],
    "states": {
        "Idle": "Idle",
        "Move": {"clips": [[1, "Walk"], [2, "Run"]], "blendBy": "Speed", "speedBy": "Pace"},
        "Attack": {"clip": "Attack", "when": "Attack, !Blocked", "then": "Idle", "fade": 0.1}
    },
    "transitions": [
        {"from": "Idle", "to": "Move", "when": "Speed > 0.1", "fade": 0.2},
        {"from": "Move", "to": "Idle", "when": "Speed <= 0.1", "fade": 0}
    ]})";

TEST_F(AnimatorTest, transitionsFollowTheParameters) {
    control(kWalker);
    session.frame();
    EXPECT_TRUE(animator->state().is("Idle"));

    animator->setFloat("Speed", 1);
    // Six of the 12 frames that the fade of 0.2 s takes, so the hand stands at 0.5 * 0 + 0.5 * 1.
    session.frames(6);  // half of the blend
    EXPECT_TRUE(animator->isInTransition());
    EXPECT_TRUE(animator->isInTransition("Idle -> Move"));
    EXPECT_TRUE(animator->state().is("Idle"));  // the old one counts until the end
    EXPECT_TRUE(animator->nextState().is("Base.Move"));
    EXPECT_NEAR(handX(), 0.5f, 1e-4f);
    session.frames(7);
    EXPECT_FALSE(animator->isInTransition());
    EXPECT_EQ(handX(), 1);

    animator->setFloat("Speed", 1.5f);  // between two clips
    session.frame();
    EXPECT_NEAR(handX(), 1.5f, 1e-4f);
    // The length is blended like the pose: halfway between 1 s and 0.5 s.
    EXPECT_NEAR(animator->state().length, 0.75f, 1e-5f);

    animator->setFloat("Speed", 0);
    // This transition has a fade of 0, so a single frame completes it and leaves nothing of the
    // old pose.
    session.frame();
    EXPECT_TRUE(animator->state().is("Idle"));
    EXPECT_EQ(handX(), 0);
}

TEST_F(AnimatorTest, triggersWaitUntilTheyAreUsed) {
    control(kWalker);
    animator->setTrigger("Attack");  // before the first step
    // Setting a trigger twice still gives one attack; the test ends up in Idle after it.
    animator->setTrigger("Attack");
    animator->setBool("Blocked", true);
    // The trigger is not used up while the other condition fails, or the attack below would never
    // start.
    session.frames(5);
    EXPECT_FALSE(animator->isInTransition());
    animator->setBool("Blocked", false);
    // The fade of 0.1 s is 6 frames, so after 8 the attack is the current state.
    session.frames(8);
    EXPECT_EQ(animator->stateName(), "Attack");
    session.frames(60);  // played through once, then back
    EXPECT_EQ(animator->stateName(), "Idle");

    animator->setTrigger("Attack");
    animator->resetTrigger("Attack");
    session.frame();
    EXPECT_FALSE(animator->isInTransition());
}

TEST_F(AnimatorTest, parametersKnowTheirTypeAndForgiveWrongOnes) {
    control(kWalker);
    constexpr NameId kKind = "Kind";
    // A setter of the wrong type and a setter for an unknown name are both ignored: Kind keeps its
    // 3.
    animator->setFloat(kKind, 7);
    animator->setInt("Nothing", 7);
    EXPECT_EQ(animator->getInt("Kind"), 3);
    animator->setInt(kKind, -5);
    EXPECT_EQ(animator->getInt("Kind"), -5);
    EXPECT_EQ(animator->getFloat("Kind"), 0);
    animator->setBool("Blocked", true);
    // Resetting a trigger by the name of a bool does work, and clears the bool.
    animator->resetTrigger("Blocked");
    EXPECT_FALSE(animator->getBool("Blocked"));
    // Speed, Pace, Kind, Blocked, Attack and Jump; the attempt to set Nothing has not added one.
    EXPECT_EQ(animator->parameters().size(), 6);
}

TEST_F(AnimatorTest, codePlaysAndBlendsStates) {
    control(kWalker);
    session.frame();
    animator->play("Move");
    animator->play("Attack", 0, 0.5f);  // the last request counts
    // An unknown state is no request, so the one for Attack stands. None of the three shows before
    // the next frame.
    animator->play("Nowhere");
    EXPECT_EQ(animator->stateName(), "Idle");
    session.frame();
    EXPECT_EQ(animator->stateName(), "Attack");
    EXPECT_EQ(handX(), 10);
    // The offset and the state's time are shares of the clip: a frame of 1/60 s in a clip of 0.5 s
    // adds 2/60.
    EXPECT_NEAR(animator->state().time, 0.5f + 2 * kFrame, 1e-5f);

    animator->crossFade("Idle", 0.4f);  // of the half second that the attack lasts
    // 0.4 of the attack's 0.5 s is 0.2 s, or 12 frames. After 6 of them half of the attack's 10 is
    // left.
    session.frames(6);
    EXPECT_NEAR(handX(), 5, 1e-3f);
    animator->crossFadeSeconds("Attack", 0.1f);  // what was being entered is now the old one
    session.frame();
    EXPECT_TRUE(animator->isInTransition("Idle -> Attack"));

    // Drops the blend under way and returns to the first state without waiting for a frame.
    animator->rebind();
    EXPECT_EQ(animator->stateName(), "Idle");
}

TEST_F(AnimatorTest, playedTimeGrowsPastOneAlsoWithoutALoop) {
    control(R"({"states": {"Attack": "Attack"}})");
    session.frames(60);
    // One second in a clip of half a second gives 2, so code can read from the time how often the
    // clip's length has passed.
    EXPECT_NEAR(animator->state().time, 2, 1e-4f);
    EXPECT_FLOAT_EQ(animator->state().length, 0.5f);
}

TEST_F(AnimatorTest, aSpeedOfZeroHoldsAllButCode) {
    control(kWalker);
    session.frame();
    // Parameters can still be set and read at speed 0, but no transition starts; a state demanded
    // by play is entered all the same.
    animator->speed = 0;
    animator->setTrigger("Attack");
    session.frames(10);
    EXPECT_EQ(animator->stateName(), "Idle");
    EXPECT_TRUE(animator->getFloat("Pace") == 1 && !animator->isInTransition());
    animator->play("Move");
    session.frame();
    EXPECT_EQ(animator->stateName(), "Move");
    // Speed is 0 here, below the first blend position of 1, and the nearest clip, Walk, plays in
    // full.
    EXPECT_EQ(handX(), 1);
    animator->speed = 0.5f;
    session.frame();
    EXPECT_TRUE(animator->isInTransition("Move -> Attack"));  // the trigger has waited
}

TEST_F(AnimatorTest, loopingStatesAreLeftAtTheMomentOfEachPass) {
    control(R"({"bools": ["Go"], "states": {"Idle": "Idle", "Move": "Walk"},
                "transitions": [{"from": "Idle", "to": "Move", "when": "Go", "after": 0.995, "fade": 0}]})");
    // After 70 frames the state's time is 1.17, past 0.995 already. The transition still has to
    // wait for the same point of the current pass, 1.995: 115 frames reach 1.92, 122 reach 2.03.
    session.frames(70);
    animator->setBool("Go", true);
    session.frames(45);
    EXPECT_EQ(animator->stateName(), "Idle");
    session.frames(7);
    EXPECT_EQ(animator->stateName(), "Move");
}

// The fade of 0.04 s is 2.4 frames long, so it ends in the third. The unknown handler in B must
// not keep the known one from working.
constexpr const char* kHandled = R"({
    "triggers": ["Go"],
    "states": {"A": {"clip": "Idle", "handlers": {"WitnessHandler": {"mark": "a"}}},
               "B": {"clip": "Walk", "handlers": {"WitnessHandler": {"mark": "b"}, "NoSuchHandler": {}}}},
    "transitions": [{"from": "A", "to": "B", "when": "Go", "fade": 0.04}]})";

TEST_F(AnimatorTest, stateHandlersAreToldInOrder) {
    control(kHandled);
    // Both states have a handler of this type; without further choice the one of the first state,
    // A, is returned.
    const Handle<WitnessHandler> a = animator->handler<WitnessHandler>();
    a->onEntered = [](Animator& entered) { EXPECT_TRUE(entered.state().is("A")); };
    session.frame();
    animator->setTrigger("Go");
    session.frames(3);
    // Entering and the first update fall into the same frame. The state being left is updated
    // until the blend ends, and then told that it is left.
    EXPECT_EQ(a->notes, (std::vector<std::string>{"a+", "a", "a", "a", "a", "a-"}));
    EXPECT_EQ(animator->stateName(), "B");

    // To the state that plays: entered anew, and left when the blend is over.
    a->notes.clear();
    a->onEntered = nullptr;
    animator->play("A");
    session.frame();
    animator->play("A");
    session.frame();
    EXPECT_EQ(a->notes, (std::vector<std::string>{"a+", "a", "a+", "a", "a-"}));

    // Deactivation says nothing, and the instance lives on.
    a->notes.clear();
    body->setActive(false);
    EXPECT_TRUE(a->notes.empty());
    EXPECT_EQ(animator->handler<WitnessHandler>(), a);
}

TEST_F(AnimatorTest, everyAnimatorHasItsOwnHandlers) {
    control(kHandled);
    const Handle<SceneObject> other = world().copy(body);
    // The change comes after the copying, so a handler shared by both animators would show it in
    // the copy as well.
    animator->handler<WitnessHandler>()->mark = "changed";
    EXPECT_EQ(other->component<Animator>()->handler<WitnessHandler>()->mark, "a");
}

TEST_F(AnimatorTest, aHandlerMayEndItsAnimator) {
    control(kHandled);
    // The handler destroys the object whose animator is just calling it. The frame has to survive
    // that, and the handle then reads as empty.
    animator->handler<WitnessHandler>()->onEntered = [&](Animator&) { destroy(body); };
    session.frame();
    EXPECT_FALSE(body);

    const Handle<SceneObject> second = create("Second");
    const Handle<Animator> fresh = second->add<Animator>();
    fresh->setController(content.read(kHandled));
    // Harsher still: the controller goes away during the call, taking with it the handler and the
    // function that is running.
    fresh->handler<WitnessHandler>()->onEntered = [&](Animator& entered) {
        entered.setController(nullptr);  // and with it this very handler
    };
    session.frames(2);
    EXPECT_EQ(fresh->layerCount(), 0);
}

TEST_F(AnimatorTest, deactivationResetsAtOnceAndKeepsWhatIsSetAfterwards) {
    control(kWalker);
    animator->setFloat("Speed", 1);
    animator->setBool("Blocked", true);
    session.frames(30);
    animator->setEnabled(false);  // as while a ragdoll moves the bones
    hand->setLocalPosition({77, 0, 0});
    // A disabled animator writes no pose, so the 77 set by hand stays.
    session.frames(5);
    EXPECT_EQ(handX(), 77);

    body->setActive(false);
    // The values of the controller file are back without a frame in between, even though the
    // animator itself is disabled.
    EXPECT_EQ(animator->getFloat("Speed"), 0);
    EXPECT_FALSE(animator->getBool("Blocked"));
    // Set after the reset, while the object is inactive, so it must still be there when the
    // animator runs again.
    animator->setTrigger("Attack");
    body->setActive(true);
    animator->setEnabled(true);
    session.frames(10);
    EXPECT_EQ(animator->stateName(), "Attack");
}

TEST_F(AnimatorTest, rebindShowsTheFirstPoseAtOnce) {
    // Written before the controller arrives, so that 5 is the pose which rebind has to bring back.
    // The first state has no clip and leaves it alone.
    hand->setLocalPosition({5, 0, 0});
    control(R"({"states": {"Nothing": {}, "Walk": "Walk"}})");
    animator->play("Walk");
    session.frame();
    EXPECT_EQ(handX(), 1);
    animator->rebind();
    EXPECT_EQ(handX(), 5);
    animator->play("Walk");
    // Carries out the waiting request and writes the pose without a session frame.
    animator->evaluate();
    EXPECT_EQ(handX(), 1);
}

TEST_F(AnimatorTest, clipsAreExchangedWithoutLeavingTheState) {
    addClip("Limp", 1, 4, WrapMode::Loop);
    AnimatorController& walker = content.read(kWalker, "Walker");
    animator->setController(walker);
    animator->setFloat("Speed", 1);
    animator->play("Move");
    session.frames(30);

    // The exchange is made on a copy, so the controller it came from keeps its own clips.
    const auto variant = walker.copy();
    List<AnimatorController::NamedClip> clips = variant->clips();
    clips.find([](const auto& one) { return one.name == "Walk"; })->clip = content.clip("Limp");
    // A name that the controller does not use is passed over.
    clips.add({"Unknown", content.clip("Limp")});
    variant->exchangeClips(clips);
    animator->setController(*variant);
    session.frame();
    EXPECT_EQ(handX(), 4);
    // 30 frames before the exchange and 1 after it: the time runs on and does not start again.
    EXPECT_NEAR(animator->state().time, 31 * kFrame, 1e-4f);

    // The same from a file.
    animator->setController(content.read(R"({"like": "Walker", "clips": {"Walk": "Attack"}})"));
    session.frame();
    EXPECT_EQ(handX(), 10);
    EXPECT_EQ(animator->stateName(), "Move");
}

TEST_F(AnimatorTest, upperLayersCoverByTheirWeight) {
    control(R"({"layers": [
        {"name": "Body", "states": {"Idle": "Idle"}},
        {"name": "Hit", "weight": 0, "states": {"Rest": {}, "Hit": "Attack"}}]})");
    session.frame();
    animator->play("Hit.Hit", 1);
    session.frame();
    // The upper layer plays already, but with a weight of 0 it covers nothing. At 0.5 the hand
    // stands between 0 and 10.
    EXPECT_EQ(handX(), 0);
    animator->setLayerWeight(1, 0.5f);
    session.frame();
    EXPECT_EQ(handX(), 5);
    // A layer that does not exist reads as weight 0 and an empty state, and setting its weight has
    // no effect.
    EXPECT_EQ(animator->layerWeight(7), 0);
    animator->setLayerWeight(7, 1);
    EXPECT_TRUE(animator->state(7).name == NameId());
}

TEST_F(AnimatorTest, rootMotionCarriesTheObject) {
    ClipBuilder step("Step");
    // The way of 1 along z in half a second gives the average speed of 2 checked below.
    step.wrap(WrapMode::Loop).travel({{0, {0, 0, 0}}, {0.5f, {0, 0, 1}}});
    content.add(step.make());
    control(R"({"states": {"Step": "Step"}})");
    session.frames(30);
    // Without rootMotion the clip's travel is not applied to the object.
    EXPECT_EQ(body->position(), Vector3::zero());
    EXPECT_EQ(animator->enteredClips().first()->averageSpeed(), Vector3(0, 0, 2));

    body->setEulerAngles({0, 90, 0});
    animator->rootMotion = true;
    session.frames(60);
    // The travel follows the object's own heading: turned by 90 degrees, its z points along the
    // world's x, and one second covers 2.
    EXPECT_NEAR(body->position().x, 2, 1e-3f);
    EXPECT_NEAR(body->position().z, 0, 1e-3f);
}

TEST_F(AnimatorTest, eventsOfStatesAndClipsEndTheAction) {
    log::theLog().clear();
    // The clip's event is placed in seconds, the state's at a share of the clip: OnHit at 0.5
    // comes after 0.25 s. Nothing in the clip or the state raises OnEnd.
    addClip("Bite", 0.5f, 3, WrapMode::Once).addEvent(0.1f, "OnStep", std::int64_t(1));
    const char* attacker = R"({"triggers": ["Bite"], "states": {
        "Idle": "Idle",
        "Bite": {"clip": "Bite", "when": "Bite", "then": "Idle",
                 "events": [[0.5, "OnHit"]], "ends": "OnEnd"}}})";
    control(attacker);
    EXPECT_EQ(problemsOf(*animator->controller()).size(), 1u);  // the content check refuses it
    // Counted here so that errors logged while the controller was being set do not matter.
    const int before = log::theLog().count(Log::Level::Error);
    animator->setTrigger("Bite");
    // 28 frames are 0.47 s, just short of the clip's end.
    session.frames(28);
    EXPECT_EQ(witness->take(), "OnStep1 OnHit");
    session.frames(5);
    EXPECT_EQ(witness->take(), "OnEnd");  // the layer itself has raised it
    EXPECT_EQ(log::theLog().count(Log::Level::Error), before + 1);

    session.frames(60);
    animator->setTrigger("Bite");
    session.frames(5);
    // After 5 frames, 0.083 s, not even the step at 0.1 s is due. An action broken off by code
    // gets no ending event.
    animator->play("Idle");
    session.frames(60);
    EXPECT_EQ(witness->take(), "");  // interrupted
}

TEST_F(AnimatorTest, dueEventsAreDroppedOnlyWithTheObject) {
    AnimationClip& clip = addClip("Boom", 0.5f, 3, WrapMode::Once);
    // Both events fall into the first frame, so the second is already due while the receiver of
    // the first is running.
    clip.addEvent(0.001f, "OnHit");
    clip.addEvent(0.002f, "OnEnd");
    control(R"({"states": {"Boom": "Boom"}})");
    witness->then = [&] { animator->setEnabled(false); };
    session.frame();
    EXPECT_EQ(witness->take(), "OnHit OnEnd");

    animator->setEnabled(true);
    // Starts the clip afresh, which makes its two events due again.
    animator->rebind();
    witness->then = [&] { animator->rebind(); };
    session.frame();
    EXPECT_EQ(witness->take(), "OnHit OnEnd");

    witness->then = [&] {
        // Being inactive for a moment is enough: OnEnd is dropped although the object is active
        // again when its turn comes.
        body->setActive(false);
        body->setActive(true);
    };
    session.frame();
    EXPECT_EQ(witness->take(), "OnHit");
}

TEST(AnimatorController, brokenFilesNameThePlace) {
    Session session;
    const TestContent content;
    // One mistake per file, with the words that the error message has to contain so that the
    // author can find the spot. A misspelt key such as clpi has to be refused, not skipped.
    const struct {
        const char* file;
        const char* place;
    } cases[] = {
        {R"({"states": {}})", "no states"},
        {R"({"states": {"A": {"clpi": "X"}}})", "clpi"},
        {R"({"states": {"A": {"then": "B"}}})", "state B"},
        {R"({"states": {"A": {}}, "transitions": [{"to": "A", "when": "Sped > 1"}]})", "Sped"},
        {R"({"bools": ["X"], "floats": ["X"], "states": {"A": {}}})", "called X"},
        {R"({"ints": ["X"], "states": {"A": {"speedBy": "X"}}})", "no float"},
        {R"({"like": "Nobody"})", "Nobody"},
    };
    for (const auto& one : cases) {
        try {
            readController(Json::parse(one.file), "Broken", content);
            // Reached when the reader has thrown nothing; without this line an accepted file would
            // pass unnoticed.
            ADD_FAILURE() << one.file << " was read";
        } catch (const FormatError& problem) {
            EXPECT_NE(std::string(problem.what()).find(one.place), std::string::npos) << problem.what();
        }
    }
}

}  // namespace
