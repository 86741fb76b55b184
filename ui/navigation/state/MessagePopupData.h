#pragma once

#include <functional>

#include "core/Game.h"

namespace QProject {

enum class QMessageType : std::int32_t;
enum class PriceType : std::int32_t;

/// One line about an item in a message box.
struct ItemInfoShow {
    bool isShow = false;
    std::string nameIcon;
    std::string nameItem;
    int amount = 0;
    std::string strX;  ///< behind the amount, such as a multiplier
    int price = 0;
    int priceType = -1;  ///< 1 gold, 2 cash
    bool isShowAmount = true;
    int itemType = 0;
};

enum class MessageBoxOpen : std::int32_t {
    Type1 = 0,
    Type2 = 1,
    Type3 = 2,
    ShowMultiRewards = 3,
    ShowFreeGold = 4,
    ShowPrice = 5
};

/// A question or notice in the newer kind of box.
struct MessagePopupData {
    MessageBoxOpen OpenType = MessageBoxOpen::Type1;
    QMessageType MsgType{};
    std::string Title;
    std::string Caption;
    std::function<void()> YesAction, NoAction, TriAction;
    bool IsShowLoading = false;
    std::string WarningText;
    std::string SubCaption;
    QProject::ItemInfoShow ItemInfoShow;
    bool HideOnYesAction = false;
    bool HideOnNoAction = false;
    int price = 0;
    PriceType priceType{};
};

}  // namespace QProject
