#pragma once

#include <rapidjson/document.h>

#include <string>

// Looks into JSON that came from outside, where anything may be missing or of another kind.
namespace muvex::json {

// Null when there is no such member, or no object to look in; so the calls can be nested.
inline const rapidjson::Value* member(const rapidjson::Value* object, const char* name) {
    if (!object || !object->IsObject()) return nullptr;
    const auto found = object->FindMember(name);
    return found == object->MemberEnd() ? nullptr : &found->value;
}

inline const rapidjson::Value* member(const rapidjson::Value& object, const char* name) {
    return member(&object, name);
}

// Empty for what is no text.
inline std::string text(const rapidjson::Value* value) {
    return value && value->IsString() ? std::string(value->GetString(), value->GetStringLength()) : std::string();
}

}  // namespace muvex::json
