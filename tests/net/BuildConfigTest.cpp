/*
 * Checks that the store named in the content folder's XML decides the build name, and how a single
 * field is read from a parsed file.
 */
#include "net/bundles/BuildConfig.h"

#include <gtest/gtest.h>

#include "engine/assets/Assets.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Log.h"
#include "engine/base/Xml.h"
#include "engine/session/Session.h"
#include "tests/assets/ContentFolder.h"

namespace QProject {
namespace {

TEST(BuildConfig, isReadFromTheGamesOwnFiles) {
    ContentFolder content;
    content.write("Config/Stores.xml", "<r><curstore>Apple</curstore></r>");
    Session session(content.profile());
    BuildConfig stores;
    stores.LoadConfig(load<TextAsset>("Config/Stores"));
    EXPECT_EQ(stores.currentConfigStore().buildName, "Duskward2");

    const XmlElement file = parseXml("<r><is_debug>true</is_debug></r>");
    std::string text = "as before";
    // A missing field leaves the caller's text alone and is logged, so whatever was there before
    // the call serves as the default.
    BuildConfig::ReadDataField(file, "time_stamp", text);
    EXPECT_EQ(text, "as before");
    EXPECT_TRUE(log::theLog().contains("Field time_stamp not found!"));
    BuildConfig::ReadDataField(file, "is_debug", text);
    EXPECT_EQ(text, "true");
}

}  // namespace
}  // namespace QProject
