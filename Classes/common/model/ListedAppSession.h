#pragma once

#include "muvex/model/state/AppSession.h"

#include <optional>
#include <vector>

namespace common {

// A game's progress and settings, from one list of its keys. What makes no sense gets one line in the log and stays in
// the store: a text in place of a number or a flag is read as the default, a number out of its range as the nearest
// one. So the game can trust what it reads.
class ListedAppSession : public muvex::AppSession {
public:
    struct Entry {
        int key;
        const char* name;                  // in the store, and in saved games
        engine::Value atFirst;             // a whole number, a flag or a text
        std::optional<int> largest{};      // of a number that can't be below 0 either
        muvex::MultiRange<int> indices{};  // none: a single value
    };

    void init() override;

    // For developers: overrides stored values by those in a file, as "bootstrap -StartOption menu -MusicEnabled 0". A
    // key with indices takes pairs of index and value. No file is no error; a broken one changes nothing.
    virtual void loadConfig(const std::string& fileName);

    virtual void initPersistentKeyMapping();
    virtual void validatePersistentKeyNames();

    const engine::Value& getPersistedProperty(muvex::PersistedProperty* property, int index) override;

protected:
    explicit ListedAppSession(std::vector<Entry> entries) : entries_(std::move(entries)) {}

private:
    std::vector<Entry> entries_;
    engine::Value nearest_;  // what the last read gave in place of a number out of its range
};

}  // namespace common
