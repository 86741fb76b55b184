/*
 * Fills table slots from text assets and picks the variant of a table when the player is in an A/B
 * test. LoadDataConfig rewrites the paths to their variants, tries the bundle of variants, then
 * the plain asset paths, and falls back to the base paths when an error is thrown under a test.
 * LoadConfigDirect makes a similar choice within one given bundle, and LoadConfigAsync delays that
 * by a frame.
 */
#include "config/ConfigLoader.h"

#include "config/ConfigManager.h"
#include "config/abtest/ABTestManager.h"
#include "core/CDebug.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

namespace {

// The last piece of a path: "a/b/Guns" gives "Guns", and an empty path gives an empty name.
std::string TableName(std::string_view path) {
    const List<std::string> parts = split(path, '/', EmptyPieces::Drop);
    return parts.empty() ? std::string() : parts.last();
}

bool IsBaseVariant(const std::string& variant) {
    return variant == "base" || variant == "no_ab_test";
}

// Does nothing for a filled slot. LoadDataConfig relies on this: it calls here after the bundle of
// variants too, and a table found there stays.
void LoadPlain(HeldTable& slot, std::string_view className, const List<std::string>& paths) {
    if (slot) return;
    slot = TableClass::New(className);
    if (!slot) return;
    // All paths go into one table, so the texts are appended between these two calls.
    slot.table->BeginLoadAppend();
    for (const std::string& path : paths) slot.table->LoadFromAssetPath(path);
    slot.table->EndLoadAppend();
}

/// From the bundle of variants. A missing text empties the slot.
void LoadVariants(HeldTable& slot, std::string_view className, const List<std::string>& paths,
                  Bundle& bundle) {
    slot = TableClass::New(className);
    if (!slot) return;
    bool isComplete = true;
    slot.table->BeginLoadAppend();
    for (const std::string& path : paths) {
        const Handle<TextAsset> text = bundle.load<TextAsset>(TableName(path));
        isComplete = bool(text);
        if (!isComplete) break;
        slot.table->LoadFromAsset(text.get());
    }
    slot.table->EndLoadAppend();
    if (!isComplete) slot = {};
}

std::string TableLabel(const HeldTable& slot, const List<std::string>& paths) {
    return slot ? slot.table->GetName() : paths.empty() ? "" : paths[0];
}

/// The player leaves a test whose variant cannot be loaded, and all its tables go back to their base.
void GiveUp(const ABTestInfo& test) {
    // The variant is changed before the tables are unloaded, so that a table read again afterwards
    // already finds the base variant.
    ABTestManager::SetVariant(test, "no_ab_test");
    ConfigManager::instance().UnLoadConfigsInList(test.GetConfigList());
}

}  // namespace

void ConfigLoader::LoadDataConfig(HeldTable& slot, std::string_view className,
                                  const List<std::string>& basePaths) {
    List<std::string> paths = basePaths;
    Shared<ABTestInfo> test;  // of the last path: it decides where the table comes from
    std::string variant;
    for (std::string& path : paths) {
        const std::string name = TableName(path);
        test = ABTestManager::GetABTestInfo(name);
        variant = ABTestManager::GetABTestVariant(test);
        if (!test || IsBaseVariant(variant)) continue;
        // The old path is kept for the log while the new one takes its place in the list: with
        // variant A, "a/Guns" becomes "a/Guns__A".
        const std::string basePath = std::exchange(path, replaceAll(path, name, name + "__" + variant));
        CDebug::LogW("[ABTest]->change config [" + basePath + "] to [" + path + "]");
    }
    try {
        if (!test || IsBaseVariant(variant)) return LoadPlain(slot, className, basePaths);
        if (const Handle<Bundle> bundle = BundleUtil::abBundles2024()) {
            LoadVariants(slot, className, paths, *bundle);
        }
        LoadPlain(slot, className, paths);
    } catch (const Error& error) {
        log::error("[ABTest]Load Config " + TableLabel(slot, paths) + " Error = " + error.what());
        // Without a test the base paths themselves have failed, so a second try would only repeat
        // them.
        if (!test) return;
        // A half-filled table would make LoadPlain return at once, so the slot is emptied before
        // the second try.
        slot = {};
        GiveUp(*test);
        try {
            LoadPlain(slot, className, basePaths);
        } catch (const Error& second) {
            log::error("[ABTest]Load Config [2nd] " + TableLabel(slot, basePaths) +
                       " Error = " + second.what());
        }
    }
}

void ConfigLoader::LoadConfigDirect(HeldTable& slot, std::string_view className, Handle<Bundle> bundle,
                                    const std::string& tableName) {
    const Shared<ABTestInfo> test = ABTestManager::GetABTestInfo(tableName);
    const std::string variant = ABTestManager::GetABTestVariant(test);
    Handle<TextAsset> text;
    if (test && !IsBaseVariant(variant)) text = bundle->load<TextAsset>(tableName + "__" + variant);
    // Reached when there is no test, when the variant is a base one, or when the bundle lacks the
    // variant's text.
    if (!text) {
        text = bundle->load<TextAsset>(tableName);
        if (test) ABTestManager::SetVariant(*test, "no_ab_test");
    }
    if (!text) return;
    slot = TableClass::New(className);
    if (slot) slot.table->LoadFromAsset(text.get());
}

// The names are taken as strings and not as views, because the coroutine outlives the call and
// needs them after the wait.
Task<HeldTable> ConfigLoader::LoadConfigAsync(HeldTable table, std::string className, Handle<Bundle> bundle,
                                              std::string tableName) {
    co_await nextFrame();
    LoadConfigDirect(table, className, bundle, tableName);
    co_return table;
}

}  // namespace QProject
