/*
 * Shows one feat as an icon that fills with progress. ShowFeat stores the record and sets
 * everything; Refresh can then be called alone to update the marks, but it leaves the fill as it
 * was.
 */
#include "meta/older/equipment/medals/FeatItemCtrl.h"

#include "config/progression/ConfigMedal.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "meta/skins/MedalSystemHelper.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

int FeatItemCtrl::Id() const {
    // Needs an earlier ShowFeat, as _feat is empty before it.
    return _feat->id;
}

void FeatItemCtrl::ShowFeat(const Shared<FeatRecord>& feat, const std::string& featIcon, bool isTierActive) {
    _feat = feat;
    Refresh(isTierActive);
    const int progress = MedalSystemHelper::Instance().GetFeatProgress(feat->id);
    // An active tier is drawn full whatever the progress. Otherwise 3 of 4 gives 0.75; without the
    // casts the integer division would give 0.
    _progressImg->setFillAmount(isTierActive ? 1 : float(progress) / float(feat->counter));
    for (const Handle<Image>& image : {_progressImg, _UnacquiredImg})
        image->setSprite(GUIManager::GetSpriteRGBA(featIcon));
}

void FeatItemCtrl::Refresh(bool isTierActive) {
    const int progress = MedalSystemHelper::Instance().GetFeatProgress(_feat->id);
    const bool canGo =
        progress == 0 && MedalSystemHelper::GetFeatGoText(_feat->questType, _feat->objectId) == "GO";
    _goActive->setActive(isTierActive);
    _goUnacquired->setActive(!isTierActive);
    // With counter 5 and an inactive tier, progress 1 to 4 is highlighted and 5 is not. Progress 0
    // is highlighted only if the feat's button text is exactly GO, and that holds for active tiers
    // too.
    _ProgressHighlight->setActive(canGo || (!isTierActive && progress >= 1 && progress < _feat->counter));
    _goNoti->setActive(MedalSystemHelper::IsNotiFeat(_feat->id));
}

DESCRIBE(FeatItemCtrl, Component) {
    FIELDS(_goActive, _goUnacquired, _ProgressHighlight, _goNoti, _progressImg, _UnacquiredImg);
}

}  // namespace QProject
