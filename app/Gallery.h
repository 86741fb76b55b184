#pragma once

#include <set>
#include <string>
#include <vector>

namespace engine {
class Session;
}
namespace display {
class Window;
}

/// Goes through all screens and message boxes of the game, one after the other, and tells which are
/// unfinished: those without a template, with widgets that it leaves out, or that log errors.
class Gallery {
public:
    /// What to show; empty: everything.
    using Names = std::set<std::string>;

    /// Without a window there are no pictures, nor without a folder for them.
    Gallery(engine::Session& session, display::Window* window, std::string folder)
        : session_(session), window_(window), folder_(std::move(folder)) {}

    /// Plays up to the world map, shows everything, and prints a line for each. Answers how many are
    /// unfinished. Throws when a name is unknown.
    int show(const Names& names);

    static Names namesIn(const std::string& text);  ///< "Popup_LogView,Top_HUDView"
    /// Throws an Error when one of the names is none of the known ones.
    static void expectKnown(const Names& names, const Names& known, const std::string& kind);
    static Names readNames(const std::string& path);  ///< one in each line; "#" begins a comment

private:
    struct Exhibit;
    static std::vector<Exhibit> allExhibits();

    void run(int frames);
    void goToMap();
    bool isFinished(const Exhibit& exhibit);

    engine::Session& session_;
    display::Window* window_;
    std::string folder_;
};
