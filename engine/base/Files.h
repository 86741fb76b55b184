#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/List.h"

// Whole files and folders. The separator is "/". What goes wrong throws FileError; the try forms answer none
// for a missing file only.

namespace engine {

/// The file as UTF-8. A byte-order mark selects UTF-8 or UTF-16 and is dropped; invalid bytes become U+FFFD.
std::string readText(const std::string& path);
std::optional<std::string> tryReadText(const std::string& path);
/// The text of bytes that are already in memory, by the same rules.
std::string decodeText(std::string_view bytes);

std::vector<std::uint8_t> readBytes(const std::string& path);
std::optional<std::vector<std::uint8_t>> tryReadBytes(const std::string& path);

/// Writes a new file and puts it in the place of the old one in one step: a crash leaves the old or the new
/// file, never half of one. The folder must exist.
void writeFile(const std::string& path, std::string_view content);
void writeFile(const std::string& path, const std::vector<std::uint8_t>& content);

/// In one step too, and on the disk when it returns. A file that is there gives way.
void renameFile(const std::string& from, const std::string& to);

bool fileExists(const std::string& path);
bool folderExists(const std::string& path);
/// Creates the folder and those above it; an existing one is fine.
void createFolder(const std::string& path);
/// A new, empty folder of its own among the system's temporary files.
std::string createTemporaryFolder();
/// Removes a file, or a folder with all it holds; a missing one is fine.
void removePath(const std::string& path);
/// Names of the files in a folder, without its folders, sorted; with `deep` also those of all folders below,
/// as paths relative to it. Links are not followed.
List<std::string> listFiles(const std::string& folder, bool deep = false);

/// The path of something inside a root folder. Names from outside go through here: one that would lead out of
/// the root ("..", an absolute path) throws FileError.
std::string pathInside(const std::string& root, std::string_view relative);

}  // namespace engine
