/*
 * Looks dialog texts up in the string helper's "dialogs" group.
 */
#include "yabbel/view/Words.h"

#include "muvex/utils/stringhelper.h"

namespace yabbel {

std::string getDialogText(const std::string& key) { return muvex::stringhelper::get("dialogs", key); }

}  // namespace yabbel
