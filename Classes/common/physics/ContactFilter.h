#pragma once

#include <cstdint>
#include <span>
#include <vector>

class b2Body;

namespace common {

// Says which kinds of body meet. A game numbers its kinds from 0; two bodies meet when each is in contact with the
// other's type. Every call starts from the body's latest fixture and changes all of them.
class ContactFilter {
public:
    using Type = int;  // a game's plain enum will do

    struct Settings {
        int types = 5;                      // at most 16
        Type unknownType = 4;               // what a body reads as that was given none
        bool onlyWithSetsLastType = false;  // setContactOnlyWith also makes the body one of the last type
        std::span<const Type> listing{};    // all types, in the order in which they get their bits; none: by number
    };

    constexpr explicit ContactFilter(const Settings& settings) : settings_(settings) {}

    void setContactType(b2Body* body, Type type) const;  // and it is in contact with everything
    Type getContactType(const b2Body* body) const;

    void addContactWith(b2Body* body, const std::vector<Type>& types) const;
    void removeContactWith(b2Body* body, const std::vector<Type>& types) const;
    void setContactOnlyWith(b2Body* body, const std::vector<Type>& types) const;

    std::uint16_t getBit(Type type) const;  // 0x8000 for the first type, and so on down

private:
    std::uint16_t getBits(const std::vector<Type>& types) const;

    Settings settings_;
};

}  // namespace common
