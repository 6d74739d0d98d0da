#pragma once

#include "wistomere/model/scenes/SceneLoadContext.h"
#include "wistomere/model/timeline/Timeline.h"

namespace wistomere {

// The three files of a scene. Each gives false, after one line in the log, when it is missing or broken. What is only
// amiss with one property is logged and left out.

// The drawing: where its pictures and paths are. It is laid over the rectangle, as high as that and from its left end.
bool readIllustratorFile(const std::string& path, SceneLoadContext* scene, const std::string& pictureFolder,
                         const engine::Rect& referenceRect);

// Nodes by name, of their own or in the place of a picture. Children join their parents at the unit's current value.
//
//     node -name horse -skeleton skeletons/horse -fromIllustrator -animation walk
bool readNodeFile(const std::string& path, SceneLoadContext* scene, Timeline* timeline, const TimelineTimeUnit& at);

// How the scene ends:  scene -transitionOut false -removeIllustratorNodesAtEnd false
bool readSceneFile(const std::string& path, SceneLoadContext* scene);

}  // namespace wistomere
