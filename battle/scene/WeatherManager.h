#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The weather of a battle.
class WeatherManager {
public:
    static void DestroyWeather() { UNBUILT("WeatherManager.DestroyWeather"); }
    static void Init() { UNBUILT("WeatherManager.Init"); }
    static void ShowAll(bool /*shown*/) { UNBUILT("WeatherManager.ShowAll"); }
    static void SetIsCrtFog(bool /*value*/) { UNBUILT("WeatherManager.SetIsCrtFog"); }
};

}  // namespace QProject
