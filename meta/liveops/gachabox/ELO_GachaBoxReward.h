#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigELOGachaBoxDetailRecord;

/// One reward of the gacha event, among those that were won or in the list of all.
class ELO_GachaBoxReward : public Component {
public:
    // Set in the template.
    Handle<engine::Image> imgBG, imgReward;  ///< the frame of its rarity, and its picture
    Handle<engine::Label> txtDesc;

    void SetRewardClaimedItem(const ConfigELOGachaBoxDetailRecord& reward);  ///< with its amount
    void SetRewardProbability(const ConfigELOGachaBoxDetailRecord& reward);  ///< with its odds
    void Hide();

    /// Shows so many, and copies the first one where there are too few.
    static void ShowCells(List<Handle<ELO_GachaBoxReward>>& cells, int count);

private:
    void ShowFrame(const ConfigELOGachaBoxDetailRecord& reward);
    void ShowPicture(const ConfigELOGachaBoxDetailRecord& reward);
};

}  // namespace QProject
