#pragma once

#include "dranbe/model/sausage/Sausage.h"
#include "muvex/view/effects/Particle.h"

#include <vector>

namespace dranbe::view {

// A sausage on the screen: a disc for each of its bodies, tied ends, a gleam that bends with it, and a trail.
class SausageView : public engine::Ref {
public:
    static constexpr int getDefaultSausageColor() { return 0xF5916F; }
    static constexpr int getDefaultSausageHighlightColor() { return 0xF9BFA0; }

    // With a hole it comes out of that.
    static SausageView* create(Node* world, model::Sausage* sausage, int streakZOrder, const Node* hole);
    void remove(bool animated);

    Node* getContainer() const { return container_; }
    void setZOrder(int z);

    void pinch();
    void setOnFire();
    void freeze();  // it hangs in the air, and thaws after two seconds

private:
    void addPiece(int index);
    void addEnd(Node* piece, bool atTop);
    void comeOutOf(const Node* hole);
    void follow();
    void showHit();
    void drawHighlight();
    void addFrost(int index);
    void addSnowflakes();

    RefPtr<Node> world_;
    RefPtr<model::Sausage> sausage_;
    float thickness_ = 0;  // points
    engine::ColorRgb color_;
    RefPtr<Node> container_;
    RefPtr<Node> streak_;
    std::vector<Node*> pieces_;
    std::vector<Node*> decorations_;  // dots of the gleam, or the grooves of a double sausage
    std::vector<Node*> ends_;
    std::vector<std::pair<RefPtr<muvex::Particle>, Node*>> flames_;  // and the piece that each follows
    bool attached_ = false;
};

}  // namespace dranbe::view
