#pragma once

#include <functional>
#include <map>
#include <string>

namespace quorvel {

// A button for each game that is saved in the cloud.
class CloudSavesBox {
public:
    static void show(const std::map<std::string, std::function<void()>>& entries);
};

}  // namespace quorvel
