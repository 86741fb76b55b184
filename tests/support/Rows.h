#pragma once

#include <gtest/gtest.h>

#include <string>
#include <string_view>

namespace engine {

/// Whether a test that runs once for each row of a table has one of this name: hasRow("EverySkill",
/// "FrostNova"). "FrostNova_Of3" is one too, since several rows may try the same thing.
inline bool hasRow(std::string_view table, std::string_view name) {
    const testing::UnitTest& all = *testing::UnitTest::GetInstance();
    for (int i = 0; i < all.total_test_suite_count(); ++i) {
        const testing::TestSuite& suite = *all.GetTestSuite(i);
        if (!std::string_view(suite.name()).ends_with("/" + std::string(table))) continue;
        for (int test = 0; test < suite.total_test_count(); ++test) {
            const std::string row = suite.GetTestInfo(test)->value_param();
            if (row == name || row.starts_with(std::string(name) + "_")) return true;
        }
    }
    return false;
}

}  // namespace engine
