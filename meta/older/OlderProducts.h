#pragma once

#include <functional>
#include <string>

namespace QProject {

// Older tables and saves name the store's products by numbers.

std::string OlderProduct(int number);  ///< empty when there is none any more
int TimesBought(int number);
std::string OlderPrice(int number, float price);  ///< what the store asks for it; `price` is that in dollars
/// Or tells the player that it isn't sold any more. `bought` runs once it was granted.
void BuyOlderProduct(int number, std::function<void()> bought = {});

}  // namespace QProject
