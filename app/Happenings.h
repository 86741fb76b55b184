#pragma once

#include <map>
#include <set>
#include <string>

#include "battle/gameplay/Happening.h"

namespace QProject {

struct RovivuBehitEvent;

/// What the battles of a run brought, and what they are written to bring.
class Happenings {
public:
    Happenings() = default;
    Happenings(const Happenings&) = delete;
    ~Happenings();

    void listen();             ///< from now on; again is nothing
    void beginBattle(int id);  ///< that is loaded next
    void beginFight();         ///< it stands ready: notes what it is written to bring
    /// Notes what has hurt somebody. `wasHurt`: the player was.
    void endFight(bool isWon, bool wasHurt);

    /// The skill of the skin "AK47_3" did something while it was in the player's hands.
    bool hasWoken(const std::string& skin) const { return woken_.contains(skin); }

    /// Prints all that came, and in which battle first, and what never did. False when something is missing
    /// that a battle which was won has written.
    bool tell() const;

private:
    using Name = std::pair<HappeningKind, std::string>;
    struct Written {
        int battle = 0;
        bool isWon = false;  ///< any battle that has it
    };

    void OnHappening(const Happening& happening);
    void OnHit(const RovivuBehitEvent& hit);
    void note(HappeningKind kind, const std::string& which);
    bool hasMet(const Name& written) const;

    bool isListening_ = false;
    int battle_ = 0;
    std::map<Name, int> met_;             ///< and in which battle first
    std::map<Name, Written> written_;     ///< by the beginnings of their names
    std::set<Name> ofBattle_;             ///< written for the present one
    std::set<std::string> worn_, woken_;  ///< skins, and those whose skill went off
};

}  // namespace QProject
