#pragma once

#include "engine/base/Value.h"

#include <functional>
#include <string>

namespace muvex {

class PropertyStore;

// Reads and writes stored properties in one line:
//
//     persistencehelper::key(COINS)->deltaint(5);
//     persistencehelper::key(STARS)->index(level)->setifgreater(3);
//     persistencehelper::flush();
class persistencehelper {
public:
    static persistencehelper* helper();
    static void setstore(PropertyStore* store);

    static persistencehelper* key(int key);
    static persistencehelper* key(const std::string& name);
    persistencehelper* index(int index);  // for the next read or write only

    const engine::Value& get();
    int getint();
    bool getbool();
    std::string getstring();

    persistencehelper* setint(int value);
    persistencehelper* setbool(bool value);
    persistencehelper* setstring(const std::string& value);
    void set();  // writes the value that was last read or written

    persistencehelper* deltaint(int delta);
    persistencehelper* deltaint(int delta, int limit);  // not beyond the limit
    // These write only when the test holds; otherwise the index stays selected.
    persistencehelper* setifgreater(int value);
    persistencehelper* setifless(int value);
    bool setifopposite(bool value);  // whether it wrote
    persistencehelper* togglebool();
    persistencehelper* remove();

    // Runs the function and selects the present index again.
    void preserveState(const std::function<void()>& function);

    static persistencehelper* flush();   // writes what has changed to the device
    void setFlushEnabled(bool enabled);  // without it `flush` does nothing

private:
    static persistencehelper instance;

    bool hasStore() const;
    void read();
    void readKeepingIndex();
    void write();

    PropertyStore* store_ = nullptr;
    int key_ = 0;
    int index_ = -1;  // −1: none
    engine::Value value_;
    bool flushEnabled_ = true;
};

}  // namespace muvex
