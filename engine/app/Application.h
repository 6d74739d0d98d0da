#pragma once

#include <string>

namespace engine {

// What a game derives from to be started by the host.
class Application {
public:
    Application();
    virtual ~Application();
    static Application* get();  // the one that runs, or null

    virtual void initContextAttributes() {}
    virtual bool didFinishLaunching() = 0;  // builds the first scene; false ends the program
    virtual void didEnterBackground() = 0;
    virtual void willEnterForeground() = 0;

    void setAnimationInterval(float seconds);    // kept for games that ask; there are always 60 updates a second
    std::string getCurrentLanguageCode() const;  // two letters, as "en"
    static void setDeviceLanguage(const std::string& code);  // in place of the system's; empty: that again
    static std::string getSystemLanguage();                  // as the environment names it
    bool isTablet() const { return false; }
    std::string getVersion() const;
    bool openUrl(const std::string& url);
};

}  // namespace engine
