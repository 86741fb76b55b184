/*
 * Checks parseXml by the element tree it returns, with entities and CDATA resolved and blanks
 * kept, and by the FormatError it throws for malformed input.
 */
#include "engine/base/Xml.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Xml, ReadsElementsInOrder) {
    const XmlElement root = parseXml(
        "<?xml version='1.0'?><!-- x --><any><item> a &lt;b&gt; </item><other/><item><![CDATA[<2>]]></item>"
        "<blank>  </blank></any>");
    EXPECT_EQ(root.name, "any");
    EXPECT_EQ(root.child("item").text, " a <b> ");
    EXPECT_EQ(root.all("item")[1]->text, "<2>");
    EXPECT_EQ(root.child("blank").text, "  ");
    EXPECT_EQ(root.find("none"), nullptr);
    EXPECT_THROW(root.child("none"), MissingElement);
}

TEST(Xml, RefusesWhatIsNoDocument) {
    for (const char* text : {"", "text", "<a>", "<a></b>", "<!-- only -->"}) {
        EXPECT_THROW(parseXml(text), FormatError) << text;
    }
    // Well formed, but 100,000 levels deep: it is refused for its depth alone, before nesting can
    // exhaust anything.
    std::string deep;
    for (int i = 0; i < 100'000; ++i) deep += "<a>";
    for (int i = 0; i < 100'000; ++i) deep += "</a>";
    EXPECT_THROW(parseXml(deep), FormatError);
}

TEST(Xml, LoadsNothingFromOutside) {
    const XmlElement root = parseXml("<!DOCTYPE a [<!ENTITY x SYSTEM 'file:///etc/hostname'>]><a>&x;</a>");
    // The reference stays as plain text; the entity is neither loaded nor expanded.
    EXPECT_EQ(root.text, "&x;");
}

}  // namespace
}  // namespace engine
