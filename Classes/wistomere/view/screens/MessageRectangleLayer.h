#pragma once

#include "common/view/MessageRectangleLayer.h"

namespace wistomere {

// The book's box, in greys and at its full size. Set it up, then init(), add it and roll it in.
class MessageRectangleLayer : public common::MessageRectangleLayer {
public:
    bool init() override;
    void addDimLayer(Node* stage);  // before the box itself is added there; it lets no touch through

protected:
    engine::ColorRgb getDarkColor() override { return engine::rgb(0x455967); }
    engine::ColorRgb getLowerHalfColor() override { return {200, 200, 200}; }
    engine::ColorRgb getTitleColor() override { return {169, 169, 169}; }
    Node* createButton(common::ButtonTypeAndFunction* entry) override;  // only custom nodes have a look
};

}  // namespace wistomere
