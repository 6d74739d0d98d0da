#pragma once

#include "engine/math/Color.h"

#include <string>

namespace fennoway {

// All that the board knows of the game around it.
class BoardHost {
public:
    virtual bool isOverlayOpen() const = 0;  // the clock stands still meanwhile
    virtual bool isVibrationEnabled() const = 0;
    virtual engine::ColorRgb getShapeColor() const = 0;
    virtual engine::ColorRgb getBackgroundColor() const = 0;
    virtual void handleAddScore(int /*score*/, int /*ofThatNew*/) {}
    virtual void endLesson() = 0;                       // the game is ending, and nothing it asks for can be done
    virtual void keepResult(int score, int combo) = 0;  // the game is ending; more may still come
    virtual void createImprovedCompleteScene(int score, int combo, const std::string& title) = 0;

protected:
    ~BoardHost() = default;
};

}  // namespace fennoway
