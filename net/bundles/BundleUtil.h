#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/routine/Routine.h"

namespace engine {
class AnimationClip;
class Bundle;
class SceneObject;
class Sprite;
class SpriteAtlas;
class TextAsset;
}  // namespace engine

namespace QProject {

/// The downloaded bundles that many parts look into; each is none until it has arrived. What may lie in a
/// bundle or among the built-in content is best loaded by `loadFrom`, which looks in both.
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

    /// Pictures of gun skins that have been downloaded, by "AK47_2".
    static OrderedMap<std::string, Handle<Sprite>>& allSkinFromCDN() { return State().allSkinFromCDN; }
    /// Pictures of the event for older screens.
    static Handle<SpriteAtlas>& uiAtlasEventCDN() { return State().uiAtlasEventCDN; }

    static void LoadUIEventAtlas();  ///< into `uiAtlasEventCDN`, also when no event bundle is there

    /// The levels of a skill, named after its kind of damage.
    static Handle<TextAsset> LoadSkillSetConfig(const std::string& skillname);

    /// A zombie, a skill or the like. When nothing here has it, its bundle is sent for: ask again later.
    static Handle<SceneObject> LoadGameObjectFromBundle(const std::string& bundleName,
                                                        const std::string& filePath);
    /// Fetches a bundle and hands it over, or tells that it can't come.
    static Routine DownloadBundleOrGetFromCache(std::string bundleName,
                                                std::function<void(Handle<Bundle>)> OnSucceedCallback,
                                                std::function<void()> OnFailedCallback);

    // Out of the bundle of a gun or a skin; none while that isn't there.
    /// `part` is "_L" for the left hand's model.
    static Handle<SceneObject> GetGunModelFromGunBundle(std::string_view modelPath, std::string_view part);
    static Handle<AnimationClip> GetGunAnimClipFromGunBundle(std::string_view clipPath);
    static Handle<Sprite> LoadSkinSprite(const Handle<Bundle>& bundle, const std::string& spriteName);
    // The particles around a picture in the shop.
    static Handle<SceneObject> LoadparticleUIGun(std::string_view picName, int skinIndex);
    static Handle<SceneObject> LoadparticleUIGlove(std::string_view picName);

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
        OrderedMap<std::string, Handle<Sprite>> allSkinFromCDN;
        Handle<SpriteAtlas> uiAtlasEventCDN;
    };
    static Bundles& State();
};

}  // namespace QProject
