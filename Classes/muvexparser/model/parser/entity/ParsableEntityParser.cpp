/*
 * Reads entities with their properties from a text and writes them back as text. parse() and
 * parseText() load the context and call read(), which makes sure that there is a property mapping;
 * parseNext() then splits the words into entities and properties. For each property
 * parseProperty() asks the mapping for the type, reads the value and adds it to the entity begun
 * last. Entities gather in one list, which the lookups and toText() go through in order; another
 * parse adds to it.
 */
#include "muvexparser/model/parser/entity/ParsableEntityParser.h"

#include "engine/app/Director.h"
#include "engine/base/LogOnce.h"
#include "engine/files/Files.h"
#include "muvex/utils/Assertion.h"

#include <limits>

namespace muvex::parser {

namespace {

void scale(float& value, float factor) { value *= factor; }
void scale(engine::Vec2& value, float factor) { value *= factor; }
// The fraction is cut off: 7 at factor 0.5 gives 3, and -7 gives -3. The limits are doubles
// because the largest int has no exact float, and a cast of anything beyond it would be undefined.
void scale(int& value, float factor) {
    if (factor == 1) return;  // a float doesn't hold every integer
    constexpr double MIN = std::numeric_limits<int>::min();
    constexpr double MAX = std::numeric_limits<int>::max();
    value = static_cast<int>(std::clamp<double>(static_cast<float>(value) * factor, MIN, MAX));
}
void scale(std::string&, float) {}

// The result of readValue() can be ignored, as the context remembers the failure and
// parseProperty() asks for it afterwards.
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
    // The count itself is not scaled: "3 10 20 30" at factor 0.5 gives 5, 10 and 15. A count of 0
    // or less gives an empty list, and a bad value ends the list with what came before it.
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
    // The line is checked first, since readToken() would skip the line end and take a word from
    // the next line. Words are joined by one blank, however many stood between them.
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
            // Only the exact word "true" counts; another word gives false without a complaint.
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

ParsableEntityParser* ParsableEntityParser::createStrict(const ParsableEntityPropertyMapping::Types& types) {
    ParsableEntityParser* parser = create();
    parser->strict = true;
    parser->setPropertyMapping(types);
    return parser;
}

ParsableEntityParser* ParsableEntityParser::createUniform(Type type) {
    ParsableEntityParser* parser = create();
    parser->setPropertyMapping(autoreleased(new SingleTypeParsableEntityPropertyMapping(type)));
    return parser;
}

// A missing file gives false without a log line, which parseWhole() adds; a file that breaks off
// still gives true, and only cutShort_ tells.
bool ParsableEntityParser::parse(const std::string& path, EntityStartType type) {
    if (!context_->initIn(path)) return false;
    read(type);
    if (engine::Files::get().getState(path) == engine::FileState::Cut) cutShort_ = true;
    return true;
}

bool ParsableEntityParser::parseWhole(const std::string& path, EntityStartType type) {
    if (parse(path, type)) return !cutShort_;  // the reading has said where
    engine::logErrorOnce(path, "%s: no such file", path.c_str());
    return false;
}

void ParsableEntityParser::parseText(std::string_view text, EntityStartType type, const std::string& source) {
    context_->initInText(std::string(text), source);
    read(type);
}

void ParsableEntityParser::read(EntityStartType type) {
    if (!getPropertyMapping()) setPropertyMapping(DefaultParsableEntityPropertyMapping::getInstance());
    entityStartType_ = type;
    parseNext();
}

void ParsableEntityParser::parseNext() {
    std::string_view name;
    if (context_->readToken(name)) parseNext(name);
}

// A property takes its own values out of the text, so a negative one doesn't look like a property
// here: in "tree -rot -90 rock", with rot mapped to an integer, -90 is read as its value, and with
// NAME, rock begins the next entity.
void ParsableEntityParser::parseNext(std::string_view name) {
    ParsableEntity* entity = beginEntity(name);
    std::string_view token;
    while (context_->readToken(token)) {
        if (entityStartType_ == EntityStartType::LINE_END && context_->endsLine()) {
            if (!context_->readToken(token)) return;
            entity = beginEntity(token);
        } else if (token.front() == '-') {
            parseProperty(entity, token);
        } else if (entityStartType_ == EntityStartType::NAME) {
            entity = beginEntity(token);
        }
    }
}

// The list owns the entity. The pointer stays good when the list grows, because only the holders
// move.
ParsableEntity* ParsableEntityParser::beginEntity(std::string_view name) {
    entities_.push_back(AtomicRef<ParsableEntity*>::adopt(new ParsableEntity(std::string(name))));
    entities_.back()->source = context_->getSource();
    return entities_.back();
}

void ParsableEntityParser::parseProperty(ParsableEntity* entity, std::string_view token) {
    if (!Assertion::make(getPropertyMapping() && token.starts_with('-'))) return;
    ParsableEntityContext& in = *context_;
    std::string name(token.substr(1));
    const ParsableEntityPropertyMapping& mapping = *getPropertyMapping();
    const Type type = mapping.getType(name);
    // Without a type there is no telling how many words belong to the property, so none are taken.
    if (type == Type::UNKNOWN) {
        if (strict) in.report("a property that nobody knows", name);
        return;
    }
    // Must come before readProperty(), which takes the name away. With a content scale factor of 2
    // the factor is 0.5, so 100 becomes 50.
    const bool scaled = scaleToView && mapping.getScaleToView(name);
    const float factor = scaled ? 1 / engine::Director::get().getContentScaleFactor() : 1;
    if (auto* property = readProperty(in, type, std::move(name), factor)) {
        entity->properties.push_back(AtomicRef<ParsableEntityProperty*>::adopt(property));
    }
    // The property has been added even so, with what could be read or a default such as 0.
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

bool ParsableEntityParser::save(const std::string& path) {
    if (!context_->initOut(path)) return false;
    context_->write(toText());
    return context_->closeOut();
}

void ParsableEntityParser::addEntity(ParsableEntity* entity) { entities_.emplace_back(entity); }

ParsableEntity* ParsableEntityParser::getFirst(const std::string& name) const {
    for (const auto& entity : entities_) {
        if (entity->name == name) return entity;
    }
    return nullptr;
}

// Appends to the caller's list without clearing it; the entities still belong to the parser.
void ParsableEntityParser::getAll(const std::string& name, std::vector<ParsableEntity*>& out) const {
    for (const auto& entity : entities_) {
        if (entity->name == name) out.push_back(entity);
    }
}

std::vector<ParsableEntity*> ParsableEntityParser::getAll(const std::string& name) const {
    std::vector<ParsableEntity*> all;
    getAll(name, all);
    return all;
}

void ParsableEntityParser::setPropertyMapping(const ParsableEntityPropertyMapping::Types& types) {
    setPropertyMapping(autoreleased(new ParsableEntityPropertyMapping(types)));
}

// Without its mapping, the parser takes the default one at the next read unless another is set
// first.
void ParsableEntityParser::resetFields() {
    propertyMapping_.reset();
    context_->resetFields();
    strict = false;
    scaleToView = false;
}

}  // namespace muvex::parser
