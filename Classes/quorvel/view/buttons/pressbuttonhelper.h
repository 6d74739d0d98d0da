#pragma once

#include "muvex/utils/render/buttonhelper.h"

namespace quorvel {

// Builds buttons whose coloured face sinks onto a darker base while a finger is on them:
//
//     pressbuttonhelper::newPressButton()->size({120, 40})->fgColor(green, true)->extrusion(6)
//         ->addLabelCenter("OK", 20)->callback(onOk)->registerTouch()->getNode();
class pressbuttonhelper : public muvex::buttonhelper {
public:
    static pressbuttonhelper instance;

    static pressbuttonhelper* newPressButton();
    static pressbuttonhelper* set(engine::Node* face);  // an existing node, without a base

    pressbuttonhelper* size(const engine::Size& size);
    pressbuttonhelper* fgColor(const engine::ColorRgb& color, bool darkerBase);
    pressbuttonhelper* bgColor(const engine::ColorRgb& color);
    pressbuttonhelper* extrusion(float depth);  // units that the face stands above the base

    pressbuttonhelper* addLabelCenter(const std::string& text, int fontSize);
    pressbuttonhelper* addLabelBottomLeft(const std::string& text, int fontSize);
    pressbuttonhelper* addIconRight(const std::string& image);
    pressbuttonhelper* addIconCenter(const std::string& image);
    pressbuttonhelper* addPressedIcon(const std::string& image, bool show);  // takes the place of the icon
    pressbuttonhelper* setShowPressedIcon(bool show);

    pressbuttonhelper* callback(std::function<void()> onClick);
    pressbuttonhelper* registerTouch();

private:
    engine::Node* addIcon(const std::string& image, const std::string& name);

    engine::Node* face_ = nullptr;
    engine::Node* base_ = nullptr;
    float extrusion_ = 0;
};

}  // namespace quorvel
