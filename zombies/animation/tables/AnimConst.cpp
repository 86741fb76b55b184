/*
 * Lists the table files of each animation set, with paths derived from one base name: "Dog" gives
 * Config/Animation/Dog_Animations, Dog_States and Dog_Transitions.
 */
#include "zombies/animation/tables/AnimConst.h"

namespace QProject {

namespace {

AnimConfig TablesNamed(const std::string& baseName) {
    const std::string path = "Config/Animation/" + baseName;
    return {path + "_Animations", path + "_States", path + "_Transitions", false};
}

}  // namespace

// AnimConst::Of uses the enum value as the index, so the order must follow AnimGlobalState: Queen
// is 14 and finds "Boss_Queen". A forgotten last entry would compile and leave empty paths.
const std::array<AnimConfig, AnimConst::ANIM_NAME_OF_GLOBAL_STATE> AnimConst::animCof = {
    TablesNamed("Walk"),         TablesNamed("Crawl"),
    TablesNamed("BringShield"),  AnimConfig{kNoTable, kNoTable, kNoTable, true},  // Fly
    TablesNamed("CrawlCeiling"), TablesNamed("Boss"),
    TablesNamed("Dog"),          TablesNamed("Desmodus"),
    TablesNamed("Boomer"),       TablesNamed("Troll"),
    TablesNamed("Toad"),         TablesNamed("Butcher"),
    TablesNamed("Scientist"),    TablesNamed("Boss_Chief"),
    TablesNamed("Boss_Queen"),   TablesNamed("Venom"),
    TablesNamed("Female"),       TablesNamed("Male"),
    TablesNamed("Hazmat"),       TablesNamed("Athlete"),
    TablesNamed("Spitter"),      TablesNamed("HazmatBurn")};

}  // namespace QProject
