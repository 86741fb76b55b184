#pragma once

#include <string>

#include "core/Game.h"

/// What the bot carries: in each battle other guns, skins, drones, boosts and items than in the last, until
/// all have had their turn. The tables say what there is; the save, what the player owns.
class Arsenal {
public:
    enum class From { Tables, Save };
    explicit Arsenal(From from) : from_(from) {}

    /// For the battle that begins next, the same for the same turn.
    void equip(int turn);

private:
    /// A gun in one of its looks; 0 is its plain one.
    struct Outfit {
        int gun = 0;
        std::string name;
        int skin = 0;
    };

    engine::List<Outfit> outfits() const;
    void carry(int slot, const Outfit& outfit) const;
    void takeDrone() const;
    void takeArmour() const;
    void takeCards() const;
    void takeItems() const;

    From from_;
    int turn_ = 0;
};
