#include "meta/passes/RewardPassElement.h"

#include <algorithm>
#include <iterator>

namespace QProject {

namespace {

struct Picture {
    std::string_view item, sprite;
};

constexpr Picture kPictures[] = {
    {"X2_Point_Time", "Boost_x2_point"},
    {"X2_Cash_Time", "Boost_x2_cash"},
    {"Explosive_Time", "Boost_Explosive"},
    {"Explosive", "Boost_Explosive"},
    {"Penetrating_Time", "Boost_Penetrating"},
    {"Penetrating", "Boost_Penetrating"},
    {"Toxic_Time", "Boost_Toxic"},
    {"Toxic", "Boost_Toxic"},
    {"FragGrenade", "Consumable_FragGrenade"},
    {"CryoCapsule", "Consumable_CryoCapsule"},
    {"Painkiller", "Consumable_Painkiller"},
};

}  // namespace

std::string_view RewardPassElement::GetItemSpriteName(std::string_view item) {
    const Picture* found = std::ranges::find(kPictures, item, &Picture::item);
    return found == std::end(kPictures) ? std::string_view() : found->sprite;
}

}  // namespace QProject
