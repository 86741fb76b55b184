/*
 * Turns the records of test battles into text and writes it to files. One way gives a table with
 * tabs, whose columns the caller supplies; the other gives a head, a summary by mission and the
 * full record of each battle. Both end in WriteLog, which builds the file name from a kind and the
 * clock's time and returns it, so that the caller can show it.
 */
#include "tools/harness/LevelDesignLog.h"

#include "core/definitions/RovivuModel.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"

namespace QProject {

namespace {

std::string WriteLog(std::string_view kind, const std::string& text) {
    const std::string folder = "TestLevelDesignLog";
    createFolder(folder);
    const std::string file =
        format("{0}/{1}_{2}.txt", folder, kind, clock().now().write("MMMM_d_yyyy_h_mm_tt"));
    writeFile(file, text);
    return file;
}

std::string ListKinds(const TestLevelDesignLogData::Kinds& counts) {
    std::string text;
    for (const auto& [kind, count] : counts) text += format("{0}: {1}\n", RovivuModel(kind), count);
    return text;
}

/// "mission: 5 win: 2 lose: 0" for each mission; its battles follow each other.
std::string Summary(const LevelDesignLog::Battles& battles) {
    std::string text;
    // The inner loop leaves next at the first battle of another mission, so next - first is the
    // length of the run. Missions 5, 5, 5, 6 with two wins in 5 give "mission: 5 win: 2 lose: 1",
    // and 6 starts its own line.
    for (int first = 0, next = 0; first < battles.size(); first = next) {
        int won = 0;
        for (next = first; next < battles.size() && battles[next].mission == battles[first].mission; ++next)
            won += battles[next].status == TestLevelDesignLogData::Win;
        text += format("mission: {0} win: {1} lose: {2}\n", battles[first].mission, won, next - first - won);
    }
    return text;
}

}  // namespace

std::string TestLevelDesignLogData::ToLog() const {
    constexpr int kSecondsBetween = 5;
    std::string text = format("mission {0} loop {1}\n{2}\ntotalzombie: {3} kill: {4}\n", mission, loop,
                              status == Win ? "win" : "lose", totalzombie, killzombie) +
                       format("cashearn: {0} cashlost: {1}\nrovivu by time:\n", cashearn, cashlost);
    // Entries are labelled from 5 on, not from 0: the first as second 5, the third as 15.
    for (int i = 0; i < logzombiebytime.size(); ++i)
        text += format("sec: {0}\n", (i + 1) * kSecondsBetween) + ListKinds(logzombiebytime[i]);
    return text + "rovivu when dead:\n" + ListKinds(logzombiewhendead) + "rovivu near when dead:\n" +
           ListKinds(logzombienearwhendead);
}

int LevelDesignLog::Sum(const TestLevelDesignLogData::Kinds& counts) {
    int sum = 0;
    for (const auto& [kind, count] : counts) sum += count;
    return sum;
}

std::string LevelDesignLog::WriteTable(const Battles& battles,
                                       const std::function<Columns(const TestLevelDesignLogData&)>& columns) {
    // The pointer to member picks the names or the values, so head and rows share one way of
    // joining.
    const auto line = [](const Columns& cells, auto part) {
        List<std::string> texts;
        for (const auto& cell : cells) texts.add(cell.*part);
        return join(texts, "\t") + "\n";
    };
    using Cell = Columns::value_type;
    // The head comes from an empty record, so the callback has to cope with one and must give the
    // same columns in the same order for whatever battle it gets.
    std::string text = line(columns({}), &Cell::first);
    for (const TestLevelDesignLogData& battle : battles) text += line(columns(battle), &Cell::second);
    return WriteLog("TestLevelDesign", text);
}

std::string LevelDesignLog::WriteDetails(const Battles& battles, const std::string& gun,
                                         const std::string& level, const std::string& profile) {
    std::string text = format("temp\ngun: {0}  level: {1}\nprofile: {2}\n\nresult:\n", gun, level, profile);
    text += Summary(battles) + "\ndetail:\n";
    for (const TestLevelDesignLogData& battle : battles) text += battle.ToLog() + "\n";
    return WriteLog("Log", text);
}

}  // namespace QProject
