/*
 * Holds the address that last opened or re-entered the game and turns it into a shop or payment
 * screen when ExecuseDeepLink is called.
 */
#include "services/platform/QAppLinkManager.h"

#include "engine/base/Text.h"
#include "engine/device/DeepLinks.h"
#include "engine/object/Describe.h"
#include "engine/object/Single.h"
#include "flow/map/ControlMapHelper.h"

namespace QProject {

Handle<QAppLinkManager> QAppLinkManager::instance() {
    return single<QAppLinkManager>();
}

void QAppLinkManager::created() {
    deepLinks().activated.add(this, &QAppLinkManager::OnAppLinkActivated);
    if (!deepLinks().launchAddress.empty()) _deepLinkUri = deepLinks().launchAddress;
}

void QAppLinkManager::ExecuseDeepLink() {
    constexpr int kDefaultTab = -1;
    const List<std::string> parts = split(_deepLinkUri, '?');
    if (parts.size() != 2 || parts.last().empty()) return;
    const std::string query = toLower(parts.last());
    if (query == "gun") ControlMapHelper::OpenShop();
    if (query == "store") ControlMapHelper::Payment(kDefaultTab);
    // Cleared even when the query was neither word.
    _deepLinkUri = kNoLink;
}

DESCRIBE(QAppLinkManager, Component) {
    single(SingleLife::Persistent, SecondInstance::Ignored);
}

}  // namespace QProject
