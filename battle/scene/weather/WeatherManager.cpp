/*
 * Turns a battle's weather text into fog and a weather object. Init parses the text into fogData
 * and prefabData, and nothing is shown until the loading event, when OnLoading starts the object
 * first and the fog second, because the fog's view distance depends on whether the object is
 * active. Tweens may then move the scene's fog settings, while frame copies the fog colour to the
 * camera and late places the object once more. The scene settings and the sky material are shared
 * state, so running tweens are stopped before new values are written, and the sky's fill is taken
 * back on destruction.
 */
#include "battle/scene/weather/WeatherManager.h"

#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/weather/BaseWeatherItem.h"
#include "config/missions/ConfigBattle.h"
#include "config/settings/ConfigParam.h"
#include "core/StateEvents.h"
#include "core/definitions/GameState.h"
#include "core/device/DeviceInfo.h"
#include "core/device/OptimizeController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Material.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

namespace {

constexpr float kClearSight = 1100;  // how far the camera sees without fog

Handle<Camera> PlayersEye() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    return player ? player->mainCamera : nullptr;
}

void SeeAsFarAs(float distance) {
    if (const Handle<Camera> eye = PlayersEye()) eye->farDistance = distance;
}

// "10_50_75" becomes a hue of 10/360, a saturation of 0.5 and a value of 0.75. Fewer than three
// parts throw, and further parts are ignored.
Color ReadFogColor(std::string_view text) {
    const List<std::string> parts = split(text, '_');
    if (parts.size() < 3) throwUnreadable(text, "colour");
    const auto part = [&](int index) { return parse<float>(trimmed(parts[index])); };
    return Color::fromHsv(part(0) / 360, part(1) / 100, part(2) / 100);
}

}  // namespace

// --- Life -------------------------------------------------------------------------------------------------

Handle<WeatherManager> WeatherManager::Instance() {
    const Handle<WeatherManager> manager = world().first<WeatherManager>();
    return manager ? manager : create("WeatherManager")->add<WeatherManager>();
}

void WeatherManager::created() {
    // Without this handler OnLoading isn't called by the event, so neither fog nor object starts
    // on a device of the low profile.
    if (!DeviceInfo::IsLowProfile()) QSystem::Events().AddEventHandler<&WeatherManager::OnLoading>(this);
}

void WeatherManager::destroyed() {
    if (weatherObj) destroy(weatherObj);
    QSystem::Events().RemoveEventHandler<&WeatherManager::OnLoading>(this);
    StopFogChanges();
    // The material can outlive this scene, and a fill left at 1 would show wherever it is used
    // next.
    if (filledSky) filledSky->set("_FogFill", 0.0f);
}

void WeatherManager::Init() {
    if (DeviceInfo::IsLowProfile()) return;
    WeatherManager& weather = *Instance();
    const std::string& text = Gameplay::instance()->currBattle->strSetWeather;
    // The old clauses go first; otherwise a clause that is absent from the new text, or doesn't
    // read, would leave the last battle's data in force.
    weather.ResetWeather(true);
    // A text of "0" keeps the scene's own fog: it leaves before HandleConfig, which would switch
    // the fog off for an empty text.
    if (text == "0") {
        log::info("scene has fog ok");
        log::info(format("scene has fog? {0}", sceneSettings().fog));
        weather.config.clear();
        return;
    }
    // Template names are therefore looked up in small letters: "Ash Bright" ends as "weatherash".
    // The clause prefixes are small letters too.
    weather.config = toLower(text);
    QUtil::ReplaceShaderForWeather(BundleUtil::WeatherBundle());
    weather.HandleConfig();
}

void WeatherManager::DestroyWeather() {
    // Looks for a manager instead of calling Instance, which would create one just to clear it.
    const Handle<WeatherManager> weather = world().first<WeatherManager>();
    if (!weather) return;
    if (weather->weatherObj) destroy(weather->weatherObj);
    weather->StopFogChanges();
    weather->ResetWeather(true);
}

void WeatherManager::ResetWeather(bool useDefaultSceneFog) {
    if (!useDefaultSceneFog) {
        isWeatherActive = false;
        SeeAsFarAs(kClearSight);
        if (curWeatherItem) curWeatherItem->Dispose();
        curWeatherItem = nullptr;
        sceneSettings().fog = false;
    }
    fogData = nullptr;
    prefabData = nullptr;
}

