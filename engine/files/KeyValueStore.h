#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

namespace engine {

// What the player keeps between runs. Changed keys are written in one transaction at the end of each
// frame, or at once by flush(); what was committed survives the end of the process at any moment.
class KeyValueStore {
public:
    static KeyValueStore& get();

    KeyValueStore();
    ~KeyValueStore();

    // A damaged file is put aside under another name, logged, and replaced by an empty one. False when the file
    // can't be written: what it holds is read all the same, and flush() keeps trying.
    bool open(const std::string& path);
    void close();

    int getInt(const std::string& key, int fallback = 0) const;
    bool getBool(const std::string& key, bool fallback = false) const;
    float getFloat(const std::string& key, float fallback = 0) const;
    std::string getString(const std::string& key, const std::string& fallback = "") const;
    bool has(const std::string& key) const;

    void setInt(const std::string& key, int value);
    void setBool(const std::string& key, bool value);
    void setFloat(const std::string& key, float value);
    void setString(const std::string& key, const std::string& value);
    void remove(const std::string& key);

    // False when the disk refused; the changes are then kept for the next try. It never waits for a lock.
    bool flush();

private:
    struct File;
    void set(const std::string& key, std::optional<std::string> value);
    int reopen();
    int write();

    std::unique_ptr<File> file_;
    std::map<std::string, std::string> values_;
    std::map<std::string, std::optional<std::string>> changed_;  // nothing: the key goes
};

}  // namespace engine
