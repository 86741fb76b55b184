/*
 * Downloads guns, skins, their skill bundles and sprite atlases, and keeps track of who waits for
 * which skin. A request either joins a download of the same name, starts DownloadSkin or is turned
 * down with a code. DownloadSkin takes the picture from the bundle, tells the waiters, and only
 * then fetches the skills and the underlying gun. The waiting lists and the names requested early
 * live in the session state, as do the atlas bundles, which stay listed until ClearUtilBundles
 * closes them.
 */
#include "core/system/SkinDownloads.h"

#include <algorithm>
#include <array>
#include <utility>

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/ConfigWeaponAnim.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "net/bundles/BundleUtil.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/TrackingManager.h"

namespace QProject {

namespace {

/// Somebody who has asked for a skin.
struct SkinWaiter {
    // Either callback may be empty; CheckAndDownloadBasicGun passes two empty ones.
    std::function<void(const std::string& name)> onSuccess;
    std::function<void(int code)> onFailure;
};

struct SkinDownloads {
    // A name is a key here from the moment its download starts until EndSkinDownload, which is
    // what stops a second download of it from starting meanwhile.
    OrderedMap<std::string, List<SkinWaiter>> skinOnDownloadProcess;  ///< by name; in the order of asking
    // Without duplicates. Names stay after they were requested, so that DoDownloadSkinEarly can go
    // through them again.
    List<std::string> listSkinRequestDownloadEarly;
    OrderedMap<std::string, Handle<Bundle>> mapBundles;  ///< with atlases
};

SkinDownloads& Skins() {
    return sessionState<SkinDownloads>();
}

/// Whatever has become of it, the name can be asked for again afterwards.
void EndSkinDownload(const std::string& name, bool isThere) {
    // The waiters are copied and the entry removed before anybody is called, since a callback may
    // ask for the same name again. That request then starts afresh instead of joining a list that
    // is being finished.
    const List<SkinWaiter> waiters = Skins().skinOnDownloadProcess.get(name);
    Skins().skinOnDownloadProcess.remove(name);
    for (const SkinWaiter& waiter : waiters) {
        guarded("a downloaded skin", [&] {
            if (isThere && waiter.onSuccess) waiter.onSuccess(name);
            if (!isThere && waiter.onFailure) waiter.onFailure(theme::SkinDownloads::kSkinMissing);
        });
    }
}

bool IsSkillBundleMissing(const std::string& name) {
    // An empty name means that no skill bundle belongs to the item, so nothing is missing.
    return !name.empty() && !BundleUtil::skillBundleCached().contains(name);
}

Routine DownloadSkillBundle(std::string name, bool isListed) {
    if (!IsSkillBundleMissing(name)) co_return;
    co_await DownloadManager::WaitDownload(name);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(name);
    // Checked a second time because another routine may have added the same bundle during the
    // wait; it would otherwise be added and listed twice.
    if (!bundle || !IsSkillBundleMissing(name)) co_return;
    BundleUtil::skillBundleCached().add(name);
    if (isListed) BundleUtil::PushSkillBundleToList(bundle);
}

/// The model that a skin lies on.
Routine DownloadGunOfSkin(std::string skin) {
    const std::string gun = SkinKeyParts(skin).gun;
    // For "AK47_4" the gun is "AK47". A name that is its own gun needs nothing more, as
    // DownloadSkin has just handled it.
    if (gun == skin || !DownloadManager::IsBundleValid(gun)) co_return;
    co_await DownloadManager::WaitDownload(gun);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(gun);
    if (bundle && !theme::SkinDownloads::GetSpriteFromCDN(gun)) BundleUtil::PushSkinBundleToList(gun, bundle);
}

Routine DownloadSkin(std::string name) {
    co_await DownloadManager::WaitDownload(name);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(name);
    // A picture that is here already settles it, and TakeSkin isn't called then. Otherwise
    // TakeSkin has to get it out of the bundle.
    const bool isThere = theme::SkinDownloads::GetSpriteFromCDN(name) || BundleUtil::TakeSkin(name, bundle);
    if (isThere && bundle) BundleUtil::PushSkinBundleToList(name, bundle);
    // The waiters hear of the picture now, not of the skills and the gun, which may still be on
    // their way. After a success IsSkinInCache can therefore still be false.
    EndSkinDownload(name, isThere);
    // A bundle without a picture ends the work here. With no bundle at all, the skills and the gun
    // are still tried.
    if (bundle && !isThere) co_return;
    const std::string skills = BundleUtil::weaponSkinHaveSkillBunlde().get(name);
    co_await DownloadSkillBundle(skills, true);
    co_await DownloadGunOfSkin(name);
}

}  // namespace

// --- Requests ---------------------------------------------------------------------------------------------

void theme::SkinDownloads::RequestDownloadSkinFromCDN(
    const std::string& spriteName, const std::function<void(const std::string& name)>& onSuccess,
    const std::function<void(int code)>& onFailure, bool silentDownload) {
    if (List<SkinWaiter>* waiters = Skins().skinOnDownloadProcess.find(spriteName)) {
        waiters->add({onSuccess, onFailure});
        // Not a final answer: the waiter has just been added, so its onFailure can be called a
        // second time with kSkinMissing, or onSuccess follows.
        if (onFailure) onFailure(kSkinOnItsWay);
    } else if (!IsSkinInCache(spriteName) && (silentDownload || system.isNetworkAvailable() ||
                                              DownloadManager::IsBundleCached(spriteName))) {
        // Entered before the routine starts, so that EndSkinDownload finds the waiter and further
        // requests for this name join it. Without a network, a request that isn't silent gets here
        // only if its bundle is cached.
        Skins().skinOnDownloadProcess.add(spriteName, {SkinWaiter{onSuccess, onFailure}});
        TrackingManager::LogFBGameTimeBeginDownloadCDN(spriteName);
        system.start(DownloadSkin(spriteName));
    } else if (onFailure) {
        onFailure(kSkinNotStarted);
    }
}

void theme::SkinDownloads::PushToWaitingDownloadEarly(const std::string& name) {
    List<std::string>& early = Skins().listSkinRequestDownloadEarly;
    if (!early.contains(name)) early.add(name);
    CheckAndDownloadBasicGun(name);
}

void theme::SkinDownloads::DoDownloadSkinEarly() {
    // Goes over a copy, so a change to the list during the requests can't disturb the loop. Names
    // already complete or on their way don't start another download.
    for (const std::string& name : List(Skins().listSkinRequestDownloadEarly)) CheckAndDownloadBasicGun(name);
}

void theme::SkinDownloads::RequestDownloadEquipedGun() {
    for (const int slot : {DataPlayerDefault::Default_SlotEqui1, DataPlayerDefault::Default_SlotEqui2}) {
        // Null when nothing is equipped in that slot; the slot is then skipped, as is an id that
        // the item table doesn't know.
        const int* id = userData.EquipedItems().find(slot);
        const Shared<ItemConfig> gun = id ? Tables().configItem()->GetConfigByID(*id) : nullptr;
        if (!gun) continue;
        PushToWaitingDownloadEarly(gun->picName);
        const int skin = userData.GunSkinData().get(gun->picName).CurrentIndex;
        // Index 0 is the gun without a skin. With "AK47" and index 4, both "AK47" and "AK47_4" are
        // requested.
        if (skin > 0) PushToWaitingDownloadEarly(format("{0}_{1}", gun->picName, skin));
    }
}

void theme::SkinDownloads::RequestDownloadOwnGun() {
    const Shared<ConfigWeapon> guns = Tables().configItem();
    for (const Shared<ItemConfig>& gun : guns->GetAllConfig()) {
        if (!system.guns.CheckHaveGun(gun->idItem)) continue;
        PushToWaitingDownloadEarly(gun->picName);
        const SkinData skins = userData.GunSkinData().get(gun->picName);
        for (const auto& [skin, parts] : skins.PartInfo) {
            // One part is enough, even if the skin isn't complete: with no parts of skin 2 and
            // three of skin 4, only the gun and its skin 4 are requested.
            if (parts >= 1) PushToWaitingDownloadEarly(format("{0}_{1}", gun->picName, skin));
        }
    }
}

void theme::SkinDownloads::CheckDownloadSkillBundle(const std::string& skinname) {
    for (const auto* skills : {&BundleUtil::weaponSkinHaveSkillBunlde(), &BundleUtil::gloveHaveSkillBundle(),
                               &BundleUtil::droneHaveSkillBundle(), &BundleUtil::avatarSkillBundle()}) {
        const std::string bundle = skills->get(skinname);
        if (!IsSkillBundleMissing(bundle)) continue;
        // At most one download starts per call, for the first table whose bundle is missing.
        // Unlike in DownloadSkin, the bundle isn't pushed to the list of skill bundles.
        system.start(DownloadSkillBundle(bundle, false));
        return;
    }
}

// --- What is here -----------------------------------------------------------------------------------------

bool theme::SkinDownloads::IsSkinInCache(const std::string& name) {
    return !IsSkillBundleMissing(BundleUtil::weaponSkinHaveSkillBunlde().get(name)) && GetSpriteFromCDN(name);
}

Handle<Sprite> theme::SkinDownloads::GetSpriteFromCDN(const std::string& name) {
    return BundleUtil::allSkinFromCDN().get(name);
}

bool theme::SkinDownloads::IsGunSkinLoaded(const std::string& name) {
    return BundleUtil::IsSkinBundleAvailable(name);
}

bool theme::SkinDownloads::IsBasicGunLoaded(const std::string& gunName) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByName(gunName);
    const auto looks = gun ? Tables().configWeaponAnim()->GetConfigGunByID(gun->idItem) : nullptr;
    // A gun missing from the tables can still count as loaded through its downloaded bundle.
    return (looks && load<SceneObject>(looks->modelName)) || BundleUtil::IsSkinBundleAvailable(gunName);
}

