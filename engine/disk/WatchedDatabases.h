#pragma once

namespace engine {

/// From now on SQLite tells the disk's watch of all that it changes.
void watchDatabases();

}  // namespace engine
