/*
 * Builds a rank badge from its record and plays its tweens. InitIcon looks the rank up, fills the
 * backgrounds and hands the parts to PlacePart, which hangs each into the chosen frame and sizes
 * it. The movements are tweens told apart by their group. InitPos aims those of the way out, so it
 * has to run before MoveAllOut if the badge is to reach the present position of goCent.
 */
#include "ui/widgets/topbar/RankIconControl.h"

#include <algorithm>
#include <limits>

#include "config/ConfigManager.h"
#include "config/progression/ConfigRankIcon.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Box.h"

namespace QProject {

namespace {

/// Groups of the badge's tweens.
enum TweenGroup { kMoveIn = 0, kGrowIn = 1, kShrinkOut = 2, kNewRank = 3, kMoveOut = 4 };

constexpr std::string_view kEmptyPart = "E";
constexpr float kEmptyPartAlpha = 0.01f;  // hidden, but it keeps its place

void Show(AtlasImage& image, const std::string& spriteName) {
    image.spriteName = spriteName;
    image.isBlank = true;  // without a sprite there is nothing to see
}

}  // namespace

void RankIconControl::InitIcon(int level) {
    constexpr int kHighest = std::numeric_limits<std::uint8_t>::max();
    // Clamped before the cast, because 256 would wrap to 0 in a byte; here it becomes 255.
    const auto id = static_cast<std::uint8_t>(std::clamp(level, 0, kHighest));
    const Shared<RankIconConfig> rank = ConfigManager::instance().configRankIcon()->GetConfigByLevel(id);
    // Without a record the badge keeps what it showed before.
    if (!rank) return;

    Show(*back1, rank->back1);
    Show(*back2, rank->back2);
    SceneObject& frame = *arrGoNeo[rank->obIndexNeo];
    frame.setLocalPosition({0, rank->adjustY, 0});
    // PlacePart appends to this, so the names of the last rank have to go first.
    nameIcon.clear();
    PlacePart(*icon1, rank->icon1, frame);
    PlacePart(*icon2, rank->icon2, frame);
    PlacePart(*icon3, rank->icon3, frame);
    PlacePart(*icon4, rank->icon4, frame);
    PlacePart(*icon5, rank->icon5, frame);
    playTweens(object(), kNewRank);
}

// Looks for a place named like the part's object; if the frame has none, the part stays under its
// present parent. A sprite of 40 by 30 with a PartScale of 2 makes the part 80 by 60. Without a
// sprite the old size stays.
void RankIconControl::PlacePart(AtlasImage& part, const std::string& spriteName, const SceneObject& frame) {
    Show(part, spriteName);
    if (const Handle<SceneObject> place = frame.find(part.object().name())) {
        part.object().setParent(place, Keep::Local);
        part.object().setLocalPosition(Vector3());
    }
    const Handle<Sprite> sprite = part.atlas ? part.atlas->sprite(spriteName) : nullptr;
    if (sprite) part.box().setSize(sprite->size() * PartScale());
    part.setAlpha(spriteName == kEmptyPart ? kEmptyPartAlpha : 1);
    nameIcon += spriteName;
}

void RankIconControl::InitPos() {
    if (!goCent) return;
    const Vector3 centre = goCent->localPosition();
    for (const Handle<TweenComponent>& tween : object().componentsBelow<TweenComponent>()) {
        if (tween->group != kMoveOut || tween->property != TweenedProperty::Position) continue;
        tween->to = {centre.x, centre.y, centre.z, 0};
    }
}

void RankIconControl::MoveAllIn() {
    playTweens(object(), kMoveIn);
    playTweens(object(), kGrowIn);
}

void RankIconControl::MoveAllOut() {
    playTweens(object(), kShrinkOut);
    playTweens(object(), kMoveOut);
}

DESCRIBE(RankIconControl, Component) {
    FIELDS(back1, back2, icon1, icon2, icon3, icon4, icon5, arrGoNeo, goCent);
    OPERATIONS(InitPos, MoveAllIn, MoveAllOut);
}

}  // namespace QProject
