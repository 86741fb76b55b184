/*
 * Puts the season pass's current pictures on two images whenever their components are enabled,
 * both through one helper that asks PassSystem for the sprite.
 */
#include "meta/passes/banners/SeasonPassPictures.h"

#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "meta/passes/PassSystem.h"

namespace QProject {

namespace {

void ShowOfSeason(Image& image, std::string_view picture) {
    // With an empty skinReward2 the image isn't touched and keeps the sprite it had.
    if (!PassSystem::SeasonPassData().skinReward2.empty())
        image.setSprite(PassSystem::GetSeasonPassSprite(picture));
}

}  // namespace

void SeasonPassBanner::enabled() {
    ShowOfSeason(*_imgBanner, PassSystem::SEASON_PASS_POPUP_BG_SPRITE);
}
void SeasonPassName::enabled() {
    ShowOfSeason(*_imgName, PassSystem::SEASON_PASS_NAME_SPRITE);
}

DESCRIBE(SeasonPassBanner, Component) {
    FIELDS(_imgBanner);
}
DESCRIBE(SeasonPassName, Component) {
    FIELDS(_imgName);
}
}  // namespace QProject
