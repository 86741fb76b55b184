#pragma once

#include "core/Game.h"

namespace QProject {

/// Texts of mails from the studio's other games, which give a product or a battle pass in this one.
class TLWPromotionContent {
public:
    static constexpr int NORMAL_TITLE = 10592, NORMAL_CONTENT_1 = 5304, NORMAL_CONTENT_2 = 10588;
    static constexpr int END_MAIL = 10589;
    static constexpr int DONT_ENOUGH_VERSION_TITLE = 10594, DONT_ENOUGH_VERSION_CONTENT = 10595;
    static constexpr int BATTLE_PASS_TYPE = 100221, BATTLE_PASS_PLUS_TYPE = 100222;
    static constexpr int BATTLE_PASS_TITLE = 10590;
    static constexpr int BATTLE_PASS_CONTENT_1 = 10593, BATTLE_PASS_CONTENT_2 = 10584,
                         BATTLE_PASS_CONTENT_3 = 10585, BATTLE_PASS_CONTENT_4 = 10586,
                         BATTLE_PASS_CONTENT_5 = 10587, BATTLE_PASS_CONTENT_6 = 10591;

    static std::string GetNormalTitle();
    static std::string GetNormalContent(const std::string& productName);
    // For who must update the game first.
    static std::string GetDontEnoughVersionTitle();
    static std::string GetDontEnoughVersionContent();
    // `battlePassType` is one of these two.
    static std::string GetBattlePassType();
    static std::string GetBattlePassPlusType();
    static std::string GetBattlePassTitle(const std::string& battlePassType);
    static std::string GetBattlePassContent(const std::string& battlePassType,
                                            const std::string& battlePassName);
};

}  // namespace QProject
