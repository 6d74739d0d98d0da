#pragma once

#include <string>

namespace quorvel {

// A title and a text. A modal one stays until it is hidden.
class NoticeBox {
public:
    static void show(const std::string& title, const std::string& text, bool withOkButton, bool modal);
};

}  // namespace quorvel
