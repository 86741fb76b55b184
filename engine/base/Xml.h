#pragma once

#include <string>
#include <string_view>

#include "engine/base/List.h"

namespace engine {

/// One element of an XML document that was read.
class XmlElement {
public:
    std::string name;
    std::string text;  ///< the element's own text, unchanged
    List<XmlElement> children;

    /// The first child of that name; throws MissingElement.
    const XmlElement& child(std::string_view childName) const;
    /// The first child of that name, or null.
    const XmlElement* find(std::string_view childName) const;
    /// All children of that name, in the order of the document.
    List<const XmlElement*> all(std::string_view childName) const;
};

/// Reads a document and answers its root element. Nothing outside the text is ever loaded. Throws
/// FormatError.
XmlElement parseXml(std::string_view text);

}  // namespace engine