void WeatherManager::ShowAll(bool shown) {
    // Inactive objects have to be included, or those hidden by an earlier call could not be found
    // and shown again.
    for (const auto& item : world().all<BaseWeatherItem>(Include::Inactive)) item->object().setActive(shown);
}

void WeatherManager::frame() {
    if (QSystem::instance()->gameCurState() != GameState::GAME_STATE_ACTION_PHRASE) return;
    ReadPresetKeys();
    // Repeated each frame because a tween may be changing the fog's colour, and the background has
    // to keep matching it.
    if (const Handle<Camera> eye = PlayersEye()) eye->background = sceneSettings().fogColor;
}

/// Once more, for the player may have moved after it.
void WeatherManager::late() {
    if (isWeatherActive && curWeatherItem) curWeatherItem->frame();
}

// --- The text ---------------------------------------------------------------------------------------------

void WeatherManager::HandleConfig() {
    if (!config.empty()) return HandleConfig(config);
    log::info("Weather Config String: ");
    sceneSettings().fog = false;
}

void WeatherManager::HandleConfig(std::string_view text) {
    if (text.empty()) return;
    log::info(format("Weather Config String: {0}", text));
    for (const std::string& clause : split(text, '|')) {
        // The try stands inside the loop so that a fog that doesn't read still lets the object's
        // clause through, and the other way round. Of two good clauses of the same kind, the later
        // one wins.
        try {
            if (trimmed(clause).starts_with(WeatherData::FogPrefix)) fogData = HandleFog(clause);
            if (trimmed(clause).starts_with(WeatherData::PrefabPrefix)) prefabData = HandlePrefab(clause);
        } catch (const FormatError& error) {
            log::error(format("The weather \"{0}\" is left out: {1}", trimmed(clause), error.what()));
        }
    }
}

// " p(Ash Bright; 0; 157; 0; 1)" becomes "Ash Bright; 0; 157; 0; 1". Exactly one letter is cut
// from the front, so a longer prefix would need a change here.
std::string WeatherManager::RemoveUnuseChar(std::string_view clause) {
    std::string body(trimmed(clause));
    body.erase(0, 1);
    std::erase_if(body, [](char letter) { return letter == '(' || letter == ')'; });
    return body;
}

Shared<FogData> WeatherManager::HandleFog(std::string_view clause) {
    const List<std::string> fields = split(RemoveUnuseChar(clause), ';');
    const auto read = [&]<class Value>(int index, Value& value) {
        // Fields missing at the end keep the defaults of FogData. The presets, with eight fields,
        // thus leave FogActiveCutScene at 0.
        if (index >= int(fields.size())) return;
        if constexpr (std::is_same_v<Value, Color>) {
            value = ReadFogColor(fields[index]);
        } else {
            value = parse<Value>(trimmed(fields[index]));
        }
    };
    const auto fog = Shared<FogData>::make();
    fog->HaveFog = true;
    read(WeatherData::FogColor, fog->FogColor);
    read(WeatherData::FogStart, fog->FogStart);
    read(WeatherData::FogEnd, fog->FogEnd);
    read(WeatherData::FogColorLerp, fog->FogColorLerp);
    read(WeatherData::FogStartLerp, fog->FogStartLerp);
    read(WeatherData::FogEndLerp, fog->FogEndLerp);
    read(WeatherData::FogLerpDuration, fog->FogLerpDuration);
    read(WeatherData::FogLoopCount, fog->FogLoopCount);
    read(WeatherData::ActiveCutScene, fog->FogActiveCutScene);
    return fog;
}

Shared<PrefabData> WeatherManager::HandlePrefab(std::string_view clause) {
    const List<std::string> fields = split(RemoveUnuseChar(clause), ';');
    // Unlike a fog, an object must have all five fields, since they are read below without a check
    // of the index.
    if (int(fields.size()) <= WeatherData::PrefabClippingPlane)
        throwUnreadable(clause, "list of five fields");
    // Only 1 switches a flag on; other whole numbers count as off, and text that isn't a number
    // throws.
    const auto isSet = [&](int index) { return parse<int>(trimmed(fields[index])) == 1; };
    const std::string_view name = trimmed(fields[WeatherData::PrefabNameIndex]);
    const auto prefab = Shared<PrefabData>::make();
    // "ash bright lerp color" gives "ash". Where there is no space, find returns npos and the
    // whole name is kept.
    prefab->Name = name.substr(0, name.find(' '));
    prefab->FollowRotation = isSet(WeatherData::PrefabFollowRotationIndex);
    prefab->RotationY = parse<float>(trimmed(fields[WeatherData::PrefabRotationY]));
    prefab->FixedLocation = isSet(WeatherData::PrefabFixedLocation);
    prefab->ClippingPlane = isSet(WeatherData::PrefabClippingPlane);
    return prefab;
}

