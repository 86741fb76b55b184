#pragma once

#include "config/TableClass.h"
#include "core/Game.h"
#include "engine/routine/Task.h"

namespace engine {
class Bundle;
}

namespace QProject {

/// Fills table slots. A player who takes part in an A/B test gets the variant of a table, "<name>__A"; when
/// that fails, the test is given up for the player and the base table is loaded.
class ConfigLoader {
public:
    /// Loads one table from one or several paths. A slot that holds a table stays as it is, unless a variant
    /// comes from the bundle of variants. A table that fails to load stays half filled, with an error line.
    static void LoadDataConfig(HeldTable& slot, std::string_view className, const List<std::string>& paths);

    /// Loads a table from one text of a bundle. A slot changes only when the text is there.
    static void LoadConfigDirect(HeldTable& slot, std::string_view className, Handle<Bundle> bundle,
                                 const std::string& tableName);
    /// The same in the next frame, for screens that must stay fluid. Gives the table that it was given when
    /// the text isn't there.
    static Task<HeldTable> LoadConfigAsync(HeldTable table, std::string className, Handle<Bundle> bundle,
                                           std::string tableName);
};

}  // namespace QProject
