/*
 * Turns the words of the command line into one Options value, or throws an Error whose sentence
 * can be shown to the user. Reading goes in two passes, first for profile files and then for all
 * options in the order given. Only after that are the combinations checked, so the order of
 * options on the line does not matter to these checks. The last steps fill in what nobody asked
 * for, such as the window size, and refuse a headless run that has no end. Zero, an empty string
 * or, for frames, a negative number means that an option was not given.
 */
#include "app/Options.h"

#include "engine/base/Error.h"
#include "engine/base/Text.h"

using engine::Error;

// The header declares this extern, which gives it external linkage; a const at namespace scope
// would otherwise be visible in this file alone. The raw string is kept as it stands, line breaks
// and spaces included, so a new option needs its line here as well as a branch in readOptions.
const char* const kHelp = R"(Usage: quorvel [options]

  --scene NAME        begin in this scene
  --size WxH          size of the window, or of the screen that a headless run assumes
  --full-screen       fill the whole screen
  --headless          no window and no sound; always the same result for the same seed
  --seed N            begin the random numbers here
  --frames N          end after this many frames of 1/60 s
  --screenshot FILE   run the frames, then write a picture of the last one as a PNG file
  --auto              the bot fights main missions, and the program tells how each went
  --battles A-B       with --auto: these missions instead of the first one
  --in-room           with --battles: in the player's own room, which the device's camera would show
  --arsenal           with --battles: with other guns, skins, drones, boosts and items in each of them
  --power N           with --battles: with N percent of the power that they ask for, each until it is won
  --missions A-B      with --auto: these, on the way through map, shop and results, with the money they pay
  --beginner          with --battles or --missions: as somebody plays who has never played before
  --days N            with --auto: it lives so many days with the game, each a run on a moved clock
  --kills N           with --auto: kills the game so often while the bot does something; nothing may be lost
  --outages N         with --auto: kills, power cuts, failed writes and a full disk at every N-th write
  --plays-itself      the bot plays on and on, with map, shop and results
  --touches N         touch and press anything at random with everything unlocked, and always find back
  --newcomer          with --touches: as new players do, with all lessons, in many short lives
  --console           with the developer's console (F1)
  --fast-login SCENE  with --console: begin in the first battle, in a scene such as Hospital
  --profile           say at the end where the time of the frames went
  --profile-file FILE what device, date, network and services answer in this run
  --save-ground NAME  build the walkable ground of the scene, save it as content under that name, and end
  --check-content     read every content file, name what is wrong in it, and end
  --gallery FOLDER    open every screen in turn, write a picture of each, and name what is unfinished
  --zombies FOLDER    write pictures of all kinds of zombies, side by side in the first battle
  --guns FOLDER       write pictures of every gun at rest, firing and reloading
  --skills FOLDER     write pictures of every skin's skill as it goes off
  --only A,B          with --gallery, --zombies, --guns or --skills: these alone
  --check-screens FILE  open the screens that the file lists, and fail when one is unfinished
  --help              show this text
)";

namespace {

// These limits lie below 2,147,483,647, so a number that wholeNumber has accepted keeps its value
// when it is cast to int.
constexpr int kMostFrames = 1'000'000'000;
constexpr int kMostDays = 1000, kMostKills = 100'000, kMostPower = 1000;

// Both bounds are allowed values. Text that is no number and a number out of range end in the same
// Error, which names the option and the range: --power 0 is told that it needs a whole number from
// 1 to 1000.
std::int64_t wholeNumber(const std::string& option, const std::string& text, std::int64_t lowest,
                         std::int64_t highest) {
    std::int64_t value = 0;
    if (!engine::tryParse(text, value) || value < lowest || value > highest) {
        throw Error(option + " needs a whole number from " + std::to_string(lowest) + " to " +
                    std::to_string(highest) + ", not \"" + text + "\".");
    }
    return value;
}

void readSize(const std::string& text, engine::RunProfile& profile) {
    constexpr int kSmallest = 64, kLargest = 16384;
    const engine::List<std::string> sides = engine::split(text, 'x');
    // "1280x720" gives two sides; "1280" gives one and "1280x720x2" three, and both are refused.
    // Each side then has to lie between 64 and 16384.
    if (sides.size() != 2)
        throw Error("--size needs a width and a height such as 1280x720, not \"" + text + "\".");
    profile.screenWidth = int(wholeNumber("--size", sides[0], kSmallest, kLargest));
    profile.screenHeight = int(wholeNumber("--size", sides[1], kSmallest, kLargest));
}

/// "7" or "1-10"
void readRange(const std::string& option, const std::string& text, int& first, int& last) {
    constexpr int kMostBattles = 10'000;
    const engine::List<std::string> ends = engine::split(text, '-');
    if (ends.size() > 2) throw Error(option + " needs a number or two such as 1-10, not \"" + text + "\".");
    // For "7" the first and the last part are the same, so the range is 7 to 7.
    first = int(wholeNumber(option, ends.first(), 1, kMostBattles));
    // The first number is the lowest that the second may be, so first never exceeds last: "5-3"
    // fails with a message that asks for 5 to 10000.
    last = int(wholeNumber(option, ends.last(), first, kMostBattles));
}

}  // namespace

