#pragma once

#include "common/scene/LevelFile.h"
#include "muvex/model/core/ScreenObject.h"

namespace lumotrine {

// A picture of the display, named, placed and sized as its level file says.
class Image : public muvex::ScreenObject {
public:
    static Image* create(const common::LevelFile::Image& drawn);

    using ScreenObject::init;
    virtual bool init(const std::string& name, const std::string& imagePath, const engine::Vec2& position, float width);
    virtual void destroy() {}

    engine::Size getSize() const { return size_; }  // as it was placed
    const std::string& getImagePath() const { return imagePath_; }

private:
    engine::Size size_;
    std::string imagePath_;
};

}  // namespace lumotrine