bool theme::SkinDownloads::IsLoadAllGoldenSkins() {
    constexpr std::array kGolden = {"M1911_1", "AK47_4", "FlameThrower_5", "Laser_2",
                                    "M3S90_1", "M249_1", "McMilanCS5_1",   "MP5_1"};
    // Asks whether the bundles are cached, not whether their pictures have been taken out.
    return std::ranges::all_of(kGolden,
                               [](const char* skin) { return DownloadManager::IsBundleCached(skin); });
}

// --- Atlases ----------------------------------------------------------------------------------------------

Routine theme::SkinDownloads::DownloadSpriteBundle(std::string name,
                                                   std::function<void(Handle<SpriteAtlas>)> onSuccess) {
    // It may be asked for before the start-up has come to the list of bundles.
    while (!DownloadManager::ConfigLoaded()) co_await nextFrame();
    co_await DownloadManager::WaitDownload(name);
    const Handle<Bundle> bundle = DownloadManager::GetWWW(name);
    // Without a callback the atlas isn't even loaded, and the bundle isn't put in the list.
    const Handle<SpriteAtlas> atlas = bundle && onSuccess ? bundle->load<SpriteAtlas>(name) : nullptr;
    if (!atlas) co_return;
    onSuccess(atlas);
    PushUtilBundleIntoList(name, bundle);
}

void theme::SkinDownloads::PushUtilBundleIntoList(const std::string& name, const Handle<Bundle>& bundle) {
    // The first bundle kept under a name stays; a later one for the same name doesn't replace it.
    if (!Skins().mapBundles.get(name)) Skins().mapBundles.set(name, bundle);
}

void theme::SkinDownloads::ClearUtilBundles() {
    // The map is emptied in the same step, so it doesn't go on listing bundles that are closed
    // here.
    for (const Handle<Bundle>& bundle : std::exchange(Skins().mapBundles, {}).values())
        bundles().close(bundle);
}

}  // namespace QProject
