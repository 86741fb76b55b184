/*
 * Keeps a bundle's checksum, version and hash in the stored settings, each under the bundle's name
 * followed by a suffix.
 */
#include "ui/framework/bundles/DownloadBundle.h"

#include "engine/base/Text.h"
#include "engine/settings/Settings.h"

namespace Wrenkit {

std::string DownloadBundle::CachedHash() const {
    // Until a hash is stored, the default one of a fresh BundleInfo is answered.
    return engine::settings().text(Name + "_hash256", BundleInfo().Item2);
}

std::uint32_t DownloadBundle::Stored(const char* what) const {
    return engine::parseOr<std::uint32_t>(engine::settings().text(Name + what), 0);
}

void DownloadBundle::Store(const char* what, const std::string& value) {
    engine::settings().setText(Name + what, value);
}

}  // namespace Wrenkit
