/*
 * Keeps one signed tally that add() and remove() move by one, and leaves it to two subclasses to
 * read it as a flag from opposite signs.
 */
#pragma once

namespace muvex {

// True while more callers have asked for it than have taken it back.
class CountingBoolean {
public:
    explicit CountingBoolean(int count) : count_(count) {}
    virtual ~CountingBoolean() = default;

    void add() { ++count_; }
    void remove() { --count_; }
    // Calls add up: after two set(true), one set(false) still leaves a tally of 1.
    void set(bool value) { value ? add() : remove(); }
    void reset() { count_ = 0; }

    virtual bool isTrue() const = 0;

protected:
    int count() const { return count_; }

private:
    int count_;
};

class PositiveCountingBoolean : public CountingBoolean {
public:
    explicit PositiveCountingBoolean(int count = 0) : CountingBoolean(count) {}
    bool isTrue() const override { return count() > 0; }
};

class NegativeCountingBoolean : public CountingBoolean {
public:
    explicit NegativeCountingBoolean(int count = 0) : CountingBoolean(count) {}
    bool isTrue() const override { return count() < 0; }
};

}  // namespace muvex
