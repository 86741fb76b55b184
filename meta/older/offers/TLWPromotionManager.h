#pragma once

#include "core/Game.h"
#include "data/SaveForms.h"
#include "engine/object/Component.h"

namespace QProject {

/// Remembers which promotions of the studio's other games have paid their reward. Nobody sends them any more.
class TLWPromotionManager : public Component {
public:
    static constexpr std::string_view kKey = "_rewardClaimed";  ///< of the list in the store

    List<std::string> _rewardClaimed;       ///< ids of promotions; see TLWPromotionMailBoxData
    bool _isWaitingServerResponse = false;  ///< whether a code is good
    bool _haveReceiveGiftcode = false;

    void created() override { _rewardClaimed = LoadListString(kKey); }
};

}  // namespace QProject
