#pragma once

#include <map>
#include <string>

namespace engine {

// Stands in for the social network's service: log-in is refused, events go to the log.
class Social {
public:
    static Social& get();
    void init();
    void setAppId(const std::string& id);
    bool isLoggedIn() const { return false; }
    bool login();
    void logEvent(const std::string& name, const std::map<std::string, std::string>& parameters = {});
};

// Stands in for the store's request for a review.
class Review {
public:
    static Review& get();
    void init();
    void rate();
};

}  // namespace engine
