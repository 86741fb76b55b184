#pragma once

#include <string>
#include <typeinfo>

#include "engine/object/Handle.h"
#include "ui/framework/Systems.h"

namespace Wrenkit {

class BundleSystem;

/// Loads assets by name: "bundle/asset" from the framework's bundles, everything else, and what they don't
/// hold, from the content that ships with the game.
class ResourceSystem : public ISystem {
public:
    static engine::Handle<ResourceSystem> Instance() { return Systems::Find<ResourceSystem>(); }

    void Setup() override;
    bool IsReady() const override { return true; }

    /// The asset, or none.
    template <class Kind>
    engine::Handle<Kind> Load(const std::string& name) {
        return static_cast<Kind*>(Load(typeid(Kind), name));
    }

private:
    engine::Object* Load(const std::type_info& type, const std::string& name);

    engine::Handle<BundleSystem> bundles;
};

/// Cannot be set up: a program that installs it never has its systems ready.
class TemplateSystem : public ISystem {
public:
    static engine::Handle<TemplateSystem> Instance() { return Systems::Find<TemplateSystem>(); }

    void Setup() override;
    bool IsReady() const override { return true; }
};

}  // namespace Wrenkit
