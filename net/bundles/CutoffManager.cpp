/*
 * Looks up whether a key stands on one of two authored lists, finding the manager anew at each
 * call, even an inactive one.
 */
#include "net/bundles/CutoffManager.h"

#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace QProject {

DESCRIBE(CutoffManager, Component) {
    FIELDS(_cutoffKey, forceFromResource);
}

void CutoffManager::created() {
    // IsCutoff lowers the key it is given, so the list must be in lower case to match. The names
    // in forceFromResource are compared exactly.
    for (std::string& key : _cutoffKey) key = toLower(key);
}

bool CutoffManager::IsCutoff(std::string_view key) {
    if (!Session::exists()) return false;
    const Handle<CutoffManager> manager = world().first<CutoffManager>(Include::Inactive);
    return manager && !manager->_cutoffKey.empty() && manager->_cutoffKey.contains(toLower(key));
}

bool CutoffManager::ForceLoadFromResource(std::string_view assetName) {
    const Handle<CutoffManager> manager = world().first<CutoffManager>(Include::Inactive);
    return manager && manager->forceFromResource.contains(std::string(assetName));
}

}  // namespace QProject
