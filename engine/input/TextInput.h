#pragma once

#include <string>

namespace engine {

// The keyboard for writing. One text at a time has it; until it is closed, keys write there and nobody else hears of
// them, but for the back key.
class TextInput {
public:
    class Receiver {
    public:
        virtual ~Receiver() = default;
        virtual void insertText(const std::string& text) = 0;  // "\n" for the return key
        virtual void deleteBackward() = 0;
    };

    static void open(Receiver* receiver) { receiver_ = receiver; }
    static void close(const Receiver* receiver) {
        if (receiver_ == receiver) receiver_ = nullptr;
    }
    static Receiver* receiver() { return receiver_; }  // null while it is closed

private:
    inline static Receiver* receiver_ = nullptr;
};

}  // namespace engine
