/*
 * Lets the developer console add, delete, level and unlock cards. Each handler takes the typed
 * words, changes the card state held by CardSystemController and answers one line of text. Card
 * numbers, amounts and levels are read leniently, so a word that is no number becomes 0. The table
 * at the end ties the handlers to their words while the program starts.
 */
#include <algorithm>

#include "engine/base/Format.h"
#include "meta/cards/CardSystemController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tools/console/ConsoleCommand.h"

namespace QProject {

namespace {

using Cards = CardSystemController;

std::string AddCard(const ConsoleWords& words) {
    Cards::GetNewCard(Lenient(words, 1), Lenient(words, 2));
    return format("Add card {0}; amount: {1}", Lenient(words, 1), Lenient(words, 2));
}

/// Stores them also before the cards are unlocked.
void StoreCards() {
    // Getter and setter must belong to the same pair, or the cards of one mode would be written
    // over those of the other.
    if (EventShortTimeController::IsInSpecialSpace()) {
        Cards::SetEST_DicActiveCard(Cards::GetEST_DicActiveCard());
    } else {
        Cards::SetDicActiveCard(Cards::GetDicActiveCard());
    }
}

std::string SetCardLevel(const ConsoleWords& words) {
    const int card = Lenient(words, 1);
    int level = Lenient(words, 2);
    // The floor of 0 applies only to a card that is found: there a typed -5 is stored and reported
    // as 0. For a card that is not found no level changes, and the reply repeats the -5.
    if (CardInfo* owned = Cards::DicActiveCard().find(card)) owned->Level = level = std::max(level, 0);
    StoreCards();
    return format("Cheat card {0} to lv {1}", card, level);
}

std::string DeleteCard(const ConsoleWords& words) {
    Cards::RemoveCard(Lenient(words, 1));
    return format("Delete card {0};", Lenient(words, 1));
}
std::string DeleteCards(const ConsoleWords&) {
    Cards::RemoveAllCard();
    return "Delete all cards";
}

std::string ResetCardLevels(const ConsoleWords&) {
    for (auto& [id, card] : Cards::DicActiveCard()) card.Level = 1;
    return "Reset all cards level";
}
std::string UnlockCards(const ConsoleWords&) {
    Cards::CheatUnlockAllCards() = true;
    return "Unlock all cards";
}

const RegisterCommands kCardCommands = {
    {"-cheatcard", AddCard},          {"-cheatcardlv", SetCardLevel},     {"-deletecard", DeleteCard},
    {"-deleteallcards", DeleteCards}, {"-resetcardslv", ResetCardLevels}, {"-unlockallcards", UnlockCards}};

}  // namespace

}  // namespace QProject
