#pragma once

#include <functional>
#include <typeinfo>

#include "core/EmptyOperations.h"
#include "core/Game.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Routine.h"

namespace engine {
class AnimationClip;
class Bundle;
class Material;
class Mesh;
class SoundClip;
class Sprite;
class SpriteAtlas;
class TextAsset;
class Texture;
}  // namespace engine

namespace QProject {

/// The downloaded bundles that many parts look into, and where each kind of asset is looked for. A bundle is
/// none until it has arrived; a loader that finds nothing answers none, and is no error.
class BundleUtil : public empty::OfBundleUtil {
public:
    // --- Slots --------------------------------------------------------------------------------------------

    // Configuration bundles, in the order in which tables are looked for.
    static Handle<Bundle>& binaryController() { return State().binaryController; }
    static Handle<Bundle>& firstBundle() { return State().firstBundle; }
    static Handle<Bundle>& hb4ConfigBundle() { return State().hb4ConfigBundle; }
    static Handle<Bundle>& abBundles() { return State().abBundles; }  ///< of the event
    /// Variants of tables in A/B tests.
    static Handle<Bundle>& abBundles2024() { return State().abBundles2024; }
    static Handle<Bundle>& dronesBundle() { return State().dronesBundle; }
    static Handle<Bundle>& raidbossBundle() { return State().raidbossBundle; }
    static Handle<Bundle>& WeatherBundle() { return State().WeatherBundle; }

    /// Whether tables and assets may come from the event bundle.
    static bool& requestLoadFromBundles() { return State().requestLoadFromBundles; }
    static bool IsLoadFromBundle();

    /// Events with a bundle of their own. The first three flags only tell that it was tried: test the slot.
    struct SingleEvents {
        Handle<Bundle> supplyStationNewUserBundle, trialMissionEventBundle, cashMissionEventBundle;
        Handle<Bundle> offerCampaignEventBundle;
        bool requestLoadFromSupplyStaionNewUser = false;
        bool requestLoadFromTrialMissionEventBundles = false;
        bool requestLoadFromCashMissionEventBundles = false;
        bool requestLoadOfferCampaignEventFromBundles = false;
    };
    static SingleEvents& Events() { return State().events; }

    /// Bundles of scenes that are held in memory, by their names without ending.
    static OrderedMap<std::string, bool>& cdnSceneInRam() { return State().cdnSceneInRam; }

    /// Unloads guns, skins, skills and objects with all that came out of them. The slots stay.
    static void ClearCache();

    // --- Tables: what newly arrived bundles replace is read again -----------------------------------------

    static void LoadResourceString();
    static void LoadEventQuestConfig();
    static void LoadDefaultConfig() { LoadEventQuestConfig(); }
    static void LoadSkinConfig(bool isReload);
    static void LoadDataFromRaidbossConfigs();
    static void LoadDataFromDroneConfigs();
    /// The levels of a skill, named after its kind of damage.
    static Handle<TextAsset> LoadSkillSetConfig(const std::string& skillname);

    // --- By path; those of events begin with "DataEvents" -------------------------------------------------

    /// Pictures of the event for older screens.
    static Handle<SpriteAtlas>& uiAtlasEventCDN() { return State().uiAtlasEventCDN; }
    static void LoadUIEventAtlas();  ///< into `uiAtlasEventCDN`, also when no event bundle is there

    /// Out of that gun's bundle, the event's, that of the skin whose effect it is, or the built-in content.
    static Handle<SceneObject> LoadGameObject(std::string_view path,
                                              const std::string& fromGunBundleName = {});
    static Handle<Texture> LoadTexture(std::string_view path);    ///< an event's never is a built-in one
    static Handle<Texture> LoadTexture2D(std::string_view path);  ///< an event's may be
    static Handle<Mesh> LoadMesh(std::string_view path);
    /// An event's lies in the event's bundle if that is asked for, else in the gun bundle of that name.
    static Handle<Material> LoadMaterial(std::string_view path, bool reqLoadFromABBundle = false,
                                         const std::string& bundlename = {});
    static Handle<Material> LoadDroneMaterial(std::string_view path);
    static Handle<SceneObject> LoadDroneObject(int droneId, std::string_view path);

    // --- Guns and skins; keys are "AK47" and "AK47_2" -----------------------------------------------------

    static OrderedMap<std::string, Handle<Sprite>>& allSkinFromCDN() { return State().allSkinFromCDN; }
    static OrderedMap<std::string, Handle<Material>>& allMaterialSkins() { return State().allMaterialSkins; }
    /// Puts a skin's picture and materials into the two above. False when the bundle has no such picture.
    static bool TakeSkin(const std::string& name, const Handle<Bundle>& bundle);

    static void PushSkinBundleToList(const std::string& key,
                                     const Handle<Bundle>& bundle);  ///< the first stays
    static Handle<Bundle> GunBundle(const std::string& key) { return State().gunSkinBundles.get(key); }
    static bool IsSkinBundleAvailable(const std::string& key) { return bool(GunBundle(key)); }

