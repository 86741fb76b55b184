#pragma once

#include "meta/wheels/SpinRewardItem.h"

namespace QProject {

/// A reward on the older board, with its amount.
class MysteryRewardItem : public SpinRewardItem {
public:
    Handle<Label> NumberLbl;  ///< set in the template

    void UpdateUI() override;
};

}  // namespace QProject
