// The strip of floors on the tower's screen.

#include <algorithm>
#include <cmath>

#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "engine/routine/Timers.h"
#include "engine/ui/ScrollView.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/tower/TowerNode.h"
#include "ui/widgets/GraphicExtensions.h"

namespace QProject {

// Takes the first page as the measure for the others, hidden ones included: two pages of 10 make
// 20.
int TowerInfoView::FloorsShown() const {
    const Handle<TowerMapBG> page = mapHolder->componentBelow<TowerMapBG>(Include::Inactive);
    return page ? page->btnTowers.size() * mapHolder->childCount() : 0;
}

/// The strip holds floors 1 to 20, then 21 to 40, and so on.
void TowerInfoView::SetCurMap(int towerIndex) {
    const int shown = FloorsShown();
    if (shown == 0) return;
    // Rounds down to the first floor of the block: with 20 shown, floor 20 gives 20 - 19 = 1, and
    // floor 21 gives 21 - 0 = 21.
    int from = towerIndex - (towerIndex - 1) % shown;
    for (const Handle<SceneObject>& child : mapHolder->children()) {
        const Handle<TowerMapBG> page = child->component<TowerMapBG>();
        if (!page || !child->isActiveSelf()) continue;
        page->FillButton(from, towerIndex);
        from += page->btnTowers.size();
    }
}

void TowerInfoView::MoveContentToTower(float towerIndex) {
    after(this, nextFrame(), [this, towerIndex] {
        constexpr float kLead = 0.18f;  // the first floors keep the strip at its beginning
        const float shown = float(FloorsShown());
        if (shown == 0 || !selectedNode) return;
        const float rest = std::fmod(towerIndex, shown);
        // The last floor of a block has remainder 0 but stands at the far end: floor 40 takes
        // place 20. This also keeps a zero out of the division below.
        const float place = rest == 0 ? shown : rest;
        // With 20 shown, place 1 gives 0.05 - 0.18, raised to 0, and place 10 gives 0.5 - 0.018 =
        // 0.482.
        infiniteScroll->setHorizontalPosition(std::clamp(place / shown - kLead / place, 0.0f, 1.0f));
        TransformExtensions::SetPositionX(*VerticalLine, selectedNode->divisionPos->position().x);
    });
}

void TowerInfoView::Select(TowerNode& node, int floor) {
    // A second tap on the chosen floor ends here, without sound or animation.
    if (selectedNode == Handle<TowerNode>(&node)) return;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    ShowTowerInfo(MissionType::Extreme, floor);
    if (selectedNode) selectedNode->imgSelected->setActive(false);
    selectedNode = &node;
    node.ShowPressed();
}

}  // namespace QProject