// --- In the scene -----------------------------------------------------------------------------------------

void WeatherManager::OnLoading(const LoadingEvent&) {
    if (!isActiveAndEnabled()) return;  // its scene only waits to be used again
    // The copy has to be taken before StartFog overwrites these settings. A scene that is used
    // again already has altered air, so there the earlier copy is kept.
    if (!IsCrtFog) {
        const SceneSettings& air = sceneSettings();
        CrtFog = {air.fog, air.ambientSky, air.sky, air.fogColor, air.fogMode, air.fogStart, air.fogEnd};
    }
    StartWeather();
    StartFog();
}

Handle<SceneObject> WeatherManager::LoadPrefab(const std::string& name) {
    const Handle<Bundle> bundle = BundleUtil::WeatherBundle();
    return bundle ? bundle->load<SceneObject>(format("weather{0}", name)) : nullptr;
}

void WeatherManager::StartWeather() {
    // Both flags are cleared before the early returns, so a start that fails leaves no weather
    // marked as active.
    isWeatherActive = isFogActive = false;
    // Low performance only drops the object; OnLoading still goes on to start the fog.
    if (!prefabData || OptimizeController::GetCurPerformance() == PerformanceType::LOW) return;
    const Handle<SceneObject> original = LoadPrefab(prefabData->Name);
    if (!original) return;
    weatherObj = world().copy(original);
    curWeatherItem = weatherObj->component<BaseWeatherItem>();
    if (!curWeatherItem) return;
    isWeatherActive = true;
    curWeatherItem->Init(prefabData);
    Happening::Tell(HappeningKind::Weather, prefabData->Name);
    StretchSky();
}

/// Painted skies must still cover the view when the weather has brought its end nearer.
void WeatherManager::StretchSky() {
    struct Sky {
        SceneID scene;
        const char* path;
        Vector3 scale;
        float x, z;  ///< from the player
    };
    constexpr auto kCityCorner = SceneID(6);
    static constexpr Sky kSkies[] = {
        {SceneID::Bridge, "Bridge_Skies_Test", {1.3f, 1.4f, 1}, 0, 65},
        {kCityCorner, "EVR_City Corner_Sky", {1.7f, 1.5f, 1}, 220, 285},
        {SceneID::Slum, "BG/BG_sky", {5.8f, 5.8f, 1}, 0, 30},
        {SceneID::Harbour, "Sky_Harbour", {1.8f, 1.8f, 1}, 0, 0},
        {SceneID::RailRoad, "BG/Sky", {0.95f, 0.62f, 0.56f}, -680, 60},
        {SceneID::ChinaTown, "Sky_ChinaTown", {1.8f, 1.8f, 1}, 0, 0},
    };
    const SystemState& state = QSystem::instance()->state;
    for (const Sky& sky : kSkies) {
        const Handle<SceneObject> painted = sky.scene == state.curSceneID ? world().find(sky.path) : nullptr;
        if (!painted || !state.player) continue;
        const Vector3 player = state.player->object().position();
        painted->setLocalScale(sky.scale);
        // Only x and z follow the player, and the height stays as painted. In the Bridge scene a
        // player at x 10, z 20 puts the sky at x 10, z 85.
        painted->setPosition({player.x + sky.x, painted->position().y, player.z + sky.z});
    }
}

