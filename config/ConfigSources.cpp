/*
 * Turns an asset path into the text that a table parses. Sources are tried in turn and the first
 * that has the table wins outright; nothing is merged. Whatever the source, the text ends in
 * LoadFromString, so the rules for replacing and appending rows are the same for all. Bundles are
 * asked for the last part of the path, the shipped files for the whole of it.
 */
#include "config/GConfigDataTable.h"
#include "core/CDebug.h"
#include "data/PlayerPrefs.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/CutoffManager.h"
#include "tools/FastPlay.h"

namespace GFramework {

using QProject::BundleUtil;
using QProject::CDebug;
using QProject::CutoffManager;
using QProject::FastPlay;
using QProject::PlayerPrefs;

namespace {

/// The downloaded configuration bundles that may hold a table, first come first served.
List<Handle<Bundle>> BundlesFor(const std::string& assetName) {
    List<Handle<Bundle>> bundles{BundleUtil::binaryController()};
    // A table that CutoffManager forces to resources skips only this bundle; the others may still
    // supply it.
    if (!CutoffManager::ForceLoadFromResource(assetName)) bundles.add(BundleUtil::firstBundle());
    bundles.add(BundleUtil::hb4ConfigBundle());
    if (BundleUtil::requestLoadFromBundles()) bundles.add(BundleUtil::abBundles());
    return bundles;
}

Handle<TextAsset> FindTable(std::string_view assetPath, const std::string& assetName) {
    if (!FastPlay::localConfig()) {
        for (const Handle<Bundle>& bundle : BundlesFor(assetName)) {
            if (bundle && bundle->contains(assetName)) return bundle->load<TextAsset>(assetName);
        }
        CDebug::LogR("Can't find this binary in bundle data, load from resource 1 : " +
                     std::string(assetPath));
    }
    return load<TextAsset>(assetPath);
}

}  // namespace

void IConfigDataTable::LoadFromAsset(const TextAsset* asset) {
    if (!asset) throw FormatError("Asset data is invalid");
    LoadFromString(asset->text());
}

void IConfigDataTable::LoadFromAssetPath(std::string_view assetPath) {
    if (assetPath.empty()) throw ArgumentError("Asset path is null or empty");
    const List<std::string> parts = split(assetPath, '/');
    const List<std::string> filled = split(assetPath, '/', EmptyPieces::Drop);

    // A developer can replace a table on one device.
    const std::string overrideKey =
        "config variant: " + (filled.empty() ? "" : toLower(filled.last())) + ".txt";
    // "Config/AllItem/ConfigPlayerArmor" looks for the key "config variant:
    // configplayerarmor.txt". A hit ends the load here, before any bundle is asked.
    if (PlayerPrefs::HasKey(overrideKey)) return LoadFromString(PlayerPrefs::GetString(overrideKey));

    const Handle<TextAsset> text = FindTable(assetPath, parts.last());
    try {
        LoadFromAsset(text.get());
    } catch (const FormatError& error) {
        // Only format errors get the path added; others pass through unchanged.
        throw FormatError(std::string(assetPath) + ": " + error.what());
    }
}

}  // namespace GFramework
