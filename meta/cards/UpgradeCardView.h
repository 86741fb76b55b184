#pragma once

#include "engine/base/Log.h"
#include "ui/navigation/View.h"

namespace QProject {

struct ConfigCardRecord;

/// Shows how cards rise by a level.
class UpgradeCardView : public View {
public:
    std::function<void()> OnNext;  ///< when the player goes on

    void SetUpgrade(const Shared<ConfigCardRecord>& /*card*/) { UNBUILT("UpgradeCardView.SetUpgrade"); }
    void SetUpgrade(const List<Shared<ConfigCardRecord>>& /*cards*/) {
        UNBUILT("UpgradeCardView.SetUpgrade");
    }
};

}  // namespace QProject
