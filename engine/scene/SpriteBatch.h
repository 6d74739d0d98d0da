#pragma once

#include "engine/scene/Sprite.h"

namespace engine {

// A node for many sprites of one texture. Their anchors, colours and actions are their own.
class SpriteBatch : public Node {
public:
    static SpriteBatch* create(const std::string& file, int capacity = 29);
    static SpriteBatch* createWithTexture(Texture* texture, int capacity = 29);
    bool initWithTexture(Texture* texture, int capacity = 29);

    void setTexture(Texture* texture) { texture_ = texture; }
    Texture* getTexture() const { return texture_; }

private:
    RefPtr<Texture> texture_;
};

}  // namespace engine
