#pragma once

#include "engine/base/Log.h"
#include "ui/navigation/View.h"

namespace QProject {

struct ConfigCardRecord;

/// Presents a card that the player can have from now on.
class UnlockCardView : public View {
public:
    std::function<void()> OnNext;  ///< when the player goes on

    void Init(const Shared<ConfigCardRecord>& /*card*/) { UNBUILT("UnlockCardView.Init"); }
};

}  // namespace QProject
