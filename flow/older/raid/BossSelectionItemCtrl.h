#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class QImage;
class RaidbossSelectBossUI;
struct RaidbossBossRecord;

/// A boss in the row of those that can be chosen. It tells the screen when it is pressed.
class BossSelectionItemCtrl : public Component {
public:
    // Set in the template.
    Handle<SceneObject> selectedHighlight, lockObj;
    Handle<QImage> bossImg;

    bool isAvailble = false;  ///< not only announced
    int index = 0;

    void Setup(const RaidbossBossRecord& boss, int place, bool isLocked);
    void SetActiveLockIcon(bool isLocked);  ///< an announced one keeps it
    void SetSelected(bool on);
    virtual void OnClick();
};

/// The same on the older panel, which it calls itself.
class BossSelectElementUI : public BossSelectionItemCtrl {
public:
    Handle<RaidbossSelectBossUI> pannel;
    Shared<RaidbossBossRecord> BossRecord;

    bool IsAvailble() const { return isAvailble; }
    void OnClick() override;
};

}  // namespace QProject
