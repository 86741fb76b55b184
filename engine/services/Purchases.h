#pragma once

#include <string>

#include "engine/base/List.h"
#include "engine/services/Service.h"

namespace engine {

/// What the store sells, with its price in the player's currency.
struct Product {
    std::string id;
    std::string priceText;  ///< as shown: "4,99 €"
    std::string price;      ///< decimal: "4.99"; a text, since no cent may get lost
    std::string currency;   ///< "EUR"
};

class Purchases : public Service {
public:
    /// False until the store has told them, at the start of the first frame.
    virtual bool arePricesKnown() const = 0;
    /// Null when unknown: callers then show a text of their own.
    virtual const Product* product(std::string_view id) const = 0;

    /// One at a time: a second one fails.
    virtual void buy(const std::string& id, Handle<Object> owner, Answer<ServiceOutcome> answer) = 0;
};

}  // namespace engine
