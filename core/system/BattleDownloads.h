#pragma once

#include <functional>

#include "core/Game.h"
#include "core/system/SystemTheme.h"
#include "engine/routine/Routine.h"

namespace engine {
class SceneObject;
}

namespace QProject {

struct BattleConfig;
class ConfigMission;

namespace theme {

/// Downloads of what a battle needs.
class BattleDownloads : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    /// Names of the bundles with a battle's zombies that aren't on the device yet; `cached` gets the others.
    List<std::string> GetRovivuBunldeNeedDownload(const Shared<BattleConfig>& battle,
                                                  const Shared<ConfigMission>& missions,
                                                  List<std::string>& cached, bool isFirst = false);
    /// Fills state.AllZbTypeInBattle, but only for the battle that comes first of those looked at.
    void GetAllZbTypeInBattle(const Shared<BattleConfig>& battle, const Shared<ConfigMission>& missions,
                              bool isFirst);
    void CollectZbTypesOfMainMission(int battleId);  ///< the same by a battle's number
    void DownloadRovivuBundle(const std::string& name) { DownloadRovivuBundles({name}); }
    void DownloadRovivuBundles(const List<std::string>& names);  ///< one after the other

    /// Fetches bundles for a screen, one set at a time: another one is refused, which `ended` tells at once.
    /// Who asks for the running set again takes it over. Nobody is told when the owner is gone.
    void DownloadBundles(const Handle<SceneObject>& owner, const List<std::string>& names,
                         const std::function<void(bool isComplete)>& ended);
    bool IsDownloadingBundles() const;
    void GiveUpDownloadBundles();  ///< nobody is told; another set can be asked for
    void ClearMiscBundle();        ///< unloads what the sets have brought

    void LoadOrDownloadSceneFromMission(const std::string& bundleName);
    Routine LoadOrDownloadScene(std::string sceneName);     ///< the other downloaded scenes leave the memory
    bool IsSceneOnItsWay() const;                           ///< the download for a mission still runs
    static std::string GetLocalSceneNameById(int sceneID);  ///< of the five that always ship; else empty
    bool IsCachedScene(int sceneID) const;                  ///< also true for those that ship with the game
};

}  // namespace theme
}  // namespace QProject
