/*
 * Plays generated WAV clips in a session without a sound device and checks, frame by frame, how
 * long they last, how loud they are heard and when they are cleaned up. The fixture holds one
 * listener and one source with a clip of a second; the tests move the session on and then read the
 * source, or the voices that the sounds hand to a device. At 60 frames a second the frame counts
 * give the times, with one frame more because the first hears a clip's beginning.
 */
#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/base/ByteBuffer.h"
#include "engine/base/Error.h"
#include "engine/object/World.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Sounds.h"
#include "engine/time/Clock.h"
#include "tests/assets/ContentFolder.h"

namespace engine {
namespace {

/// A WAV file of so many silent samples.
std::string wav(int count, int bits = 16, int rate = 100) {
    // At the default rate of 100, wav(100) makes 200 bytes of samples and lasts one second. The
    // size stands in the header twice: once alone, and once with the 36 bytes that lie between the
    // first size field and the samples.
    ByteWriter file;
    const int size = count * bits / 8;
    file.writeBytes("RIFF");
    file.write(36 + size);
    file.writeBytes("WAVEfmt ");
    file.write(16);
    file.write(std::int16_t(1));
    file.write(std::int16_t(1));
    file.write(rate);
    file.write(rate * bits / 8);
    file.write(std::int16_t(bits / 8));
    file.write(std::int16_t(bits));
    file.writeBytes("data");
    file.write(size);
    file.writeBytes(std::string(std::size_t(size), '\0'));
    return {file.bytes().begin(), file.bytes().end()};
}

class SoundTest : public testing::Test {
protected:
    // Members are built in this order: the files must exist before the session reads its profile,
    // and the session before anything is loaded or created.
    ContentFolder content_;
    Session session_{
        content_.write("Sounds/Second.wav", wav(100)).write("Sounds/Half.wav", wav(50)).profile()};
    Handle<SoundClip> second_ = load<SoundClip>("Sounds/Second");
    Handle<SceneObject> ears_ = create("ears");
    Handle<SoundSource> source_ = create("source")->add<SoundSource>();

