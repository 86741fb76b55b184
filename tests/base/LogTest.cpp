/*
 * Checks a log object that stores lines, passes them to a hook and filters them by level and
 * channel.
 */
#include "engine/base/Log.h"

#include <gtest/gtest.h>

namespace {

using engine::Log;

TEST(Log, aHookMayWriteLinesOfItsOwn) {
    Log log;
    log.setPrinting(false);
    log.hook = [&](const Log::Line& line) {
        // The hook is called again for the line it writes. The check for errors ends this, as the
        // new line is only information.
        if (line.level == Log::Level::Error) log.write(Log::Level::Info, line.channel, "noted: " + line.text);
    };
    log.write(Log::Level::Error, Log::Channel::Game, "<color=red>lost</color>");
    EXPECT_EQ(log.lines().size(), 2u);
    EXPECT_TRUE(log.contains("noted: <color=red>lost</color>"));
}

TEST(Log, takesWhatItsLevelAndChannelsLetThrough) {
    Log log;
    log.setPrinting(false);
    // The developer channel is off until it is switched on.
    log.write(Log::Level::Info, Log::Channel::Developer, "silent at first");
    log.setChannel(Log::Channel::Developer, true);
    log.write(Log::Level::Info, Log::Channel::Developer, "heard");
    log.setLowestLevel(Log::Level::Error);
    log.write(Log::Level::Warning, Log::Channel::Game, "too light");
    ASSERT_EQ(log.lines().size(), 1u);
    EXPECT_EQ(log.lines().front().text, "heard");
}

}  // namespace
