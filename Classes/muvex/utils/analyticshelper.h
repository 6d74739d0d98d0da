/*
 * Offers a chain of calls that all work on one shared instance. The methods are static, so a chain
 * can begin with the class name and go on through the returned pointer. The setters keep their
 * values there, while the calls defined inline here do nothing but return the instance.
 */
#pragma once

#include <string>

namespace muvex {

// Builds reports of what players do. No analytics service receives them.
//
//     analyticshelper::category("level")->name("complete")->value(12)->sendEvent()->scheduleDispatchHits(3);
class analyticshelper {
public:
    static analyticshelper* init() { return &instance; }
    static analyticshelper* setDryRun(bool) { return &instance; }
    static analyticshelper* setDefaultUserId() { return &instance; }
    static analyticshelper* setUser(const std::string&) { return &instance; }
    static analyticshelper* stopPeriodicalDispatch() { return &instance; }
    static analyticshelper* dispatchHits() { return &instance; }
    static analyticshelper* sendInteral() { return &instance; }

    static analyticshelper* category(const std::string& text);
    static analyticshelper* name(const std::string& text);
    static analyticshelper* label(const std::string& text);
    static analyticshelper* interval(int interval);
    static analyticshelper* value(int value);

    static analyticshelper* sendEvent() { return &instance; }
    static analyticshelper* scheduleDispatchHits(float seconds);  // one at a time

private:
    static analyticshelper instance;

    // True from an accepted scheduleDispatchHits until its delay has passed.
    bool dispatchPending_ = false;
    // A value stays until its setter is called again; sendEvent does not clear it.
    std::string category_;
    std::string name_;
    std::string label_;
    int interval_ = 0;
    int value_ = 0;
};

}  // namespace muvex
