/*
 * Reads a popup's layout from JSON, given directly or found as a text in a bundle. The bundle's
 * constructor builds a second object from that text and assigns it over itself, so isInited tells
 * that a text was found, not that its keys were present.
 */
#include "meta/offers/segments/SpecialPopupRules.h"

#include "core/Game.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/ui/Label.h"

namespace QProject {

SpecialPopupRules::SpecialPopupRules(const Handle<Bundle>& bundle) {
    const Handle<TextAsset> text = bundle ? bundle->load<TextAsset>("staticconfigs") : nullptr;
    if (text) *this = SpecialPopupRules(Json::tryParse(text->text()));
}

SpecialPopupRules::SpecialPopupRules(const Json& rules) {
    const auto number = [&](const char* key) {
        // An absent key gives -1, the same as the field's default, so 0 remains a usable number.
        return rules[key].isAbsent() ? -1 : int(rules[key].asInteger());
    };
    bannerInfo = getXYWH(rules["BANNER_XYWH"].asJson());
    titleStringID = number("TITLE_STRING_ID");
    titleStringInfo = getXYWH(rules["TITLE_STRING_XYWH"].asJson());
    tryParseColor(rules["TITLE_STRING_COLOR"].asText(), titleStringColor);
    desStringID = number("DES_STRING_ID");
    desStringInfo = getXYWH(rules["DES_STRING_XYWH"].asJson());
    tryParseColor(rules["DES_STRING_COLOR"].asText(), desStringColor);
    buttonStringID = number("BUTTON_STRING_ID");
    linkAction = rules["LINK_ACTION"].asJson();
    maxTimeDisplayPerDay = number("MAX_TIME_DISPLAY_PER_DAY");
    isInited = true;
}

SpecialPopupRules::Place SpecialPopupRules::getXYWH(std::string_view text) {
    // A value passed on as JSON text still has its quotes, which would spoil the first and last
    // number.
    const List<std::string> pieces = split(replaceAll(text, "\"", ""), ';');
    Place::value_type place{};
    if (pieces.size() != int(place.size())) return {};
    for (int i = 0; i < pieces.size(); ++i) {
        // One bad number discards the whole place, so callers get four numbers or none:
        // "10;20;x;80" gives none.
        if (!tryParse(pieces[i], place[std::size_t(i)])) return {};
    }
    return place;
}

}  // namespace QProject
