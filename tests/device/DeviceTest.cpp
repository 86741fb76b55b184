/*
 * Checks what the device reports in a headless run and in a played one, and how a run profile is
 * read from JSON. The profile given to a Session decides the device's facts where it names them,
 * and a played run asks the machine for others. The answer about the country and the opened pages
 * arrive with the next frame.
 */
#include "engine/device/Device.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"

namespace engine {
namespace {

TEST(Device, AHeadlessRunKnowsOnlyItsProfile) {
    // The German locale is set to show that a headless run ignores it and answers English.
    setenv("LANG", "de_AT.UTF-8", 1);
    Session session;
    EXPECT_EQ(device().facts().model, "");
    EXPECT_EQ(device().facts().processorCount, 0);
    EXPECT_EQ(device().facts().performanceLevel, 2);
    EXPECT_EQ(device().language(), SystemLanguage::English);
    EXPECT_EQ(device().facts().userId.size(), 32u);
    EXPECT_EQ(device().screenWidth(), 1920);
    EXPECT_EQ(device().safeArea(), (Rect{0, 0, 1920, 1080}));
}

TEST(Device, APlayedGameAsksTheMachineAndKeepsItsUserId) {
    // LC_ALL outranks LANG, so a LANG set by another test in this process cannot change the
    // result.
    setenv("LC_ALL", "de_AT.UTF-8", 1);
    const std::string folder = createTemporaryFolder();
    RunProfile profile;
    profile.headless = false;
    profile.saveFolder = folder + "/new";
    profile.device.memoryMb = 512;
    std::string userId;
    {
        // The block ends this session before the next one starts on the same save folder, so the
        // user id has to survive the end of a session.
        Session session(profile);
        EXPECT_GT(device().facts().processorCount, 0);
        EXPECT_EQ(device().facts().memoryMb, 512);
        EXPECT_GT(device().freeMemory(), 0);
        EXPECT_EQ(device().language(), SystemLanguage::German);
        EXPECT_EQ(device().facts().region, "AT");
        EXPECT_FALSE(device().facts().performanceLevel);
        userId = device().facts().userId;
    }
    Session again(profile);
    EXPECT_EQ(device().facts().userId, userId);
    removePath(folder);
}

TEST(Device, TheCountryIsUnknownUntilTheAnswer) {
    RunProfile profile;
    profile.device.country = "KR";
    Session session(profile);
    std::string answer;
    device().askCountry(nullptr, [&](const std::string& country) { answer = country; });
    EXPECT_EQ(device().country(), "");
    session.frame();
    EXPECT_EQ(device().country(), "KR");
    EXPECT_EQ(answer, "KR");
}

TEST(Device, OpensOnlyPagesMailsAndTheStore) {
    Session session;
    for (const char* refused : {"file:///etc/passwd", "/bin/sh", "javascript:x", "", "--help", "data:,x"}) {
        device().open(refused);
    }
    // The scheme is matched without regard to case, and the rest of the address is kept as
    // written. Nothing counts as opened until the frame has run.
    device().open("HTTPS://a.b/c?d=$(e)");
    device().open("market://details?id=a");
    EXPECT_TRUE(device().opened().empty());
    session.frame();
    EXPECT_EQ(device().opened(), (List<std::string>{"HTTPS://a.b/c?d=$(e)", "market://details?id=a"}));
}

TEST(RunProfile, FilesNameWhatTheyChange) {
    const std::string folder = createTemporaryFolder();
    const std::string file = folder + "/profile.json";
    writeFile(file, R"({"startDate":"2027-03-01T08:00:00Z","seed":5,
                        "device":{"language":"Thai","performanceLevel":0},
                        "network":{"isReachable":true,"replies":[{"address":"a.b","body":"x"}]},
                        "services":{"purchases":"Cancelled"}})");
    RunProfile profile;
    profile.screenWidth = 800;
    readProfile(profile, file);
    // The file does not mention the width, so 800 stays; a reply without a status gets 200.
    EXPECT_EQ(profile.screenWidth, 800);
    EXPECT_EQ(profile.network.replies[0].status, 200);
    EXPECT_EQ(profile.services.purchases, ServiceOutcome::Cancelled);
    {
        Session session(profile);
        EXPECT_EQ(device().language(), SystemLanguage::Thai);
        EXPECT_EQ(device().facts().performanceLevel, 0);
        EXPECT_EQ(clock().nowUtc(), Date(2027, 3, 1, 8));
    }

    // Broken JSON, a misspelt key at the top or inside device, and a value of the wrong type are
    // refused alike, so a typing error does not pass unnoticed.
    for (const char* broken : {"{", R"({"sed":1})", R"({"device":{"langage":"Thai"}})", R"({"seed":"x"})"}) {
        writeFile(file, broken);
        EXPECT_THROW(readProfile(profile, file), FormatError) << broken;
    }
    EXPECT_THROW(readProfile(profile, folder + "/none"), FileError);
    removePath(folder);
}

}  // namespace
}  // namespace engine
