/*
 * Compares, name by name, how many pictures a scene has with how many the list asks for, and stops
 * at the first name that falls short.
 */
#include "quorvel/view/widgets/ScenePictures.h"

#include <algorithm>
#include "engine/base/Log.h"

namespace quorvel {

bool hasPictures(common::Scene* scene, const std::string& folder, const std::vector<std::string>& names) {
    if (scene->images.empty()) return false;  // whoever read it has said why
    for (const std::string& name : names) {
        // A name listed twice counts as 2, so a single picture under it isn't enough; more than
        // needed is fine.
        if (std::ssize(scene->getImages(name)) >= std::count(names.begin(), names.end(), name)) continue;
        engine::logError("%s/scene.txt lacks the picture %s", folder.c_str(), name.c_str());
        return false;
    }
    return true;
}

}  // namespace quorvel
