/*
 * Shows one tip of the loading panel by its number, hides the panel again, and fills its two
 * captions.
 */
#include "flow/older/loading/LoadingTipCotroller.h"

#include "config/loading/ConfigLoadingTip.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"

namespace QProject {

void LoadingTipCotroller::MyEnable(const ConfigLoadingTipRecord& row) {
    EnableCDNRovivuTips(row.ID);
}

void LoadingTipCotroller::EnableCDNRovivuTips(int id) {
    object().setActive(true);
    // Ids count from 1 and the list from 0, so id 3 shows tip[2]. An id of 0 or beyond the last
    // tip hides them all.
    for (int i = 0; i < tip.size(); ++i) tip[i]->setActive(id == i + 1);
}

void LoadingTipCotroller::MyDisable() {
    object().setActive(false);
    for (const Handle<SceneObject>& one : tip) one->setActive(false);
}

void LoadingTipCotroller::SetMissionInfo(int mission) {
    // The caption is optional in the template; without it the call does nothing.
    if (zMissionTips) zMissionTips->setText(format("{0} {1}", QUtil::GetString("MISSION"), mission));
}

void LoadingTipCotroller::SetRovivuName(const std::string& key) {
    zRovivuNameTips->setText(toUpper(QUtil::GetString(key)));
}

DESCRIBE(LoadingTipCotroller, Component) {
    FIELDS(tip, zMissionTips, zRovivuNameTips);
}

}  // namespace QProject
