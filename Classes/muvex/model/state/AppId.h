/*
 * Describes the origin of a saved game: name and version of the game and of the device, with a
 * time. The values are set in create() and have no setters, so an identity can be passed around
 * without changing.
 */
#pragma once

#include "engine/base/Ref.h"

#include <cstdint>
#include <string>

namespace muvex {

// Which game on which device wrote a saved state.
class AppId : public engine::Ref {
public:
    static AppId* create(const std::string& name, const std::string& version, const std::string& deviceName,
                         const std::string& deviceVersion, int64_t time);

    // The text getters return references into this object, which must outlive their use.
    const std::string& getName() const { return name_; }
    const std::string& getVersion() const { return version_; }
    const std::string& getDeviceName() const { return deviceName_; }
    const std::string& getDeviceVersion() const { return deviceVersion_; }
    int64_t getTime() const { return time_; }  // seconds since 1970

private:
    std::string name_;
    std::string version_;
    std::string deviceName_;
    std::string deviceVersion_;
    int64_t time_ = 0;
};

}  // namespace muvex
