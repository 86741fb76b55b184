#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// One of the four places of a gun for techs. Each opens at a level of the guns.
class TechSlotDisplay : public Component {
public:
    static constexpr int STARS_PROMOTE_HAVE_SLOT[] = {1, 4, 7, 10};

    // Set in the template.
    Handle<SceneObject> _goBG, _goBGDisalbe;
    Handle<Label> _lbSlotName;

    int SlotId() const { return _slotId; }
    bool IsUnlock() const { return _gunlevel >= _levelUnlock; }
    void Init(int slotId, int levelUnlock);
    void Refresh(int gunId, int gunLevel);
    void GoToInventory();  ///< tells the inventory what it is about

private:
    int _slotId = 0, _levelUnlock = 0, _gunlevel = 0, _techid = 0;
};

}  // namespace QProject
