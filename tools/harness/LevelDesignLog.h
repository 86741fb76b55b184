#pragma once

#include <functional>
#include <utility>

#include "tools/TestLevelDesignUGUI.h"

namespace QProject {

/// Writes how a test of the level design went, for those who balance the missions: into the folder
/// "TestLevelDesignLog" where the game was started. A second file within a minute replaces the first.
struct LevelDesignLog {
    using Battles = List<TestLevelDesignLogData>;
    using Columns = List<std::pair<std::string, std::string>>;  ///< names and values

    /// A line for each battle, with tabs between its columns. Both answer the file.
    static std::string WriteTable(const Battles& battles,
                                  const std::function<Columns(const TestLevelDesignLogData&)>& columns);
    /// All that is known of them. The set-up stands at its head.
    static std::string WriteDetails(const Battles& battles, const std::string& gun, const std::string& level,
                                    const std::string& profile);

    static int Sum(const TestLevelDesignLogData::Kinds& counts);
};

}  // namespace QProject
