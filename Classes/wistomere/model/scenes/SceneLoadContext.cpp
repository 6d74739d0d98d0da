/*
 * Keeps what the files say about each name apart from the nodes that were made from it.
 * Definitions come first; getNode() makes a sprite from a layer when a story asks for it, and
 * finish() makes those left over and puts the created nodes in drawing order. Both go through
 * setNode(), so a node is found by name from then on.
 */
#include "wistomere/model/scenes/SceneLoadContext.h"

#include "wistomere/model/Builders.h"

#include <algorithm>

namespace wistomere {

void SceneLoadContext::setIllustratorNodeDefinition(const std::string& name, NodeIllustratorDefinition layer) {
    getOrCreateDefinition(name).layer = std::move(layer);
}

void SceneLoadContext::setIllustratorPathDefinition(const std::string& name, PathIllustratorDefinition path) {
    getOrCreateDefinition(name).path = std::move(path);
}

void SceneLoadContext::setFileDefinition(const std::string& name, NodeFileDefinition file) {
    getOrCreateDefinition(name).file = std::move(file);
}

std::vector<ObjectDefinition*> SceneLoadContext::getDefinitions(const std::vector<std::string>& names) {
    std::vector<ObjectDefinition*> found;
    for (const std::string& name : names) {
        if (ObjectDefinition* definition = getDefinition(name)) found.push_back(definition);
    }
    return found;
}

ObjectDefinition* SceneLoadContext::getDefinition(const std::string& name) {
    const auto found = definitions_.find(name);
    return found == definitions_.end() ? nullptr : &found->second;
}

// The pointer leads into the stored definition, so changes through it, such as marking the layer
// as ignored, last.
NodeIllustratorDefinition* SceneLoadContext::getIllustratorNodeDefinition(const std::string& name) {
    ObjectDefinition* definition = getDefinition(name);
    return definition && definition->layer ? &*definition->layer : nullptr;
}

PathIllustratorDefinition* SceneLoadContext::getIllustratorPathDefinition(const std::string& name) {
    ObjectDefinition* definition = getDefinition(name);
    return definition && definition->path ? &*definition->path : nullptr;
}

Node* SceneLoadContext::getNode(const std::string& name) {
    // Nodes already named win over layers, so a second request gives the same node.
    if (const auto found = named_.find(name); found != named_.end()) return found->second;
    NodeIllustratorDefinition* layer = getIllustratorNodeDefinition(name);
    if (!Assertion::make(layer && !layer->ignored)) return nullptr;
    setNode(name, layer->getOrCreateSprite(), true);
    return layer->sprite;
}

std::vector<Node*> SceneLoadContext::getNodes(const std::vector<std::string>& names) {
    std::vector<Node*> nodes;
    for (const std::string& name : names) {
        if (Node* node = getNode(name)) nodes.push_back(node);
    }
    return nodes;
}

void SceneLoadContext::setNode(const std::string& name, Node* node, bool created) {
    // finish() finds the layer again by this name.
    node->setName(name);
    named_[name] = node;
    if (created) created_.emplace_back(node);
}

void SceneLoadContext::finish() {
    for (auto& [name, definition] : definitions_) {
        auto& layer = definition.layer;
        if (layer && !layer->ignored && !layer->sprite) setNode(name, layer->getOrCreateSprite(), true);
    }
    // The loop above runs in order of names, so the drawing's order has to be restored. Nodes
    // without a layer count as 0: numbers 7, 0, 3 become 0, 3, 7. Equal ones keep their order.
    std::ranges::stable_sort(created_, {}, [this](const RefPtr<Node>& node) {
        const NodeIllustratorDefinition* layer = getIllustratorNodeDefinition(node->getName());
        return layer ? layer->stackingNumber : 0;
    });
}

}  // namespace wistomere
