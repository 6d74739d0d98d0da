#pragma once

#include "muvexparser/model/parser/entity/ParsableEntity.h"
#include "muvexparser/model/parser/entity/ParsableEntityContext.h"
#include "muvexparser/model/parser/entity/ParsableEntityPropertyMapping.h"

#include <string>
#include <string_view>
#include <vector>

namespace muvex::parser {

// How a parser tells a new entity from a stray word.
enum class EntityStartType {
    LINE_END = 0,  // the word after one that ends its line
    NAME = 1,      // every word without a leading "-"
};

// Reads and writes the house's text format for levels, scenes, settings and translated texts:
//
//     ball
//     -pos 10 20
//     -radius 5
//     wall
//     -points 2
//     1 2 3 4
//
// A word names an entity, a word with a leading "-" one of its properties. The mapping says what
// follows a property's name; without one the parser uses the default mapping.
class ParsableEntityParser : public engine::Ref {
public:
    static ParsableEntityParser* create();
    static ParsableEntityParser* createStrict(const ParsableEntityPropertyMapping::Types& types);  // knows these alone
    static ParsableEntityParser* createUniform(ParsableEntityPropertyMappingType type);  // every property is of it

    bool strict = false;       // report property names that the mapping doesn't know
    bool scaleToView = false;  // turn the pixels of names that the mapping marks into units

    // Adds the file's entities behind those already there. False only when there is no such file: a
    // value that can't be read ends the reading with an error line, and what was read before stays.
    virtual bool parse(const std::string& path, EntityStartType type = EntityStartType::NAME);
    // For those who can't use a part of a file: false when it is missing or cut short, which is logged.
    bool parseWhole(const std::string& path, EntityStartType type = EntityStartType::NAME);
    // As `parse`, for text at hand; `source` names it in the log.
    void parseText(std::string_view text, EntityStartType type = EntityStartType::NAME,
                   const std::string& source = "text");

    bool wasCutShort() const { return cutShort_; }  // by a value that couldn't be read, or the file has lost its end

    // Writes all entities into the folder for written files. Points lose their fractions, and numbers
    // keep six digits. False, and an error line, when the file can't be written.
    virtual bool save(const std::string& path);
    std::string toText() const;

    virtual void addEntity(ParsableEntity* entity);
    ParsableEntity* getFirst(const std::string& name) const;                        // null when there is none
    void getAll(const std::string& name, std::vector<ParsableEntity*>& out) const;  // appends to `out`
    std::vector<ParsableEntity*> getAll(const std::string& name) const;
    std::vector<AtomicRef<ParsableEntity*>>& getEntities() { return entities_; }

    virtual ParsableEntityPropertyMapping* getPropertyMapping() const { return propertyMapping_; }
    virtual void setPropertyMapping(ParsableEntityPropertyMapping* mapping) { propertyMapping_ = mapping; }
    void setPropertyMapping(const ParsableEntityPropertyMapping::Types& types);

    virtual void resetFields();

    // The steps of reading, from where the input stands. The first two go on to its end.
    void parseNext();
    void parseNext(std::string_view name);                               // of the entity that begins here
    void parseProperty(ParsableEntity* entity, std::string_view token);  // with its "-"

private:
    void read(EntityStartType type);
    ParsableEntity* beginEntity(std::string_view name);

    AtomicRef<ParsableEntityPropertyMapping*> propertyMapping_;
    std::vector<AtomicRef<ParsableEntity*>> entities_;
    AtomicRef<ParsableEntityContext*> context_ = AtomicRef<ParsableEntityContext*>::adopt(new ParsableEntityContext);
    EntityStartType entityStartType_ = EntityStartType::NAME;
    bool cutShort_ = false;
};

}  // namespace muvex::parser
