/*
 * Reads animation clips from JSON or builds them with ClipBuilder, then checks what the finished
 * clips hold. Poses are sampled in two steps: seek turns a time into key places, and the curves of
 * the motion are read with those places. Other tests look at the events, at what problemsOf finds
 * and at the FormatError that a malformed file causes. Expected values follow from the keys
 * written in the same test, so keys and expectations must be changed together.
 */
#include <gtest/gtest.h>

#include "engine/animation/ClipBuilder.h"
#include "engine/animation/ClipFile.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"

namespace {

using namespace engine;

// Samples the first bone alone, and at() throws if the clip moves none. The result is normalized
// so that it can be compared with a quaternion made from angles.
Quaternion rotationAt(const AnimationClip& clip, float time) {
    std::vector<KeyPlace> places;
    clip.motion().seek(time, places);
    return clip.motion().rotation(clip.motion().bones.at(0).rotation, places).normalized();
}

TEST(AnimationClip, isReadFromAFileThatAPersonCanWrite) {
    const auto clip = readClip(Json::parse(R"({
        "wrap": "loop",
        "events": [[0.25, "OnStep", 1], [1.5, "OnEnd"]],
        "ends": "OnEnd",
        "travel": {"position": [[0, [0, 0, 1]], [1, [0, 0, 4]]]},
        "curves": {
            "Hips/Spine": {"rotation": [[0, [0, 0, 0]], [0.5, [20, 0, 0]]]},
            "": {"active": [[0, true]], "Image.color": [[0, "#FF0000"], [1, [0, 0, 1, 0.5]]]}
        }})"),
                               "Walk");
    EXPECT_EQ(clip->name(), "Walk");
    // No length is given, so the latest time counts: the curves end at 1, but the last event is at
    // 1.5.
    EXPECT_EQ(clip->length(), 1.5f);
    EXPECT_EQ(clip->wrap(), WrapMode::Loop);
    // The travel goes from z = 1 to z = 4, and 3 units over the length of 1.5 seconds make 2 per
    // second.
    EXPECT_EQ(clip->averageSpeed(), Vector3(0, 0, 2));
    // Half of the way from 0 to 20 degrees, as the keys lie at 0 and 0.5.
    EXPECT_EQ(rotationAt(*clip, 0.25f), Quaternion::euler(10, 0, 0));
    // Seeking doesn't wrap the time, even in a looping clip: behind the last key its value holds.
    EXPECT_EQ(rotationAt(*clip, 9), Quaternion::euler(20, 0, 0));
    EXPECT_EQ(valueAs<int>(clip->events().at(0)->argument), 1);
    EXPECT_TRUE(problemsOf(*clip).empty());

    // An equal clip can be read from what is written.
    const Json written = writeClip(*clip);
    EXPECT_EQ(writeClip(*readClip(written, "Walk")).write(), written.write());
}

TEST(AnimationClip, brokenFilesNameThePlace) {
    // Each file has one fault, and the message must contain the text beside it. Among the faults
    // are an unknown member, a length out of range, an event without its time, a curve without
    // keys and colors of three and four numbers in one curve.
    const struct {
        const char* file;
        const char* place;
    } cases[] = {
        {R"([])", "JSON object"},
        {R"({"lenght": 1})", "lenght"},
        {R"({"length": 1e30})", "length"},
        {R"({"events": [["OnHit", 1]]})", "events"},
        {R"({"curves": {"Hips": {"position": [[0, [0, 0]]]}}})", "Hips position"},
        {R"({"curves": {"Hips": {"rotation": []}}})", "Hips rotation"},
        {R"({"curves": {"Hips": {"Image.color": [[0, [1, 1, 1]], [1, [1, 1, 1, 1]]]}}})", "Image.color"},
    };
    for (const auto& one : cases) {
        try {
            readClip(Json::parse(one.file), "Broken");
            ADD_FAILURE() << one.file << " was read";
        } catch (const FormatError& problem) {
            EXPECT_NE(std::string(problem.what()).find(one.place), std::string::npos) << problem.what();
        }
    }
}

TEST(ClipBuilder, turnsThroughAnglesAsWritten) {
    ClipBuilder spin("Spin");
    // As orientations both keys are the same, so blending them directly would not turn at all. The
    // angles have to be blended: a quarter of 360 is 90.
    spin.rotation("", {{0, {0, 0, 0}}, {1, {0, 360, 0}}});
    const auto clip = spin.make();
    EXPECT_EQ(rotationAt(*clip, 0.25f), Quaternion::euler(0, 90, 0));
    EXPECT_EQ(rotationAt(*clip, 0.75f), Quaternion::euler(0, 270, 0));
}

TEST(ClipBuilder, smoothLoopsHaveNoBreakAtTheirSeam) {
    ClipBuilder sway("Sway");
    sway.smooth().position("", {{0, {0, 0, 0}}, {0.5f, {1, 0, 0}}, {1.5f, {-1, 0, 0}}, {2, {0, 0, 0}}});
    const auto clip = sway.make();
    const auto at = [&](float time) {
        std::vector<KeyPlace> places;
        clip->motion().seek(time, places);
        return clip->motion().vector(clip->motion().bones.at(0).position, places).x;
    };
    EXPECT_FLOAT_EQ(at(0.5f), 1);  // the keys themselves stay
    // The steps of one thirtieth of a second on both sides of the seam must be alike. More than
    // 0.03 in such a step means a speed above 0.9, which rules out a curve that comes to rest at
    // its ends.
    const float first = at(1 / 30.0f) - at(0), last = at(2) - at(2 - 1 / 30.0f);
    EXPECT_GT(first, 0.03f);
    EXPECT_NEAR(first, last, 0.01f);
}

TEST(AnimationClip, aCopyLeavesTheOriginalAlone) {
    ClipBuilder wave("Wave");
    wave.length(1).event(0.5f, "OnHit").ends("OnEnd");
    const auto clip = wave.make();
    ASSERT_EQ(problemsOf(*clip).size(), 1u);  // nothing calls OnEnd

    const auto copy = clip->copy();
    copy->addEvent(0.9f, "OnEnd");
    copy->addEvent(-0.3f, "OnStep");
    EXPECT_EQ(copy->name(), "Wave");
    // Added last but first in time, so events are kept in the order of their times.
    EXPECT_EQ(copy->events().at(0)->operation, "OnStep");
    EXPECT_TRUE(problemsOf(*copy).empty());
    EXPECT_EQ(clip->events().size(), 1u);
}

}  // namespace
