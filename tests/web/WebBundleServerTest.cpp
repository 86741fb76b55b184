/*
 * Packs a folder into a bundle in memory, lets prepared network replies serve it, and checks
 * downloading, result codes and loading from the bundle. The replies belong to the profile, so
 * they must be set before the session starts.
 */
#include "engine/web/WebBundleServer.h"

#include <gtest/gtest.h>

#include "engine/assets/Bundles.h"
#include "engine/assets/FileStore.h"
#include "engine/assets/TextAsset.h"
#include "tests/assets/ContentFolder.h"

namespace engine {
namespace {

TEST(WebBundleServer, BundlesComeFromTheWeb) {
    ContentFolder folder;
    folder.write("Note.txt", "x");
    const std::vector<std::uint8_t> packed = packBundle(FolderFiles(folder.path()));
    RunProfile profile;
    // A reply's address is the server's base path, the bundle's name and the extension.
    profile.network.replies = {{"cdn/live/Notes.qvobj", 200, std::string(packed.begin(), packed.end())},
                               {"cdn/live/Lost.qvobj", 404, ""}};
    Session session(profile);
    WebBundleServer server("cdn/live", {{"Notes", {std::int64_t(packed.size()), 3, {}}}});
    bundles().setServer(&server);
    // The bundle is listed as "Notes", so names are compared without regard to case.
    EXPECT_EQ(bundles().sizeToDownload({"notes"}), std::int64_t(packed.size()));

    std::string ends;
    const auto note = [&](int code) { ends += std::to_string(code) + " "; };
    bundles().download({"Notes"}, nullptr, note);
    bundles().download({"Lost", "Notes"}, nullptr, note);
    session.frames(4);
    // Each request reports once: 0 for success, or the HTTP status of the bundle that failed, even
    // if another one in the same request is available.
    EXPECT_EQ(ends, "0 404 ");
    ASSERT_TRUE(bundles().find("notes"));
    EXPECT_EQ(bundles().find("notes")->load<TextAsset>("note")->text(), "x");
}

}  // namespace
}  // namespace engine
