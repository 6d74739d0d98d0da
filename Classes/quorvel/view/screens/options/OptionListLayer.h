#pragma once

#include "quorvel/view/screens/options/QRVGameplayLayer.h"

#include <string>

namespace quorvel {

// A panel with rows to choose from. One of them is ticked; others carry a price first.
class OptionListLayer : public QRVGameplayLayer {
public:
    enum class OptionState : int { Locked = 0, Available = 1, Selected = 2 };

    bool init() override;  // without rows

    virtual void setButtonState(engine::Node* row, OptionState state);
    void purchase(engine::Node* row);  // ticks it instead of the one before

protected:
    // Below the previous row; null: at the top. Its tag says what it stands for. It has no state yet.
    engine::Node* addRow(engine::Node* previous, int tag, const std::string& text);
    virtual void onChosen(int tag) = 0;

private:
    void makeChoosable(engine::Node* row);
    void addPriceTag(engine::Node* row);

    engine::Node* panel_ = nullptr;  // a child, and the rows are its children
    engine::Node* selectedRow_ = nullptr;
};

}  // namespace quorvel
