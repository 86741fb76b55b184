#pragma once

#include <functional>

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "engine/routine/Routine.h"

namespace engine {
class Bundle;
class Sprite;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

namespace theme {

/// Downloads of guns, skins and their skills.
class SkinDownloads : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    // What the failure callback of a request gets.
    static constexpr int kSkinNotStarted = 1;  ///< it is here already, or there is no network
    static constexpr int kSkinOnItsWay = 0;    ///< for somebody else; one of the callbacks follows
    static constexpr int kSkinMissing = -1;    ///< it didn't come, or its bundle has no picture

    /// A gun ("AK47"), skin ("AK47_4"), glove or drone: its picture and materials, then the bundle of its
    /// skills, then its gun. A silent request is tried without a network, too.
    void RequestDownloadSkinFromCDN(const std::string& spriteName,
                                    const std::function<void(const std::string& name)>& onSuccess,
                                    const std::function<void(int code)>& onFailure, bool silentDownload);
    void CheckAndDownloadBasicGun(const std::string& gun) { RequestDownloadSkinFromCDN(gun, {}, {}, true); }
    /// Requested now, and again by `DoDownloadSkinEarly` when the server's bundles are known.
    void PushToWaitingDownloadEarly(const std::string& name);
    void DoDownloadSkinEarly();
    void RequestDownloadEquipedGun();  ///< with the skins in use
    void RequestDownloadOwnGun();      ///< with every skin of which the player has a part
    void CheckDownloadSkillBundle(const std::string& skinname);

    static bool IsSkinInCache(const std::string& name);  ///< its picture and its skills
    static Handle<Sprite> GetSpriteFromCDN(const std::string& name);
    static bool IsGunSkinLoaded(const std::string& name);
    static bool IsBasicGunLoaded(const std::string& gunName);  ///< also true for a built-in model
    static bool IsLoadAllGoldenSkins();

    /// The atlas of that name out of the bundle of that name; nobody is called when it doesn't come.
    static Routine DownloadSpriteBundle(std::string name, std::function<void(Handle<SpriteAtlas>)> onSuccess);
    static void PushUtilBundleIntoList(const std::string& name, const Handle<Bundle>& bundle);
    static void ClearUtilBundles();
};

}  // namespace theme
}  // namespace QProject
