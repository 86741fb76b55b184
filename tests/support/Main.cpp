#include <gtest/gtest.h>

#include "tests/support/ErrorWatch.h"

namespace {

/// The log belongs to the process; no test inherits what an earlier one has set or written there.
class FreshLog : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        engine::Log& log = engine::log::theLog();
        log.clear();
        log.setLowestLevel(engine::Log::Level::Info);
        log.setPrinting(true);
    }
};

}  // namespace

int main(int count, char** words) {
    engine::ErrorWatch::fail = [](const std::string& text) { ADD_FAILURE() << text; };
    testing::InitGoogleTest(&count, words);
    testing::UnitTest::GetInstance()->listeners().Append(new FreshLog);
    return RUN_ALL_TESTS();
}