    SoundTest() {
        ears_->add<SoundListener>();
        source_->setClip(second_);
    }
    /// Frames until nothing plays any more.
    int framesToEnd() {
        // The limit of 1000 ends the count for a sound that never stops, such as a looping one.
        int frames = 0;
        while (source_->isPlaying() && frames < 1000) session_.frame(), ++frames;
        return frames;
    }
};

TEST_F(SoundTest, PlayTimeIsKeptWithoutADevice) {
    EXPECT_EQ(second_->name(), "Second");
    EXPECT_EQ(second_->length(), 1);
    // Pausing and resuming a source that was never played must not start it.
    source_->pause();
    source_->resume();
    EXPECT_FALSE(source_->isPlaying());

    // Time stands still for the game, but sounds must go on.
    clock().setTimeScale(0);
    source_->play();
    EXPECT_EQ(framesToEnd(), 61);  // the first frame hears its beginning
    // Twice the pitch halves the second to 30 frames, plus the first. Being muted doesn't stop the
    // time.
    source_->setPitch(2);
    source_->isMuted = true;
    source_->play();
    EXPECT_EQ(framesToEnd(), 31);
    source_->setPitch(1);
    // Beyond the end the start wraps around: 2.75 in a clip of one second is 0.75, which leaves 15
    // frames and the first.
    source_->playFrom(2.75f);
    EXPECT_NEAR(source_->time(), 0.75f, 1e-5f);
    EXPECT_EQ(framesToEnd(), 16);
    // The second call replaces the first: half a second of waiting and one of sound make 90 frames
    // and the first.
    source_->playAfter(5);
    source_->playAfter(0.5f);
    EXPECT_EQ(framesToEnd(), 91);
}

TEST_F(SoundTest, PausedSoundsGoOnWhereTheyWere) {
    source_->play();
    // The first frame hears the beginning, so 31 frames bring the sound 30 frames on, to 0.5.
    session_.frames(31);
    source_->pause();
    session_.frames(100);
    EXPECT_FALSE(source_->isPlaying());
    EXPECT_NEAR(source_->time(), 0.5f, 1e-4f);
    // After a pause play goes on from 0.5; called again while playing, it starts from 0.
    source_->play();
    EXPECT_NEAR(source_->time(), 0.5f, 1e-4f);
    source_->play();
    EXPECT_EQ(source_->time(), 0);

    source_->loops = true;
    // Ninety frames of progress are 1.5 seconds, which the loop wraps to 0.5.
    session_.frames(91);
    EXPECT_NEAR(source_->time(), 0.5f, 1e-4f);
    // Setting the clip it already has leaves the sound running; another clip stops it.
    source_->setClip(second_);
    EXPECT_TRUE(source_->isPlaying());
    source_->setClip(load<SoundClip>("Sounds/Half"));
    EXPECT_FALSE(source_->isPlaying());
    source_->play();
    source_->setEnabled(false);
    EXPECT_FALSE(source_->isPlaying());
    source_->play();
    EXPECT_FALSE(source_->isPlaying());
}

TEST_F(SoundTest, VoicesAreWhatTheListenerHears) {
    // Needs a frame first, since the voices are made anew by it. No voice counts as silence.
    const auto loudness = [&] {
        session_.frame();
        return sounds().voices().empty() ? 0 : sounds().voices()[0].volume;
    };
    source_->loops = true;
    // A volume above 1 is heard as 1.
    source_->setVolume(4);
    source_->play();
    EXPECT_EQ(loudness(), 1);

    source_->isSpatial = true;
    source_->nearDistance = 2;
    source_->farDistance = 12;
    // Full up to the near distance, then falling evenly to nothing at the far one: at 7 it is (12
    // - 7) / (12 - 2) = 0.5. The last place lies straight ahead, which the turn of the ears relies
    // on.
    const struct {
        Vector3 place;
        float volume;
    } cases[] = {{{0, 0, 1}, 1}, {{7, 0, 0}, 0.5f}, {{0, 13, 0}, 0}, {{0, 0, 2}, 1}};
    for (const auto& [place, volume] : cases) {
        source_->object().setPosition(place);
        EXPECT_FLOAT_EQ(loudness(), volume);
    }
    ears_->setEulerAngles({0, 90, 0});  // towards the right: what was ahead is now on the left
    session_.frame();
    EXPECT_EQ(sounds().voices()[0].direction, Vector3::left());

    source_->farDistance = 1e9f;
    source_->object().setPosition({1000, 1000, 1000});
    EXPECT_EQ(loudness(), 0);  // parked in a pool
    source_->object().setPosition({1000, 1000, 0});
    EXPECT_GT(loudness(), 0);

    const Handle<SceneObject> others = create("others");
    others->add<SoundListener>();
    // The listener added later takes over, and from so far away nothing is heard; once it is
    // inactive the first one hears again.
    others->setPosition({1e9f, 0, 0});
    EXPECT_NEAR(loudness(), 0, 1e-5f);
    others->setActive(false);
    EXPECT_GT(loudness(), 0.9f);
    ears_->setActive(false);
    EXPECT_EQ(loudness(), 0);
}

TEST_F(SoundTest, FireAndForget) {
    EXPECT_FALSE(sounds().play("Sounds/None"));
    EXPECT_FALSE(sounds().playAt(nullptr, "Sounds/Half"));

    const Handle<SceneObject> zombie = create("zombie");
    const Handle<SoundSource> groan = sounds().playAt(zombie, "Sounds/Second", {.pitchOffset = 0.25f});
    const Handle<SoundSource> steps = sounds().playAt(zombie, "Sounds/Half", {.loops = true});
    // Waits half a second and plays for another, so it ends after 61 frames and is not among the
    // three voices of the first.
    const Handle<SoundSource> click = sounds().play("Sounds/Half", {.volume = 0.5f, .delay = 0.5f});
    source_->playOnce(second_, 0.5f);
    EXPECT_FALSE(source_->isPlaying());
    zombie->setPosition({3, 0, 0});
    session_.frame();
    EXPECT_EQ(sounds().voices().size(), 3u);
    EXPECT_EQ(steps->object().position(), (Vector3{3, 0, 0}));
    destroy(zombie);
    // A loop ends with the object it follows, as it would never end by itself; the groan plays on
    // at the last place.
    session_.frame();
    EXPECT_FALSE(steps);
    EXPECT_EQ(groan->object().position(), (Vector3{3, 0, 0}));
    // Fifty frames in all: at pitch 1.25 the groan needs 48 and the first.
    session_.frames(48);
    EXPECT_FALSE(groan);
    EXPECT_TRUE(click->isPlaying());
    session_.frames(12);
    EXPECT_FALSE(click);
    EXPECT_TRUE(sounds().voices().empty());
}

TEST_F(SoundTest, ADeviceMayFinishWhatEndsByItself) {
    source_->play();
    session_.frame();
    const std::uint64_t voice = sounds().voices()[0].number;
    EXPECT_EQ(framesToEnd(), 60);
    // Listed for a single frame, and just for voices that reached their end; one that was stopped
    // doesn't appear.
    EXPECT_EQ(sounds().ended(), std::vector{voice});
    session_.frame();
    EXPECT_TRUE(sounds().ended().empty());

    source_->play();
    session_.frame();
    source_->stop();
    session_.frame();
    EXPECT_TRUE(sounds().ended().empty());
}

TEST(SoundClip, BrokenFilesAreRefused) {
    const std::string good = wav(10, 8);
    const auto read = [](std::string_view bytes) { return readWav({bytes.begin(), bytes.end()}); };
    // Samples of 8 bits are unsigned, so a zero byte is the lowest level and not silence.
    EXPECT_EQ(read(good)->samples().front(), -32768);
    // Samples cut off at the end are tolerated: the header promises ten and six are read.
    EXPECT_EQ(read(good.substr(0, good.size() - 4))->samples().size(), 6u);
    for (const std::string& broken : {std::string("RIFF"), good.substr(0, 30), wav(10, 24), wav(10, 16, 0)}) {
        EXPECT_THROW(read(broken), FormatError);
    }
}

}  // namespace
}  // namespace engine
