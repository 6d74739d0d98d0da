/*
 * Fills a new autoreleased identity with copies of the four texts and the time; a caller that
 * keeps it must retain it.
 */
#include "muvex/model/state/AppId.h"

namespace muvex {

AppId* AppId::create(const std::string& name, const std::string& version, const std::string& deviceName,
                     const std::string& deviceVersion, int64_t time) {
    auto* id = autoreleased(new AppId);
    id->name_ = name;
    id->version_ = version;
    id->deviceName_ = deviceName;
    id->deviceVersion_ = deviceVersion;
    id->time_ = time;
    return id;
}

}  // namespace muvex
