/*
 * Builds the list of ready-made weather texts. A table holds one row per family, and each row is
 * expanded into four texts by filling its colours, names and turns into shared patterns. A single
 * text for fireworks is added at the end. The texts have the form that WeatherManager parses, and
 * the order of the rows matters, because its developer keys pick texts by their index.
 */
#include "battle/scene/weather/WeatherData.h"

#include <array>

#include "engine/base/Format.h"

namespace QProject {

namespace {

/// Four presets: bright and dark, each steady or changing into the other.
struct WeatherFamily {
    // Following and Far both set the flag to turn with the player, and Fixed sets the one for a
    // fixed location. Far also takes the wide fog and leaves the clipping flag off, which the
    // other kinds set.
    enum Kind { Turned, Following, Fixed, Far };

    const char* name;
    Kind kind;
    const char *bright, *dark;  ///< colours of the fog
    std::array<int, 4> turns = {};
    const char *brightName = "", *darkName = "";  ///< what follows "Bright" and "Dark" in the names
};

constexpr WeatherFamily kWeatherFamilies[] = {
    {"Ash", WeatherFamily::Turned, "10_50_75", "15_100_35", {214, 157, 38, 68}},
    {"Leaf", WeatherFamily::Turned, "120_25_50", "45_50_15", {259, 181, 326, 2}},
    {"Firefly", WeatherFamily::Following, "0_50_75", "0_100_15"},
    {"Aurora", WeatherFamily::Far, "180_100_50", "230_75_25", {}, " Cyan", " Blue"},
    {"Aurora", WeatherFamily::Far, "345_75_50", "280_100_25", {}, " Pink", " Violet"},
    {"Aurora", WeatherFamily::Far, "0_75_75", "0_100_35", {}, " Red", " Red"},
    {"Rain", WeatherFamily::Following, "200_35_75", "220_25_25"},
    {"RainTrain", WeatherFamily::Fixed, "160_25_50", "240_50_15"},
    {"RainHarbor", WeatherFamily::Fixed, "160_25_50", "260_75_15"},
    {"RainMall1", WeatherFamily::Fixed, "330_15_75", "150_35_25"},
    {"RainMall2", WeatherFamily::Fixed, "330_15_75", "150_35_25"},
    {"Snow", WeatherFamily::Following, "190_25_75", "240_50_25"},
    {"SnowNoGround", WeatherFamily::Following, "190_25_75", "240_50_25", {}, " ", " "},
    {"SnowPrison", WeatherFamily::Fixed, "160_25_75", "220_75_20"},
    {"SnowHospital", WeatherFamily::Fixed, "180_25_75", "240_75_20"},
    {"SnowTrain", WeatherFamily::Fixed, "270_15_75", "330_35_25"},
    {"SnowBiolab", WeatherFamily::Fixed, "200_25_50", "330_100_15"},
    {"SnowHarbor", WeatherFamily::Fixed, "250_20_100", "200_50_25"},
    {"SnowMall1", WeatherFamily::Fixed, "100_15_75", "140_35_15"},
    {"SnowMall2", WeatherFamily::Fixed, "100_15_75", "140_35_15"},
};

// The members are 0 bright, 1 bright to dark, 2 dark and 3 dark to bright. Ash with member 1 gives
// "f(10_50_75; -25; 50; 15_100_35; -35; 70; 60; 1) | p(Ash Bright Lerp Color; 0; 157; 0; 1)".
std::string PresetOf(const WeatherFamily& family, int member) {
    // {0} is the bright colour, {1} the dark one.
    constexpr const char* kNear[] = {
        "f({0}; -25; 50; {0}; -35; 70; 15; -1)", "f({0}; -25; 50; {1}; -35; 70; 60; 1)",
        "f({1}; -25; 50; {1}; -15; 30; 15; -1)", "f({1}; -25; 50; {0}; -15; 30; 60; 1)"};
    constexpr const char* kFar[] = {
        "f({0}; -600; 1200; {0}; -50; 100; 30; -1)", "f({0}; -600; 1200; {1}; -600; 1200; 60; -1)",
        "f({1}; -600; 1200; {1}; -50; 100; 30; -1)", "f({1}; -600; 1200; {0}; -600; 1200; 60; -1)"};
    const bool isFar = family.kind == WeatherFamily::Far, isDark = member >= 2, changes = member % 2 == 1;
    const std::string fog = format((isFar ? kFar : kNear)[member], family.bright, family.dark);
    // Only the family's name up to the first space picks the template; HandlePrefab drops the
    // rest, so the four members share one object.
    const std::string name =
        format("{0} {1}{2}{3}", family.name, isDark ? "Dark" : "Bright",
               isDark ? family.darkName : family.brightName, changes ? " Lerp Color" : "");
    return format("{0} | p({1}; {2}; {3}; {4}; {5})", fog, name,
                  int(isFar || family.kind == WeatherFamily::Following), family.turns[member],
                  int(family.kind == WeatherFamily::Fixed), int(!isFar));
}

}  // namespace

List<std::string> WeatherData::Presets() {
    List<std::string> presets;
    for (const WeatherFamily& family : kWeatherFamilies) {
        for (int member = 0; member < int(family.turns.size()); ++member)
            presets.add(PresetOf(family, member));
    }
    static const std::string kFireworks =
        "f(180_50_15; 500; 1000; 270_50_15; 500; 1000; 15; -1) | p(Firework01; 0; 0; 0; 0)";
    // Twenty families of four fill the indices 0 to 79, so this one is 80, the index that the key
    // 7 asks for.
    presets.add(kFireworks);
    return presets;
}

}  // namespace QProject
