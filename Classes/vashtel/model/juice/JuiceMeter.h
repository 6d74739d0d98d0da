#pragma once

#include "muvex/model/core/ScreenObject.h"
#include "vashtel/model/juice/JuiceMeterFilling.h"

namespace vashtel {

// A glass of coloured layers. Shredding the lowest one's colour drains it, and the glass is topped up.
class JuiceMeter : public muvex::ScreenObject {
public:
    static JuiceMeter* create();  // filled
    bool init() override;

    void reset();
    void shred(Candy::Color color, float amount);

    // Amounts are shares of the glass.
    JuiceMeterFilling* addFilling(float amount);
    float generateFilling();
    float getTotalFill() const;
    float getJuicePosition(float share) const { return getContentSize().height * share; }
    const engine::RefVector<JuiceMeterFilling>& getFillings() const { return fillings_; }  // the lowest first

private:
    engine::RefVector<JuiceMeterFilling> fillings_;
};

}  // namespace vashtel
