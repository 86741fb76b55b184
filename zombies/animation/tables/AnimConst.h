#pragma once

#include <array>
#include <cstdint>
#include <string>

namespace QProject {

/// The sets of animation tables.
enum class AnimGlobalState : std::int32_t {
    Walk = 0,
    Crawl = 1,
    BringShield = 2,
    Fly = 3,
    CrawlCeiling = 4,
    Boss = 5,
    Dog = 6,
    Desmodus = 7,
    Boomer = 8,
    Troll = 9,
    Toad = 10,
    Butcher = 11,
    Scientist = 12,
    Chief = 13,
    Queen = 14,
    Venom = 15,
    Female = 16,
    Male = 17,
    Hazmat = 18,
    Athlete = 19,
    Spitter = 20,
    HazmatBurn = 21,
    Total = 22  ///< their number
};

/// Where the three tables of a set lie.
struct AnimConfig {
    std::string animMapFilename, animStateFilename, animTransFilename;
    bool isNeedLoaded = false;  ///< at start-up, and kept for the whole run
};

class AnimConst {
public:
    static constexpr int ANIM_ANY_STATE = -1;  ///< as the source of a transition
    static constexpr int ANIM_NAME_OF_GLOBAL_STATE = int(AnimGlobalState::Total);
    static constexpr const char* animVarFilename = "Config/Animation/Variables";
    static constexpr const char* kNoTable = "empty";  ///< in place of a path
    static const std::array<AnimConfig, ANIM_NAME_OF_GLOBAL_STATE> animCof;

    static const AnimConfig& Of(AnimGlobalState kind) { return animCof.at(std::size_t(kind)); }
};

}  // namespace QProject
