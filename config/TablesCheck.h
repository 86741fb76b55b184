#pragma once

namespace QProject {

/// Loads every table of the content folder, and looks up what their rows name in other tables. Logs an error
/// for each fault. A part of the content check.
void CheckTables();

}  // namespace QProject
