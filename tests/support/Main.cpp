#include <gtest/gtest.h>

#include "tests/support/ErrorWatch.h"

int main(int count, char** words) {
    engine::ErrorWatch::fail = [](const std::string& text) { ADD_FAILURE() << text; };
    testing::InitGoogleTest(&count, words);
    return RUN_ALL_TESTS();
}