void WeatherManager::StartFog() {
    SceneSettings& air = sceneSettings();
    FogMode mode = FogMode::Linear;
    // A reused scene without a text gets a fog made from the saved air. Its duration and loop
    // count stay 0, so ChangeFog leaves it steady.
    if (IsCrtFog && config.empty() && CrtFog) {  // the scene gets its own air back
        air.fog = CrtFog->HaveFog;
        mode = CrtFog->FogMode;
        if (CrtFog->HaveFog) {
            fogData =
                Shared<FogData>::make(FogData{true, CrtFog->FogColor, CrtFog->FogColor, CrtFog->FogStart,
                                              CrtFog->FogStart, CrtFog->FogEnd, CrtFog->FogEnd});
        }
    }
    // A tween still running from the last fog would go on overwriting the values set below.
    StopFogChanges();
    SetFogFill(0);
    if (!fogData) {
        // Without a clause the scene's own fog stays as it is, and the view is only widened where
        // there is no fog to hide its end.
        if (!air.fog) SeeAsFarAs(kClearSight);
        return;
    }
    air.fog = true;
    air.fogMode = mode;
    air.fogColor = fogData->FogColor;
    air.fogStart = fogData->FogStart;
    air.fogEnd = fogData->FogEnd;
    timeLerpFog = fogData->FogLerpDuration;
    // Needs timeLerpFog and the starting values above, so it has to come after them.
    ChangeFog();
    isFogActive = true;

    const bool endsWithFog = QSystem::instance()->state.camFogDepend;
    if (endsWithFog) SeeAsFarAs(air.fogEnd);
    if (isWeatherActive && prefabData && prefabData->ClippingPlane) {
        // With a fog that ends at 50 the camera sees 100 far, or just 50 where the view is tied to
        // the fog. This comes after the general case so that it has the last word.
        SeeAsFarAs(endsWithFog ? air.fogEnd : 2 * air.fogEnd);
        SetFogFill(1);
    }
}

void WeatherManager::ChangeFog() {
    const int passes = fogData->FogLoopCount;
    // A duration of zero or another loop count means a steady fog. The preset "Ash Bright" has -1
    // and equal colours, so its colour holds while its start sways between -25 and -35 and its end
    // between 50 and 70.
    if (timeLerpFog == 0 || (passes != -1 && passes != 1)) return;
    const Handle<SceneSettings> air(sceneSettings());
    const auto change = [&](auto value, const auto& goal) {
        return tweenValue(air, value, goal, timeLerpFog)
            .ease(Easing::InOutSine)
            .loops(passes, Loop::BackAndForth);
    };
    tweenColor = change(&SceneSettings::fogColor, fogData->FogColorLerp);
    tweenStart = change(&SceneSettings::fogStart, fogData->FogStartLerp);
    tweenEnd = change(&SceneSettings::fogEnd, fogData->FogEndLerp);
}

void WeatherManager::StopFogChanges() {
    for (const Tween& tween : {tweenColor, tweenStart, tweenEnd}) tween.stop();
}

/// How much of the sky is lost in the fog.
void WeatherManager::SetFogFill(float fill) {
    // Remembers which material was written, so that destroyed can reset that one.
    filledSky = sceneSettings().sky;
    if (filledSky) filledSky->set("_FogFill", fill);
}

// True when no fog is running; under a fog, only a ninth field of 1 in its clause allows the
// effects.
bool WeatherManager::ActiveEnvironmentFx() const {
    return !isFogActive || (fogData && fogData->FogActiveCutScene == 1);
}

// --- For developers ---------------------------------------------------------------------------------------

void WeatherManager::ReadPresetKeys() {
    // The digits jump to the first text of a family: 4 is Leaf, 8 Firefly, 12 the first Aurora, 24
    // Rain, 44 Snow and 80 the fireworks. A key only selects and logs a text; the running weather
    // doesn't change.
    const std::pair<Key, int> keys[] = {{Key::Minus, nextConfig - 1},
                                        {Key::Equals, nextConfig + 1},
                                        {Key::Digit2, 4},
                                        {Key::Digit3, 8},
                                        {Key::Digit4, 12},
                                        {Key::Digit5, 24},
                                        {Key::Digit6, 44},
                                        {Key::Digit7, 80}};
    const int count = int(configStrings.size());
    for (const auto& [key, preset] : keys) {
        if (!input().wentDown(key)) continue;
        // In C++ the remainder of a negative number is negative, hence the added count. With 81
        // texts, minus pressed at the initial -1 gives -2 and so 79.
        nextConfig = (preset % count + count) % count;
        log::info(format("{0}: {1}", nextConfig + 1, configStrings[nextConfig]));
    }
}

DESCRIBE(WeatherManager, Component) {}

}  // namespace QProject
