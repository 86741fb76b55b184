/*
 * Turns XML text into a tree of XmlElement values that no longer depends on pugixml. parseXml
 * repairs the text, lets pugixml parse it and has copied walk the result from the root down. The
 * lookups then search direct children only and compare names exactly.
 */
#include "engine/base/Xml.h"

#include <pugixml.hpp>

#include "engine/base/Text.h"

namespace engine {

namespace {

// The root has depth 0, so an element at depth 200 is still read and one at 201 throws. The limit
// bounds the recursion in copied.
constexpr int kDeepest = 200;

XmlElement copied(const pugi::xml_node& node, int depth) {
    if (depth > kDeepest) throw FormatError("Not readable as XML: nested too deeply.");
    XmlElement element;
    element.name = node.name();
    for (const pugi::xml_node& inner : node.children()) {
        if (inner.type() == pugi::node_element) {
            element.children.add(copied(inner, depth + 1));
        } else if (inner.type() == pugi::node_pcdata || inner.type() == pugi::node_cdata) {
            // Pieces of text around inner elements are joined: "<a>x<b/>y</a>" gives the text
            // "xy", and where b stood is lost.
            element.text += inner.value();
        }
    }
    return element;
}

}  // namespace

const XmlElement& XmlElement::child(std::string_view childName) const {
    const XmlElement* found = find(childName);
    if (!found) {
        throw MissingElement("The XML element \"" + name + "\" has no \"" + std::string(childName) + "\".");
    }
    return *found;
}

const XmlElement* XmlElement::find(std::string_view childName) const {
    return children.find([&](const XmlElement& child) { return child.name == childName; });
}

// The pointers lead into children, so they must not outlive this element.
List<const XmlElement*> XmlElement::all(std::string_view childName) const {
    List<const XmlElement*> found;
    for (const XmlElement& child : children) {
        if (child.name == childName) found.add(&child);
    }
    return found;
}

XmlElement parseXml(std::string_view text) {
    const std::string clean = repaired(text);
    pugi::xml_document document;
    // Blanks are kept where they are an element's whole text, and dropped between elements.
    const unsigned flags = pugi::parse_default | pugi::parse_ws_pcdata_single;
    const pugi::xml_parse_result result =
        document.load_buffer(clean.data(), clean.size(), flags, pugi::encoding_utf8);
    if (!result) {
        const auto end = clean.begin() +
                         std::min<std::ptrdiff_t>(result.offset, static_cast<std::ptrdiff_t>(clean.size()));
        const auto line = std::count(clean.begin(), end, '\n') + 1;
        throw FormatError("Not XML, line " + std::to_string(line) + ": " + result.description());
    }
    if (!document.document_element()) throw FormatError("Not XML: there is no element.");
    return copied(document.document_element(), 0);
}

}  // namespace engine
