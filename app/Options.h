#pragma once

#include <string>

#include "engine/device/RunProfile.h"

/// What the command line asks for.
struct Options {
    engine::RunProfile profile;
    bool showsHelp = false;
    int frames = -1;         ///< after which the program ends; below 0: when the player quits
    std::string scene;       ///< empty: the first one of the list
    std::string screenshot;  ///< file for a picture of the last frame
    bool fullScreen = false;
    bool fitsScreen = false;                ///< the window may be smaller than the profile says
    bool checksContent = false;             ///< reads every content file and ends
    std::string galleryFolder;              ///< for a picture of every screen
    std::string gunsFolder;                 ///< for pictures of all guns
    std::string skillsFolder;               ///< and of all skills
    std::string zombiesFolder;              ///< for pictures of all kinds
    std::string galleryNames;               ///< the screens meant, with commas between them; empty: all
    std::string screenList;                 ///< file with the names of screens that have to be finished
    int firstBattle = 0, lastBattle = 0;    ///< that the bot fights; 0: none
    int firstMission = 0, lastMission = 0;  ///< that the bot wins as a player would; 0: none
    bool isInRoom = false;                  ///< in the player's own room
    bool usesArsenal = false;               ///< carries everything in turn
    bool isBeginner = false;                ///< the bot fights and buys as one does
    int powerShare = 0;                     ///< percent of what a battle asks for, again until he has won
    int days = 0;                           ///< that the bot lives with the game; 0: none
    int kills = 0;                          ///< that the bot's game has to outlast; 0: none
    int outagesEvery = 0;                   ///< the disk fails at every so many of the bot's writes; 0: never
    bool playsItself = false;               ///< the bot goes from battle to battle as a player would
    int touches = 0;                        ///< at random, on a save with everything unlocked; 0: none
    bool isNewcomer = false;                ///< the touches are those of new players, with all lessons
    bool showsFrameTimes = false;
    bool hasConsole = false;  ///< the developer's
    std::string battleScene;  ///< that a developer begins in, by its name in SceneID; empty: at the title
    std::string groundName;   ///< for the walkable ground of the scene, which is built and saved
};

/// Throws an Error with a readable sentence when something is unknown or makes no sense.
Options readOptions(int count, const char* const* words);

extern const char* const kHelp;
