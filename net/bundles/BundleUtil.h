#pragma once

#include "core/Game.h"

namespace engine {
class Bundle;
class SceneObject;
}  // namespace engine

namespace QProject {

/// The downloaded bundles that many parts look into; each is none until it has arrived.
class BundleUtil {
public:
    // Configuration bundles, in the order in which tables are looked for.
    static Handle<Bundle>& binaryController() { return State().binaryController; }
    static Handle<Bundle>& firstBundle() { return State().firstBundle; }
    static Handle<Bundle>& hb4ConfigBundle() { return State().hb4ConfigBundle; }
    static Handle<Bundle>& abBundles() { return State().abBundles; }
    /// Variants of tables in A/B tests.
    static Handle<Bundle>& abBundles2024() { return State().abBundles2024; }
    static Handle<Bundle>& dronesBundle() { return State().dronesBundle; }

    /// Whether tables may come from the event bundle.
    static bool& requestLoadFromBundles() { return State().requestLoadFromBundles; }
    static bool IsLoadFromBundle();

    /// The bundle with the skills of a gun skin, by skin key.
    static OrderedMap<std::string, std::string>& weaponSkinHaveSkillBunlde() {
        return State().weaponSkinHaveSkillBunlde;
    }

    /// The particles around a gun's picture in the shop.
    static Handle<SceneObject> LoadparticleUIGun(std::string_view picName, int skinIndex);

    // What newly arrived bundles replace is read again.
    static void LoadConfigForMiniEvent() {}
    static void LoadResourceString();
    static void LoadDefaultConfig();
    static void LoadSkinConfig(bool isReload);
    static void LoadDataFromDroneConfigs();

private:
    struct Bundles {
        Handle<Bundle> binaryController, firstBundle, hb4ConfigBundle, abBundles, abBundles2024, dronesBundle;
        bool requestLoadFromBundles = false;
        OrderedMap<std::string, std::string> weaponSkinHaveSkillBunlde;
    };
    static Bundles& State();
};

}  // namespace QProject
