#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/math/Vector3.h"

namespace QProject {

class RovivuBase;

class GunController;

/// The beam on a gun that carries the broken Thor.
class BrokenThorController {
public:
    bool isActive = false;  ///< the gun in the hands carries it

    bool isFocus = false;     ///< all its rays meet in one point
    bool IsOverHeat = false;  ///< it has to cool down first
    void Update(const Vector3& /*muzzle*/) { UNBUILT("BrokenThorController.Update"); }
    void Init(const Handle<GunController>& /*gun*/) { UNBUILT("BrokenThorController.Init"); }
    /// Its part of the battle's screen.
    void ToggleMainUIElement(bool /*shown*/) { UNBUILT("BrokenThorController.ToggleMainUIElement"); }
    void CheckShowBrokenThor() { UNBUILT("BrokenThorController.CheckShowBrokenThor"); }
    void CreateElectricEffect(const Handle<RovivuBase>& /*zombie*/) {  ///< an arc to it
        UNBUILT("BrokenThorController.CreateElectricEffect");
    }
    void Hide() { UNBUILT("BrokenThorController.Hide"); }
    void PauseSound() { UNBUILT("BrokenThorController.PauseSound"); }
    void StopFocus() { UNBUILT("BrokenThorController.StopFocus"); }  ///< the trigger was released

    // Only when the player's gun carries it.
    static void Show() { UNBUILT("BrokenThorController.Show"); }
};

}  // namespace QProject
