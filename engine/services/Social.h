#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace engine {

// Told of the social network's answers, on the main thread.
class SocialListener {
public:
    using Names = std::vector<std::string>;

    virtual ~SocialListener() = default;
    virtual void onLogin(bool /*ok*/, const std::string& /*message*/) {}
    virtual void onPermission(bool /*granted*/, const std::string& /*message*/) {}
    virtual void onGetUserInfo(const std::string& /*name*/) {}
    virtual void onAPI(const std::string& /*tag*/, const std::string& /*answer*/) {}

    virtual void onSharedSuccess(const std::string& /*message*/) {}
    virtual void onSharedFailed(const std::string& /*message*/) {}
    virtual void onSharedCancel() {}

    virtual void onFetchFriends(bool /*ok*/, const Names& /*friends*/) {}
    virtual void onRequestInvitableFriends(const Names& /*friends*/) {}
    virtual void onInviteFriendsResult(bool /*ok*/, const std::string& /*message*/) {}
    virtual void onInviteFriendsWithInviteIdsResult(bool /*ok*/, const std::string& /*message*/) {}
    virtual void onRequestGiftResult(bool /*ok*/, const std::string& /*message*/) {}
    virtual void onSendGiftResult(bool /*ok*/, const std::string& /*message*/) {}
};

// Stands in for the social network's service: log-in is refused, events go to the log.
class Social {
public:
    static Social& get();
    void init();
    void setAppId(const std::string& id);
    void setListener(SocialListener* listener) { listener_ = listener; }  // null: nobody listens
    SocialListener* getListener() const { return listener_; }
    bool isLoggedIn() const { return false; }
    bool login();
    void logEvent(const std::string& name, const std::map<std::string, std::string>& parameters = {});

private:
    SocialListener* listener_ = nullptr;
};

// The store's request for a review. Here that is whatever the game says, such as opening the store's page.
class Review {
public:
    static Review& get();
    void init(std::function<void()> onRate = {});
    void rate();

private:
    std::function<void()> onRate_;
};

}  // namespace engine
