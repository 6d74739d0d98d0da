#pragma once

#include <string>

namespace engine {

// Told of every step of an advertisement, on the main thread. A reward comes before the dismissal.
class AdsListener {
public:
    virtual ~AdsListener() = default;
    virtual void onAdReceived(const std::string& name) { (void)name; }
    virtual void onAdFailed(const std::string& name, const std::string& message) { (void)name, (void)message; }
    virtual void adViewDidFailToPresentWithError(const std::string& /*name*/, const std::string& /*message*/) {}
    virtual void onAdWillPresent(const std::string& name) { (void)name; }
    virtual void onAdDismissed(const std::string& name) { (void)name; }
    virtual void onAdWillDismiss(const std::string& name) { (void)name; }
    virtual void onAdWillLeaveApplication(const std::string& name) { (void)name; }
    virtual void reward(const std::string& name, const std::string& currency, double amount) {
        (void)name, (void)currency, (void)amount;
    }
};

// Stands in for the advertisement service: one log line a call. Every show() is answered exactly once.
class Ads {
public:
    enum class Answer {
        NotAvailable,
        Rewards,     // what pays for watching counts as watched; nothing else is ever shown
        Everything,  // banners and advertisements between levels, too
    };

    static Ads& get();

    void setAnswer(Answer answer) { answer_ = answer; }
    bool init();
    void setListener(AdsListener* listener) { listener_ = listener; }  // null: nobody listens
    AdsListener* getListener() const { return listener_; }
    void cache(const std::string& name);
    bool isAvailable(const std::string& name) const;
    void show(const std::string& name);
    void hide(const std::string& name);

private:
    Answer answer_ = Answer::Rewards;
    AdsListener* listener_ = nullptr;
};

}  // namespace engine