    static std::string GetGunOverride(std::string_view gunname);  ///< the name that its assets carry
    /// `extraName` is "_L" for the left hand's model.
    static Handle<SceneObject> GetGunModelFromGunBundle(std::string_view modelPath,
                                                        std::string_view extraName);
    static Handle<AnimationClip> GetGunAnimClipFromGunBundle(std::string_view animClipPath);  ///< a copy
    static Handle<SoundClip> GetGunSoundFromGunBundle(const std::string& modelName,
                                                      std::string_view audiopath);
    static List<Handle<SoundClip>> GetAllAudioClips(const std::string& modelName);
    static Handle<SceneObject> GetGameObjFromGunBundle(const std::string& gunBundleName,
                                                       std::string_view goName);
    static Handle<Sprite> LoadSkinSprite(const Handle<Bundle>& bundle, const std::string& spriteName);
    // The particles around a picture in the shop.
    static Handle<SceneObject> LoadparticleUIGun(std::string_view picName, int skinIndex);
    static Handle<SceneObject> LoadparticleUIGlove(std::string_view picName);

    // --- Skills of skins ----------------------------------------------------------------------------------

    /// The bundle with the skills of a skin, by skin key; the skins' tables fill these.
    using SkillBundleNames = OrderedMap<std::string, std::string>;
    static SkillBundleNames& weaponSkinHaveSkillBunlde() { return State().weaponSkinHaveSkillBunlde; }
    static SkillBundleNames& gloveHaveSkillBundle() { return State().gloveHaveSkillBundle; }
    static SkillBundleNames& droneHaveSkillBundle() { return State().droneHaveSkillBundle; }
    static SkillBundleNames& avatarSkillBundle() { return State().avatarSkillBundle; }
    static List<std::string>& skillBundleCached() { return State().skillBundleCached; }  ///< the loaded ones
    static void PushSkillBundleToList(const Handle<Bundle>& bundle);
    static void PushDroneSkinBundleToList(const Handle<Bundle>& bundle);

    // --- Zombies, skills, drones and the like -------------------------------------------------------------

    // These never wait. When nothing here has the asset, its bundle is sent for: ask again later.
    static Handle<SceneObject> LoadGameObjectFromBundle(const std::string& bundleName,
                                                        const std::string& filePath);
    static Handle<SceneObject> LoadSkillGameObject(const std::string& bundleName,
                                                   const std::string& filePath) {
        return LoadGameObjectFromBundle(bundleName, filePath);
    }
    template <class Kind>
    static Handle<Kind> LoadObjectFromBundle(const std::string& bundleName, const std::string& filePath) {
        return static_cast<Kind*>(LoadOrSendFor(typeid(Kind), bundleName, filePath));
    }
    static void UnloadBundleRovivu(const std::string& bundleName);  ///< what was loaded from it stays

    // --- Loaders that wait --------------------------------------------------------------------------------

    /// Fetches a bundle and hands it over, or tells that it can't come.
    static Routine DownloadBundleOrGetFromCache(std::string bundleName,
                                                std::function<void(Handle<Bundle>)> OnSucceedCallback,
                                                std::function<void()> OnFailedCallback);
    // For a routine: when the wait is over, `result` holds it or none.
    static Routine DownloadBundleAsync(std::string assetBundleName, Handle<Bundle>& result);
    static Routine LoadGameObjectAsync(std::string assetBundleName, std::string assetName,
                                       Handle<SceneObject>& result);
    template <class Kind>
    static Routine LoadAssetAsync(std::string assetBundleName, std::string assetName, Handle<Kind>& result) {
        Handle<SceneObject> loaded;
        co_await LoadGameObjectAsync(assetBundleName, assetName, loaded);
        result = loaded ? loaded->component<Kind>() : nullptr;
    }

private:
    struct Bundles {
        Handle<Bundle> binaryController, firstBundle, hb4ConfigBundle, abBundles, abBundles2024;
        Handle<Bundle> dronesBundle, raidbossBundle, WeatherBundle;
        bool requestLoadFromBundles = false;
        SingleEvents events;
        OrderedMap<std::string, bool> cdnSceneInRam;
        Handle<SpriteAtlas> uiAtlasEventCDN;

        OrderedMap<std::string, Handle<Bundle>> gunSkinBundles, abRegionRovivu;
        List<Handle<Bundle>> skillBundles, droneSkinBundles;
        OrderedMap<std::string, Handle<Sprite>> allSkinFromCDN;
        OrderedMap<std::string, Handle<Material>> allMaterialSkins;
        SkillBundleNames weaponSkinHaveSkillBunlde, gloveHaveSkillBundle, droneHaveSkillBundle,
            avatarSkillBundle;
        List<std::string> skillBundleCached;
    };
    static Bundles& State();
    static Object* LoadOrSendFor(const std::type_info& type, const std::string& bundleName,
                                 const std::string& filePath);
};

}  // namespace QProject
