#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "battle/scene/weather/WeatherData.h"
#include "core/Game.h"
#include "engine/drawing/SceneSettings.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace QProject {

class IWeatherItem;
struct LoadingEvent;

/// The weather of a battle: a fog, and an object that rains or snows. `Init` reads it from the battle's row
/// while that loads; it begins when the loading ends. Devices of the low profile have none.
class WeatherManager : public Component {
public:
    /// The air of a scene as its file has it.
    struct FogSetting {
        bool HaveFog = false;
        Color ambientLight;
        Handle<Material> MatSkybox;
        Color FogColor;
        engine::FogMode FogMode{};
        float FogStart = 0, FogEnd = 0;
    };

    static Handle<WeatherManager> Instance();  ///< that of the scene, made on first use

    static void Init();
    static void DestroyWeather();     ///< the battle is left
    static void ShowAll(bool shown);  ///< the developer's switch for all weather objects
    static void SetIsCrtFog(bool value) { Instance()->IsCrtFog = value; }

    std::string config;  ///< the battle's text in small letters; empty for no weather
    Shared<FogData> fogData;
    Shared<PrefabData> prefabData;
    Handle<SceneObject> weatherObj;
    Handle<IWeatherItem> curWeatherItem;
    std::optional<FogSetting> CrtFog;  ///< saved before the scene's first weather
    bool IsCrtFog = false;             ///< the scene is used again, with the air that the last battle left
    bool isWeatherActive = false, isFogActive = false;
    float timeLerpFog = 0;  ///< seconds in which the fog changes

    // --- The text; see WeatherData. A clause that doesn't read is logged and left out ---------------------

    void HandleConfig();  ///< `config`; an empty one switches the fog off
    void HandleConfig(std::string_view text);
    static Shared<FogData> HandleFog(std::string_view clause);        ///< throws FormatError
    static Shared<PrefabData> HandlePrefab(std::string_view clause);  ///< the same
    static std::string RemoveUnuseChar(std::string_view clause);      ///< its fields alone

    // --- In the scene -------------------------------------------------------------------------------------

    void OnLoading(const LoadingEvent& event);
    void StartWeather();
    void StartFog();
    /// Forgets the text's clauses. Unless the scene's fog shall stay, it also ends the weather.
    void ResetWeather(bool useDefaultSceneFog);
    static Handle<SceneObject> LoadPrefab(const std::string& name);
    bool ActiveEnvironmentFx() const;  ///< whether the fog lets a cut-scene have its effects

    // --- For developers: keys in a battle log one text after the other ------------------------------------

    const List<std::string> configStrings = WeatherData::Presets();
    int nextConfig = -1;

    void created() override;
    void frame() override;
    void late() override;
    void destroyed() override;

private:
    void ChangeFog();
    void StopFogChanges();
    void SetFogFill(float fill);
    void ReadPresetKeys();
    static void StretchSky();

    Tween tweenColor, tweenStart, tweenEnd;
    Handle<Material> filledSky;  ///< which other scenes may use too
};

}  // namespace QProject
