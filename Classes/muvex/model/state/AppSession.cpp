/*
 * Keeps a game's properties findable by key and by name, and moves their values to the device
 * store or to and from JSON. Setting a value notes the property's name in changed_, and a flush
 * goes through those names. An indexed property has one current index, which must be set before
 * each read or write of its value. Loading a saved game resets every property first and then
 * applies the entries it finds.
 */
#include "muvex/model/state/AppSession.h"

#include "engine/base/Clock.h"
#include "engine/files/KeyValueStore.h"
#include "muvex/utils/json.h"

#include <rapidjson/document.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/stringbuffer.h>

namespace muvex {

using engine::Value;

namespace {

using Writer = rapidjson::PrettyWriter<rapidjson::StringBuffer>;

// Getters return references, so the empty value for an unknown property has to outlive the call.
const Value NO_VALUE;

void writeText(Writer& json, const std::string& text) {
    // The length is passed along, so a zero byte inside the text does not cut it short.
    json.String(text.data(), static_cast<rapidjson::SizeType>(text.size()));
}

// Writes the key too, so an object must be open when this is called.
void writeValue(Writer& json, const Value& value) {
    json.Key("value");
    switch (value.getType()) {
        case Value::Type::Integer:
            json.Int(value.asInt());
            return;
        case Value::Type::Bool:
            json.Bool(value.asBool());
            return;
        case Value::Type::Text:
            writeText(json, value.asString());
            return;
        default:
            Assertion::fail();
            // The key is already written and needs a value, or the JSON would be malformed.
            json.Null();
    }
}

void writeIdentity(Writer& json, const char* member, const std::string& name, const std::string& version) {
    json.Key(member);
    json.StartObject();
    json.Key("name");
    writeText(json, name);
    json.Key("version");
    writeText(json, version);
    json.EndObject();
}

void writeName(Writer& json, const PersistedProperty& property) {
    json.Key("name");
    writeText(json, property.getName());
}

// Leaves out what is at its default.
void writeProperty(Writer& json, PersistedProperty& property) {
    // The indices worth saving are collected before anything is written, so a property wholly at
    // its defaults leaves no empty object behind. If only index 3 differs, the array gets a single
    // item with index 3.
    auto* indexed = dynamic_cast<MultiPersistedProperty*>(&property);
    std::vector<int> indices;
    if (indexed) {
        indexed->getIndexRange().enumerate([&](int index) {
            indexed->setIndex(index);
            if (!indexed->isCurrentlyDefaultValue()) indices.push_back(index);
        });
    }
    if (indexed ? indices.empty() : property.isCurrentlyDefaultValue()) return;

    json.StartObject();
    if (indexed) {
        writeName(json, property);
        json.Key("value");
        json.StartArray();
        for (const int index : indices) {
            // The enumeration above left the property at another index, so each one is selected
            // again before its value is read.
            indexed->setIndex(index);
            json.StartObject();
            json.Key("index");
            json.Int(index);
            writeValue(json, indexed->getValue());
            json.EndObject();
        }
        json.EndArray();
    } else {
        // Value and name come in the other order than above, which does not matter to fromJson(),
        // as it looks members up by name.
        writeValue(json, property.getValue());
        writeName(json, property);
    }
    json.EndObject();
}

using Json = rapidjson::Value;

using json::member;

// A value of another type than the property's is logged and taken all the same, as older saved games need it.
void apply(const Json& saved, PersistedProperty& property) {
    // A fraction such as 2.5, a null or an object passes none of the three tests. The value then
    // stays empty and the property keeps the default that fromJson() has just given it.
    Value value;
    if (saved.IsString()) value = json::text(&saved);
    if (saved.IsInt()) value = saved.GetInt();
    if (saved.IsBool()) value = saved.GetBool();
    Assertion::make(value.getType() == property.getType());
    if (!value.isNull()) property.setValue(value);
}

}  // namespace

void AppSession::add(PersistedProperty* property) {
    // Both maps refer to the same object, so a change made through the key is seen through the
    // name.
    byKey_[property->getIntKey()] = property;
    byName_[property->getName()] = property;
}

void AppSession::registerPersistedPropertyName(const std::string& name, int key, Value::Type type,
                                               const Value& defaultValue) {
    add(SinglePersistedProperty::create(this, name, key, type, defaultValue));
}

void AppSession::registerIndexedPersistedPropertyName(const std::string& name, int key, Value::Type type,
                                                      const Value& defaultValue, const MultiRange<int>& indices) {
    add(MultiPersistedProperty::create(this, name, key, type, defaultValue, indices));
}

PersistedProperty* AppSession::getProperty(int key) const {
    const auto it = byKey_.find(key);
    return it == byKey_.end() ? nullptr : it->second.get();
}

PersistedProperty* AppSession::getProperty(const std::string& name) const {
    const auto it = byName_.find(name);
    return it == byName_.end() ? nullptr : it->second.get();
}

int AppSession::getPersistentKeyIndex(const std::string& name) {
    auto* property = getProperty(name);
    return Assertion::make(property != nullptr) ? property->getIntKey() : -1;
}

const Value& AppSession::getPersistedProperty(PersistedProperty* property, int index) {
    if (!Assertion::make(property != nullptr)) return NO_VALUE;
    // The index is ignored for a plain property. For an indexed one it stays selected after the
    // call and decides what the next getValue() reads.
    if (auto* indexed = dynamic_cast<MultiPersistedProperty*>(property)) indexed->setIndex(index);
    return property->getValue();
}

void AppSession::setPersistedProperty(PersistedProperty* property, const Value& value, int index, bool flush) {
    if (!Assertion::make(property != nullptr)) return;
    // Noted even when the new value equals the old one; the set holds each name once, however
    // often it changes.
    changed_.insert(property->getName());
    if (auto* indexed = dynamic_cast<MultiPersistedProperty*>(property)) indexed->setIndex(index);
    property->setValue(value);
    if (flush) flushPersistedProperties();
}

const Value& AppSession::getPersistentPropertyValue(int index, int key) {
    return getPersistedProperty(getProperty(key), index);
}

void AppSession::setPersistentPropertyValue(int index, int key, const Value& value) {
    setPersistedProperty(getProperty(key), value, index, false);
}

const Value& AppSession::getPersistentPropertyValue(int key) { return getPersistentPropertyValue(-1, key); }

void AppSession::setPersistentPropertyValue(int key, const Value& value) { setPersistentPropertyValue(0, key, value); }

void AppSession::removeKey(int key) {
    auto* property = getProperty(key);
    if (Assertion::make(property != nullptr)) property->remove();
}

engine::KeyValueStore* AppSession::getStore() { return allowAccess_ ? &engine::KeyValueStore::get() : nullptr; }

void AppSession::flushPersistedProperties() {
    // The properties flush first and the store after them, so that the store's own flush includes
    // what they hand over.
    for (const auto& name : changed_) {
        if (auto* property = getProperty(name)) property->flush();
    }
    if (!allowAccess_) return;  // what could not be written waits for the next flush
    engine::KeyValueStore::get().flush();
    changed_.clear();
}

void AppSession::resetAllProperties(bool markAllChanged) {
    // Pending names are dropped, since a reset without marking is not meant to reach the device
    // with the next flush.
    changed_.clear();
    for (const auto& [name, property] : byName_) {
        // The capture gets its own initializer because a structured binding cannot be captured
        // directly before C++20.
        auto reset = [&property = *property] {
            if (!property.isCurrentlyDefaultValue()) property.setDefaultValue();
        };
        if (auto* indexed = dynamic_cast<MultiPersistedProperty*>(property.get())) {
            indexed->getIndexRange().enumerate([&](int index) {
                indexed->setIndex(index);
                reset();
            });
        } else {
            reset();
        }
        if (markAllChanged) changed_.insert(name);
    }
}

AppId* AppSession::getAppId() { return AppId::create("Quorvel", "1.0.0", "Non-iOS", "Unknownm", 0); }

std::string AppSession::toJson() {
    rapidjson::StringBuffer text;
    Writer json(text);
    const AppId* id = getAppId();
    json.StartObject();
    writeIdentity(json, "app", id->getName(), id->getVersion());
    writeIdentity(json, "device", id->getDeviceName(), id->getDeviceVersion());
    json.Key("time");
    // The time of writing is taken from the clock; the time inside the identity is not used here.
    json.Int64(engine::Clock::date());
    json.Key("data");
    json.StartArray();
    // The map has no fixed order, so two texts of the same state may list their entries
    // differently.
    for (const auto& [name, property] : byName_) writeProperty(json, *property);
    json.EndArray();
    json.EndObject();
    return text.GetString();
}

AppId* AppSession::fromJson(const std::string& text) {
    rapidjson::Document root;
    // Saved games come from a server: deep nesting must not use up the stack.
    if (root.Parse<rapidjson::kParseIterativeFlag>(text.data(), text.size()).HasParseError()) return nullptr;

    const Json *app = member(root, "app"), *device = member(root, "device");
    const std::string appName = json::text(member(app, "name")), appVersion = json::text(member(app, "version"));
    const std::string deviceName = json::text(member(device, "name"));
    const std::string deviceVersion = json::text(member(device, "version"));
    // This check and the next come before the reset, so a text that is turned down leaves the
    // present progress untouched.
    if (appName.empty() || appVersion.empty() || deviceName.empty() || deviceVersion.empty()) return nullptr;
    const Json* data = member(root, "data");
    if (!data || !data->IsArray()) return nullptr;

    // A saved game leaves out defaults, so a property it does not mention must go back to its
    // default. Marking all of them makes the next flush replace older values on the device as
    // well.
    resetAllProperties(true);
    for (const Json& entry : data->GetArray()) {
        const Json* name = member(entry, "name");
        const Json* value = member(entry, "value");
        // A malformed entry is skipped by itself, and the entries after it still load.
        if (!name || !name->IsString() || !value) continue;
        PersistedProperty* property = getProperty(json::text(name));
        if (!Assertion::make(property != nullptr)) continue;
        // An array is the form writeProperty() gives to indexed properties; any other value is
        // applied directly.
        if (!value->IsArray()) {
            apply(*value, *property);
            continue;
        }
        auto* indexed = dynamic_cast<MultiPersistedProperty*>(property);
        if (!Assertion::make(indexed != nullptr)) continue;
        for (const Json& item : value->GetArray()) {
            const Json* index = member(item, "index");
            const Json* itemValue = member(item, "value");
            if (!index || !index->IsInt() || !itemValue) continue;
            indexed->setIndex(index->GetInt());
            apply(*itemValue, *indexed);
        }
    }
    // The time is optional: without a whole number here the game still loads and reports 0.
    const Json* time = member(root, "time");
    return AppId::create(appName, appVersion, deviceName, deviceVersion,
                         time && time->IsInt64() ? time->GetInt64() : 0);
}

void AppSession::printAllProperties() { std::printf("%s", toJson().c_str()); }

}  // namespace muvex
