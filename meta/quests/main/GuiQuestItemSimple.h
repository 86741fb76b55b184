#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"

namespace QProject {

struct MainQuestData;

/// A main quest in one line, only to be read.
class GuiQuestItemSimple : public Component {
public:
    // Set in the template.
    Handle<Label> lbDes, lbprogress;
    Handle<SceneObject> goFinished;
    Handle<ProgressBar> Progress;

    void SetInfo(int questId);
    static float ShownShare(const MainQuestData& quest);  ///< of a bar; less than a thousandth is nothing
};

}  // namespace QProject
