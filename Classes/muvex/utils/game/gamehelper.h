#pragma once

#include <string>

namespace muvex {

// Which game this is, and its version.
class gamehelper {
public:
    static gamehelper* helper() { return &instance; }
    static void init(const std::string& name, int major, int minor);  // once at launch

    std::string name() const;
    int majorversion() const { return major_; }
    int minorversion() const { return minor_; }

private:
    static gamehelper instance;

    std::string name_;
    int major_ = 0;
    int minor_ = 0;
};

}  // namespace muvex
