#pragma once

#include "ui/navigation/View.h"

namespace QProject {

class BossSelectionItemCtrl;
class RaidbossStage;
class SnapToClosestItem;
struct RaidbossBossRecord;
struct RaidbossSelectionUIActionEvent;

/// The later one of the two older screens on which a boss for the raid is chosen. Each boss takes a gun.
class RaidbossSelectionView : public View {
public:
    static constexpr const char* kScreen = "Screen_RaidbossSelectionView";

    // Set in the template.
    Handle<RaidbossStage> stage;
    Handle<SnapToClosestItem> snapToScroll;  ///< of the bosses
    Handle<SceneObject> bossItemPrefab, bossItemRoot;

    List<Handle<BossSelectionItemCtrl>> elements;
    int selectedIndex = 0;
    bool isForward = false;  ///< the player goes on to the battle, whose mission type stays

    void Equip();
    void Fight();
    void ShowRewardPanel();

    void PreRender() override;
    void Hide() override;
    void created() override;
    void destroyed() override;

private:
    Shared<RaidbossBossRecord> selectedRecord() const;
    void SetupBossList();
    void Select(int index);
    void ShowSelected();
    void Refresh();
    void OnAction(const RaidbossSelectionUIActionEvent& action);
};

}  // namespace QProject
