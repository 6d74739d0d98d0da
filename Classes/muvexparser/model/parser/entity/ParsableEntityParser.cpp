#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include "engine/app/Director.h"
#include "engine/base/Complaints.h"
#include "engine/files/Files.h"
#include "muvexparser/model/parser/entity/ParsableEntityContext.h"

#include <limits>

namespace muvex::parser {

namespace {

void scale(float& value, float factor) { value *= factor; }
void scale(engine::Vec2& value, float factor) { value *= factor; }
void scale(int& value, float factor) {
    if (factor == 1) return;  // a float doesn't hold every integer
    constexpr double min = std::numeric_limits<int>::min();
    constexpr double max = std::numeric_limits<int>::max();
    value = static_cast<int>(std::clamp<double>(static_cast<float>(value) * factor, min, max));
}
void scale(std::string&, float) {}

template <typename T>
T readScalar(ParsableEntityContext& in, float factor) {
    T value{};
    in.readValue(value);
    scale(value, factor);
    return value;
}

// The count comes from the file, so it is no reason to reserve memory.
template <typename T>
std::vector<T> readArray(ParsableEntityContext& in, float factor) {
    std::vector<T> values;
    for (int left = readScalar<int>(in, 1); left > 0; --left) {
        T value{};
        if (!in.readValue(value)) break;
        scale(value, factor);
        values.push_back(std::move(value));
    }
    return values;
}

std::string readLine(ParsableEntityContext& in) {
    std::string line;
    in.readValue(line);
    std::string_view token;
    while (!in.onlyBlanksOnLine() && in.readToken(token)) {
        line += ' ';
        line += token;
    }
    return line;
}

using Type = ParsableEntityPropertyMappingType;

// Null for a name that isn't known.
ParsableEntityProperty* readProperty(ParsableEntityContext& in, Type type, std::string name, float factor) {
    switch (type) {
        case Type::UNKNOWN:
            break;
        case Type::EMPTY:
            return new ParsableEntityProperty(std::move(name));
        case Type::INTEGER:
            return new ParsableEntityIntegerProperty(std::move(name), readScalar<int>(in, factor));
        case Type::NUMBER:
            return new ParsableEntityNumberProperty(std::move(name), readScalar<float>(in, factor));
        case Type::STRING:
            return new ParsableEntityStringProperty(std::move(name), readScalar<std::string>(in, 1));
        case Type::POINT:
            return new ParsableEntityPointProperty(std::move(name), readScalar<engine::Vec2>(in, factor));
        case Type::BOOL:
            return new ParsableEntityBoolProperty(std::move(name), readScalar<std::string>(in, 1) == "true");
        case Type::INTEGER_ARRAY:
            return new ParsableEntityIntegerArrayProperty(std::move(name), readArray<int>(in, factor));
        case Type::POINT_ARRAY:
            return new ParsableEntityPointArrayProperty(std::move(name), readArray<engine::Vec2>(in, factor));
        case Type::STRING_ARRAY:
            return new ParsableEntityStringArrayProperty(std::move(name), readArray<std::string>(in, 1));
        case Type::LINE:
            return new ParsableEntityStringProperty(std::move(name), readLine(in));
    }
    return nullptr;
}

}  // namespace

ParsableEntityParser* ParsableEntityParser::create() { return autoreleased(new ParsableEntityParser); }

bool ParsableEntityParser::parse(const std::string& path, EntityStartType type) {
    auto& files = engine::Files::get();
    if (!files.exists(path)) return false;
    parseText(files.readText(path), type, path);
    if (engine::isKnownToBeCut(path)) cutShort_ = true;
    return true;
}

void ParsableEntityParser::parseText(std::string_view text, EntityStartType type, const std::string& source) {
    if (!getPropertyMapping()) setPropertyMapping(DefaultParsableEntityPropertyMapping::getInstance());

    ParsableEntityContext in(text, source);
    std::string_view token;
    if (!in.readToken(token)) return;
    ParsableEntity* entity = beginEntity(token, source);
    while (in.readToken(token)) {
        if (type == EntityStartType::LINE_END && in.endsLine()) {
            if (!in.readToken(token)) return;
            entity = beginEntity(token, source);
        } else if (token.front() == '-') {
            parseProperty(in, entity, std::string(token.substr(1)));
        } else if (type == EntityStartType::NAME) {
            entity = beginEntity(token, source);
        }
    }
}

ParsableEntity* ParsableEntityParser::beginEntity(std::string_view name, const std::string& source) {
    entities_.push_back(AtomicRef<ParsableEntity*>::adopt(new ParsableEntity(std::string(name))));
    entities_.back()->source = source;
    return entities_.back();
}

void ParsableEntityParser::parseProperty(ParsableEntityContext& in, ParsableEntity* entity, std::string name) {
    const ParsableEntityPropertyMapping& mapping = *getPropertyMapping();
    const Type type = mapping.getType(name);
    if (type == Type::UNKNOWN) {
        if (strict) in.report("a property that nobody knows", name);
        return;
    }
    const bool scaled = scaleToView && mapping.getScaleToView(name);
    const float factor = scaled ? 1 / engine::Director::get().getContentScaleFactor() : 1;
    if (auto* property = readProperty(in, type, std::move(name), factor)) {
        entity->properties.push_back(AtomicRef<ParsableEntityProperty*>::adopt(property));
    }
    if (in.hasFailed()) cutShort_ = true;
}

std::string ParsableEntityParser::toText() const {
    std::string text;
    for (const auto& entity : entities_) {
        text += entity->name + '\n';
        for (const auto& property : entity->properties) {
            text += '-' + property->name + ' ';
            property->writeValue(text);
            text += '\n';
        }
    }
    return text;
}

bool ParsableEntityParser::save(const std::string& path) { return engine::Files::get().writeText(path, toText()); }

void ParsableEntityParser::addEntity(ParsableEntity* entity) { entities_.emplace_back(entity); }

ParsableEntity* ParsableEntityParser::getFirst(const std::string& name) const {
    for (const auto& entity : entities_) {
        if (entity->name == name) return entity;
    }
    return nullptr;
}

void ParsableEntityParser::getAll(const std::string& name, std::vector<ParsableEntity*>& out) const {
    for (const auto& entity : entities_) {
        if (entity->name == name) out.push_back(entity);
    }
}

void ParsableEntityParser::setPropertyMapping(const ParsableEntityPropertyMapping::Types& types) {
    setPropertyMapping(autoreleased(new ParsableEntityPropertyMapping(types)));
}

void ParsableEntityParser::resetFields() {
    propertyMapping_.reset();
    strict = false;
    scaleToView = false;
}

}  // namespace muvex::parser
