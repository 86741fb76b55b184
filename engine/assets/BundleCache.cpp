#include "engine/assets/BundleCache.h"

#include <algorithm>
#include <cctype>
#include <filesystem>

#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"

namespace engine {

namespace {

/// Stands between name, address and version in the name of a downloaded file.
constexpr char kSeparator = '~';

std::string_view bareAddress(std::string_view address) {
    address = address.substr(0, address.find('?'));
    if (address.ends_with(kBundleEnding)) address.remove_suffix(kBundleEnding.size());
    return address;
}

/// Some callers leave the ending out and some add the time; both mean the same file.
std::uint64_t hashOf(std::string_view address) {
    std::uint64_t sum = 14695981039346656037u;  // FNV-1a, the same on every machine
    for (const char letter : bareAddress(address)) {
        sum = (sum ^ static_cast<unsigned char>(letter)) * 1099511628211u;
    }
    return sum;
}

constexpr char kEscape = '%';
constexpr std::string_view kDigits = "0123456789abcdef";

/// Addresses come from servers: a letter that no file name should have is written as its number.
std::string fileName(std::string_view address, int version) {
    std::string name;
    for (const unsigned char letter : withoutWhiteSpace(bundleNameIn(address))) {
        if (std::isalnum(letter) || letter == '-' || letter == '.' || letter == '_') {
            name += char(letter);
        } else {
            name += {kEscape, kDigits[letter / 16], kDigits[letter % 16]};
        }
    }
    return name + kSeparator + std::to_string(hashOf(address)) + kSeparator + std::to_string(version) +
           std::string(kBundleEnding);
}

std::string unescaped(std::string_view written) {
    std::string name;
    for (std::size_t i = 0; i < written.size(); ++i) {
        if (written[i] == kEscape && i + 2 < written.size()) {
            name += char(kDigits.find(written[i + 1]) * 16 + kDigits.find(written[i + 2]));
            i += 2;
        } else {
            name += written[i];
        }
    }
    return name;
}

}  // namespace

std::string plainBundleName(std::string_view name) {
    const std::string plain = toLower(withoutWhiteSpace(name));
    return std::string(bareAddress(plain));
}

std::string_view bundleNameIn(std::string_view address) {
    const std::string_view plain = bareAddress(address);
    return plain.substr(plain.rfind('/') + 1);
}

std::vector<std::string>& BundleCache::downloadFolders() {
    if (downloadFolders_.empty()) downloadFolders_.push_back(device().saveFolder() + "/Bundles");
    return downloadFolders_;
}

void BundleCache::storeIn(std::string folder) {
    createFolder(folder);
    std::erase(downloadFolders(), folder);
    downloadFolders_.push_back(std::move(folder));
    forget();
}

void BundleCache::forget() {
    files_.clear();
    answers_.clear();
    isRead_ = false;
}

void BundleCache::readFolders() {
    if (isRead_) return;
    isRead_ = true;
    std::error_code missing;  // such a folder is an empty one
    const std::string content = contentFolder() + "/Bundles";
    for (const auto& entry : std::filesystem::directory_iterator(content, missing)) {
        const std::string path = entry.path().string();
        if (path.ends_with(kBundleEnding)) files_.push_back({std::string(bundleNameIn(path)), 0, 0, path});
    }
    for (const std::string& folder : downloadFolders()) {
        for (const auto& entry : std::filesystem::directory_iterator(folder, missing)) {
            const std::string path = entry.path().string();
            const List<std::string> parts = split(bundleNameIn(path), kSeparator);
            File file{unescaped(parts[0]), 0, 0, path};
            if (parts.size() == 3 && tryParse(parts[1], file.address) && tryParse(parts[2], file.version)) {
                files_.push_back(std::move(file));
            }
        }
    }
    std::ranges::sort(files_, {}, &File::path);
}

const BundleCache::File* BundleCache::find(std::string_view name) {
    readFolders();
    const std::string wanted = plainBundleName(name);
    const File* newest = nullptr;
    for (const File& file : files_) {
        if (plainBundleName(file.name) != wanted) continue;
        if (!newest || file.version > newest->version) newest = &file;
    }
    return newest;
}

const BundleCache::File* BundleCache::find(std::string_view address, int version) {
    readFolders();
    const std::string wanted = plainBundleName(bundleNameIn(address));
    const std::uint64_t hash = hashOf(address);
    for (const File& file : files_) {
        if (file.address == 0 ? plainBundleName(file.name) == wanted
                              : file.address == hash && file.version == version) {
            return &file;
        }
    }
    return nullptr;
}

bool BundleCache::has(std::string_view name) {
    if (const bool* known = answers_.find(name)) return *known;
    return answers_.add(std::string(name), find(name) != nullptr);
}

void BundleCache::store(std::string_view address, int version, const std::vector<std::uint8_t>& bytes) {
    const std::string& folder = downloadFolders().back();
    createFolder(folder);
    const std::string path = folder + "/" + fileName(address, version);
    writeFile(path, bytes);
    if (!find(address, version))
        files_.push_back({std::string(bundleNameIn(address)), hashOf(address), version, path});
    answers_.clear();
}

void BundleCache::clear() {
    std::error_code missing;
    for (const std::string& folder : downloadFolders()) std::filesystem::remove_all(folder, missing);
    forget();
}

}  // namespace engine
