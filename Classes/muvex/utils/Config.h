#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Value.h"
#include "muvex/utils/collections/Map.h"

#include <string>

namespace muvex {

// Switches for developers that code sets and reads while the game runs. "b2DebugDraw" shows the physics outlines.
class Config : public engine::Ref {
public:
    static Config* getInstance();

    virtual void setValue(const std::string& key, const engine::Value& value);
    virtual engine::Value getValue(const std::string& key) const;  // an empty value when it was never set

private:
    static Config* instance;

    Map<std::string, engine::Value> values_;
};

}  // namespace muvex
