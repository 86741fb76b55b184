#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
}

namespace QProject {

struct FeatRecord;

/// The small picture of a feat, filled as far as the feat is done.
class FeatItemCtrl : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _goActive, _goUnacquired, _ProgressHighlight, _goNoti;
    Handle<Image> _progressImg, _UnacquiredImg;

    int Id() const;
    void ShowFeat(const Shared<FeatRecord>& feat, const std::string& featIcon, bool isTierActive);
    void Refresh(bool isTierActive);  ///< without the fill

private:
    Shared<FeatRecord> _feat;
};

}  // namespace QProject
