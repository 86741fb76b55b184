/*
 * Splits a rule at the semicolon and its first half at the commas; without a second half the field
 * defaults stay.
 */
#include "services/ads/AdsRule.h"

#include "engine/base/Text.h"

namespace QProject {

AdsRule::AdsRule(std::string_view rules) {
    const List<std::string> halves = split(rules, ';');
    if (halves.size() < 2) return;
    COEFFICIENT = parse<int>(halves[1]);
    for (const std::string& time : split(halves[0], ',')) times.add(parse<int>(time));
}

void AdsRule::Init() {
    *this = AdsRule("");
}

}  // namespace QProject
