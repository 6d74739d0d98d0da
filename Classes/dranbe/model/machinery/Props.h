#pragma once

#include "dranbe/model/level/LevelHelper.h"
#include "dranbe/model/obstacles/Obstacle.h"
#include "muvex/view/effects/Particle.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {
class SkeletonNode;
}
namespace muvex {
class Particle;
}

// Set-ups that several levels share. They work on the level that is loaded, and what they make goes with it.
namespace dranbe::model {

LevelHelper& loadedHelper();
Node* nodeOf(Obstacle* obstacle);  // never null: one that isn't shown gets an empty node

// Both end when the node leaves the stage. A node may have several.
void everyFrame(Node* node, std::function<void(float seconds)> function);
void every(float seconds, Node* node, std::function<void()> function);
void endEveryFrame(Node* node);  // the oldest that it has, which may be its following a body

void meetOnlySausages(b2Body* body);
inline void meetOnlySausages(Obstacle* obstacle) { meetOnlySausages(obstacle->body); }
void meetNothing(Obstacle* obstacle);

void makeHeavy(Obstacle* obstacle, float diameter, float density);  // it weighs as such a disc, and falls
void weighOutline(Obstacle* obstacle, float density);               // it moves, and weighs as its own shape

// Something that is only seen. `z` counts in the world, where the level's own things lie around 50.
Obstacle* addEffect(Node* node, int z, const Vec2& position = {});
muvex::Particle* createParticles(const std::string& file);          // endless, emitting, and not yet added
void showAsParticles(Obstacle* obstacle, const std::string& file);  // in place of its picture, at their own size

// A rope whose segments are shown as a picture that lies along x. Gives the links.
std::vector<Obstacle*> hangOnLinks(Obstacle* end, Obstacle* partner, const std::string& image,
                                   const LevelHelper::Rope& rope);
// The same, as a thin cord of that colour (0xRRGGBB).
std::vector<Obstacle*> hangOnCord(Obstacle* end, Obstacle* partner, int color, const LevelHelper::Rope& rope);
// The same, with links that only sausages can touch.
void hangOnChain(Obstacle* end, Obstacle* partner, const std::string& image, const LevelHelper::Rope& rope);

// FILES.json and FILES.atlas in place of the obstacle's picture; with a bone, its body follows that.
engine::SkeletonNode* showAsSkeleton(Obstacle* obstacle, const std::string& files, const std::string& bone = "");
void walkTo(Node* figure, float x, float seconds, std::function<void()> onArrival);

}  // namespace dranbe::model
