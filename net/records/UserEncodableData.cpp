/*
 * Turns a record into keyed fields and back by walking the list of its members; both directions
 * take a member's place as its key, so the order must be the same when writing and reading.
 */
#include "net/records/UserEncodableData.h"

namespace QProject {

void UserEncodableData::encodeTo(FBEncode& encode) const {
    const List<Member> members = const_cast<UserEncodableData*>(this)->Members();  // only read
    for (int key = 0; key < members.size(); ++key) {
        if (const auto number = std::get_if<int*>(&members[key])) encode.addInt(key, **number);
        if (const auto text = std::get_if<std::string*>(&members[key])) encode.addString(key, **text);
    }
}

void UserEncodableData::decodeFrom(const FBDecode& decode) {
    const List<Member> members = Members();
    for (int key = 0; key < members.size(); ++key) {
        // Two dereferences: get_if gives a pointer to the listed pointer, and that one leads to
        // the record's own field.
        if (const auto number = std::get_if<int*>(&members[key])) **number = decode.getInt(key, -1);
        if (const auto text = std::get_if<std::string*>(&members[key])) **text = decode.getString(key);
    }
}

}  // namespace QProject
