#pragma once

namespace quorvel {

class MessageRectangleLayer;

// What a level asks for. The caller may bring a box with buttons.
class LevelStartBox {
public:
    static void show(MessageRectangleLayer* box);
};

}  // namespace quorvel
