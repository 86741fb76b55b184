#pragma once

#include <set>
#include <string>

#include "core/Game.h"

namespace QProject {

/// Loads every table of the content folder, and looks up what their rows name in other tables. Logs an error
/// for each fault. A part of the content check.
void CheckTables();

/// The cells of a table's column, read from the file itself: the table's class may not know them.
List<std::string> Column(const char* table, const char* column);
std::set<std::string> Cells(const char* table, const char* column);

}  // namespace QProject
