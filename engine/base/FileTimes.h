#pragma once

#include <cstdint>
#include <optional>
#include <string>

// When a file was last written, in whole seconds since the year 1 began in UTC.

namespace engine {

std::optional<std::int64_t> writeTimeOf(const std::string& path);  ///< none without the file
/// Throws FileError. A file system keeps only the years that it knows.
void setWriteTime(const std::string& path, std::int64_t seconds);

}  // namespace engine
