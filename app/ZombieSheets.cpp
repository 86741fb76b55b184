/*
 * Takes pictures of the zombie models in the scenery of the first battle. The game is played
 * automatically until that battle starts, then its spawning is stopped and its own zombies are
 * hidden. Models then stand in lines of five, and each line is pictured from two distances before
 * the next one replaces it.
 */
#include "app/ZombieSheets.h"

#include <cstdio>

#include "app/AutoBattles.h"
#include "battle/Gameplay.h"
#include "battle/bot/PlayerAutoPlay.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigRovivu.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "display/Window.h"
#include "engine/assets/Assets.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/OrderedSet.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scenes.h"
#include "engine/session/Session.h"
#include "zombies/pool/RovivuPoolManager.h"
#include "zombies/pool/RovivuPreview.h"

using namespace QProject;

namespace {

/// The first zombie of each template.
List<Shared<RovivuRecord>> kindsToShow(const Gallery::Names& names) {
    List<Shared<RovivuRecord>> rows;
    // Collects the templates of all records, also of those not asked for, because expectKnown
    // checks the wanted names against it.
    Gallery::Names seen;
    for (const Shared<RovivuRecord>& row : Tables().configRovivu()->records) {
        // insert tells whether the template is new, so later records with the same model are
        // skipped, even if their other values differ.
        const bool isNew = seen.insert(row->modelName).second;
        if (isNew && (names.empty() || names.contains(row->modelName))) rows.add(row);
    }
    Gallery::expectKnown(names, seen, "zombie");
    return rows;
}

/// Its body, with nobody living in it, faces the player.
void stand(const RovivuRecord& row, const Handle<SceneObject>& line, float x) {
    const Handle<SceneObject> body = RovivuPreview::Make(row, line);
    // What flies or swims reaches below its own place.
    constexpr float kInTheAir = 1.5f;
    const Handle<BoxCollider> box = body->component<BoxCollider>();
    // A standing body has its box around the middle of its height: size 2, centre 1. With the
    // centre at 0.4, below 2 / 4 = 0.5, much of it would be under the ground, so it is raised by
    // 1.5. A body without a box stays down.
    body->setLocalPosition({x, box && box->center().y < box->size().y / 4 ? kInTheAir : 0, 0});
    body->setLocalEulerAngles({0, 200, 0});
    body->setLocalScale(row.scale);
    body->setActive(true);
}

}  // namespace

void enterEmptyBattle(Session& session) {
    scenes().load(scenes().list().first().name);
    AutoBattles way(1, 1);
    // The system may not exist in the first frames, so it is checked before its state is read.
    for (; !QSystem::instance() || !QSystem::instance()->state.isGameStarted; way.step()) {
        // Ends the wait with an error when the automatic play is over, as the loop would otherwise
        // run forever.
        if (way.isOver()) throw Error("The first battle never begins.");
        session.frame(false);
    }
    PlayerAutoPlay::ofMainPlayer()->isAutoPlayBattle = false;
    Gameplay::instance()->forceStop_Spawn = true;
    constexpr int kFramesOfFade = 150;
    // Lets the fade pass before anything is pictured. Spawning is already forced to stop, and the
    // pool is hidden afterwards with whatever came before that.
    for (int i = 0; i < kFramesOfFade; ++i) session.frame(false);
    Gameplay::instance()->StopAllSpawnRovivuCoroutine();
    QSystem::instance()->RovivuPool()->object().setActive(false);
}

void takeZombieSheets(Session& session, display::Window& window, const std::string& folder,
                      const Gallery::Names& names) {
    constexpr int kInALine = 5, kFramesToSettle = 40;
    constexpr float kApart = 1.45f;  // metres
    constexpr std::pair<const char*, float> kViews[] = {{"far", 15}, {"near", 7}};
    createFolder(folder);
    enterEmptyBattle(session);
    const List<Shared<RovivuRecord>> rows = kindsToShow(names);
    for (int first = 0; first < rows.size(); first += kInALine) {
        const std::string sheet = folder + "/Zombies_" + std::to_string(first / kInALine + 1);
        const Handle<SceneObject> line = create("Line");
        std::printf("%s:", sheet.c_str());
        for (int i = first; i < std::min(first + kInALine, rows.size()); ++i) {
            // Five places around the middle: -2.9, -1.45, 0, 1.45 and 2.9. A shorter last line
            // fills up from the same end and isn't centred.
            stand(*rows[i], line, float(i - first - kInALine / 2) * kApart);
            std::printf(" %s", rows[i]->modelName.c_str());
        }
        std::printf("\n");
        for (const auto& [view, metres] : kViews) {
            line->setPosition({0, 0, metres});
            // Gives the models 40 frames at the new distance. Just the last frame is passed true,
            // the one that savePicture then stores.
            for (int i = 1; i <= kFramesToSettle; ++i) session.frame(i == kFramesToSettle);
            window.savePicture(sheet + "_" + view + ".png");
        }
        destroy(line);
    }
}
