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

/// Proof of a payment.
struct Receipt {
    std::string id;  ///< never given twice
    std::string product;
};

class Purchases : public Service {
public:
    /// False until the store has told them, at the start of the first frame.
    virtual bool arePricesKnown() const = 0;
    /// Null when unknown: callers then show a text of their own.
    virtual const Product* product(std::string_view id) const = 0;

    /// What the game sells, with the prices of its own tables. Prices that the store has go before them.
    virtual void offer(const List<Product>& products) = 0;

    /// One at a time: a second one fails. A success has left an open receipt.
    virtual void buy(const std::string& id, Handle<Object> owner, Answer<ServiceOutcome> answer) = 0;
    /// Payments whose goods the game has not confirmed, oldest first. They outlast the run.
    virtual List<Receipt> openReceipts() = 0;
    virtual void close(const std::string& receipt) = 0;  ///< the goods are granted and saved
};

}  // namespace engine
