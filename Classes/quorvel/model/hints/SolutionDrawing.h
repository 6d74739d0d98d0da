#pragma once

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

namespace quorvel {

// The marks of one move of a hint, in a chain with those of the moves before and after it. When one goes, so does
// everything that was drawn for earlier moves.
class SolutionDrawing : public engine::Ref {
public:
    ~SolutionDrawing() override;

    static void connect(SolutionDrawing* earlier, SolutionDrawing* later);
    static void disconnect(SolutionDrawing* earlier, SolutionDrawing* later);
    static SolutionDrawing* getRoot(SolutionDrawing* drawing);  // the first of its chain
    SolutionDrawing* getNext() const { return next_; }

    virtual bool isEmpty() const = 0;
    virtual void removeSelf() = 0;

protected:
    void disconnectAndRemovePrevious();

private:
    engine::RefPtr<SolutionDrawing> previous_;
    SolutionDrawing* next_ = nullptr;  // it keeps this
};

}  // namespace quorvel
