#pragma once

#include "flow/unlock/IconFlow.h"

namespace QProject {

/// Introduces the tower's pass, once the player has climbed beyond its first level.
class TowerPassFlow : public IconFlow {
public:
    static bool FirstShow();  ///< its tutorial is still to come; not for who has taken the first reward

    void UpdateActive() override;
    void RunTutorial();

    void started() override { UpdateActive(); }

private:
    static constexpr std::string_view kFirstShow = "first_time_unlock_tower_pass";

    static int MissionAppear();
    static Steps WaitShowTowerView();
};

}  // namespace QProject
