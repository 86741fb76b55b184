#pragma once

#include <fstream>
#include <string>
#include <string_view>

#include "engine/base/Files.h"
#include "engine/session/Session.h"

namespace engine {

/// A content folder of a test's own, which goes when the test ends.
class ContentFolder {
public:
    ContentFolder() : path_(createTemporaryFolder()) {}
    ~ContentFolder() { removePath(path_); }

    ContentFolder& write(const std::string& file, std::string_view text) {
        const std::string path = path_ + "/" + file;
        createFolder(path.substr(0, path.rfind('/')));
        std::ofstream(path, std::ios::binary) << text;  // no need to wait for the disk
        return *this;
    }

    const std::string& path() const { return path_; }
    RunProfile profile() const {
        RunProfile profile;
        profile.contentFolder = path_;
        return profile;
    }

private:
    std::string path_;
};

}  // namespace engine
