/*
 * Shows the badge of a level: ShowRank looks up the row, and RenderRank sets the background, hides
 * the icon layouts, fades in the one that the row names and fills its images with the row's
 * sprites.
 */
#include "meta/profile/RankItemCtrl.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/progression/ConfigRankIcon.h"
#include "engine/base/Numbers.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void RankItemCtrl::ShowRank(int level) {
    // A level without a row leaves the badge as it was.
    if (const auto row = Tables().configRankIcon()->GetConfigByLevel(toByte(level))) RenderRank(*row);
}

void RankItemCtrl::RenderRank(const RankIconConfig& rankIconConfig) {
    constexpr float kSecondsToFade = 0.25f;
    const RankIconConfig& row = rankIconConfig;
    const auto sprite = [](const std::string& name) {
        return GUIManager::GetSpriteFromDataAtlas("AllUI1", name);
    };
    _rankBG->setSprite(sprite(row.back1));
    // The background is already set by now; with an index beyond the groups the old icons stay.
    if (row.obIndexNeo >= _iconGroups.size()) return;

    for (const Handle<CanvasGroup>& group : _iconGroups) {
        group->alpha = 0;
        group->blocksTouches = group->interactable = false;
    }
    const Handle<CanvasGroup> shown = _iconGroups[row.obIndexNeo];
    tweenAlpha(shown, 1, kSecondsToFade).onComplete([shown] {
        shown->blocksTouches = shown->interactable = true;
    });

    const List<std::string> parts = {row.icon1, row.icon2, row.icon3, row.icon4, row.icon5};
    // Inactive images are included, so that each part keeps its place; with 3 images only icon1 to
    // icon3 are used.
    const auto images = _rankHolder->child(row.obIndexNeo)->componentsBelow<Image>(Include::Inactive);
    for (int i = 0; i < std::min(parts.size(), images.size()); ++i) images[i]->setSprite(sprite(parts[i]));
}

DESCRIBE(RankItemCtrl, Component) {
    FIELDS(_rankBG, _iconGroups, _rankHolder);
}

}  // namespace QProject
