#pragma once

#include "dranbe/model/Basics.h"

#include <string>

namespace dranbe::model {

enum class BoostType { Magnet, Freeze, Bubble };

// The player's stock of one kind of help. It is kept between runs.
class Boost : public engine::Ref {
public:
    static int EVENT_BOOST_COUNT_CHANGED;
    static int EVENT_BOOST_ACTIVATED;  // sent by the level, with the boost as sender

    static Boost* create(BoostType type, const std::string& key);

    BoostType getType() const { return type_; }
    bool isEnabled() const { return enabled_; }
    bool setEnabled(bool enabled);  // whether that is news
    int getCount() const { return count_; }
    void setCount(int count);
    void addCount(int more) { setCount(count_ + more); }
    int getUsedCount() const { return usedCount_; }  // counts downwards from 0, as it is stored

private:
    BoostType type_ = BoostType::Magnet;
    std::string key_;
    bool enabled_ = false;
    int count_ = 0;
    int usedCount_ = 0;
};

}  // namespace dranbe::model
