#pragma once

#include <memory>

#include "core/loading/Loading.h"

namespace engine {
class SceneLoad;
}

namespace QProject {

/// The way into a battle: its scene is loaded, then the battle is set up, halted until the player is ready.
class BattleLoading : public Loading {
public:
    /// The bundle that holds the scene starts to load at once; without a name there is none.
    BattleLoading(LoadingManager& manager, std::string sceneName, std::string displayName,
                  const std::string& bundleName);

    void Advance() override;
    bool NeedsEveryStep() const override { return currentStep < numberLoadingSteps; }

    std::shared_ptr<SceneLoad> asyncLoad;  ///< of the battle's scene; none before its step
    bool reuseResources = false;           ///< the scene is still there from the last battle

    const std::string& _scenename() const { return sceneName; }
    const std::string& _scenenameStr() const { return displayName; }

protected:
    void Work(int step) override;
    void IncreaseStep() override;

private:
    bool IsSceneThere() const;
    void Begin();
    void FitLightToDevice();
    void OnLoadedBattle();
    void ReportStart();
    void ReportTutorialStep(int step);

    std::string sceneName;
    std::string displayName;
};

}  // namespace QProject
