#pragma once

namespace quorvel {

// Fifteen flags. A tap on one starts from the menu in that language.
class LanguageBox {
public:
    static void show();
};

}  // namespace quorvel
