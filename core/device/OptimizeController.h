#pragma once

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class TextField;
class Toggle;
}  // namespace engine

namespace QProject {

class DropDown;
class PerformanceController;
class ResolutionController;
enum class PerformanceType : std::int32_t;

/// Fits the game to what the device can do: by a type that is found out at the first start, and that the
/// player can change.
class OptimizeController : public Component {
public:
    static Handle<OptimizeController> Instance();                            ///< none before the first scene
    static constexpr const char* PrefResoulutionIndex = "ResoulutionIndex";  ///< where the type is stored

    static PerformanceType GetCurPerformance();
    /// Stored numbers and computed ones may be out of range.
    static PerformanceType Limited(int type);
    /// The look changes at once, the resolution too or from the next battle on.
    void SetCurIndexResoulution(int index, bool immediately = true);
    /// For the statistics.
    std::string GetStructTrackingPerformance() const;

    Event<> OnBattleLoaded;  ///< a battle begins, or goes on after its menu
    static void RaiseBattleLoaded();
    static void OnBattleEnded();

    PerformanceType AutoPerformanceType{};  ///< as found out
    PerformanceType performanceType{};      ///< in effect

    // The developer's panel, set in the scene.
    Handle<SceneObject> Root;
    List<Handle<SceneObject>> Minimizes;  ///< hidden while it is small
    Handle<Button> MinimizeButton;
    Handle<Toggle> Weather, UseLog, UseFog, UseLight;
    Handle<DropDown> ResolutionList;  ///< one entry for each type
    Handle<TextField> Height;         ///< of the scene's picture, in pixels
    void OnCheat();                   ///< shows or hides it
    void Minimize();

    void created() override;

private:
    Handle<PerformanceController> performanceController;  ///< both on the same object
    Handle<ResolutionController> resoulutionController;
    void PreparePanel();
    void ListResolutions();
    bool isMinimize = false;
};

}  // namespace QProject
