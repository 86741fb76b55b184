#pragma once

#include "core/Game.h"
#include "core/definitions/GameState.h"

namespace QProject {

class LoadingManager;
class QSystem;

/// The work of one kind of scene change, cut into steps so that the screen goes on moving. The work of a step
/// runs once, in its first frame; many numbers have none and are skipped.
class Loading {
public:
    static constexpr int numberLoadingSteps = 100;
    static constexpr int kLastStep = numberLoadingSteps - 1;  ///< where the player is waited for

    explicit Loading(LoadingManager& manager);
    virtual ~Loading() = default;

    void Update(int step);
    /// Called in every frame of a step, after its work: goes on when nothing is to be waited for.
    virtual void Advance();
    /// Whether a step that throws ends the loading.
    virtual bool NeedsEveryStep() const { return false; }

    int currentStep = 0;    ///< whose work has run
    bool isRunning = true;  ///< false while it waits for outside work

protected:
    virtual void Work(int step) = 0;
    virtual void IncreaseStep();
    virtual bool WaitsForTouch() const { return true; }

    LoadingManager& manager;
    QSystem& system;

private:
    float waitsSince = 0;  ///< for a touch, in real time
};

/// The first way to the world map: everything that the game needs is loaded.
class FirstLoading : public Loading {
public:
    using Loading::Loading;

protected:
    void Work(int step) override;
    void IncreaseStep() override;
    bool WaitsForTouch() const override { return false; }

private:
    void ClearCache();
    void LoadMapScene();
};

/// The way back to the world map: what the battle has used is let go.
class MapLoading : public Loading {
public:
    using Loading::Loading;

protected:
    void Work(int step) override;
    void IncreaseStep() override;

private:
    void SendAwayRovivus();
    void TakeBackSniperBullet();
    void EmptyPools();
    void ReturnToMapScene();
    void Finish();
};

}  // namespace QProject
