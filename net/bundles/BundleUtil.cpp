/*
 * Looks up assets in the session's downloaded bundles and, for many kinds, falls back to what the
 * game ships. Arrived bundles enter State() through its slots and the Push and Take methods; the
 * loaders then search them by the last part of a path. LoadOrSendFor answers at once and may start
 * a download on a miss, while the routines wait for DownloadManager and hand over what came.
 * Methods near the end empty ConfigManager's slots so that tables are read again, and ClearCache
 * lets go of the bundles gathered for guns, skins, skills and objects.
 */
#include "net/bundles/BundleUtil.h"

#include <utility>

#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/animation/AnimationClip.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/sound/SoundClip.h"
#include "meta/events/EventStatics.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/FirebaseManager.h"

namespace QProject {

using Wrenkit::Vendors::FirebaseManager;

namespace {

/// The pistols' pictures and models carry the name of the pair.
constexpr const char* kMagnum = "Magnum";
constexpr const char* kMagnums = "DualMagnum";

std::string AssetNameIn(std::string_view path) {
    // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole text is the name:
    // "Guns/AK47" and "AK47" both give "AK47".
    return std::string(path.substr(path.rfind('/') + 1));
}

bool IsOfEvent(std::string_view path) {
    return path.starts_with("DataEvents");
}

// No bundle gives no asset, so callers can pass on the result of a failed lookup without testing
// it.
template <class Kind>
Handle<Kind> OutOf(const Handle<Bundle>& bundle, std::string_view path) {
    return bundle ? bundle->load<Kind>(AssetNameIn(path)) : nullptr;
}

template <class Kind>
Handle<Kind> OutOfEventBundle(std::string_view path) {
    return BundleUtil::IsLoadFromBundle() ? OutOf<Kind>(BundleUtil::abBundles(), path) : nullptr;
}

// The event's bundle goes first. After that the asset's name is looked up as the effect of a skin,
// which yields the name of the bundle to search; if no skin is known for it, the answer is none.
template <class Kind>
Handle<Kind> OutOfEventOrSkinBundle(std::string_view path) {
    if (const Handle<Kind> ofEvent = OutOfEventBundle<Kind>(path)) return ofEvent;
    const std::string skin = EventStatics::skinEffectDataInfo(AssetNameIn(path));
    const Handle<Bundle> bundle = skin.empty() ? nullptr : DownloadManager::GetWWW(skin);
    QUtil::ReplaceShaderForWeather(bundle);
    return OutOf<Kind>(bundle, path);
}

// Only paths of events look into the event's bundle, by the bare name. On a miss they too go to
// the shipped content, under the full path.
template <class Kind>
Handle<Kind> OfEventOrBuiltIn(std::string_view path) {
    const Handle<Kind> ofEvent = IsOfEvent(path) ? OutOfEventBundle<Kind>(path) : nullptr;
    return ofEvent ? ofEvent : load<Kind>(path);
}

/// By the first rule that names any: of hands, of guns, of drones.
List<std::string> MaterialNamesOf(const std::string& skin) {
    const std::string name = QUtil::AntiSpace(skin);
    List<std::string> names = QUtil::ConvertHandSkinNameToMaterialName(name);
    if (names.empty()) names = QUtil::ConvertSkinNameToMaterialName(name);
    return names.empty() ? QUtil::ConvertDroneSkinNameToMaterialName(name) : names;
}

/// Out of the bundle, or as the game ships it.
Handle<SceneObject> ParticleIn(const std::string& bundle) {
    // For the bundle "AK47_2" both places are asked for "AK47_2_par".
    const std::string name = bundle + "_par";
    const Handle<SceneObject> ofBundle = OutOf<SceneObject>(DownloadManager::GetWWW(bundle), name);
    return ofBundle ? ofBundle : load<SceneObject>("Prefab/UI/Skins/Sparkles/" + name);
}

// A cached bundle needs no network. For others there must be a QSystem, tested before it is asked,
// and it must report a network.
bool CanCome(const std::string& bundleName) {
    const Handle<QSystem> system = QSystem::instance();
    return DownloadManager::IsBundleCached(bundleName) || (system && system->isNetworkAvailable());
}

/// A battle that lacks an object may well crash; its report then tells why it was lacking.
void NoteWhyObjectIsMissing(const std::string& bundleName) {
    const auto note = [&](const char* what) {
        FirebaseManager::CrashlyticsLog(format("tq9r: LoadGameObjectFromBundle {0} {1}", what, bundleName));
    };
    note("go NULL");
    if (!DownloadManager::IsBundleCached(bundleName)) note("!isBundleCached");
    if (!CanCome(bundleName)) return note("!DownloadManager.Instance.IsBundleCached");
    // With the bundle at hand, it was the asset that couldn't be loaded; otherwise the bundle
    // could come but isn't open yet.
    note(DownloadManager::GetWWW(bundleName) ? "bundle.LoadAsset null" : "www NULL");
}

}  // namespace

// The slot accessors return references into this one object, so an assignment through them changes
// what the loaders find from then on.
BundleUtil::Bundles& BundleUtil::State() {
    return sessionState<Bundles>();
}

// The flag alone isn't enough, as it can be set while the bundle hasn't arrived. LoadUIEventAtlas
// dereferences abBundles() on the strength of this answer, so both tests are needed.
bool BundleUtil::IsLoadFromBundle() {
    return requestLoadFromBundles() && abBundles();
}

void BundleUtil::ClearCache() {
    FirebaseManager::CrashlyticsLog("tq9r: ClearCache");
    Bundles& held = State();
    // These three describe what came out of the bundles closed below; if they stayed, lookups
    // would still find pictures and materials of closed bundles.
    held.allSkinFromCDN.clear();
    held.allMaterialSkins.clear();
    held.skillBundleCached.clear();
    // The whole braced list is built before the loop starts, so all four holders are empty by the
    // first close, and nothing that runs during it finds a bundle there that is about to go.
    for (const List<Handle<Bundle>>& list :
         {std::exchange(held.gunSkinBundles, {}).values(), std::exchange(held.skillBundles, {}),
          std::exchange(held.droneSkinBundles, {}), std::exchange(held.abRegionRovivu, {}).values()}) {
        for (const Handle<Bundle>& bundle : list) bundles().close(bundle);
    }
}

// --- By path ----------------------------------------------------------------------------------------------

void BundleUtil::LoadUIEventAtlas() {
    // The presence of the event's bundle decides, not what it holds: if it lacks this atlas, the
    // shipped one isn't tried.
    uiAtlasEventCDN() = IsLoadFromBundle() ? abBundles()->load<SpriteAtlas>("UI_Event_CDN")
                                           : load<SpriteAtlas>("DataEvents/UI_Event_CDN");
}

// Unlike the loaders below, this one searches the bundles for paths outside "DataEvents" too, so a
// bundled object with the same last name wins over the shipped one.
Handle<SceneObject> BundleUtil::LoadGameObject(std::string_view path, const std::string& fromGunBundleName) {
    Handle<SceneObject> found = OutOf<SceneObject>(GunBundle(fromGunBundleName), path);
    if (!found) found = OutOfEventOrSkinBundle<SceneObject>(path);
    return found ? found : load<SceneObject>(path);
}

Handle<Texture> BundleUtil::LoadTexture(std::string_view path) {
    // For an event's path the skins' bundles are tried after the event's, and a miss gives none.
    // LoadTexture2D does the reverse: it leaves out the skins and falls back to the shipped
    // content.
    return IsOfEvent(path) ? OutOfEventOrSkinBundle<Texture>(path) : load<Texture>(path);
}

Handle<Texture> BundleUtil::LoadTexture2D(std::string_view path) {
    return OfEventOrBuiltIn<Texture>(path);
}

Handle<Mesh> BundleUtil::LoadMesh(std::string_view path) {
    return OfEventOrBuiltIn<Mesh>(path);
}

Handle<Material> BundleUtil::LoadMaterial(std::string_view path, bool reqLoadFromABBundle,
                                          const std::string& bundlename) {
    log::info("****************************** Request load mat : " + std::string(path));
    // The sources exclude one another: shipped content for other paths, the event's bundle or else
    // shipped content if that was asked for, and the gun bundle otherwise. Once a bundle has been
    // chosen, a miss there gives none.
    if (!IsOfEvent(path)) return load<Material>(path);
    if (reqLoadFromABBundle)
        return IsLoadFromBundle() ? OutOf<Material>(abBundles(), path) : load<Material>(path);
    // The tables leave the middle out of the names of these two guns' materials.
    std::string name = AssetNameIn(path);
    const SkinKeyParts key(name);
    // "AK47_2" splits into the gun "AK47" and the skin 2, and the key is built again from
    // "AK47_Diff" and 2. A name without a skin, or of another gun, stays as it is.
    if (key.skin && (key.gun == "P90" || key.gun == "AK47")) name = SkinKey(key.gun + "_Diff", *key.skin);
    return OutOf<Material>(GunBundle(bundlename), name);
}

Handle<Material> BundleUtil::LoadDroneMaterial(std::string_view path) {
    // TakeSkin files materials under their own names, so one from a downloaded skin wins over the
    // shipped one with the same last name.
    const Handle<Material> ofSkin = allMaterialSkins().get(AssetNameIn(path));
    return ofSkin ? ofSkin : load<Material>(path);
}

Handle<SceneObject> BundleUtil::LoadDroneObject(int /*droneId*/, std::string_view path) {
    return load<SceneObject>(path);
}

// --- Guns, skins and their skills -------------------------------------------------------------------------

bool BundleUtil::TakeSkin(const std::string& name, const Handle<Bundle>& bundle) {
    const Handle<Sprite> picture = LoadSkinSprite(bundle, name);
    // Leaves before either map is touched, so this call keeps no materials for a skin without a
    // picture. It also covers an empty bundle handle, for which LoadSkinSprite finds nothing; the
    // loop below relies on that when it dereferences the bundle.
    if (!picture) return false;
    allSkinFromCDN().set(name, picture);
    for (const std::string& material : MaterialNamesOf(name)) {
        // The names are candidates derived from the skin's name, so those that the bundle lacks
        // are passed over.
        if (bundle->contains(material)) allMaterialSkins().set(material, bundle->load<Material>(material));
    }
    return true;
}

void BundleUtil::PushSkinBundleToList(const std::string& key, const Handle<Bundle>& bundle) {
    // The key may still carry the bundle's ending. It is cut off because GunBundle is asked with
    // names such as "AK47_2".
    const std::string name = replaceAll(key, kBundleEnding, "");
    if (!IsSkinBundleAvailable(name)) State().gunSkinBundles.set(name, bundle);
}

void BundleUtil::PushSkillBundleToList(const Handle<Bundle>& bundle) {
    // Held once, so that ClearCache doesn't close the same bundle twice out of this list; the
    // drones' list below keeps the same rule.
    if (!State().skillBundles.contains(bundle)) State().skillBundles.add(bundle);
}

void BundleUtil::PushDroneSkinBundleToList(const Handle<Bundle>& bundle) {
    if (!State().droneSkinBundles.contains(bundle)) State().droneSkinBundles.add(bundle);
}

// Only the exact name is changed: "Magnum" gives "DualMagnum", but "Magnum_2" stays.
std::string BundleUtil::GetGunOverride(std::string_view gunname) {
    return std::string(gunname == kMagnum ? kMagnums : gunname);
}

Handle<SceneObject> BundleUtil::GetGunModelFromGunBundle(std::string_view modelPath,
                                                         std::string_view extraName) {
    // The bundle goes by the gun's own name and the model by its override: "Guns/Magnum" with "_L"
    // asks the bundle "Magnum" for "DualMagnum_L_model".
    const std::string gun = AssetNameIn(modelPath);
    QUtil::ReplaceShaderForWeather(GunBundle(gun));
    return GetGameObjFromGunBundle(gun, GetGunOverride(gun) + std::string(extraName) + "_model");
}

/// The gun is the second part of "Guns/AK47/Hand_Idle".
Handle<AnimationClip> BundleUtil::GetGunAnimClipFromGunBundle(std::string_view animClipPath) {
    const List<std::string> parts = split(animClipPath, '/');
    // "Guns/AK47/Hand_Idle" takes "Hand_Idle" out of the bundle "AK47"; a path without a slash has
    // no second part and gives none.
    return parts.size() > 1 ? copyOf(OutOf<AnimationClip>(GunBundle(parts[1]), animClipPath)) : nullptr;
}

Handle<SoundClip> BundleUtil::GetGunSoundFromGunBundle(const std::string& modelName,
                                                       std::string_view audiopath) {
    return OutOf<SoundClip>(GunBundle(modelName), audiopath);
}

List<Handle<SoundClip>> BundleUtil::GetAllAudioClips(const std::string& modelName) {
    const Handle<Bundle> bundle = GunBundle(modelName);
    return bundle ? bundle->loadAll<SoundClip>() : List<Handle<SoundClip>>();
}

Handle<SceneObject> BundleUtil::GetGameObjFromGunBundle(const std::string& gunBundleName,
                                                        std::string_view goName) {
    return OutOf<SceneObject>(GunBundle(gunBundleName), goName);
}

Handle<Sprite> BundleUtil::LoadSkinSprite(const Handle<Bundle>& bundle, const std::string& spriteName) {
    // "Magnum_2" is looked for as "DualMagnum_2" first and then as written. A name that already
    // has the pair's form turns into "DualDualMagnum_2" here and is left to the second try.
    const Handle<Sprite> ofPair = OutOf<Sprite>(bundle, replaceAll(spriteName, kMagnum, kMagnums));
    return ofPair ? ofPair : OutOf<Sprite>(bundle, spriteName);
}

Handle<SceneObject> BundleUtil::LoadparticleUIGun(std::string_view picName, int skinIndex) {
    const std::string_view folder = GunController::PicNameToFolderName(picName);
    // If no folder belongs to the picture, its own name is used: "AK47" with index 2 then gives
    // "AK47_2".
    return ParticleIn(format("{0}_{1}", folder.empty() ? picName : folder, skinIndex));
}

Handle<SceneObject> BundleUtil::LoadparticleUIGlove(std::string_view picName) {
    return ParticleIn(std::string(picName));
}

// --- Zombies, skills, drones and the like -----------------------------------------------------------------

Object* BundleUtil::LoadOrSendFor(const std::type_info& type, const std::string& bundleName,
                                  const std::string& filePath) {
    const Handle<Bundle> bundle = DownloadManager::GetWWW(bundleName);
    // Compares the handle and not just the name, so shaders are replaced once for each opened
    // bundle, and again when a bundle of that name has been opened anew. The entry is also what
    // lets UnloadBundleRovivu free it later.
    if (bundle && State().abRegionRovivu.get(bundleName) != bundle) {
        State().abRegionRovivu.set(bundleName, bundle);
        QUtil::ReplaceShaderForWeather(bundle);
    }
    // Asked by the bundle's name, and also when GetWWW gave none, so the handle above doesn't
    // decide the result.
    if (Object* found = assets().loadFrom(type, bundleName, filePath)) return found;
    FirebaseManager::CrashlyticsLog("tq9r: LoadObjectFromBundle NULL " + bundleName);
    // A download is started only if it has a chance: the bundle must be valid, and cached or
    // within reach of a network. Repeated calls while offline therefore start nothing for a bundle
    // that isn't cached.
    if (CanCome(bundleName) && DownloadManager::IsBundleValid(bundleName))
        DownloadManager::StartDownload(bundleName);
    return nullptr;
}

Handle<SceneObject> BundleUtil::LoadGameObjectFromBundle(const std::string& bundleName,
                                                         const std::string& filePath) {
    const Handle<SceneObject> found = LoadObjectFromBundle<SceneObject>(bundleName, filePath);
    // By now LoadOrSendFor may have started the download, so the notes describe the state after
    // that and not the one at the time of the miss.
    if (!found) NoteWhyObjectIsMissing(bundleName);
    return found;
}

void BundleUtil::UnloadBundleRovivu(const std::string& bundleName) {
    // Frees only what LoadOrSendFor has recorded. A second call for the same name finds no entry
    // and ends here, until the bundle has been used again.
    if (!State().abRegionRovivu.remove(bundleName)) return;
    FirebaseManager::CrashlyticsLog("tq9r: UnloadBundleRovivu " + bundleName);
    DownloadManager::FreeMemory(bundleName);
}

// --- Loaders that wait ------------------------------------------------------------------------------------

Routine BundleUtil::DownloadBundleAsync(std::string assetBundleName, Handle<Bundle>& result) {
    // The name is the routine's own copy, but `result` is a reference that is written after the
    // wait, so the caller's variable must live until then. The awaiting routines below keep theirs
    // as locals for this reason.
    co_await DownloadManager::WaitDownload(assetBundleName);
    result = DownloadManager::GetWWW(assetBundleName);
    QUtil::ReplaceShaderForWeather(result);
    if (!result) log::info(format("Cannot load bundle: {0} from CDN", assetBundleName));
}

Routine BundleUtil::DownloadBundleOrGetFromCache(std::string bundleName,
                                                 std::function<void(Handle<Bundle>)> OnSucceedCallback,
                                                 std::function<void()> OnFailedCallback) {
    Handle<Bundle> bundle;
    co_await DownloadBundleAsync(bundleName, bundle);
    // The bundle decides which of the two is called, and either may be left empty by the caller.
    if (bundle && OnSucceedCallback) OnSucceedCallback(bundle);
    if (!bundle && OnFailedCallback) OnFailedCallback();
}

Routine BundleUtil::LoadGameObjectAsync(std::string assetBundleName, std::string assetName,
                                        Handle<SceneObject>& result) {
    Handle<Bundle> bundle;
    co_await DownloadBundleAsync(assetBundleName, bundle);
    // Both a bundle that didn't come and one without the asset end as none, so the caller can't
    // tell them apart by `result`.
    result = OutOf<SceneObject>(bundle, assetName);
}

// --- Tables -----------------------------------------------------------------------------------------------

Handle<TextAsset> BundleUtil::LoadSkillSetConfig(const std::string& skillname) {
    // Once this bundle is there, it alone is asked: a skill that it lacks isn't looked for in the
    // shipped folder.
    if (hb4ConfigBundle()) return hb4ConfigBundle()->load<TextAsset>(skillname);
    return load<TextAsset>("Config/SkillSetConfig/" + skillname);
}

void BundleUtil::LoadResourceString() {
    // Without the bundle there is nothing newer to read, so the table stays as it is.
    if (firstBundle()) ConfigManager::instance().Empty("_configResourceString_CDN");
}

void BundleUtil::LoadEventQuestConfig() {
    if (IsLoadFromBundle()) ConfigManager::instance().Empty("_configEventQuest");
}

void BundleUtil::LoadSkinConfig(bool isReload) {
    // Goes by the caller's word and not by a bundle's slot, unlike its neighbours.
    if (!isReload) return;
    for (const char* slot : {"_configItemSkin", "_configItemSkinConvert", "_configHandSkin"}) {
        ConfigManager::instance().Empty(slot);
    }
}

void BundleUtil::LoadDataFromRaidbossConfigs() {
    // Emptying is tied to the bundle's arrival, so tables already in use aren't dropped for
    // nothing.
    if (!raidbossBundle()) return;
    for (const char* slot :
         {"_configRovivuRaidBoss", "_configRaidbossBoss", "_configContributeOnWave",
          "_configContributeOnRovivu", "_configRaidboss", "_configRaidbossReward",
          "_configRaidbossRewardGacha", "_configRaidBoss", "_configMissionRaidboss", "_configRaidBossHPScale",
          "_configRewardScaleRaidboss", "_configRaidBossBoxGacha"}) {
        ConfigManager::instance().Empty(slot);
    }
}

void BundleUtil::LoadDataFromDroneConfigs() {
    if (!dronesBundle()) return;
    // Slots are named by text, so a name changed in ConfigManager has to be changed here by hand;
    // the compiler won't notice a mismatch.
    for (const char* slot : {"_configDrone", "_configUpgradeDrone", "_configUpgradeDroneLoopInfi",
                             "_configDroneData", "_configDroneUpgradeEffect", "_configDroneSkin"}) {
        ConfigManager::instance().Empty(slot);
    }
}

}  // namespace QProject
