#pragma once

#include "core/Game.h"
#include "engine/base/Queue.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "services/ads/native/NativeAdsTypes.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace QProject {

class DropDown;

/// Shows developers how the placements of native ads get on: one of them closely, and the news of all.
class NativeAdsDebugger : public Component {
public:
    // For the placements; nothing happens without a debugger.
    static void Tell(const std::string& message, const Color& color);
    static void Tell(NativeAdsEvent event, const std::string& placement);

    // Set in the template.
    Handle<Toggle> _autoChangeToggle;  ///< on: it follows the placement that is shown
    Handle<Label> _currentPlacementName, _refreshTimer, _retryTimer, _retryCount, _adStatus;
    Handle<SceneObject> _infoGroup;  ///< with the last four
    Handle<DropDown> _dropdown, _dropdownAdsType;
    Handle<SceneObject> _eventContainer;
    Handle<Label> _eventTextPrefab;  ///< a line of the news

    void Init(const List<std::string>& placements);
    void ChangePlacement(int index);
    void ChangeAdUnitType(int index);
    /// The unit to load ads from, by the chosen type: the service's or the game's own for tests, or the real.
    std::string GetAdUnit(const std::string& realAdUnit) const;

    void HandleEvent(NativeAdsEvent event, const List<std::string>& data);
    void HandleEvent(const std::string& message, const Color& color);
    /// Takes a line away after some time, whatever the game's clock does meanwhile.
    static Routine AutoDestroy(Handle<SceneObject> line, float time);

    void frame() override;

private:
    static bool IsAllowed();

    std::string _currentPlacement;
    NativeAdsAdUnitType _currentAdUnitType = NativeAdsAdUnitType::Live;
    Queue<Handle<SceneObject>> _eventLines;  ///< oldest first
};

}  // namespace QProject
