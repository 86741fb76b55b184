/*
 * Looks for an asset in its bundle first and then in the shipped content, under the full name.
 */
#include "ui/framework/ResourceSystem.h"

#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "ui/framework/bundles/BundleSystem.h"

namespace Wrenkit {

void ResourceSystem::Setup() {
    bundles = BundleSystem::Instance();
}

engine::Object* ResourceSystem::Load(const std::type_info& type, const std::string& name) {
    const engine::List<std::string> parts = engine::split(name, '/');
    if (bundles && parts.size() > 1) {
        // "UI/Icons/Sword" asks the bundle "ui" for "Sword"; the parts between don't count. A name
        // without a slash skips the bundles.
        const DownloadBundle& bundle = bundles->GetBundle(engine::toLower(parts.first()));
        engine::Object* asset = bundle.Value ? bundle.Value->load(type, parts.last()) : nullptr;
        if (asset) return asset;
    }
    return engine::assets().load(type, name);
}

void TemplateSystem::Setup() {
    throw engine::NotImplemented("TemplateSystem.Setup");
}

}  // namespace Wrenkit
