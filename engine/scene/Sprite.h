#pragma once

#include "engine/render/Quad.h"
#include "engine/render/SpriteFrame.h"
#include "engine/scene/Node.h"

namespace engine {

// A node that shows a picture, or none. Its content size is the picture's. The anchor is its middle once it is
// initialised.
class Sprite : public Node {
public:
    static Sprite* create();
    static Sprite* create(const std::string& file);  // a missing file shows the grey tile
    static Sprite* create(const std::string& file, const Rect& rect);
    static Sprite* createWithTexture(Texture* texture);
    static Sprite* createWithTexture(Texture* texture, const Rect& rect);
    static Sprite* createWithSpriteFrame(SpriteFrame* frame);
    static Sprite* createWithSpriteFrameName(const std::string& name);

    bool init() override;
    bool initWithFile(const std::string& file);
    bool initWithTexture(Texture* texture);
    virtual bool initWithTexture(Texture* texture, const Rect& rect);  // the others end here
    bool initWithSpriteFrame(SpriteFrame* frame);

    // While shown, too.
    virtual void setTexture(Texture* texture);  // the whole picture, when nothing was shown before
    void setTexture(const std::string& file);
    Texture* getTexture() const { return texture_; }
    virtual void setTextureRect(const Rect& rect);  // in units, from the top left; sets the content size
    const Rect& getTextureRect() const { return rect_; }
    void setSpriteFrame(SpriteFrame* frame);
    void setSpriteFrame(const std::string& name);
    SpriteFrame* getSpriteFrame() const { return frame_; }

    virtual void setFlippedX(bool flipped);
    virtual void setFlippedY(bool flipped);
    bool isFlippedX() const { return flippedX_; }
    bool isFlippedY() const { return flippedY_; }
    void setBlendFunc(Blend blend) { blend_ = blend; }
    Blend getBlendFunc() const { return blend_; }

    // Whether any of its rectangle lay inside the screen when it was last drawn, with or without a picture. True before
    // the first time.
    bool wasOnScreen() const { return wasOnScreen_; }

    // For those who draw the picture in a shape of their own.
    const TextureArea& getTextureArea() const { return area_; }
    DrawState getDrawState() const { return {texture_, blend_, getProgramState()}; }
    void draw(Renderer* renderer, const Mat4& transform, std::uint32_t flags) override;

protected:
    void noteWhereDrawn(const Renderer* renderer, const Mat4& transform);

private:
    void updateTextureArea();

    RefPtr<Texture> texture_;
    RefPtr<SpriteFrame> frame_;
    Rect rect_;
    TextureArea area_;
    bool flippedX_ = false;
    bool flippedY_ = false;
    bool wasOnScreen_ = true;
    Blend blend_ = Blend::Normal;
};

}  // namespace engine
