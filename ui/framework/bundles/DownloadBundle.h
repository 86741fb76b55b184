#pragma once

#include <cstdint>
#include <string>

#include "engine/assets/Bundle.h"

namespace Wrenkit {

/// Where a bundle lies.
enum class BundleMode : std::int32_t {
    CDN = 0,    ///< on the content server
    Local = 1,  ///< among the shipped files
    All = 2,    ///< on the content server; the shipped copy serves when that fails
};

/// What the table of all bundles says of one.
struct BundleHdr {
    std::int32_t Size = 0;  ///< in bytes
    BundleMode Mode = BundleMode::CDN;
};

/// What the server's list says of one. The names are those of the list.
struct BundleInfo {
    std::uint32_t Item1 = UINT32_MAX;          ///< checksum
    std::string Item2 = std::string(32, '0');  ///< hash
    std::uint32_t Item3 = UINT32_MAX;          ///< version
};

/// What the description of an event says of its bundle.
struct BundleEventInfo {
    std::string FROM;
    std::string TIME_START;
    std::string TIME_END;
    std::string FOLDER_DATAEVENT;  ///< of the content server
};

enum class DownloadPhase : std::int32_t { None = 0, InQueue = 1, Donwloading = 2, Fail = 3 };

/// One content bundle of the framework: what is known of it, how far its download is, and its content.
class DownloadBundle {
public:
    explicit DownloadBundle(std::string name) : Name(std::move(name)) {}

    std::string Name;  ///< also that of its file, without ending
    BundleInfo Info;
    BundleHdr Hdr;
    DownloadPhase Phase = DownloadPhase::None;
    std::string Error;           ///< of the last download; empty unless it failed
    std::int64_t ErrorCode = 0;  ///< an HTTP status, or one of the following
    static constexpr std::int64_t kNoServer = -1;
    static constexpr std::int64_t kTimeout = -2;
    static constexpr std::int64_t kNoBundle = -3;
    float _downloadProgress = 0;           ///< 0 to 1
    engine::Handle<engine::Bundle> Value;  ///< once it was loaded

    // Kept in the stored settings; 0 when missing or unreadable.
    std::uint32_t CachedCrc32() const { return Stored("_crc32"); }
    void SetCachedCrc32(std::uint32_t value) { Store("_crc32", std::to_string(value)); }
    std::uint32_t CachedVersion() const { return Stored("_version"); }
    void SetCachedVersion(std::uint32_t value) { Store("_version", std::to_string(value)); }
    std::string CachedHash() const;
    void SetCachedHash(const std::string& value) { Store("_hash256", value); }

    bool IsLocal() const { return Hdr.Mode == BundleMode::Local; }
    bool IsCached() const { return Info.Item3 != 0 && CachedVersion() == Info.Item3; }
    bool IsReady() const { return IsLocal() || Value || IsCached(); }
    bool IsQueued() const { return Phase == DownloadPhase::InQueue; }
    bool IsDownloading() const { return Phase == DownloadPhase::Donwloading; }
    bool IsDownloadFailed() const { return Phase == DownloadPhase::Fail; }

    float downloadProgress() const { return IsReady() ? 1 : _downloadProgress; }
    std::int32_t bundleSize() const { return Hdr.Size; }  ///< in bytes
    std::int64_t downloadedSize() const { return std::int64_t(double(downloadProgress()) * Hdr.Size); }
    float bundleSizeMb() const { return float(bundleSize()) / kBytesPerMb; }
    float downloadedSizeMb() const { return float(downloadedSize()) / kBytesPerMb; }

private:
    static constexpr float kBytesPerMb = 1048576;

    std::uint32_t Stored(const char* what) const;
    void Store(const char* what, const std::string& value);
};

}  // namespace Wrenkit
