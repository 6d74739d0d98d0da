#pragma once

#include "muvex/model/core/vars/AtomicRef.h"

#include <string>

namespace muvex {

namespace parser {
class ParsableEntity;
class ParsableEntityParser;
}  // namespace parser

// The texts of one language, in sections. The file reads like this:
//
//     menu
//         -play Play
//         -goodbye See you soon
class StringPackage : public engine::Ref {
public:
    static StringPackage* create(const std::string& path);  // without sections when there is no such file
    ~StringPackage() override;

    void set(const std::string& section);

    std::string get(const std::string& key) const;  // from that section; empty when it has no such text
    bool contains(const std::string& key) const;

private:
    StringPackage();

    AtomicRef<parser::ParsableEntityParser*> parser_;
    AtomicRef<parser::ParsableEntity*> section_;
};

}  // namespace muvex
