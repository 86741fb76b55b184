#pragma once

#include "config/progression/ConfigRankIcon.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine

namespace QProject {

/// The badge of a player's level.
class RankItemCtrl : public Component {
public:
    // Set in the template.
    Handle<Image> _rankBG;
    List<Handle<CanvasGroup>> _iconGroups;  ///< one for each way to lay out its parts
    Handle<SceneObject> _rankHolder;        ///< has a child for each of these

    void ShowRank(int level);

private:
    void RenderRank(const RankIconConfig& rankIconConfig);
};

}  // namespace QProject
