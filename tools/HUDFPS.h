#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// Shows developers how fast the game runs, and on what. The console's "-hudfps" makes it. It draws in
/// developer mode only, and can be dragged about.
class HUDFPS : public Component {
public:
    static Handle<HUDFPS> Instance();  ///< none before it was first asked for
    static void Show();
    static void ResetInfo();  ///< of the last battle
    /// While a battle's scene loads, the real time at which that has begun; then how long it took.
    static float& loadingSceneTime() { return Last().loadingSceneTime; }

    // Set in the template.
    Handle<SceneObject> window;
    Handle<Label> text;
    bool render = false;
    bool updateColor = true;  ///< by the frame rate
    float frequency = 0.5f;   ///< seconds of a sample
    int nbDecimal = 1;        ///< of the frame rate, 0 to 10

    static Color ColorOf(float fps);

    void started() override;
    void frame() override;

private:
    /// Of the last battle; it is kept without a display, too.
    struct Info {
        float loadingSceneTime = 0;
        int minFPS = INT32_MAX, maxFPS = 0;
        float minGPUTime = 3.4028235e38f, maxGPUTime = 0;  ///< milliseconds
        int totalFrame = 0;                                ///< samples
        double totalGPUTime = 0;                           ///< summed over them
    };
    static Info& Last();

    Routine Sample();
    void CountBattle(float gpuTime);
    static std::string DescribeBattle();
    std::string Describe() const;

    double last = 0;  ///< running time of the last frame
    float accum = 0;  ///< seconds since the last sample
    int frames = 0;   ///< and frames
    std::string sFPS;
    std::string cputime = "N/A", gputime = "N/A";
    int estimateFPS = 0;
};

}  // namespace QProject
