#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

struct ConfigLoadingTipRecord;

/// The tips of the older loading panel, of which it shows one at a time. They are numbered from 1.
class LoadingTipCotroller : public Component {
public:
    // Set in the template.
    List<Handle<SceneObject>> tip;
    Handle<Label> zMissionTips, zRovivuNameTips;  ///< captions; the first may be missing

    void MyEnable(const ConfigLoadingTipRecord& row);
    void EnableCDNRovivuTips(int id);
    void MyDisable();

    void SetMissionInfo(int mission);
    void SetRovivuName(const std::string& key);  ///< of its text
};

}  // namespace QProject
