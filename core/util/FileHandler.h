#pragma once

#include "core/Game.h"
#include "engine/base/Files.h"
#include "engine/device/Device.h"
#include "engine/table/TableText.h"

namespace QProject {

/// Records of one kind in a file beside the saved game, written as the game's tables are.
class FileHandler {
public:
    static std::string GetWritablePath(const std::string& relativeFilePath) {
        return device().saveFolder() + "/" + relativeFilePath;
    }
    static void CreateWritablePathIfNotExist() { createFolder(GetWritablePath("")); }

    /// Empty without such a file; throws FormatError for a broken one.
    template <class Record>
    static List<Shared<Record>> Load(const std::string& name) {
        return readTable<Record>(tryReadText(GetWritablePath(name)).value_or(""));
    }
    /// Replaces the file.
    template <class Record>
    static void Save(const List<Shared<Record>>& records, const std::string& name) {
        CreateWritablePathIfNotExist();
        writeFile(GetWritablePath(name), writeTable(records));
    }
};

}  // namespace QProject
