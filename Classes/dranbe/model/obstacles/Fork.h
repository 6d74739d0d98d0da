#pragma once

#include "dranbe/model/physics/Physics.h"
#include "dranbe/model/physics/Thing.h"

#include <string>
#include <vector>

namespace dranbe::model {

// A prong of a fork, and what the view is told about it.
class ForkSpike : public Thing {
public:
    Vec2 value;
};

enum class ForkPosition { Highest, SecondHighest, Centre };

// A fixed thing with the outline of its picture, and prongs on its highest points.
class Fork : public Thing {
public:
    static Fork* create(const std::string& imagePath, const Vec2& position, float width);  // null without a picture
    void destroy() override;

    ForkSpike* addSpike(const Vec2& value, b2::Type type, ForkPosition where);
    const Size& getSize() const { return size_; }
    const std::string& getImagePath() const { return imagePath_; }

private:
    std::string imagePath_;
    Size size_;
    std::vector<Vec2> outline_;  // from its middle, the highest first
    RefVector<ForkSpike> spikes_;
};

}  // namespace dranbe::model
