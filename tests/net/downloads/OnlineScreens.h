/*
 * Puts the game on its map with a connected ContentServer and a set of published bundles, as the
 * common ground for the download tests. Tests that publish more call Relist, which makes the game
 * read the list again.
 */
#pragma once

#include "core/texts/ResourceStringController.h"
#include "net/bundles/DownloadManager.h"
#include "tests/net/downloads/ContentServer.h"
#include "tests/screens/GameScreens.h"

namespace QProject {

/// The game on its world map, with a content server that has two skins and a town.
class OnlineScreens : public GameScreens {
protected:
    // Frames that the tests count as one second.
    static constexpr int kSecond = 60;

    OnlineScreens() : GameScreens(ContentServer::Online()) {
        server.Publish("AK47_4", {{"AK47_4.png", ContentServer::Png()},
                                  {"AK47_Diff_4.material.json", R"({"shader": "Light"})"}});
        server.Publish("AK47", {{"AK47_model.template.json", "{}"}});
        server.Publish("Magnum_1", {{"DualMagnum_1.png", ContentServer::Png()}});
        server.Publish("Town", {{"Name.txt", "town"}});
        // Listed without a file, so each request for it gets a 404.
        server.Publish("Lost", {});
        create("Texts")->add<ResourceStringController>();
        game->SetLanguage(Language::English);
        Relist();
    }

    void Relist() {
        // The address has to be set before Init, and the frames give the list time to arrive.
        server.Connect();
        DownloadManager::Init();
        session.frames(10);
        game->SetIsNetworkAvailable(true);
    }

    ContentServer server;
};

}  // namespace QProject
