/*
 * Keeps the game's name and version in one shared instance; init has to supply a name before
 * name() is called.
 */
#include "muvex/utils/game/gamehelper.h"

#include "muvex/utils/Assertion.h"

namespace muvex {

gamehelper gamehelper::instance;

void gamehelper::init(const std::string& name, int major, int minor) {
    Assertion::make(instance.name_.empty());
    instance.name_ = name;
    instance.major_ = major;
    instance.minor_ = minor;
}

std::string gamehelper::name() const {
    Assertion::make(!name_.empty());
    return name_;
}

}  // namespace muvex