Options readOptions(int count, const char* const* words) {
    Options options;
    options.profile.headless = false;
    // Zero stands for no size given. It has to last until fitsScreen is worked out near the end,
    // where the defaults replace it.
    options.profile.screenWidth = options.profile.screenHeight = 0;  // unless somebody asks for a size
    options.profile.dotsPerInch = 0;                                 // nobody knows
    options.profile.services.accountName = "Player";

    // The profile comes first, so that single options win over it wherever they stand.
    for (int i = 1; i + 1 < count; ++i) {
        // Stops one word early because a file name has to follow. If --profile-file is the last
        // word, nothing is read here, and the second pass reports the missing value.
        if (std::string(words[i]) == "--profile-file") engine::readProfile(options.profile, words[i + 1]);
    }
    bool isAuto = false;
    for (int i = 1; i < count; ++i) {
        const std::string option = words[i];
        // Moves i on to the next word, so the loop does not take the value for an option. Call it
        // once for each value that an option needs. It takes whatever word comes next, even one
        // that begins with dashes: --scene --auto would give a scene called "--auto".
        const auto value = [&] {
            if (++i >= count) throw Error(option + " needs a value. --help lists all options.");
            return std::string(words[i]);
        };
        if (option == "--help") {
            // Only sets a flag; the other words are still read and checked, so a wrong option
            // beside --help throws all the same.
            options.showsHelp = true;
        } else if (option == "--check-content") {
            options.checksContent = options.profile.headless = true;
        } else if (option == "--save-ground") {
            options.groundName = value();
            options.profile.headless = true;
        } else if (option == "--gallery") {
            options.galleryFolder = value();
        } else if (option == "--skills") {
            options.skillsFolder = value();
        } else if (option == "--guns") {
            options.gunsFolder = value();
        } else if (option == "--zombies") {
            options.zombiesFolder = value();
        } else if (option == "--only") {
            options.galleryNames = value();
        } else if (option == "--check-screens") {
            options.screenList = value();
            // The run becomes headless without being asked, as with --check-content and
            // --save-ground. Together with an option that takes pictures it is therefore refused
            // below.
            options.profile.headless = true;
        } else if (option == "--auto") {
            // Kept in a local variable, since it only supplies a default battle and tells that the
            // run ends by itself.
            isAuto = true;
        } else if (option == "--battles") {
            readRange(option, value(), options.firstBattle, options.lastBattle);
        } else if (option == "--missions") {
            readRange(option, value(), options.firstMission, options.lastMission);
        } else if (option == "--in-room") {
            options.isInRoom = true;
        } else if (option == "--arsenal") {
            options.usesArsenal = true;
        } else if (option == "--power") {
            options.powerShare = int(wholeNumber(option, value(), 1, kMostPower));
        } else if (option == "--beginner") {
            options.isBeginner = true;
        } else if (option == "--days") {
            options.days = int(wholeNumber(option, value(), 1, kMostDays));
        } else if (option == "--kills") {
            options.kills = int(wholeNumber(option, value(), 1, kMostKills));
        } else if (option == "--outages") {
            options.outagesEvery = int(wholeNumber(option, value(), 1, kMostKills));
        } else if (option == "--plays-itself") {
            options.playsItself = true;
        } else if (option == "--touches") {
            options.touches = int(wholeNumber(option, value(), 1, kMostFrames));
        } else if (option == "--newcomer") {
            options.isNewcomer = true;
        } else if (option == "--console") {
            options.hasConsole = true;
        } else if (option == "--fast-login") {
            options.battleScene = value();
        } else if (option == "--profile") {
            options.showsFrameTimes = true;
        } else if (option == "--headless") {
            options.profile.headless = true;
        } else if (option == "--full-screen") {
            options.fullScreen = true;
        } else if (option == "--frames") {
            // 0 is allowed here and differs from the default of -1, which sets no limit.
            options.frames = int(wholeNumber(option, value(), 0, kMostFrames));
        } else if (option == "--seed") {
            // The limit is INT64_MAX and not the full range of the seed's type, because
            // wholeNumber counts in signed 64 bits.
            options.profile.seed = std::uint64_t(wholeNumber(option, value(), 0, INT64_MAX));
        } else if (option == "--size") {
            readSize(value(), options.profile);
        } else if (option == "--scene") {
            options.scene = value();
        } else if (option == "--screenshot") {
            options.screenshot = value();
        } else if (option == "--profile-file") {
            // The file was read in the first pass; this only steps over its name, which would
            // otherwise be refused as an unknown option.
            value();
        } else {
            throw Error("There is no option \"" + option + "\". --help lists all options.");
        }
    }
    // Each comparison counts as 0 or 1. This works because the readers accept no number below 1
    // for these options, so 0 can only mean not given. --battles 1-10 with --days 3 makes 2 and is
    // refused.
    const int runs = (options.firstBattle > 0) + (options.firstMission > 0) + (options.days > 0) +
                     (options.kills > 0) + (options.outagesEvery > 0) + (options.touches > 0);
    if (runs > 1) {
        throw Error("Of --battles, --missions, --days, --kills, --outages and --touches only one can run.");
    }
    // Has to come before the checks below: --auto --in-room passes them because battle 1 is filled
    // in here, while --in-room alone fails.
    if (isAuto && runs == 0) options.firstBattle = options.lastBattle = 1;
    if (options.firstBattle == 0 && (options.isInRoom || options.usesArsenal || options.powerShare > 0))
        throw Error("--in-room, --arsenal and --power belong to --battles.");
    // --plays-itself is accepted as well, and so is --auto alone, which has become battle 1 by
    // now.
    if (options.isBeginner && options.firstBattle == 0 && options.firstMission == 0 && !options.playsItself)
        throw Error("--beginner belongs to --battles or --missions.");
    if (!options.battleScene.empty() && !options.hasConsole)
        throw Error("--fast-login belongs to --console.");
    if (options.isNewcomer && options.touches == 0) throw Error("--newcomer belongs to --touches.");
    const bool takesPictures = !options.screenshot.empty() || !options.galleryFolder.empty() ||
                               !options.zombiesFolder.empty() || !options.gunsFolder.empty() ||
                               !options.skillsFolder.empty();
    // Looks at the final value, so it does not matter whether headless came from its own option,
    // from a profile or from one of the checks that imply it.
    if (options.profile.headless && takesPictures) {
        throw Error(
            "A headless run draws nothing. Take the picture without --headless; xvfb-run gives a screen.");
    }
    if (!options.galleryNames.empty() && options.galleryFolder.empty() && options.zombiesFolder.empty() &&
        options.gunsFolder.empty() && options.skillsFolder.empty()) {
        throw Error("--only belongs to --gallery, --zombies, --guns or --skills.");
    }
    int& width = options.profile.screenWidth;
    int& height = options.profile.screenHeight;
    // Has to be read before the zeros are replaced. The window may shrink only if neither side was
    // given and no picture is taken, since a picture should have the size that was asked for.
    options.fitsScreen = width == 0 && height == 0 && !takesPictures;
    // Each side has its own default, so a profile that gives only a width of 1920 ends up with
    // 1920 by 720.
    if (width == 0) width = 1280;
    if (height == 0) height = 720;
    // isAuto is needed beside runs, which was counted before battle 1 was filled in: for
    // --headless --auto it is still 0. --plays-itself is not in this list, so without a window it
    // needs --frames.
    const bool endsByItself = options.checksContent || !options.screenList.empty() || isAuto || runs > 0 ||
                              !options.groundName.empty();
    if (options.profile.headless && options.frames < 0 && !endsByItself) {
        throw Error("A headless run needs --frames, or it would never end.");
    }
    return options;
}
